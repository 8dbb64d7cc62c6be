/*
 * Gathers what many screens need: popups, ways to other scenes, the end of a session, volumes and
 * the check of a name. Most popups go through OnManager, which puts them on the main thread.
 * InstallNotices hands the same popups to the notice board, so code that knows only the board can
 * show them. Both ways out of a session meet in ClearDataOnly, which forgets the player and
 * returns to StartScene, while GotoLogin chooses the scene to go on with.
 */
#include "resources/GlobalShared.h"

#include "core/ConfirmPopupSceneData.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "core/TimeManager.h"
#include "engine/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Application.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "model/items/GiftItem.h"
#include "model/player/BaseUser.h"
#include "net/AccountApi.h"
#include "net/GameClient.h"
#include "resources/AssetBundleManager.h"
#include "resources/ShortCut.h"

namespace {

void OnManager(std::function<void(ScreenManager&)> action) {
  NotificationCenter::ExecuteInMainThread([action = std::move(action)] {
    // Looked up when the action runs, not when it is posted, as the manager may be gone by then;
    // the action is then dropped. Whatever an action uses must be captured by value, since its
    // caller has long returned.
    if (ScreenManager* manager = ScreenManager::Instance()) action(*manager);
  });
}

void AskForToken() {
  ScreenManager* manager = ScreenManager::Instance();
  manager->ShowLoading();
  AccountApi::GetUserInfo(ProtectedStorage::Get("token"), [](std::optional<bool> isValid) {
    // The answer comes later, so the manager is fetched again and may be missing.
    ScreenManager* manager = ScreenManager::Instance();
    if (!manager) return;
    manager->HideLoading();
    // Three outcomes: no value means that no answer came, and closing the popup asks again; false
    // deletes the token and leads to the login; true leads to the list of servers. Only a clear
    // refusal costs the player the token.
    if (!isValid) return GlobalShared::ShowNoticeConfirmPopup(Text("msg_ko_co_ket_noi"), AskForToken);
    if (!*isValid) ProtectedStorage::Delete("token");
    manager->Screen(*isValid ? "ServerListScene" : "LoginVersion2Scene");
  });
}

// Stores, services, the connection and its pending requests: each has registered its own end.
void ForgetPlayer() {
  PlayerSession::End();
  TimeManager::Instance().ClearTimer();
  NotificationCenter::ResetBadgeData();
}

float Volume(const char* name, float missing) {
  // The first call stores the default, so later ones find a value. It asks whether there is one
  // instead of comparing with 0, because 0 is what a player who wants silence has chosen.
  if (!Preferences::Has(name)) Preferences::SetFloat(name, missing);
  return Preferences::GetFloat(name);
}

// Letters of both alphabets, digits, and ",._".
bool IsNameLetter(char32_t c) {
  // Small letters only, each as a single code point: CheckNickName has to compose and fold the
  // name first. A space is not among them, so a name of two words is refused.
  static const std::u32string vietnamese = U"áàảạãăắằẳẵặâấầẩẫậéèẻẽẹêếềểễệíìỉĩịóòỏõọôốồổỗộơớờởỡợúùủũụưứừửữựýỳỷỹỵđ";
  return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || c == ',' || c == '.' || c == '_' ||
         vietnamese.find(c) != vietnamese.npos;
}

}  // namespace

// --- Popups ---

void GlobalShared::ShowAlertPopup(std::string_view title, std::string_view message, ScreenCallBackDelegate onActive,
                                  ScreenCallBackDelegate onDeactive) {
  // Built before the action is posted: the lambda carries data, not the two views, whose text may
  // be gone when it runs.
  const JsonNode data = {{"title", title}, {"message", message}};
  OnManager([=](ScreenManager& manager) { manager.PopUp("TextPopupScene", data, onActive, onDeactive); });
}

void GlobalShared::ShowAlertPopup(std::string_view message, ScreenCallBackDelegate onActive,
                                  ScreenCallBackDelegate onDeactive) {
  ShowAlertPopup("", message, std::move(onActive), std::move(onDeactive));
}

void GlobalShared::ShowAlertPopupErrorServer(std::string_view message, const JsonNode& reply) {
  // The server's own msg is shown if the reply has one, otherwise message.
  ShowAlertPopup(reply["msg"].Text(message));
}

void GlobalShared::ShowNoticePopup(std::string_view message) {
  const JsonNode data = {{"message", message}};
  OnManager([=](ScreenManager& manager) { manager.PopUp("NoticePopup", Color{0, 0, 0, 0}, data); });
}

void GlobalShared::ShowNoticeConfirmPopup(std::string_view message, NoParamCallback callback, std::string_view btntitle,
                                          std::string_view title) {
  JsonNode data = {{"text", message}};
  if (!title.empty()) data.Set("title", title);
  if (!btntitle.empty()) data.Set("btn", btntitle);
  OnManager([=](ScreenManager& manager) {
    // The empty argument is the place of onActive; the callback stands in that of onDeactive and
    // so runs when the popup goes, not when it appears.
    manager.PopUp("NoticeConfirmPopup", data, {}, [callback](ScreenController&) {
      if (callback) callback();
    });
  });
}

