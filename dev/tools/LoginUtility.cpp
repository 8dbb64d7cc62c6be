// Enters the game server with the token that the login screens have stored, so that a test screen has a player:
//   <LoginUtility showStatus="true"/>

#include "dev/tools/TestEntry.h"
#include "engine/Log.h"
#include "engine/MainQueue.h"
#include "engine/files/Codec.h"
#include "engine/files/Preferences.h"
#include "engine/network/Http.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "net/AccountApi.h"
#include "net/GameClient.h"

class LoginUtility : public Component {
 public:
  void Read(const Element& element) override { statusLb->GetObject().SetActive(element.Flag("showStatus")); }

 protected:
  void OnStart() override {
    const bool isConnected = GameClient::Instance().connected();
    ShowStatus(isConnected);
    if (isConnected) return;
    // The game server where the player was last. On any other, the entry would make a new player.
    GameClient& client = GameClient::Instance();
    const std::string token = ProtectedStorage::Get("token");
    const std::string url = fmt::format("{}/api/1.0/public/serverGame?token={}&v={}&os_type={}", client._apidomain,
                                        PercentEncode(token), PercentEncode(client.currentVersion), AccountApi::OSType);
    Http::Instance().Get(url, OnMain(this, [this, token](const HttpReply& reply) {
                           std::string& server = GameClient::Instance().areaId;
                           server = JsonNode::Parse(reply.text)["lists"]["recent"][0]["id"].Text(server);
                           Enter(token);
                         }));
  }

 private:
  void Enter(const std::string& token) {
    const auto refused = [](const JsonNode& error) { LogInfo("OnConnectError {}", error.Write()); };
    const auto connected = [self = Ref<LoginUtility>(this)](const std::string&) {
      if (self) self->ShowStatus(true);
      BaseUser::Instance().UpdateData();
    };
    EnterForTest(token, refused, connected);
  }

  void ShowStatus(bool isLogin) { statusLb->SetText(isLogin ? "Welcome!" : "Wait..."); }

  Bound<Label> statusLb{"statusLb"};
};
REGISTER_LAYOUT(LoginUtility);
