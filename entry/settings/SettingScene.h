#pragma once
// The settings popup: the player's summary, the volumes, and buttons to the screens about the account.

#include "core/ScreenController.h"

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
  void GoTo(std::string sceneName, ScreenData data = {});

  Ref<Picture> texAvatar;
  Ref<Label> labelTeamName, labelLevelTeam, labelForce, labelPoint, labelVersion;
  Ref<Slider> sliderMusic, sliderSound;
  Ref<ProgressBar> sliderLevel;
  Ref<Image> spriteVip;
  Ref<Object> giftcodeBtn;
};
