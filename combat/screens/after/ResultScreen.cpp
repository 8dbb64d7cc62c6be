#include "combat/screens/after/ResultScreen.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/screens/after/ResultPose.h"
#include "combat/stage/BattleAssets.h"
#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/drawing/Puppet.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "resources/AssetBundleManager.h"
#include "ui/UIHeroSlot.h"
#include "ui/effects/Motion.h"

namespace {

// A fighter who cheers or sits, above the damage that they dealt.
class HeroResultCell : public Component {
 public:
  void SetData(const SlotItem& fighter, bool cheers) {
    const BaseCharacter& hero = *fighter.info;
    nameLb->SetText(hero.name);
    totalDamLb->SetText(Grouped(fighter.totalDamage));
    // A name that fills its place has no room to grow back, where six stand in a row.
    const Object& row = *GetObject().Parent()->Parent();
    TextStyle letters = nameLb->GetStyle();
    letters.size = std::max(letters.size, kSmallestLetters / (row.scale.x * row.Parent()->scale.x));
    letters.lineHeight = 1.05f;
    nameLb->SetStyle(letters);
    // A long name takes a second line, where the others have the word for the damage.
    damageLb->SetActive(nameLb->PrintedSize().y < 1.5f * letters.size);
    natureSprite->SetSprite(GetNatureIcon(hero.nature));
    ShowResultPose(*figure, fighter, cheers);
    if (const auto model = hero.isGodPet ? ModelOf(fighter) : nullptr) FitBeast(model->Bounds());
  }

 private:
  // At its own size a beast would hide its neighbour and reach beyond the window.
  void FitBeast(const Rect& bounds) {
    constexpr float kWidest = 150;
    Object& beast = figure->GetObject();
    beast.scale = Vec2{1, 1} * std::min(beast.scale.y, kWidest / std::max(bounds.Size().x, 1.0f));
    beast.position.x = -bounds.Centre().x * beast.scale.x;
  }

  Bound<UIHeroSlot> figure{"figure"};
  Bound<Label> nameLb{"nameLb"}, totalDamLb{"totalDamLb"};
  Bound<Object> damageLb{"damageLb"};
  Bound<Image> natureSprite{"natureSprite"};
};

constexpr float kLargest = 0.93f;   // at most so large, a tall hat isn't hidden by the button above the crew
constexpr float kGuardTime = 0.5f;  // a tap that was meant for the battle doesn't close its result

}  // namespace

REGISTER_LAYOUT(HeroResultCell);

void ResultScreen::BindShared(Binder& b) {
  ScreenController::BindShared(b);
  b.Click("OnCloseClicked", &ResultScreen::OnCloseClicked).Click("Skip", &ResultScreen::Skip);
}

void ResultScreen::OnSet(const ScreenData& data) {
  if (const auto* given = data.As<ResultItem>()) result = *given;
  Apply();
  RecModel::Instance().Reset();
  nameTeam->SetText(BaseUser::Instance().name);
  if (const auto& ground = AssetBundleManager::Instance().combatBackground) background->SetTexture(ground);
}

void ResultScreen::OnStart() {
  ScreenController::OnStart();
  Audio::PlayJingle(result.isWin ? "Victory" : "Lost");
  AfterReal(kGuardTime, [this] { isFinishShow = true; });
  Run(Play());
}

void ResultScreen::OnShow() {
  ScreenManager::Instance()->RemoveSceneFromStack(hostScene);
  Touch::Uncovered();  // the fingers are still in the battle
}

Routine ResultScreen::Play() {
  co_await Present();
  skipBtn->SetActive(false);
}

Routine ResultScreen::Pause(float seconds) {
  if (isSkipped) co_return;
  const double end = Clock::Game() + seconds;
  co_await Until([this, end] { return isSkipped || Clock::Game() >= end; });
}

Routine ResultScreen::ShowCrew() {
  const auto count = static_cast<float>(result.items.size());
  const float scale = std::min(kLargest, heroGrid->size.x / (heroGrid->cell.x * std::max(count, 1.0f)));
  heroGrid->GetObject().scale = {scale, scale};
  for (size_t i = 0; i < result.items.size(); ++i) heroGrid->GetObject().NewChild();
  heroGrid->Reposition();
  for (size_t i = 0; i < result.items.size(); ++i) {
    Object& cell = Layout::Create("HeroResultCell", *heroGrid->GetObject().Children()[i]);
    const SlotItem& fighter = *result.items[i];
    cell.Get<HeroResultCell>()->SetData(fighter, result.isWin && fighter.hp > 0);  // shows what has cost a star
    PopIn(cell);
    co_await Pause(0.15f);
  }
}

void ResultScreen::Skip() {
  if (!isFinishShow) return;
  isSkipped = true;
  OnSkip();
}

void ResultScreen::OnCloseClicked() {
  if (isFinishShow && !std::exchange(lockClose, true)) Leave();
}

void ResultScreen::Leave() { ScreenManager::Instance()->CloseScene(SceneName(), true); }
