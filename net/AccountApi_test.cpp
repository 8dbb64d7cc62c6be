/*
 * Tests the account calls against scripted HTTP replies, without a network. The fixture puts
 * itself in place of Http and the notice board, a test sets the reply and makes the call, and
 * draining MainQueue then runs the callback. What is compared is the token, the sentence shown, or
 * the verdict on a token. Sentences are expected as their keys, which Text gives back here.
 */
#include "net/AccountApi.h"

#include <gtest/gtest.h>

#include "core/Notice.h"
#include "engine/MainQueue.h"
#include "engine/files/Settings.h"
#include "engine/network/ScriptedHttp.h"

namespace {

class AccountApiTest : public testing::Test {
 protected:
  AccountApiTest() {
    Http::Use(&http);
    // Replies come at once, but they still wait in MainQueue until a test drains it.
    http.immediate = true;
    Settings::Set("account-api", "https://accounts");
    Settings::Set("publisher-api", "https://publisher");
    // Notices and alerts both end in shown, so a test sees the sentence and not the kind of popup.
    InstallNoticeBoard(
        {[this](std::string text) { shown = text; }, [this](std::string, std::string text, auto) { shown = text; }});
  }
  ~AccountApiTest() override {
    // The board's functions and Http point into this fixture, so both are released before its
    // members go.
    InstallNoticeBoard({});
    Http::Use(nullptr);
  }
  void Answer(const char* text) {
    http.On("https://", *text ? 200 : 0, text);
    shown.clear();
    // A mark that no server sends: if it is still there afterwards, the callback never came.
    token = "?";
  }
  ScriptedHttp http;
  std::string shown;
  std::string token;
};

}  // namespace

TEST_F(AccountApiTest, ALoginEndsInATokenOrASentence) {
  struct Case {
    const char* reply;
    const char* token;
    const char* login;
    const char* test;  // the publisher's
  };
  // In the row about maintenance the two logins differ. The operator's looks only at the message
  // and, finding none, gives the general sentence, while the publisher's goes by the type, even
  // before the code 1002.
  const Case cases[] = {
      {R"({"status":"success","access_token":"abc"})", "abc", "", ""},
      {R"({"status":"success"})", "", "msg_loi_dang_nhap_lien_heGM", "msg_loi_dang_nhap_lien_heGM"},
      {R"({"status":"error","message":"wrong","error_code":1002})", "", "wrong", "Login_error_code_1002"},
      {R"({"status":"error","type":"maintance game","error_code":1002})", "", "msg_ko_the_dang_nhap_lien_he_gm",
       "msg_may_chu_bao_tri"},
      {R"({"status":"error","message":""})", "", "msg_ko_the_dang_nhap_lien_he_gm", "msg_ko_the_dang_nhap_lien_he_gm"},
      {"<html>", "", "msg_ko_the_dang_nhap_lien_he_gm", "msg_ko_the_dang_nhap_lien_he_gm"},
      {"", "", "msg_ko_the_dang_nhap_lien_he_gm", "msg_ko_the_dang_nhap_lien_he_gm"},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.reply);
    for (const bool isTest : {false, true}) {
      Answer(c.reply);
      (isTest ? AccountApi::GameLoginTest : AccountApi::OnLogin)("a@b", "pw", [this](std::string got) { token = got; });
      MainQueue::Drain();
      EXPECT_EQ(token, c.token);
      EXPECT_EQ(shown, isTest ? c.test : c.login);
    }
  }
}

TEST_F(AccountApiTest, WhatIsTypedCannotChangeTheQuestion) {
  AccountApi::OnLogin("a@b&app_id=x", "p w", {});
  ASSERT_EQ(http.asked.size(), 1u);
  // The typed & and = arrive as %26 and %3D, inside the e-mail. "p w" is cCB3 in Base64.
  EXPECT_NE(http.asked[0].find("&email=a%40b%26app_id%3Dx&password=cCB3&"), std::string::npos) << http.asked[0];
}

TEST_F(AccountApiTest, ARegistrationAnswersAlways) {
  RegisterSceneData result;
  // Folds a result into one string: the message, then "+" with the token for a success or "-" for
  // a failure.
  const auto registered = [&](const char* reply) {
    Answer(reply);
    AccountApi::RegisterUser("a@b", "pw", "pw", [&](RegisterSceneData data) { result = data; });
    MainQueue::Drain();
    return result.message + (result.success ? " +" + result.token : " -");
  };
  EXPECT_EQ(registered(R"({"status":"success","access_token":"abc"})"), "msg_dang_ki_thanh_cong +abc");
  EXPECT_EQ(registered(R"({"status":"error","message":"taken"})"), "taken -");
  // This attempt is remembered as unanswered. The next one succeeds, so it needs no login, and it
  // clears the memory, which would otherwise outlast this test.
  EXPECT_EQ(registered(""), "msg_dang_ky_ko_thanh_cong_thu_lai -");
  EXPECT_EQ(registered(R"({"status":"success","message":"Xem thư"})"), "Xem thư +");
  EXPECT_EQ(registered(R"({"status":"success","message":""})"), "msg_dang_ki_thanh_cong +");
}

TEST_F(AccountApiTest, OnlyARefusalEndsALogin) {
  struct Case {
    int status;
    const char* reply;
    const char* isValid;
  };
  // The calls leave withoutCheck at its default, true, so both rows with 404 give "yes", even the
  // one whose body says 0.
  const Case cases[] = {{200, R"({"status":1})", "yes"},
                        {200, R"({"status":"1"})", "yes"},
                        {200, R"({"status":"0"})", "no"},
                        {200, "{}", "no"},
                        {400, R"({"message":"bad token"})", "no"},
                        {401, "", "no"},
                        {422, "bad token", "no"},
                        // No such check.
                        {404, "<html>", "yes"},
                        {404, R"({"status":0,"message":"no such page"})", "yes"},
                        // No network, a page that a proxy puts in between, a busy server.
                        {0, "", "unknown"},
                        {200, "<html>", "unknown"},
                        {429, R"({"status":0,"message":"too many requests"})", "unknown"},
                        {503, R"({"status":"0"})", "unknown"}};
  for (const auto& [status, reply, expected] : cases) {
    http.On("https://", status, reply);
    // Stays if the callback isn't called, and then matches no expected word.
    std::string isValid = "(no answer)";
    AccountApi::GetUserInfo("abc", [&](std::optional<bool> answer) {
      isValid = !answer ? "unknown" : *answer ? "yes" : "no";
    });
    MainQueue::Drain();
    EXPECT_EQ(isValid, expected) << status << reply;
  }
}
