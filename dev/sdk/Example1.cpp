// The publisher's SDK at work: login and payment through the bridge. The desktop's bridge has no accounts, so two more
// buttons play the answers that a phone would give to a login.

#include "core/ScreenManager.h"
#include "engine/JsonNode.h"
#include "engine/Log.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "entry/sdk/AndroidSDKManager.h"
#include "net/GameClient.h"

namespace {

// Once it is there, the back key leads to the example from every screen, until the game ends.
class AlwaysBackToExample : public Component {
 public:
  static AlwaysBackToExample& Instance() {
    static Ref<AlwaysBackToExample> minstace;
    if (!minstace) minstace = &World::Root().NewChild("AlwaysBackToExample").Add<AlwaysBackToExample>();
    return *minstace;
  }

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float) override {
    ScreenManager& screens = *ScreenManager::Instance();
    if (Touch::WasBackPressed() && screens.TopScene() != "Example") screens.Screen("Example");
  }
};

void onPaymentCallback(AndroidSdkPaymentResult result, const std::string& orderId) {
  using enum AndroidSdkPaymentResult;
  if (result == PAYMENT_SUCCESS) LogInfo("Thanh toán thành công, orderid: {}", orderId);
  else LogInfo("{}", result == PAYMENT_FAIL ? "Thanh toán thất bại" : "Đóng cửa sổ thanh toán rồi");
}

}  // namespace

class Example1 : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("Login", [](Widget&) { Bridge().loginVantor(); });
    b.Handle("Payment", [](Widget&) { Bridge().showPayment(false); });
    b.Handle("Accept", [](Widget&) {
      const JsonNode answer = {{"code", 1}, {"uid", "123465"}, {"token", GameClient::Instance().token.value_or("")}};
      Bridge().sdk.onLoginCallback(answer.Write());
    });
    b.Handle("Refuse", [](Widget&) { Bridge().sdk.onLoginCallback(JsonNode{{"code", 0}}.Write()); });
    b.Click("Next", &Example1::Next);
  }
  void OnShow() override {
    if (isAlwayBack) AlwaysBackToExample::Instance();
  }

 protected:
  // The bridge has one listener for each event. The example takes the game's place there while it shows. It hears a
  // login one step earlier than the game does, where the result is still whole.
  void OnEnable() override {
    ScreenController::OnEnable();
    gamesPayment = std::exchange(Bridge().OnPaymentComplete, onPaymentCallback);
    gamesEvents = std::exchange(Bridge().sdk.sendEvent, [this](auto action, auto state, auto id) {
      action == "onLogin" ? onLoginAndroidSuccess(state) : gamesEvents(action, state, id);
    });
    ShowLogin();
  }
  void OnDisable() override {
    if (!AndroidSDKManager::Instance()) return;
    Bridge().OnPaymentComplete = gamesPayment;
    Bridge().sdk.sendEvent = gamesEvents;
  }

 private:
  static AndroidSDKManager& Bridge() { return *AndroidSDKManager::Instance(); }

  void onLoginAndroidSuccess(std::string_view text) {
    const JsonNode result = JsonNode::Parse(text);
    isLogged = result["code"].Int() == 1 && !result["uid"].Text().empty() && !result["token"].Text().empty();
    userID = isLogged ? result["uid"].Text() : "";
    token = isLogged ? result["token"].Text() : "";
    if (isLogged) Bridge().setServerID("1", userID, "roleName", "roleLevel");
    ShowLogin();
  }

  void ShowLogin() {
    userLb->SetText("User ID:" + userID);
    tokenLb->SetText(token.empty() ? "Token: none" : "Token: held");
    loginBtn->SetText(isLogged ? "Logout" : "Login");
  }

  void Next() {
    if (!classNextScenes.empty()) ScreenManager::Instance()->Screen(classNextScenes);
  }

  Bound<Label> userLb{"userLb"}, tokenLb{"tokenLb"};
  Bound<Button> loginBtn{"loginBtn"};
  bool isLogged = false, isAlwayBack = true;
  std::string userID, token, classNextScenes = "DevScene";
  decltype(AndroidSDKManager::OnPaymentComplete) gamesPayment;
  decltype(SdkCore::sendEvent) gamesEvents;
};
REGISTER_LAYOUT(Example1);
