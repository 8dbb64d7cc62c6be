// The three kinds of draws, below a parade of those who may come.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "features/progression/recruit/RecruitCard.h"
#include "features/progression/recruit/RecruitUtil.h"
#include "features/tutorial/TutoManager.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"
#include "ui/rewards/RewardRow.h"

// Runs the recruiting screen from two independent sources. The cards and the event line follow the
// recruit table: OnSet builds them from what is known, asks for the table if it is missing, and
// CreateData runs again whenever RecruitUtil signals a change. The parade is a loop of timers that
// calls itself again for each guest until OnHide cancels it by name.
class RecruitScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnHide() override { Cancel("parade"); }

 private:
  void GetConfigData();
  void CreateData();
  void UpdateSuKienAnn();
  void Parade();

  size_t paraded = 0;
  Bound<Grid> grid{"grid"};
  Bound<Label> SuKienLabel{"SuKienLabel"}, guestName{"guestName"};
  Bound<RewardRow> giftGrid{"giftGrid"};
  Bound<Pedestal> guest{"guest"}, lastGuest{"lastGuest"}, nextGuest{"nextGuest"};
  Bound<Object> retryBtn{"retryBtn"};
};
REGISTER_LAYOUT(RecruitScene);

void RecruitScene::Bind(Binder& b) { b.Click("GetConfigData", &RecruitScene::GetConfigData); }

void RecruitScene::OnSet(const ScreenData&) {
  // Watching starts before the request, so a change signalled by the answer reaches CreateData.
  Watch(*this, RecruitUtil::Instance().changed, [this] { CreateData(); });
  CreateData();
  GetConfigData();
  Parade();
}

// Runs at opening and again from the retry button. The button is hidden while the request is under
// way and returns only if the table is still missing after the answer; the table itself is asked,
// not the flag in the reply.
void RecruitScene::GetConfigData() {
  retryBtn->SetActive(false);
  if (BaseConfig::Instance().isHaveRecruitConfig()) return;
  DataManager::Instance().GetRecruitConfig(
      IfAlive(this, [this](bool) { retryBtn->SetActive(!BaseConfig::Instance().isHaveRecruitConfig()); }));
}

// Cards stay while their kinds do: a tutorial may be pointing at one.
void RecruitScene::CreateData() {
  const auto& kinds = BaseConfig::Instance().configRecruit;
  Object& cards = grid->GetObject();
  // Only the number of kinds decides whether cards are made anew. They are filled by position, in
  // the same order in which they were created.
  if (cards.Children().size() != kinds.size()) {
    cards.DestroyChildren();
    for (const auto& [type, kind] : kinds) Layout::Create("RecruitCard", cards).name = fmt::format("card{}", type);
    grid->Reposition();
  }
  for (size_t i = 0; const auto& [type, kind] : kinds) cards.Children()[i++]->Get<RecruitCard>()->UpdateData(*kind);
  UpdateSuKienAnn();
  // Without kinds there are no cards, so the tutorial isn't told to look for one.
  if (kinds.empty()) return;
  retryBtn->SetActive(false);  // a new line may have brought them
  TutoManager::Instance().OnUpdateAction(SceneName());
}

void RecruitScene::UpdateSuKienAnn() {
  const BaseConfig& rules = BaseConfig::Instance();
  std::vector<GiftItem> gifts;
  // The gifts of all kinds share one row, while the event's name and dates come from the advanced
  // kind, and only if there are gifts.
  for (const auto& [type, kind] : rules.configRecruit) gifts.insert(gifts.end(), kind->gift.begin(), kind->gift.end());
  giftGrid->Show(gifts);
  const ConfigRecruit* event = gifts.empty() ? nullptr : rules.GetRecruitConfigWithID(RecruitUtil::kAdvanced);
  SuKienLabel->SetText(
      event ? Text("ui_recruit_present_event", event->name_event, event->start_date_event, event->end_date_event)
            : Text("ui_recruit_event_title"));
}

void RecruitScene::Parade() {
  constexpr int kGuests[] = {14, 21, 27, 7, 12, 6, 36, 33};
  constexpr float kShowsOffAfter = 1, kStays = 5;
  // Reads paraded when it is called, so after the step below. On the first run paraded is 1, which
  // puts 27 in the middle with 21 before and 7 after it; the remainder leads from the last guest
  // back to the first.
  const auto at = [&](size_t ahead) { return kGuests[(paraded + ahead) % std::size(kGuests)]; };
  ++paraded;
  const BaseCharacter* hero = CharacterUtil::GetCharInfoWithID(at(1));
  // Nothing is scheduled on this path, so the parade rests until OnSet starts it again.
  if (!hero) return;
  lastGuest->ShowHero(at(0));
  guest->ShowHero(at(1));
  nextGuest->ShowHero(at(2));
  for (Pedestal* waiting : {lastGuest.Get(), nextGuest.Get()}) waiting->SetShadowed(true);
  guest->SetLight(hero->bgColor());
  guestName->SetText(hero->name);
  guestName->color = hero->bgColor();
  PopIn(guest->GetObject());
  const auto showOff = [this] { guest->Play("Attack2"); };
  const auto next = [this] { Parade(); };
  // Both timers carry the name that OnHide cancels: the pose after 1 second and the next guest
  // after 5.
  After(kShowsOffAfter, showOff, "parade");
  After(kStays, next, "parade");
}
