/*
 * Shows the player's profile and the volume sliders, and leads to other screens or to the logout.
 * OnSet fills in the version and decides whether the gift code button is there, while OnEnableFS
 * reads the volumes and the user anew. Slider changes go straight to Volume, and GoTo replaces
 * this popup with another screen.
 */
#include "entry/settings/SettingScene.h"

#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "entry/sdk/VantorSDK.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/ShopItemObject.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "resources/ShortCut.h"
#include "resources/TextureManager.h"
#include "resources/Volume.h"
#include "resources/WayOut.h"

REGISTER_LAYOUT(SettingScene);

void SettingScene::Bind(Binder& b) {
  b.Click("OnMusicValueChange", &SettingScene::OnMusicValueChange)
      .Click("OnSoundValueChange", &SettingScene::OnSoundValueChange)
      .Click("OnBtnThongBaoClicked", &SettingScene::OnBtnThongBaoClicked)
      .Click("OnBtnThongTinClicked", &SettingScene::OnBtnThongTinClicked)
      .Click("OnBtnDoiTenClicked", &SettingScene::OnBtnDoiTenClicked)
      .Click("OnBtnBaoLoiClicked", &SettingScene::OnBtnBaoLoiClicked)
      .Click("OnBtnGiftcodeClicked", &SettingScene::OnBtnGiftcodeClicked)
      .Click("OnVipInfoClicked", &SettingScene::OnVipInfoClicked)
      .Click("OnBtnLogoutClicked", &SettingScene::OnBtnLogoutClicked);
}

void SettingScene::OnSet(const ScreenData&) {
  labelVersion->SetText(fmt::format("Version: {}", Application::kVersion));
  giftcodeBtn->SetActive(BaseConfig::Instance().configFeatureGame.giftcodeOn == 1);
}

void SettingScene::OnEnableFS() {
  sliderSound->SetQuietly(Volume::SoundValue());
  sliderMusic->SetQuietly(Volume::MusicValue());
  ShowUserInfo();
}

void SettingScene::ShowUserInfo() {
  const BaseUser& user = BaseUser::Instance();
  labelTeamName->SetText(user.name);
  labelLevelTeam->SetText(std::to_string(user.level));
  labelForce->SetText(Grouped(user.teamForce));
  // The sprites are named by the bare VIP number, such as "4".
  spriteVip->SetSprite(std::to_string(user.vip));

  const ConfigLevel* next = BaseConfig::Instance().ExpOfUserLevel(user.level + 1);
  // No entry for the next level, or one with an exp of 0, means a full bar that reads "Max"; this
  // also keeps the division from a zero. With 250 of 500 exp the bar stands at 0.5.
  const bool isGrowing = next && next->exp > 0;
  sliderLevel->Set(isGrowing ? static_cast<float>(user.current_exp) / static_cast<float>(next->exp) : 1);
  labelPoint->SetText(isGrowing ? fmt::format("{}/{}", Grouped(user.current_exp), Grouped(next->exp)) : "Max");

  const auto captain = std::dynamic_pointer_cast<BaseCharacter>(user.myteam.GetItemAtIndex(user.captain_pos));
  // A null captain, from an empty slot or an item that isn't a BaseCharacter, leaves the picture
  // as it is.
  if (captain) TextureManager::Instance().ShowHeroGridAvatar(*texAvatar, *captain);
}

void SettingScene::OnMusicValueChange() { Volume::SetMusicValue(sliderMusic->Get()); }
void SettingScene::OnSoundValueChange() { Volume::SetSoundValue(sliderSound->Get()); }

// The popup closes first, so that the way back leads to the screen below it.
void SettingScene::GoTo(std::string sceneName, ScreenData data) {
  // The callback owns the name and the data, because GoTo's parameters may be gone when it runs.
  ScreenManager::Instance()->CloseScene(
      SceneName(), false, [sceneName = std::move(sceneName), data = std::move(data)] { OpenFeature(sceneName, data); });
}

// Passes no list, unlike RechargeScene, which hands over the levels it has loaded.
void SettingScene::OnVipInfoClicked() { GoTo("VipInfoScene", VipInfoSceneData()); }

void SettingScene::OnBtnLogoutClicked() {
  // Set before Logout(), whose report uses it up. ClearData thus runs when the logout is reported,
  // not at the press.
  VantorSDK::Instance().OnLogoutSuccessful = WayOut::ClearData;
  VantorSDK::Instance().Logout();
}
