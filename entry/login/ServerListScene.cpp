/*
 * Takes the player from a login token to a list of servers, and from the chosen server to the
 * first screen of the game. A token, stored or brought by the SDK, fetches the list over HTTP; the
 * reply is kept in serverLists and one record becomes selectedSever, which the popup can replace.
 * EnterGame connects to that server, and from there each step starts the next in its callback:
 * resource data, player, then the screen that fits the player. Replies can come after the scene
 * has gone, so callbacks that use it hold a Ref or go through a wrapper such as IfAlive.
 */
#include "entry/login/ServerListScene.h"

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ReadAhead.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/files/Codec.h"
#include "engine/files/Preferences.h"
#include "engine/network/Http.h"
#include "engine/network/Reachability.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "entry/login/ServerButton.h"
#include "entry/login/ServerSelectScene.h"
#include "entry/sdk/VantorSDK.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "net/AccountApi.h"
#include "net/Ask.h"
#include "net/GameClient.h"
#include "net/ReconnectScene.h"
#include "net/SkeletonInternetReachability.h"
#include "resources/HomeEntry.h"
#include "resources/Popups.h"
#include "resources/WayOut.h"

REGISTER_LAYOUT(ServerListScene);

void ServerListScene::Bind(Binder& b) {
  b.Click("SelectServer", &ServerListScene::SelectServer)
      .Click("EnterGame", &ServerListScene::EnterGame)
      .Click("ChangeAccount", &ServerListScene::ChangeAccount);
}

void ServerListScene::OnStart() {
  ScreenController::OnStart();
  verLb->SetText(GameClient::Instance().currentVersion);
  GameClient::Instance().reconnectAction2 = ReconnectScene::Open;
  ScreenManager::Instance()->DestroyInactiveScenes({SceneName()});
  NotificationCenter::AddObserver(this, NT::INTERNET_OFF, [this](const Notification&) { InternetOff(); });

  if (SkeletonInternetReachability::Instance().isNetVerified()) StartLogin();
  else InternetOff();
  // This runs whatever the network check found, so a stored token asks for the list without
  // waiting for the SDK's login.
  if (const std::string token = ProtectedStorage::Get("token"); !token.empty()) LoginSuccessful(token);
}

// --- The list ---

void ServerListScene::StartLogin() {
  VantorSDK& sdk = VantorSDK::Instance();
  // The callback is set before Login, so that there is somebody to take the answer however soon it
  // comes.
  sdk.OnLoginSuccessful = OnMain(this, [this](const std::string& token) { LoginSuccessful(token); });
  sdk.Login();
}

void ServerListScene::LoginSuccessful(const std::string& token) {
  // Without a token there is nothing to ask the list with, so the login starts again.
  if (token.empty()) StartLogin();
  else GetServerList(token);
}

void ServerListScene::GetServerList(const std::string& token) {
  const GameClient& client = GameClient::Instance();
  // The token and the version are encoded because a character such as & or + would otherwise
  // change the query.
  const std::string url = fmt::format("{}/api/1.0/public/serverGame?token={}&v={}&os_type={}", client._apidomain,
                                      PercentEncode(token), PercentEncode(client.currentVersion), AccountApi::OSType);
  // The token is copied into the callback: the reference may be dead when the reply comes, and a
  // retry needs the token again.
  const auto read = [this, token](const HttpReply& reply) { ReadServerList(token, reply); };
  Http::Instance().Get(url, WithLoading(this, read, 0));
}

void ServerListScene::ReadServerList(const std::string& token, const HttpReply& reply) {
  const JsonNode body = JsonNode::Parse(reply.text);
  // From 404 on, an answer tells of the server, not of the login: the list isn't there, or the server is busy.
  const bool isRefused =
      reply.status == 401 || reply.status == 403 || (reply.status < 404 && body["status"].Text() == "0");
  // The retry remembers how the list failed. A body with status "0" counts as a refusal under HTTP
  // 200, but not under 404 or 503; a 401 or 403 counts whatever the body says.
  const auto askAgain = [self = Ref<ServerListScene>(this), token, isRefused] {
    if (self) self->AskAgain(token, isRefused);
  };
  if (body["status"].Int() != 1) {
    return ShowNoticeConfirmPopup(Text("msg_cap_nhat_server_that_bai"), askAgain, Text("ui_thu_lai"),
                                  Text("make_match_error"));
  }
  const JsonNode lists = body["lists"];
  // The server selected at first is the first of "recent", failing that the single record "focus",
  // failing that the first of "suggest". With the first two empty and S5 and S6 suggested, it is
  // S5.
  JsonNode first = lists["recent"][0];
  if (!first) first = lists["focus"];
  if (!first) first = lists["suggest"][0];
  if (!first)
    return ShowNoticeConfirmPopup(Text("login_no_servers"), askAgain, Text("ui_thu_lai"), Text("ui_thong_bao"));
  // Nothing is stored before this point, so a failed reply leaves an earlier list and choice as
  // they were.
  serverLists = lists;
  serverUIWidget->SetActive(true);
  Choose(first);
}

// A login that has ended meanwhile brings no list, however often it is asked for. Where nobody checks logins, the
// refusal of the list ends them.
void ServerListScene::AskAgain(const std::string& token, bool wasRefused) {
  // Only the stored token is checked before the retry. Another one, such as a token from the SDK
  // that was never stored, goes straight into the next request.
  if (token != ProtectedStorage::Get("token")) return GetServerList(token);
  const auto goOn = [this, token](std::optional<bool> isValid) {
    // No answer counts as valid, so a check that fails for lack of a connection doesn't cost the
    // player the login; only a definite false clears the data.
    if (isValid.value_or(true)) GetServerList(token);
    else WayOut::ClearData();
  };
  AccountApi::GetUserInfo(token, WithLoading(this, goOn), !wasRefused);
}

