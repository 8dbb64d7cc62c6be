/*
 * Runs the life of a booth page: it draws the store's state when the page is enabled or the store
 * changes, and plays shows in between. Update picks between the page's Refresh, a lock and a
 * waiting text. Play raises a shield that both catches presses and marks a running show, so Update
 * holds back until EndShow lowers it.
 */
#include "features/activities/hub/pages/HubPage.h"

#include "engine/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "ui/UIHeroSlot.h"
#include "ui/widgets/BlockNotify.h"

namespace {

constexpr float kHurriedPace = 8;
constexpr double kSecondTap = 0.4;  // seconds: the second half of a double tap does not hurry the show

// Who runs a booth: <Keeper hero="4"/>
class Keeper : public UIHeroSlot {
 public:
  // The number has to be read before OnCreate, which shows that hero.
  void Read(const Element& element) override { hero = static_cast<int>(element.Number("hero")); }

 protected:
  void OnCreate() override {
    UIHeroSlot::OnCreate();
    ShowHero(hero, 1);
  }

 private:
  int hero = 0;
};
REGISTER_WIDGET(Keeper);

}  // namespace

void HubPage::OnCreate() {
  Get<Widget>()->clips = true;
  shield = &GetObject().NewChild("Show");
  shield->SetActive(false);
  Widget& cover = shield->Add<Widget>();
  cover.size = {9999, 9999};
  cover.isTouchable = true;
  cover.clicked.Add(this, [this] { Hurry(); });
  Watch(*this, Hub().changed, [this] { Update(); });
}

void HubPage::Update() {
  if (shield && shield->IsActive()) return;
  const bool isRead = Hub().IsParseDataSuccess;
  const std::string why = isRead ? WhyLocked() : std::string();
  if (blockNotification) blockNotification->SetBlock(why.empty() ? 0 : 1, why);
  container->SetActive(isRead && why.empty());
  container->IsActive() ? Refresh() : Say(Text(isRead ? "hub_come_later" : "ui_cho_xiu"));
}

void HubPage::Play(Routine show) {
  shield->SetActive(true);
  showBegan = Clock::Real();
  pace = 1;
  performing(true);
  Run(Perform(std::move(show)));
}

Routine HubPage::Perform(Routine show) {
  co_await show;
  // The shield must be down before Update, which would otherwise return at once and leave the page
  // as the show left it.
  EndShow();
  Touch::Uncovered();
  Update();
}

// Reached from both Perform and OnDisable; the check lets the end be signalled once per show.
void HubPage::EndShow() {
  if (!shield || !shield->IsActive()) return;
  shield->SetActive(false);
  controlsEnabled(true);
  performing(false);
}

void HubPage::Hurry() {
  if (Clock::Real() - showBegan > kSecondTap) pace = kHurriedPace;
}

Routine HubPage::Glide(float seconds, std::function<void(float)> step) {
  // At pace 8 a glide of 0.4 seconds takes 0.05.
  for (float passed = 0; passed < seconds; passed += Clock::FrameTime() * pace) {
    Application::KeepAwake();
    if (step) step(passed / seconds);
    co_await NextFrame();
  }
  if (step) step(1);
}

void HubPage::Say(const std::string& words) { talk->SetText(words); }

void HubPage::Cheer() {
  if (Puppet* puppet = keeper->GetPuppet()) puppet->Play("Win", true);
  const auto rest = [this] {
    if (Puppet* puppet = keeper->GetPuppet()) puppet->Play("Stand", true);
  };
  // Drops the rest of an earlier cheer, which would cut this one short.
  Cancel("cheer");
  After(1.6f, rest, "cheer");
}
