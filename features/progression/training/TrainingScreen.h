#pragma once
// What the five screens share on which a hero grows. Each opens with its hero (HeroPtr), else with the first of the
// crew, and follows crew and bag by itself.

#include <functional>

#include "core/ScreenController.h"
#include "model/heroes/Growth.h"
#include "ui/growth/StatList.h"

class HeroStand;
class ListCharacters;

class TrainingScreen : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 protected:
  void Choose(const HeroPtr& chosen);
  virtual void OnChosen() {}  // another hero, before it is shown
  virtual void Show() = 0;
  BaseCharacter Preview(const std::function<void(BaseCharacter&)>& step) const;  // the hero as it would be, force too
  std::function<void(const BaseCharacter& before)> ShowingTheChange();           // for when the hero has grown

  HeroPtr hero;  // there always is one while the screen shows anything
  Ref<HeroStand> stand;

 private:
  void Start(HeroPtr given);
  void Follow();
  void Refresh();

  Ref<Object> body;
  Ref<ListCharacters> listChars;
};

// Rows for a StatList.
std::vector<StatChange> StatChanges(const MainStats& before, const MainStats& after);

// For the popup "LevelUpInfo": a copy of the hero as it was, and the hero itself, whom the popup follows.
struct HeroChange {
  std::shared_ptr<const BaseCharacter> character, new_character;
};
