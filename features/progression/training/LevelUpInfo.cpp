// Shows a hero before and after a level-up or a breakthrough. It opens with a HeroChange.

#include "core/DisplayTables.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/progression/training/HeroChange.h"
#include "features/progression/training/HeroStand.h"
#include "features/progression/training/TrainingScreen.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"

// OnSet shows the old state first and the new one a moment later. After that it listens for
// changes of the heroes, and ShowStats fills the rows anew when the stats differ from those on
// display.
class LevelUpInfo : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  void ShowStats(const HeroChange& change);

  // The stats the rows show now, kept to tell whether a later signal changes them.
  MainStats shown{};
  Bound<Label> titleLb{"titleLb"}, oldLevel{"oldLevel"}, newLevel{"newLevel"};
  Bound<HeroStand> heroItem{"heroItem"};
  Bound<StatList> stats{"stats"};
};
REGISTER_LAYOUT(LevelUpInfo);

void LevelUpInfo::OnSet(const ScreenData& data) {
  const auto* change = data.As<HeroChange>();
  // Without a HeroChange nothing is filled in and no signal is watched.
  if (!change) return;
  const BaseCharacter &before = *change->character, &after = *change->new_character;
  const bool isBreakthrough = after.levelUpgrade != before.levelUpgrade;
  const bool hasRisen = after.level != before.level;
  // A breakthrough goes before a level, and a level before experience. A meal from level 5 to 7
  // gives "Lv. 5" and "Lv. 7", while one too small for a level shows the experience before and
  // after.
  const auto rank = [=](const BaseCharacter& hero) {
    if (isBreakthrough) return fmt::format("+ {}", hero.levelUpgrade);
    return hasRisen ? fmt::format("Lv. {}", hero.level) : Text("training_exp_now", Grouped(hero.currentExp));
  };
  const char* meal = hasRisen ? "training_level_done" : "training_fed";
  titleLb->SetText(Text(isBreakthrough ? "training_breakthrough_done" : meal));
  oldLevel->SetText(rank(before));
  newLevel->SetText(rank(after));
  PopIn(newLevel->GetObject(), 0.3f);
  heroItem->Show(before);
  ShowStats(*change);
  Audio::Play("levelup");
  // The captured pointer keeps the hero alive until the delay is over.
  After(0.3f, [this, grown = change->new_character] {
    heroItem->Show(*grown);
    heroItem->model->Glow();
  });
  // What a fighter has from the team comes with a later answer.
  Watch(*this, CharacterUtil::Instance().changed, [this, change = *change] {
    heroItem->Show(*change.new_character);
    // Counting up again for equal stats would replay the animation at each signal.
    if (StatsOf(*change.new_character) != shown) ShowStats(change);
  });
}

void LevelUpInfo::ShowStats(const HeroChange& change) {
  shown = StatsOf(*change.new_character);
  stats->Show(StatChanges(StatsOf(*change.character), shown));
  stats->CountUp();
}
