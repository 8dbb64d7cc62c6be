// The road to the publisher's SDK and back, with an app that only writes down what it is asked.

#include "entry/sdk/VantorSDK.h"

#include "engine/files/Settings.h"
#include "engine/text/TextTable.h"
#include "entry/sdk/AndroidNativeCall.h"
#include "entry/sdk/AndroidSDKManager.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"
#include "tests/ScreenTest.h"

namespace {

// Keeps the method names in the order of the calls and ignores the arguments. It never answers, so
// a test must bring the report itself through native.
struct ListeningApp : NativeActivity {
  void Call(std::string_view method, const Arguments&) override { called.emplace_back(method); }
  std::vector<std::string> called;
};

class VantorSDKTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    // With an activity set, HasSDK() is true and the calls go out to app.
    AndroidNativeCall::currentActivity = &app;
  }
  void TearDown() override {
    // The pointer is static and would outlive app, which is destroyed with the fixture.
    AndroidNativeCall::currentActivity = nullptr;
    ScreenTest::TearDown();
  }
  ListeningApp app;
  VantorSDK& sdk = VantorSDK::Instance();
  SdkCore& native = AndroidSDKManager::Instance()->sdk;
};

TEST_F(VantorSDKTest, EachPaymentIsReportedOnce) {
  // Of these texts, only "1|GW7-1" counts as paid. A missing id, a missing state, a second bar or
  // an unlisted state such as 9 ends as a failure.
  const std::pair<const char*, const char*> texts[] = {
      {"1|GW7-1", "paid GW7-1"}, {"0|GW7-1", "failed"}, {"2|0", "failed"},   {"", "failed"},
      {"1|", "failed"},          {"|GW7-1", "failed"},  {"1|a|b", "failed"}, {"9|a", "failed"},
  };
  for (const auto& [text, expected] : texts) {
    std::string reported;
    sdk.ShowPayment();
    sdk.OnPaymentSuccessful = [&](const std::string& order) { reported += "paid " + order; };
    sdk.OnPaymentFailed = [&] { reported += "failed"; };
    native.onPaymentCallback(text);
    // The first report has taken both handlers out, so the repeat must add nothing; otherwise the
    // text would read "failedfailed".
    native.onPaymentCallback(text);
    EXPECT_EQ(reported, expected) << text;
  }
  EXPECT_EQ(app.called.front(), "callPayment");
}

TEST_F(VantorSDKTest, AFailedLoginCanBeTriedAgainFromItsOwnHandler) {
  std::vector<std::string> tokens;
  std::function<void(const std::string&)> handler = [&](const std::string& token) {
    tokens.push_back(token);
    // The empty token sets the handler again, so "T" still arrives. That run sets nothing, and "U"
    // finds no handler.
    if (token.empty()) sdk.OnLoginSuccessful = handler;
  };
  sdk.OnLoginSuccessful = handler;
  native.onLoginCallback("{\"error\":\"left\"}");
  native.onLoginCallback("{\"token\":\"T\"}");
  native.onLoginCallback("{\"token\":\"U\"}");
  EXPECT_EQ(tokens, (std::vector<std::string>{"", "T"}));
}

// On the desktop the practice server sells, and a logout needs nobody's report.
TEST_F(VantorSDKTest, TheDesktopHasAStandIn) {
  // Without an activity, HasSDK() rests on IsPhone() alone.
  AndroidNativeCall::currentActivity = nullptr;
  Enter();
  bool isOut = false;
  sdk.OnLogoutSuccessful = [&] { isOut = true; };
  sdk.Logout();
  Run(0.1);
  EXPECT_TRUE(isOut);

  std::string order;
  sdk.OnPaymentSuccessful = [&](const std::string& id) { order = id; };
  sdk.ShowPayment();
  Run();
  const int before = player->Count(GiftItemType::Gold);
  Tap("buyBtn");
  EXPECT_NE(order, "");
  EXPECT_EQ(player->Count(GiftItemType::Gold), before + 100);

  bool hasFailed = false;
  sdk.OnPaymentFailed = [&] { hasFailed = true; };
  sdk.ShowPayment();
  Run();
  Tap("CloseBtn");
  EXPECT_TRUE(hasFailed);

  // An operator without a payment page.
  Settings::Set("practice-shop", "off");
  // The last failure used its handler up, so both the flag and the handler are set anew.
  hasFailed = false;
  sdk.OnPaymentFailed = [&] { hasFailed = true; };
  sdk.ShowPayment();
  Run(0.5);
  EXPECT_TRUE(hasFailed);
  EXPECT_EQ(Read("messageLabel"), Text("home_not_offered"));
}

}  // namespace
