#include "dev/QuickEntry.h"

#include <random>

#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/network/Http.h"
#include "engine/scene/Application.h"
#include "engine/text/TextTable.h"
#include "entry/login/NewTeam.h"
#include "features/tutorial/scripts/Scripts.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "net/AccountApi.h"
#include "net/GameClient.h"
#include "net/ReconnectScene.h"
#include "resources/Popups.h"

namespace {

// The password of all players who enter this way. It belongs to the user, not to a data folder, so that any game of
// this user finds them again on a practice server of its own or on a shared one.
std::string Password() {
  std::random_device source;
  const std::string fresh = fmt::format("{:08x}{:08x}{:08x}{:08x}", source(), source(), source(), source());
  for (const std::string& path : {Files::OfUser("practice-password"), Files::Own("practice-password")}) {
    if (Files::WriteOnce(path, fresh)) return Files::Read(path).value_or(fresh);
  }
  return fresh;
}

void Load(const std::string& name, std::function<void()> entered) {
  DataManager::Instance().GetResourceData2([=](bool) {
    BaseUser::Instance().UpdateData([=](bool) {
      if (!BaseUser::Instance().name.empty()) return entered();
      BaseUser* user = &BaseUser::Instance();
      user->UpdateStepGuide(NewbieTuto::kDone);  // who skips the guide gets the whole crew
      const auto named = [=] { NewTeam::Choose(user, 0, [=] { user->UpdateData([=](bool) { entered(); }); }); };
      // By this reading the game learns that the guide is done. Else that screen would lead into the guided battle.
      const auto refused = [=](const JsonNode&) {
        LogWarning("the captain can't be called \"{}\"", name);
        user->UpdateData([](bool) { ScreenManager::Instance()->Screen("CreateCharacter"); });
      };
      NewTeam::SendName(user, name, named, refused);
    });
  });
}

void Connect(const std::string& token, const std::string& name, std::function<void()> entered) {
  GameClient& client = GameClient::Instance();
  client.token = token;
  client.reconnectAction2 = ReconnectScene::Open;
  client.Connect({.OnConnected = [=](const std::string&) { Load(name, entered); },
                  .OnConnectError =
                      [=](const JsonNode& error) {
                        LogError("no way in: {}", error["code"].Int());
                        ShowNoticeConfirmPopup(
                            GameClient::RefusalText(error), [=] { EnterAs(name, entered); }, Text("ui_thu_lai"));
                      }});
}

// Reads the operator's switches, as the start screen would have done.
void LoadFeatures(std::function<void()> done) {
  const std::string url = fmt::format("{}/api/1.0/public/resource?version=0&os_type=2&v={}",
                                      GameClient::Instance()._apidomain, Application::kVersion);
  Http::Instance().Get(url, [done](const HttpReply& reply) {
    NotificationCenter::ExecuteInMainThread([done, text = reply.text] {
      if (const JsonNode features = JsonNode::Parse(text)["fg"])
        BaseConfig::Instance().configFeatureGame.ParseDataRS(features);
      done();
    });
  });
}

void LogIn(const std::string& name, std::function<void()> entered) {
  const std::string email = name + "@practice.test", password = Password();
  AccountApi::RegisterUser(email, password, password, [=](const RegisterSceneData& account) {
    if (account.success) return Connect(account.token, name, entered);
    AccountApi::OnLogin(email, password, [=](const std::string& token) { Connect(token, name, entered); });
  });
}

}  // namespace

void EnterAs(const std::string& name, std::function<void()> entered) {
  LoadFeatures([=] { LogIn(name, entered); });
}