// The first choice and the popup's choice both come through here, which keeps the label and the
// mark in step with the record that EnterGame reads.
void ServerListScene::Choose(const JsonNode& server) {
  selectedSever = server;
  selectedServerLabel->SetText(ServerButton::Title(server));
  ServerButton::ShowMark(*selectedMark, server);
}

void ServerListScene::SelectServer() {
  ScreenManager::Instance()->PopUp("ServerSelectScene", serverLists, {},
                                   [self = Ref<ServerListScene>(this)](ScreenController& popup) {
                                     // A popup closed without a choice holds an empty record, and
                                     // the earlier server then stays selected.
                                     const auto& choice = dynamic_cast<ServerSelectScene&>(popup).selectedServer;
                                     if (self && choice) self->Choose(choice);
                                   });
}

void ServerListScene::ChangeAccount() {
  // The handler is in place before Logout is called, so the end of the login can't go unnoticed.
  VantorSDK::Instance().OnLogoutSuccessful = WayOut::ClearData;
  VantorSDK::Instance().Logout();
}

void ServerListScene::InternetOff() {
  // The flag keeps a second popup from opening over the first: exchange sets it and returns the
  // old value, so further calls end here until the popup is answered.
  if (std::exchange(isToldOfNetwork, true)) return;
  ShowNoticeConfirmPopup(
      Text("msg_xin_kiem_tra_mang"),
      [self = Ref<ServerListScene>(this)] {
        if (!self) return;
        // The flag is cleared before the check, or the call to InternetOff below would return at
        // once and show nothing.
        self->isToldOfNetwork = false;
        if (!Reachability::HasWay()) self->InternetOff();
      },
      Text("ui_thu_lai"));
}

// --- The entry ---

void ServerListScene::EnterGame() {
  // The overlay's number is kept so that OnConnected and OnConnectError take down this same
  // overlay.
  connecting = ScreenManager::Instance()->ShowLoading(this);
  GameClient& client = GameClient::Instance();
  client.areaId = selectedSever["id"].Text();
  const std::string stored = ProtectedStorage::Get("token");
  // A stored token goes before the SDK's, which serves only when nothing is stored.
  client.token = stored.empty() ? VantorSDK::Instance().token : stored;
  client.Connect({.OnConnected = IfAlive(this, [this](const std::string&) { OnConnected(); }),
                  .OnConnectError = IfAlive(this, [this](const JsonNode& error) { OnConnectError(error); })});
}

void ServerListScene::OnConnected() {
  LoadData();
  ScreenManager::Instance()->HideLoading(connecting);
  // While the requests are under way, the next screens can be loaded. A player who has been on this server before will
  // most likely go home.
  const auto isChosen = [this](const JsonNode& server) { return server["id"] == selectedSever["id"]; };
  // A server that isn't among the recent ones gets no reading ahead, since the way may lead to the
  // intro instead.
  if (std::ranges::any_of(serverLists["recent"].Items(), isChosen))
    Run(ReadAhead({"ThongBaoScene", "MenuScene", "Home"}));
}

void ServerListScene::OnConnectError(const JsonNode& error) {
  ScreenManager::Instance()->HideLoading(connecting);
  ShowAlertPopup("", GameClient::RefusalText(error));
}

void ServerListScene::LoadData() {
  // A failure ends the chain with a notice. The player's data is asked for only after the resource
  // data has loaded.
  DataManager::Instance().GetResourceData2(IfAlive(this, [this](bool isLoaded) {
    if (isLoaded) return LoadPlayer();
    ShowNoticePopup(Text("msg_loi_ket_noi_thu_lai"));
  }));
}

void ServerListScene::LoadPlayer() {
  BaseUser::Instance().UpdateData(IfAlive(this, [this](bool isLoaded) {
    if (isLoaded) return LoadScene();
    // The retry goes back to LoadData, so the resource data is asked for again before the player.
    const auto again = [self = Ref<ServerListScene>(this)] {
      if (self) self->LoadData();
    };
    ShowNoticeConfirmPopup(Text("msg_loi_ket_noi_thu_lai"), again, Text("ui_thu_lai"), Text("ui_thong_bao"));
  }));
}

void ServerListScene::LoadScene() {
  const BaseUser& user = BaseUser::Instance();
  // A player counts as set up with a name and a captain_pos of 0 or more. A name with captain_pos
  // -1 still leads to the intro or to CreateCharacter.
  if (!user.name.empty() && user.captain_pos >= 0) {
    if (!HomeEntry::HasBeenHome()) return ScreenManager::Instance()->Screen("GuideCombatScene");
    HomeEntry::ReadCrewAhead();
    return GetNotify();
  }
  const bool hasIntro = BaseConfig::Instance().configFeatureGame.introOn == 1;
  ScreenManager::Instance()->Screen(hasIntro ? "IntroScene" : "CreateCharacter");
}

void ServerListScene::GetNotify() {
  const auto show = [](const JsonNode& reply) {
    const JsonNode notices = reply["collection_notify"];
    if (notices.Size() == 0) return HomeEntry::Open();
    ScreenManager::Instance()->Screen("ThongBaoScene", notices);
  };
  // The notices are optional: a refusal leads home just as an empty list does, so they can't keep
  // the player out of the game.
  const auto refused = [](const JsonNode&) { HomeEntry::Open(); };
  Ask(this, "area.settingsHandler.getNotify", {}, {.isQuiet = true, .refused = refused}, show);
}
