#pragma once
// The home screen: the team on deck, the ways to everything. Arriving here ends the login.

#include "core/ScreenController.h"

class Carousel;
class Grid;
class MyTeamSlide;

class HomeScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnEnableFS() override;
  void OnSet(const ScreenData& data) override;
  void OnShow() override;
  void OnFocus(bool isFocus) override;

  void ScrollToBtn(int btnIndex);  // into the middle: 0 activities, 1 the story, 2 the arena

 protected:
  void OnStart() override;

 private:
  void Arrive();
  void CheckFeatures();
  void OnUpdateLeague();
  void SubBtnClicked(Widget& button);
  void OpenEvent() { OpenEventScene("event"); }
  void OpenNewUser() { OpenEventScene("event_new_gamer"); }
  void OpenTop() { OpenEventScene("event_top"); }
  void Open7Days() { OpenEventScene("event_seven_day"); }
  void OpenEventScene(const char* key);
  void OpenNapLanDau();
  void OnCuopClicked();
  void OnPKButtonClicked();
  void OnSvSButtonClicked();
  void OnWorldBossButtonClicked();
  void OnThanThuButtonClicked();
  void TeamBtnClicked();
  void OnUpgradeBtnClicked();
  bool HasLevelFor(std::string_view feature, std::string_view notice) const;

  Ref<MyTeamSlide> teamSlide;
  Ref<Object> eventsBtn, newUserBtn, topBtn, sevenDayBtn, robBtn, svsBtn, bossBtn, napLanDauBtn, dtLight;
  Ref<Grid> rightButtonsGrid;
  Ref<Carousel> menuScroll;
  bool hasArrived = false;
};