void GlobalShared::InstallNotices() {
  InstallNoticeBoard({
      .notice = [](std::string text) { ShowNoticePopup(text); },
      .alert =
          [](std::string title, std::string text, std::function<void()> closed) {
            ShowAlertPopup(title, text, {}, [closed](ScreenController&) {
              if (closed) closed();
            });
          },
      .topUp = [](int price) { NapVangConfirm(price); },
      .loading =
          [](bool isShown) {
            // Acts at once, unlike the popups, which wait for their turn on the main thread.
            ScreenManager* manager = ScreenManager::Instance();
            if (!manager) return;
            if (isShown) manager->ShowLoading();
            else manager->HideLoading();
          },
      .reminder = [](int id, int seconds,
                     std::string) { LogInfo("reminder {} in {} s: only phones show it", id, seconds); },
  });
}

// --- Ways ---

void GlobalShared::NapVangConfirm(int quantity) {
  // The text names what is missing, not the price: for a price of 50 and 30 coins it says 20.
  const ConfirmPopupSceneData data{Text("msg_thieu_vang_nap_them", quantity - BaseUser::Instance().coin), [](bool yes) {
                                     if (yes) ScreenManager::Instance()->AddScreen("RechargeScene");
                                   }};
  ScreenManager::Instance()->PopUp("ConfirmPopupScene", data);
}

void GlobalShared::OpenCoinShopScene() { OpenFeature("RechargeScene"); }
void GlobalShared::OpenActivityScene() { OpenFeature("ActivityScene"); }
void GlobalShared::OpenStoryScene() { OpenFeature("StoryScene"); }
void GlobalShared::OpenPKScene() { OpenFeature("PKScene"); }
void GlobalShared::OpenMissionScene() { OpenFeature("MissionScene"); }

void GlobalShared::GotoLogin() {
  // A phone goes straight to the list of servers. Elsewhere a missing token leads to the login,
  // and a stored one is checked first, as it may have expired.
  if (Application::IsPhone()) ScreenManager::Instance()->Screen("ServerListScene");
  else if (ProtectedStorage::Get("token").empty()) ScreenManager::Instance()->Screen("LoginVersion2Scene");
  else AskForToken();
}

// Logs out for good: without the token, GotoLogin leads to the login scene unless it runs on a
// phone. KichOut leaves the token, so the player can come back with it.
void GlobalShared::ClearData() {
  ProtectedStorage::Delete("token");
  ClearDataOnly();
}

void GlobalShared::KichOut() { ClearDataOnly(); }

void GlobalShared::ClearDataOnly() {
  // Done before the manager is asked for, so the player's data goes even when there is no screen
  // to leave.
  ForgetPlayer();
  eventKey.clear();
  isBuyingOnDevice = false;
  Audio::StopAll();
  ScreenManager* manager = ScreenManager::Instance();
  if (!manager) return;
  manager->HideMenu();
  manager->HideLoading(true);
  // Comes before the change of scene, so that requests of the old screens don't outlast them.
  manager->DropRequests();
  manager->Screen("StartScene", {}, [](ScreenController&) {
    // Has to come before the second ForgetPlayer: as long as old scenes exist, they could fill the
    // stores again.
    ScreenManager::Instance()->DestroyInactiveScenes();
    ForgetPlayer();  // till now the old screens could still ask the stores, which made them anew
  });
}

void GlobalShared::ClearCache() {
  // The models go first, since a picture that a cached model still holds counts as used and would
  // stay.
  AssetBundleManager::Instance().Clear();
  Texture::DropUnused();
}

// --- Sound ---

float GlobalShared::SoundValue() { return Volume("SoundOn", 1); }
float GlobalShared::MusicValue() { return Volume("MusicOn", 1); }
void GlobalShared::SetSoundValue(float value) {
  // Stored for the next start and applied to what plays now; either one alone would leave the two
  // apart.
  Preferences::SetFloat("SoundOn", value);
  Audio::SetEffectVolume(value);
}
void GlobalShared::SetMusicValue(float value) {
  Preferences::SetFloat("MusicOn", value);
  Audio::SetMusicVolume(value);
}

// --- Helpers ---

std::string GlobalShared::DataPath() { return Files::Data(); }

bool GlobalShared::CheckNickName(std::string_view name) {
  // Composing joins a letter and a separate accent, "a" and U+0301 becoming "á", and folding turns
  // "Á" into "á"; IsNameLetter knows only these forms. The view below points into folded, which
  // therefore has to stay alive through the loop.
  std::string folded = FoldCase(ToNfc(name));
  std::string_view rest = folded;
  // An empty name is refused like one with a wrong character, and with the same notice. The loop
  // takes one code point at a time off rest and stops at the first that doesn't fit: "ann_7"
  // passes, "ann-7" ends at the hyphen.
  bool isValid = !rest.empty();
  while (isValid && !rest.empty()) isValid = IsNameLetter(TakeCodePoint(rest));
  if (!isValid) ShowNoticePopup(Text("rename_team_contains_invalid_word"));
  return isValid;
}

std::vector<GiftItem> GlobalShared::ParseGiftItem(const JsonNode& list) { return ParseList<GiftItem>(list); }
