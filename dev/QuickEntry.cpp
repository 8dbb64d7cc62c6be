#include "dev/QuickEntry.h"

#include "engine/Log.h"
#include "model/BaseUser.h"
#include "model/DataManager.h"
#include "net/AccountApi.h"
#include "net/GameClient.h"

namespace {

constexpr const char* kPassword = "practice";

void Load(const std::string& name, std::function<void()> entered) {
  DataManager::Instance().GetResourceData2([=](bool) {
    BaseUser::Instance().UpdateData([=](bool) {
      if (!BaseUser::Instance().name.empty()) return entered();
      GameClient& client = GameClient::Instance();
      const JsonNode uid = {{"uid", BaseUser::Instance().uid}, {"team_name", name}};
      client.request("area.userHandler.editTeamName", uid, [=](const JsonNode&) {
        GameClient::Instance().request("area.userHandler.selectionUserCharacter", uid, [=](const JsonNode&) {
          BaseUser::Instance().UpdateData([=](bool) { entered(); });
        });
      });
    });
  });
}

void Connect(const std::string& token, const std::string& name, std::function<void()> entered) {
  GameClient& client = GameClient::Instance();
  client.token = token;
  client.OnConnected([=](const std::string&) { Load(name, entered); });
  client.OnConnectError([](const JsonNode& error) { LogError("no way in: {}", error["code"].Int()); });
  client.Connect();
}

}  // namespace

void EnterAs(const std::string& name, std::function<void()> entered) {
  const std::string email = name + "@practice.test";
  AccountApi::RegisterUser(email, kPassword, kPassword, [=](const RegisterSceneData& account) {
    if (account.success) return Connect(account.token, name, entered);
    AccountApi::OnLogin(email, kPassword, [=](const std::string& token) { Connect(token, name, entered); });
  });
}
