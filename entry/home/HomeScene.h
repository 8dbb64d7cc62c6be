/*
 * Declares the controller that ties the home screen's layout to its actions. Bind connects click
 * names to the private handlers, and the Bound members give access to parts of the layout by name.
 */
#pragma once
// The home screen: the team on deck, the ways to everything. Arriving here ends the login.

#include "core/MenuController.h"
#include "engine/scene/Bound.h"
#include "resources/HomeEntry.h"

class Carousel;
class Grid;
class MyTeamSlide;

class HomeScene : public HomeController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnShow() override;
  void OnFocus(bool isFocus) override;

  // Jumps without motion. The index is no card number: it picks the story card or one of its two
  // neighbours.
  void ScrollToBtn(int btnIndex) override;

 protected:
  void OnStart() override;

 private:
  void Arrive();
  void CheckFeatures();
  void OnSuKienDownloaded(const HomeEntry::Events& events);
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

  Bound<MyTeamSlide> teamSlide{"teamSlide"};
  Bound<Object> eventsBtn{"eventsBtn"}, newUserBtn{"newUserBtn"}, topBtn{"topBtn"}, sevenDayBtn{"sevenDayBtn"};
  Bound<Object> robBtn{"robBtn"}, svsBtn{"svsBtn"}, bossBtn{"bossBtn"}, napLanDauBtn{"napLanDauBtn"};
  Bound<Object> dtLight{"dtLight"};
  Bound<Grid> rightButtonsGrid{"rightButtonsGrid"};
  Bound<Carousel> menuScroll{"menuScroll"};
  // Empty until the events are known, and again whenever they bring no such function.
  std::function<void()> openFirstTopUp;
  // Set by the first OnShow, so that the clean-up after the login runs once for each controller.
  bool hasArrived = false;
};
