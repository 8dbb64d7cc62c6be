/*
 * Asks the server what is new and picks the next screen from the reply. OnStart shows a message
 * left by a logout, if there is one, and then starts the check; OnChecked leads to the store, a
 * retry, the download popup or LoadScene. When the popup closes, OnFocus either goes on or checks
 * again.
 */
#include "entry/StartScene.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Log.h"
#include "engine/files/Preferences.h"
#include "engine/network/Http.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataFiles.h"
#include "net/AccountApi.h"
#include "net/GameClient.h"
#include "resources/Popups.h"
#include "resources/Volume.h"
#include "resources/WayOut.h"
#include "resources/download/ResourceRecord.h"
#include "resources/download/UpdateUIScene.h"

REGISTER_LAYOUT(StartScene);

void StartScene::OnStart() {
  ScreenController::OnStart();
  GameClient::Instance().currentVersion = Application::kVersion;
  if (!Preferences::Has("MusicOn")) Preferences::SetFloat("MusicOn", 0.5f);
  Audio::SetEffectVolume(Volume::SoundValue());
  Audio::SetMusicVolume(Volume::MusicValue());

  // Taken out as it is read, so it shows once and not at every later start.
  const std::string message = std::exchange(WayOut::kickMsg, {});
  if (message.empty()) return CheckDownloadResource();
  // The popup may outlast this scene, so its handler asks the reference first.
  const Ref<StartScene> self = this;
  ShowAlertPopup(Text("ui_thong_bao"), message, [self] {
    if (self) self->CheckDownloadResource();
  });
}

void StartScene::CheckDownloadResource() {
  // Kept until the reply comes, which is compared with the version that was sent.
  downloaded = ResourceRecord::ResourceDownloaded();
  const std::string url =
      fmt::format("{}/api/1.0/public/resource?version={}&os_type={}&v={}", GameClient::Instance()._apidomain,
                  downloaded, AccountApi::OSType, Application::kVersion);
  Http::Instance().Get(url, OnMain(this, [this](HttpReply reply) { OnChecked(reply); }));
}

void StartScene::OnChecked(const HttpReply& reply) {
  // The body of any other status is not even parsed, so an error page with valid JSON still ends
  // in the retry.
  const JsonNode body = reply.status == 200 ? JsonNode::Parse(reply.text) : JsonNode();
  if (!body) {
    const char* detail = reply.status == 200 ? ", but not with JSON" : "";
    if (reply.HasResponse()) LogWarning("the check for new data was answered with status {}{}", reply.status, detail);
    return ResourceAlert();
  }

  // Comes before all other fields: a game that is too old takes neither settings nor resources
  // from the reply.
  if (CompareVersions(body["gv"].Text(), Application::kVersion) > 0) {
    const std::string store = body["ul"].Text();
    ShowNoticeConfirmPopup(
        body["msg"].Text(Text("msg_co_phien_ban_moi")),
        [store] {
          Application::OpenUrl(store);
          Application::Quit();
        },
        Text("ui_tai_ve"));
    return;
  }

  // Without "fg" the defaults replace what an earlier reply has set.
  ConfigFeatureGame features;
  if (body.Has("fg")) features.ParseDataRS(body["fg"]);
  BaseConfig::Instance().configFeatureGame = features;
  game_ui = body["sk"].Text();
  if (body.Has("fsk")) forceLoadUI = body["fsk"].Int() == 1;

  // Has to be a positive number; 0 leads to the retry.
  const int version = body["v"].Int();
  if (version < 1) {
    LogWarning("the check for new data brought no version: \"v\" is a whole number from 1 on");
    return ResourceAlert();
  }
  isCheck = true;
  ResourceRecord::SetResourceVersion(version);
  if (version == downloaded || body["lists"].Size() == 0) return LoadScene();
  isDownloading = true;
  ScreenManager::Instance()->PopUp("DownloadScene", Color{0, 0, 0, 0}, body["lists"]);  // the ship sails on behind it
}

void StartScene::OnFocus(bool isFocus) {
  // Focus also comes at other times. Clearing the flag here makes one closed popup count once.
  if (!isFocus || !isCheck || !std::exchange(isDownloading, false)) return;
  // Equal versions mean that the download has reached the one that OnChecked recorded.
  if (ResourceRecord::ResourceDownloaded() == ResourceRecord::ResourceVersion()) LoadScene();
  else CheckDownloadResource();  // the download was left before its end
}

void StartScene::ResourceAlert() {
  const Ref<StartScene> self = this;
  ShowNoticeConfirmPopup(
      Text("msg_cap_nhat_game_that_bai"),
      [self] {
        if (self) self->CheckDownloadResource();
      },
      Text("ui_thu_lai"));
}

void StartScene::LoadScene() {
  // Read again before the next screen, as a download may just have brought new files.
  DataFiles::ReadLocalizationData();
  if (UpdateUIScene::NeedLoadUI(game_ui) || forceLoadUI) ScreenManager::Instance()->Screen("UpdateUIScene", game_ui);
  else WayOut::GotoLogin();
}
