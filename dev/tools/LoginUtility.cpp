// Enters the game server with the token that the login screens have stored, so that a test screen has a player:
//   <LoginUtility showStatus="true"/>

#include "dev/tools/TestEntry.h"
#include "engine/Log.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "net/GameClient.h"

class LoginUtility : public Component {
 public:
  void Read(const Element& element) override { statusLb->GetObject().SetActive(element.Flag("showStatus")); }

 protected:
  void OnStart() override {
    const bool isConnected = GameClient::Instance().connected();
    ShowStatus(isConnected);
    if (isConnected) return;
    const auto refused = [](const JsonNode& error) { LogInfo("OnConnectError {}", error.Write()); };
    const auto connected = [self = Ref<LoginUtility>(this)](const std::string&) {
      if (self) self->ShowStatus(true);
      BaseUser::Instance().UpdateData();
    };
    EnterForTest(ProtectedStorage::Get("token"), refused, connected);
  }

 private:
  void ShowStatus(bool isLogin) { statusLb->SetText(isLogin ? "Welcome!" : "Wait..."); }

  Bound<Label> statusLb{"statusLb"};
};
REGISTER_LAYOUT(LoginUtility);
