/*
 * Holds the hero a training screen works on and keeps the display in step with it. Choosing a hero
 * runs OnChosen, then fills the stand, then calls Show of the derived screen. Signals from the
 * heroes and the bag lead to a refresh, or to a new start with the first hero if the chosen one
 * has left.
 */
#include "features/progression/training/TrainingScreen.h"

#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "features/progression/training/HeroChange.h"
#include "features/progression/training/HeroStand.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/growth/ListCharacters.h"
#include "ui/growth/Pedestal.h"

void TrainingScreen::Bind(Binder&) {
  if (listChars) listChars->callback = [this](const HeroPtr& chosen) { Choose(chosen); };
}

void TrainingScreen::OnSet(const ScreenData& data) {
  Start(data.ValueOf<HeroPtr>());
  Watch(*this, CharacterUtil::Instance().changed, [this] { Follow(); });
  Watch(*this, InventoryUtil::Instance().changed, [this] { Follow(); });
}

void TrainingScreen::Start(HeroPtr given) {
  if (!given)
    given = std::dynamic_pointer_cast<BaseCharacter>(CharacterUtil::Instance().GetCharOrdered().GetItemAtIndex(0));
  // With no hero at all the body is hidden and Show is not called.
  body->SetActive(given != nullptr);
  if (!given) return;
  Choose(given);
  if (listChars) listChars->SetData(given);
}

// The hero may have been sold or eaten on a screen above.
void TrainingScreen::Follow() {
  // The crew is searched by uCharID, so two heroes of the same kind are not confused.
  const bool isAboard = hero && BaseUser::Instance().characters.GetItemWithUId<BaseCharacter>(hero->uCharID);
  isAboard ? Refresh() : Start(nullptr);
}

void TrainingScreen::Choose(const HeroPtr& chosen) {
  hero = chosen;
  OnChosen();
  Refresh();
}

void TrainingScreen::Refresh() {
  stand->Show(*hero);
  Show();
}

BaseCharacter TrainingScreen::Preview(const std::function<void(BaseCharacter&)>& step) const {
  BaseCharacter next = *hero;
  step(next);
  // The team's share and the force depend on the stats, so they follow the step.
  GrowTeamShare(next, *hero);
  next.UpdateForce(*hero);
  return next;
}

std::function<void(const BaseCharacter&)> TrainingScreen::ShowingTheChange() {
  // `grown` is fixed now, so choosing another hero before the answer comes does not change the
  // popup. If the screen has gone, nothing opens.
  return IfAlive(this, [this, grown = hero](const BaseCharacter& before) {
    stand->model->Glow();
    OpenFeature("LevelUpInfo", HeroChange{before.Clone(), grown});
  });
}

std::vector<StatChange> StatChanges(const MainStats& before, const MainStats& after) {
  std::vector<StatChange> rows;
  for (size_t i = 0; i < kMainStats.size(); ++i) rows.push_back(StatLine(kMainStats[i], before[i], after[i]));
  return rows;
}
