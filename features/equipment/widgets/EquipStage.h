#pragma once
// The upper half of the equipment screen: a hero on a pedestal, the five places around it, and its stats, which count
// up when they change. The layout has two arrangements, "compact" and "roomy"; the stage's height decides between them.

#include "engine/Signal.h"
#include "engine/scene/Bound.h"
#include "engine/widgets/Widget.h"
#include "features/equipment/EquipService.h"
#include "ui/growth/StatList.h"

class AlertEffect;
class BaseCharacter;
class CharacterAttribute;
class Pedestal;

// Force and the five stats that equipment raises most.
std::vector<StatChange> StatsOfHero(int force, const CharacterAttribute& stats);

class EquipStage : public Widget {
 public:
  void Show(const BaseCharacter& hero, EquipPos chosen);
  void Play(EquipOutcome outcome, EquipPos pos);
  void OnResize() override;

  Signal<EquipPos> placePressed;

 protected:
  void OnCreate() override;
  void OnDisable() override { heroUid.reset(); }

 private:
  Object& PlaceOf(EquipPos pos) const;
  void ShowStats(const BaseCharacter& hero, bool isSameHero);
  void ListStats(const std::vector<StatChange>& rows);

  std::optional<int> heroUid;           // Nobody while the screen is hidden; a broken server may number a hero 0.
  std::vector<StatChange> stats;        // The stats as they are now.
  std::vector<StatChange> shownChange;  // Gains that follow each other quickly show as one, and losses too.
  Bound<Object> parts{"parts"}, compact{"compact"}, roomy{"roomy"};
  Bound<Pedestal> model{"model"};
  Bound<AlertEffect> alert{"alert"};
  Bound<StatList> statsBeside{"statsBeside"}, statsBelow{"statsBelow"};
};
