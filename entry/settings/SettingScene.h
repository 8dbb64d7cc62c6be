/*
 * Declares the popup's controller: the Bound members tie it to layout objects by name, and the
 * handlers answer its buttons and sliders. The five inline handlers differ only in the scene name
 * that they hand to GoTo, while the VIP info and the logout have handlers of their own.
 */
#pragma once
// The settings popup: the player's summary, the volumes, and buttons to the screens about the account.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Image;
class Label;
class Picture;
class ProgressBar;
class Slider;

class SettingScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnEnableFS() override;

 private:
  void ShowUserInfo();
  void OnMusicValueChange();
  void OnSoundValueChange();
  void OnBtnThongBaoClicked() { GoTo("ThongBaoScene"); }
  void OnBtnThongTinClicked() { GoTo("ThongTinScene"); }
  void OnBtnDoiTenClicked() { GoTo("DoiTenScene"); }
  void OnBtnBaoLoiClicked() { GoTo("BaoLoiScene"); }
  void OnBtnGiftcodeClicked() { GoTo("GiftcodeScene"); }
  void OnVipInfoClicked();
  void OnBtnLogoutClicked();
  // The data defaults to none, which is what the five inline handlers pass.
  void GoTo(std::string sceneName, ScreenData data = {});

  Bound<Picture> texAvatar{"texAvatar"};
  Bound<Label> labelTeamName{"labelTeamName"}, labelLevelTeam{"labelLevelTeam"}, labelForce{"labelForce"};
  Bound<Label> labelPoint{"labelPoint"}, labelVersion{"labelVersion"};
  Bound<Slider> sliderMusic{"sliderMusic"}, sliderSound{"sliderSound"};
  Bound<ProgressBar> sliderLevel{"sliderLevel"};
  Bound<Image> spriteVip{"spriteVip"};
  Bound<Object> giftcodeBtn{"giftcodeBtn"};
};
