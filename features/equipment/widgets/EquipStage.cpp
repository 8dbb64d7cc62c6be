/*
 * Shows a hero with the worn pieces and stats, and plays the outcome of an action on them. Show
 * compares the hero with the last one: another hero gets a new model and plain stats, while the
 * same hero gets the difference from the stats kept here. That difference stays for a moment
 * before a named timer puts the plain values back. The places are found by their position among
 * the children of parts, so the layout's order matters.
 */
#include "features/equipment/widgets/EquipStage.h"

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "features/equipment/Outfit.h"
#include "features/equipment/widgets/EquipSlotUI.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/EquipmentHelper.h"
#include "ui/effects/AlertEffect.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"

// One of the five places. A dot says that the bag could fill it, an arrow that the best outfit has another piece there.
class EquipPlace : public Component {
 public:
  void Show(const EquipPtr& worn, const EquipPtr& best, EquipPos pos, bool isChosen) {
    // The pieces are compared by pointer. With nothing worn, a difference means that best has a
    // piece, hence the dot. If both are null, neither mark shows.
    const bool hasBetter = best != worn;
    slot->SetContent(worn.get());
    shadow->SetSprite(fmt::format("equip_place_{}", static_cast<int>(pos)));
    shadow->GetObject().SetActive(!worn);
    chosen->SetActive(isChosen);
    dot->SetActive(hasBetter && !worn);
    better->SetActive(hasBetter && worn);
  }

 private:
  Bound<EquipSlotUI> slot{"slot"};
  Bound<Image> shadow{"shadow"};
  Bound<Object> chosen{"chosen"}, dot{"dot"}, better{"better"};
};
REGISTER_LAYOUT(EquipPlace);
REGISTER_LAYOUT(EquipStage);

namespace {

constexpr EquipPos kPlaces[] = {EquipPos::hat, EquipPos::weapon, EquipPos::coat, EquipPos::belt, EquipPos::shoes};

}  // namespace

// Force has to stay first, because ShowStats takes row 0 to tell a gain from a loss.
std::vector<StatChange> StatsOfHero(int force, const CharacterAttribute& stats) {
  return {{Text("ui_luc_chien"), static_cast<double>(force)},
          StatLine("hp", stats.hp),
          StatLine("attack", stats.attack),
          StatLine("defense", stats.defense),
          StatLine("hp_regeneration", stats.hpRegeneration),
          StatLine("attack_speed", stats.attackSpeed)};
}

void EquipStage::OnCreate() {
  // A resize that came before binding did nothing, so it is made up for here.
  OnResize();
  for (const EquipPos pos : kPlaces) PlaceOf(pos).Get<Widget>()->clicked.Add(this, [this, pos] { placePressed(pos); });
}

// The pedestal comes first, to stand behind them.
Object& EquipStage::PlaceOf(EquipPos pos) const { return *parts->Children()[1 + static_cast<size_t>(pos)]; }

void EquipStage::OnResize() {
  constexpr float kRoomyHeight = 600;
  if (!parts) return;  // sized before it is bound
  const bool isRoomy = size.y >= kRoomyHeight;
  const Object& fitting = isRoomy ? *roomy : *compact;
  compact->SetActive(!isRoomy);
  roomy->SetActive(isRoomy);
  // Child i takes the position and scale of child i in the arrangement, so both arrangements need
  // a mark for each part, in the same order.
  for (size_t i = 0; const auto& part : parts->Children()) {
    const Object& mark = *fitting.Children()[i++];
    part->position = mark.position;
    part->scale = mark.scale;
  }
}

void EquipStage::Show(const BaseCharacter& hero, EquipPos chosen) {
  // After OnDisable the id is empty and equals no hero, so reopening the screen counts as a new
  // hero.
  const bool isSameHero = std::exchange(heroUid, hero.uCharID) == hero.uCharID;
  if (!isSameHero) model->ShowHero(hero.charID, hero.star);
  const EquipmentHelper::Worn best = Outfit(hero.teamPos).Best();
  for (const EquipPos pos : kPlaces) {
    const EquipPtr worn = EquipmentHelper::Instance().GetHeroEquip(hero.teamPos, pos);
    PlaceOf(pos).GetBelow<EquipPlace>()->Show(worn, best[static_cast<size_t>(pos)], pos, pos == chosen);
  }
  ShowStats(hero, isSameHero);
}

void EquipStage::ShowStats(const BaseCharacter& hero, bool isSameHero) {
  constexpr float kChangeStays = 2.5f;
  std::vector<StatChange> rows = std::exchange(stats, StatsOfHero(hero.force, hero.attribute));
  // Nothing has changed, so a difference still on display keeps its rows and its timer.
  if (isSameHero && std::ranges::equal(rows, stats, {}, &StatChange::before, &StatChange::before)) return;
  const auto rises = [](const StatChange& force, double now) { return now > force.before; };
  // A second change in the same direction keeps the first starting point. Force going 100 to 120
  // and then 130 shows 100 to 130, but a fall to 110 shows 120 to 110.
  if (IsWaiting("settle") && rises(rows[0], stats[0].before) == rises(shownChange[0], *shownChange[0].after))
    rows = shownChange;
  // This comes after IsWaiting, which needs the timer, and before the return, so that no timer
  // outlives a change of hero.
  Cancel("settle");
  if (!isSameHero) return ListStats(stats);
  for (size_t i = 0; i < rows.size(); ++i) rows[i].after = stats[i].before;
  shownChange = rows;
  ListStats(rows);
  const auto settle = [this] { ListStats(stats); };
  After(kChangeStays, settle, "settle");
}

void EquipStage::ListStats(const std::vector<StatChange>& rows) {
  // Both lists get the same rows, since OnResize does not fill them again.
  for (StatList* list : {&*statsBeside, &*statsBelow}) {
    list->Show(rows);
    list->CountUp();
  }
}

void EquipStage::Play(EquipOutcome outcome, EquipPos pos) {
  using enum EquipOutcome;
  Audio::Play(outcome == Failed ? "error" : outcome == Improved ? "upgrade" : outcome == Rolled ? "dice" : "equip");
  if (outcome == Improved || outcome == Failed) alert->Show(outcome == Improved);
  // None has no place that could burst, and a failure or a removal is nothing to cheer.
  if (outcome == Failed || outcome == TakenOff || pos == EquipPos::None) return;
  Burst(PlaceOf(pos));
  model->Glow();
}
