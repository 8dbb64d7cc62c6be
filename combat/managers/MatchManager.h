#pragma once
// A battle that is fought here: hands the player's taps and swipes to the rules, and the finished battle to the server.

#include <array>
#include <memory>

#include "combat/stage/Stage.h"
#include "engine/scene/Bound.h"

class Battle;
class Button;
class Curtain;
class DropInfo;
class Grid;
class HeroControl;
class JsonNode;
class SkillSelectUI;
class SwipeManager;
class TouchGuide;
enum class Swipe;
struct MatchItem;

class MatchManager : public Stage {
 public:
  MatchManager();
  ~MatchManager() override;
  void Bind(Binder& b) override;
  static uint64_t SeedOf(const MatchItem& match);
  Battle* GetBattle() const { return battle.get(); }

  void CloseCurtain(Step closed) override;
  void OpenCurtain(Step opened) override;
  void ShowTeams() override;
  void ShowPlayersTurn(bool begins) override;
  void ShowCollected(const DropItem& drop) override;
  void ShowClock(int secondsLeft) override;
  void EndBattle() override;

 protected:
  void OnStart() override;
  void OnFrame(float seconds) override;
  void OnX10BtnClicked() override;
  Battlefield* Field() const override;

  // Other kinds of battle override these.
  virtual std::unique_ptr<Battle> MakeBattle();
  virtual bool HasFastStep() const { return true; }  // Whether automatic play has its X2 step.
  virtual bool WantsHint() const;
  virtual void OnSwipeDetected(Swipe direction);
  virtual void DoFinishMatch();

  bool IsAttackSwipe(Swipe direction) const;
  void HideOptions();  // Hides the clock, the buttons and the drop counters of the top bar.

  std::unique_ptr<Battle> battle;
  BoundRow<HeroControl, kPlaces> controls{"hero{}"};
  Bound<Object> roundBox{"roundBox"};

 private:
  void MakeAttack(const HeroControl& control, bool isSkill);
  void ChooseRevives(SlotItem& caster);
  void SelectHeroTarget(int place);
  void OnAutoBtnClicked();
  void UpdateStateForAutoCombat();
  void OnHuBtnClicked();
  void ShowBanners(bool canShow);
  void OnSettingClicked();
  void ShowResult(const JsonNode& reply);
  void OfferRetry();

  Bound<Curtain> wipeUI{"wipeUI"};
  Bound<Grid> HeroControlGrid{"HeroControlGrid"};
  Bound<Object> selectSprite{"selectSprite"}, options{"options"}, settingBtn{"settingBtn"}, autoLock{"autoLock"};
  Bound<Button> autoBtn{"autoBtn"}, huBtn{"huBtn"};
  Bound<Label> roundLb{"roundLb"}, matchTimeLb{"matchTimeLb"}, autoLevelLb{"autoLevelLb"};
  Bound<DropInfo> SilverDropInfo{"SilverDropInfo"}, FoodDropInfo{"FoodDropInfo"};
  Bound<SkillSelectUI> skillSelectUI{"skillSelectUI"};
  Bound<SwipeManager> swipes{"swipes"};
  Bound<TouchGuide> touchGuide{"touchGuide"};
  bool hasWarned = false;  // The player has been told that time is running out.
};
