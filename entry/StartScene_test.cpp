/*
 * Runs the start scene against a practice server and checks which screen or notice comes up. Each
 * test prepares replies, starts a scene, and then taps as a player would. The first half covers
 * the check for a newer game and the download of resources; the rest covers saved logins that meet
 * a failing server, and the retry after bad replies.
 */
#include "entry/StartScene.h"

#include "core/ScreenManager.h"
#include "engine/Background.h"
#include "engine/files/Archive.h"
#include "engine/files/Cipher.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Application.h"
#include "engine/text/TextTable.h"
#include "net/GameClient.h"
#include "practice/LocalPractice.h"
#include "resources/WayOut.h"
#include "resources/download/ResourceRecord.h"
#include "tests/ScreenTest.h"

namespace {

class StartSceneTest : public ScreenTest {
 protected:
  // The server's own reply, not a copy: a change counts from the next check on.
  JsonNode& Reply() { return practice->server.startupReply; }
};

TEST_F(StartSceneTest, GoesOnToTheLoginWhenAllIsThere) {
  Start();
  EXPECT_EQ(Top(), "LoginVersion2Scene");
  EXPECT_EQ(ResourceRecord::ResourceVersion(), practice->server.resourceVersion);
}

TEST_F(StartSceneTest, ANewerGameEndsThisOne) {
  Reply() = {{"gv", "99.0"}, {"msg", "Có bản mới"}, {"ul", ""}};
  Start();
  EXPECT_EQ(Top(), "NoticeConfirmPopup");
  EXPECT_EQ(Read("textLb"), "Có bản mới");
  // The notice alone must not quit; only its button does.
  EXPECT_FALSE(Application::IsQuitting());
  Tap("closeBtn");
  EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(StartSceneTest, ADownloadThatWasLeftIsOfferedAgain) {
  Reply() = {{"v", 7},
             {"lists", JsonNode::NewList().Add({{"name", "http://practice/none"}, {"size", 10}, {"md5_file", "x"}})}};
  Start();
  ASSERT_TRUE(Screens().SceneIsPopup("DownloadScene"));
  Screens().CloseScene("DownloadScene");
  // Lets the start scene get the focus back and ask the server once more.
  Run();
  ASSERT_FALSE(Screens().SceneIsPopup("DownloadScene"));
  Tap("CloseBtn");  // of the notice that the archive isn't there
  EXPECT_TRUE(Screens().SceneIsPopup("DownloadScene"));
}

TEST_F(StartSceneTest, AWrongArchiveIsMendedWhileThePlayerTriesAgain) {
  const std::string address = GameClient::Instance()._apidomain + "/archive/";
  // Size and checksum are taken from the bytes, so an offer is always consistent in itself;
  // whether the server has the archive is another matter.
  const auto offer = [&](const char* name, const std::string& bytes) {
    const JsonNode archive{{"name", address + name}, {"size", bytes.size()}, {"md5_file", Md5Sum(bytes)}};
    Reply() = {{"v", 7}, {"lists", JsonNode::NewList().Add(archive)}};
  };
  // The server has no archive of this name, so the download fails.
  offer("misspelt", "?");
  Start();
  Tap("CloseBtn");  // how much there is to fetch
  const std::pair<std::string, std::string> files[] = {{"s/note", "mended"}};
  // The server is mended while the popup still holds the old list. Only a new check can bring the
  // right address, so this fails if trying again repeats the old download.
  offer("right", practice->server.archives["right"] = Archive::Pack(files));
  for (int i = 0; i < 3; ++i) Tap("CloseBtn");  // twice that it failed, and how much there is now
  for (int i = 0; i < 3; ++i) {                 // checked, unpacked, closed
    // Finishes the work of the other threads first, so that the following Run finds its result.
    Background::Finish();
    Run();
  }
  EXPECT_EQ(Top(), "LoginVersion2Scene");
  EXPECT_EQ(Files::Read(Files::DataPath("s/note")), "mended");
}

TEST_F(StartSceneTest, ALoginOutlivesAMissingNetwork) {
  ProtectedStorage::Set("token", practice->server.Register("an@example.com", "secret").token);
  Start("EmptyScene");
  // Status 0 stands for no answer at all, which says nothing about the login, so the token has to
  // stay.
  practice->http.On(GameClient::Instance()._apidomain + "/api/a/GET/me/info", 0, "");
  WayOut::GotoLogin();
  Run();
  EXPECT_EQ(Read("textLb"), Text("msg_ko_co_ket_noi"));
  EXPECT_NE(ProtectedStorage::Get("token"), "");
}

TEST_F(StartSceneTest, AnOperatorWithoutTheCheckOfLoginsLocksNobodyOut) {
  practice->server.Register("an@example.com", "secret");
  // A server that doesn't know this address answers 404, and that must not count as a refused
  // login.
  practice->http.On(GameClient::Instance()._apidomain + "/api/a/GET/me/info", 404, "<html>");
  Start();
  Type("accountInput", "an@example.com");
  Type("passwordInput", "secret");
  Tap("loginBtn");
  EXPECT_EQ(Top(), "ServerListScene");
  WayOut::ClearDataOnly();
  Run(3);
  EXPECT_TRUE(IsShown("enterGameBtn"));

  // Nobody has registered this token. With the check of logins absent, it is the server list that
  // fails, and its notice leads back to the login.
  ProtectedStorage::Set("token", "of last year");
  WayOut::ClearDataOnly();
  Run(3);
  EXPECT_EQ(Read("textLb"), Text("msg_cap_nhat_server_that_bai"));
  Tap("closeBtn");
  EXPECT_EQ(Top(), "LoginVersion2Scene");
}

TEST_F(StartSceneTest, ABusyListEndsNoLoginAndARefusalDoes) {
  const std::string api = GameClient::Instance()._apidomain, list = api + "/api/1.0/public/serverGame";
  practice->http.On(api + "/api/a/GET/me/info", 404, "");  // nobody checks logins
  // 503 means busy: trying again must keep the token. The 401 further down is a refusal and ends
  // the login.
  practice->http.On(list, 503, R"({"status":0})");
  ProtectedStorage::Set("token", "of last year");
  Start("ServerListScene");
  Tap("closeBtn");
  EXPECT_EQ(ProtectedStorage::Get("token"), "of last year");
  practice->http.On(list, 401, "");
  // The first tap asks again and meets the 401, the second closes the notice about it.
  Tap("closeBtn");
  Tap("closeBtn");
  EXPECT_EQ(Top(), "LoginVersion2Scene");
}

TEST_F(StartSceneTest, AFailedCheckIsTriedAgain) {
  // A damaged file in the data folder must not keep the game from starting.
  Files::Write(Files::DataPath("r_s"), "{damaged");
  const std::string question = GameClient::Instance()._apidomain + "/api/1.0/public/resource";
  // The body would do, so it is the status alone that makes this fail.
  practice->http.On(question, 500, R"({"v":1})");
  Start();
  // No answer, no JSON, JSON without a version, and a version below 1 must all end in the same
  // notice, from which the next tap tries again.
  const std::pair<int, const char*> replies[] = {{0, ""},     {200, ""},   {200, "<html>"},
                                                 {200, "[]"}, {200, "{}"}, {200, R"({"v":0})"}};
  for (const auto& [status, text] : replies) {
    practice->http.On(question, status, text);
    Tap("closeBtn");
    EXPECT_EQ(Read("textLb"), Text("msg_cap_nhat_game_that_bai")) << status << text;
  }
  // A "gv" that is no version must not pass for a newer game and send the player to the store.
  practice->http.On(question, 200, R"({"v":1, "gv":"no version"})");
  Tap("closeBtn");
  EXPECT_EQ(Top(), "LoginVersion2Scene");
}

}  // namespace
