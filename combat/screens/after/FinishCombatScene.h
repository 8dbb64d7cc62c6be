#pragma once
// The end of a battle at a gate, or of a sweep: stars, experience and spoils; after a defeat, what would help.

#include "combat/screens/after/ResultScreen.h"
#include "engine/scene/Bound.h"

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
  Bound<Object> victory{"victory"}, title{"title"}, infoWidget{"infoWidget"}, loseWidget{"loseWidget"};
  Bound<Object> starGrid{"starGrid"}, onUpLevel{"onUpLevel"}, noGifts{"noGifts"}, vacancyBtn{"vacancyBtn"};
  Bound<Label> silverLb{"silverLb"}, foodLb{"foodLb"}, expLb{"expLb"}, levelLb{"levelLb"}, adviceLb{"adviceLb"};
  Bound<ExpBar> expSlider{"expSlider"};
  Bound<RewardRow> giftGrid{"giftGrid"};
  Bound<Chest> sweepChest{"sweepChest"};
};
