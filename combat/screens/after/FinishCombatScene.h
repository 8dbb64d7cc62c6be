#pragma once
// The end of a battle at a gate, or of a sweep: stars, experience and spoils; after a defeat, what would help.

#include "combat/screens/after/ResultScreen.h"

class Chest;
class ExpBar;
class RewardRow;

class FinishCombatScene : public ResultScreen {
 public:
  FinishCombatScene() : ResultScreen("CombatScene") {}
  void Bind(Binder& b) override;

 private:
  void OnStart() override;
  void Apply() override;
  void Advise();
  Routine Present() override;
  bool IsCovered() const;  // by a popup, or by one that is about to open
  Routine ShowStars();
  void ShowLevel(int level);
  void ShowLuckyBox(size_t index);
  void OnSkip() override;
  void Leave() override;

  void HMenuBtnClicked();
  void EquipBtnClicked() { OpenSceneName("Equipment"); }
  void HeroBtnClicked() { OpenSceneName("RecruitScene"); }
  void VacancyBtnClicked();
  void OpenSceneName(const std::string& sceneName, ScreenData data = {});

  size_t luckyBox = 0;          // The lucky gift that is being shown.
  bool backToMapScene = false;  // the point is finished: its gates aren't returned to
  Ref<Object> victory, title, infoWidget, loseWidget, starGrid, onUpLevel, noGifts, vacancyBtn;
  Ref<Label> silverLb, foodLb, expLb, levelLb, adviceLb;
  Ref<ExpBar> expSlider;
  Ref<RewardRow> giftGrid;
  Ref<Chest> sweepChest;
};
