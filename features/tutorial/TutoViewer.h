#pragma once
// Shows one step: the dark around its target, the hand, and the gull who talks. It is there only while the step's
// screen is on top, holds the player only while it points, and steps aside if its target can never be pressed.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/tutorial/TutoStep.h"

class Label;
class TutoPlayTalk;
class TutoSpot;

class TutoViewer : public Component {
 public:
  void Bind(Binder& b) override;
  void ShowStep(const TutoStep& step, bool canSkip);

  bool IsPointing() const;  // Whether the step is shown and waits for the player's tap.

 protected:
  void OnFrame(float seconds) override;

 private:
  bool FollowScene();
  void AwaitScene();
  bool IsCovered();
  void Advance();
  bool IsDue();
  Widget* FindTarget() const;
  bool CanReach(const Widget& widget);
  void Point(Widget* target);
  void PlaceHand(const Rect& area);
  void PlaceTalk(const Rect& area);
  void PlaceSkip(const Rect& area);
  void OnBtnClicked();
  void Finish();
  void OnBgClicked();
  void OnSkipBtnClicked();

  TutoStep item;
  bool hasBegun = false;
  bool takesAnyTap = false;  // Its target fills the window, so whatever closes the screen is the tap it waits for.
  float waited = 0;          // Real seconds that it has waited while nothing covered it.
  double pointsSince = 0;    // in real seconds
  std::string restsOn;       // While the step waits for its screen: the one on which nothing happens,
  float rested = 0;          // and for how many real seconds.

  Bound<Object> body{"body"}, shown{"shown"}, pointer{"pointer"}, hand{"hand"}, talkBox{"talkBox"};
  Bound<Object> tapHint{"tapHint"}, skipBtn{"skipBtn"};
  Bound<Widget> blocker{"blocker"}, ring{"ring"};
  Bound<TutoSpot> spot{"spot"};
  Bound<Label> talkLb{"talkLb"};
  Bound<TutoPlayTalk> playTalk{"playTalk"};
};
