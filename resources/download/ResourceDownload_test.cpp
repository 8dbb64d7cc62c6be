/*
 * Runs real downloads against a scripted server and a data folder of their own, and judges them by
 * the notices shown, the addresses asked for and the files left behind. A test offers archives
 * first, since the list is handed over when the download is opened; closing a notice then moves it
 * on. Network replies, background work and the main queue advance only when pumped, so a test can
 * stop between two steps.
 */
#include "resources/download/ResourceDownload.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "core/ScreenManager.h"
#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/files/Archive.h"
#include "engine/files/Cipher.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/network/ScriptedHttp.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "resources/download/ResourceRecord.h"

namespace {

std::string Zip(std::vector<std::pair<std::string, std::string>> files) { return Archive::Pack(files); }

// A player who reads each notice and closes it.
class ResourceDownloadTest : public testing::Test {
 protected:
  // The data folder must be set before the version, which is recorded inside it. A finished
  // download has to bring the downloaded version from 0 to this 7.
  ResourceDownloadTest() {
    Files::SetDataFolder(folder);
    Http::Use(&http);
    MainQueue::BecomeMainThread();
    ResourceRecord::SetResourceVersion(7);
  }
  // The download goes first, while its server and queue still stand. Background work is finished
  // before the folder is deleted, or it could write there afterwards.
  ~ResourceDownloadTest() override {
    download.reset();
    Background::Finish();
    MainQueue::Clear();
    Http::Use(nullptr);
    Files::Delete(folder);
  }

  // The checksum is taken now, but the reply looks the bytes up when asked. Changing
  // `archives[name]` later therefore makes an archive that no longer fits its list entry. A size
  // of -1 lists the true one.
  void Offer(const std::string& name, const std::string& bytes, int64_t size = -1) {
    archives[name] = bytes;
    http.On("https://files/" + name, [this, name](const HttpRequest&) { return HttpReply{200, archives[name]}; });
    list.Add(
        {{"name", "https://files/" + name}, {"size", size < 0 ? bytes.size() : size}, {"md5_file", Md5Sum(bytes)}});
  }

  void Open() {
    ResourceDownload::View view;
    view.show = [this](float progress, const std::string&) { shown.push_back(progress); };
    view.notice = [this](const std::string& text, const std::string&, Action closed) {
      notices.push_back(text);
      close = std::move(closed);
    };
    view.done = [this] { isDone = true; };
    download = std::make_unique<ResourceDownload>(list, std::move(view));
    download->Start();
  }

  // Until nothing happens any more without the player.
  void Settle() {
    // One round isn't enough: a reply may start background work, whose result may ask for the next
    // archive. The fixed count ends the loop even if a download never comes to rest.
    for (int i = 0; i < 20; ++i) {
      http.Deliver();
      Background::Finish();
      MainQueue::Drain();
    }
  }
  void Close() {
    // `close` is emptied before the call, because the action may bring up the next notice, which
    // stores its own action there.
    std::exchange(close, {})();
    Settle();
  }
  std::string Unpacked(const char* name) { return Files::Read(Files::DataPath(name)).value_or("(none)"); }
  // Archives are named by the checksum of their address, not of their contents, so a test can lay
  // down a partial one before anything is fetched.
  std::string Fetched(const char* name) {
    return Files::DataPath("RD/") + Md5Sum(std::string("https://files/") + name) + ".d";
  }

  const std::string folder = testing::TempDir() + "gullwake-resources-" + std::to_string(getpid());
  ScriptedHttp http;
  std::map<std::string, std::string> archives;
  JsonNode list = JsonNode::NewList();
  std::unique_ptr<ResourceDownload> download;
  std::vector<std::string> notices;
  std::vector<float> shown;
  Action close;
  bool isDone = false;
};

const std::string kInterrupted = "msg_tai_du_lieu_gian_doan_thu_lai",
                  kIncomplete = "msg_du_lieu_tai_ko_hoan_thien_thu_lai";

}  // namespace

TEST_F(ResourceDownloadTest, GoesOnWhereTheLineBrokeAndFetchesDamagedArchivesAgain) {
  Offer("a", Zip({{"a/7/1.png", "old"}, {"s/1", "one"}}));
  Offer("b", Zip({{"a/7/1.png", "new"}, {"../outside", "bad"}}));
  Offer("c", Zip({{"s/2", "two"}, {"r_s", R"({"resv":"3", "resd":"3"})"}}));  // another player's record
  const std::string whole = archives["b"], sound = archives["c"];
  // Status 0 with 100 bytes is a connection that broke off midway.
  http.On("https://files/b", [&](const HttpRequest&) { return HttpReply{0, whole.substr(0, 100)}; });
  // One flipped bit keeps the length, so only the checksum can tell.
  archives["c"][50] ^= 1;

  Open();
  EXPECT_EQ(notices.size(), 1u);
  EXPECT_TRUE(http.asked.empty());
  Close();
  EXPECT_EQ(notices.back(), kInterrupted);
  EXPECT_EQ(Files::Size(Fetched("b")), 100);

  int64_t from = 0;
  http.On("https://files/b", [&](const HttpRequest& request) { return from = request.from, HttpReply{206, whole}; });
  Close();
  EXPECT_EQ(from, 100);
  EXPECT_EQ(notices.back(), kIncomplete);
  EXPECT_FALSE(isDone);
  // Nothing is unpacked while one archive is still wrong, though the one with s/1 arrived whole.
  EXPECT_EQ(Unpacked("s/1"), "(none)");

  archives["c"] = sound;
  Close();
  EXPECT_TRUE(isDone);
  EXPECT_EQ(notices.size(), 3u);
  // Both a and b bring a/7/1.png; b is later in the list, so "new" wins.
  EXPECT_EQ(Unpacked("a/7/1.png") + Unpacked("s/1") + Unpacked("s/2"), "newonetwo");
  EXPECT_FALSE(Files::Exists(folder + "/outside"));
  EXPECT_FALSE(Files::Exists(Files::DataPath("RD")));
  // The record inside c says 3 and is skipped when unpacking; otherwise it would replace the 7.
  EXPECT_EQ(ResourceRecord::ResourceDownloaded(), 7);
  EXPECT_TRUE(std::ranges::all_of(shown, [](float progress) { return progress >= 0 && progress <= 1; }));
}

// If the reply were added to the 26 bytes already there, the checksum would fail and a second
// notice would follow the one about the size.
TEST_F(ResourceDownloadTest, AServerThatCantGoOnBeginsAnew) {
  Offer("a", Zip({{"x", std::string(20'000, 'x')}, {"z", "z"}}));
  Files::Write(Fetched("a"), "begun from another version");
  http.goesOn = false;
  Open();
  Close();
  EXPECT_TRUE(isDone);
  EXPECT_EQ(notices.size(), 1u);
  EXPECT_EQ(Unpacked("z"), "z");
}

// The four bytes of "busy" must neither be appended, giving 54, nor replace what is there, giving
// 4.
TEST_F(ResourceDownloadTest, ABusyServerCostsNothingThatHasCome) {
  Offer("a", Zip({{"x", "x"}}));
  Files::Write(Fetched("a"), archives["a"].substr(0, 50));
  for (const int status : {429, 503, 504}) {
    http.On("https://files/a", status, "busy");
    Open();
    Close();
    EXPECT_EQ(notices.back(), kInterrupted);
    EXPECT_EQ(Files::Size(Fetched("a")), 50) << status;
  }
}

TEST_F(ResourceDownloadTest, AListThatStaysWrongIsAskedForAnew) {
  Offer("a", "no archive");
  // The first notice tells the size, then two failures bring one each, and closing the second ends
  // the download. With 200 the bytes match size and checksum, so it is opening the archive that
  // fails.
  for (const auto& [status, notice] : {std::pair{404, kInterrupted}, {0, kInterrupted}, {200, kIncomplete}}) {
    http.On("https://files/a", status, status == 0 ? "" : "no archive");
    notices.clear();
    isDone = false;
    Open();
    Close();
    Close();
    EXPECT_FALSE(isDone);
    Close();
    EXPECT_TRUE(isDone);
    EXPECT_EQ(notices, (std::vector{notices[0], notice, notice})) << status;
  }
  EXPECT_EQ(ResourceRecord::ResourceDownloaded(), 0);
}

// What lies on the disk already is checked like what was just fetched, and what belongs to no archive of the list goes.
TEST_F(ResourceDownloadTest, TrustsNothingThatLiesOnTheDisk) {
  Offer("a", Zip({{"x", "x"}}));
  // The length is right, so nothing seems left to fetch: no size notice comes, and the check alone
  // finds the damage.
  Files::Write(Fetched("a"), std::string(archives["a"].size(), '?'));
  Files::Write(Fetched("stranger"), Zip({{"x", "stranger"}}));
  Open();
  Settle();
  EXPECT_EQ(notices, std::vector<std::string>{kIncomplete});
  EXPECT_FALSE(Files::Exists(Fetched("stranger")));
  EXPECT_EQ(ResourceRecord::ResourceDownloaded(), 0);
  Close();
  EXPECT_TRUE(isDone);
  EXPECT_EQ(Unpacked("x"), "x");
}

TEST_F(ResourceDownloadTest, WrongListsEndWellOrInANotice) {
  // An archive may now unpack to ten times its size plus 1,048,576 bytes. The last case holds
  // 3,145,728 bytes of one letter, too many for any archive packed below about 209,000 bytes.
  Settings::Set("unpack.extra=1");
  struct Case {
    const char* what;
    std::string bytes;
    int64_t size;
    bool ends;
  };
  for (const auto& [what, bytes, size, ends] :
       {Case{"listed too small", Zip({{"x", std::string(9000, 'x')}}), 3, true},
        Case{"listed as 5 GB", Zip({{"x", "1"}}), 5'000'000'000, true}, Case{"no archive", "<html>", 6, false},
        Case{"unpacks to far more than it is", Zip({{"x", std::string(3 << 20, 'x')}}), -1, false}}) {
    SCOPED_TRACE(what);
    list = JsonNode::NewList();
    notices.clear();
    isDone = false;
    // Otherwise x from an earlier case would pass for this one's.
    Files::Delete(Files::DataPath());
    Offer("a", bytes, size);
    list.Add(list[0].Clone());  // an address that comes twice
    std::string md5 = list[0]["md5_file"].Text();
    std::ranges::transform(md5, md5.begin(), ::toupper);
    JsonNode(list[0]).Set("md5_file", md5);
    http.asked.clear();
    Open();
    Close();
    // Two entries with one address cost a single request.
    EXPECT_EQ(http.asked.size(), 1u);
    EXPECT_EQ(isDone, ends);
    EXPECT_EQ(Files::Exists(Files::DataPath("x")), ends);
    EXPECT_EQ(notices.back() == kIncomplete, !ends);
  }
}

TEST_F(ResourceDownloadTest, ADiskThatCantBeWrittenEndsInANotice) {
  Offer("a", Zip({{"taken", "x"}}));
  Files::Write(Files::DataPath("taken/x"), "in a folder where a file should be");
  Files::Write(Files::DataPath("RD"), "and one where the archives go");
  Open();
  Close();
  EXPECT_EQ(notices.back(), "download_cannot_write");
  // With RD free the archive can be stored, but "taken" is still a folder at the top, which
  // unpacking doesn't remove. Hence the same notice for another reason.
  Files::Delete(Files::DataPath("RD"));
  Close();
  EXPECT_EQ(notices.size(), 3u);
  EXPECT_EQ(notices.back(), "download_cannot_write");
  EXPECT_EQ(ResourceRecord::ResourceDownloaded(), 0);
  Files::Delete(Files::DataPath("taken"));
  Close();
  EXPECT_TRUE(isDone);
  EXPECT_EQ(http.asked.size(), 2u);  // the second time the archive was still there
}

TEST_F(ResourceDownloadTest, FilesAndFoldersOfAnEarlierVersionGiveWay) {
  Offer("a", Zip({{"h/201", "a file now"}, {"a/201/1.png", "in a folder now"}}));
  Files::Write(Files::DataPath("h/201/model"), "it was in a folder");
  Files::Write(Files::DataPath("a/201"), "it was a file");
  Open();
  Close();
  EXPECT_TRUE(isDone);
  EXPECT_EQ(Unpacked("h/201") + ", " + Unpacked("a/201/1.png"), "a file now, in a folder now");
}

// Each name would need something kept to go: a top folder, a file the game writes itself, or what
// lies behind the link i. The record already exists, so it isn't overwritten with "kept".
TEST_F(ResourceDownloadTest, NothingElseGivesWay) {
  ASSERT_TRUE(Files::MakeFolder(Files::Own("pictures")) && Files::MakeFolder(Files::DataPath()));
  std::filesystem::create_symlink(Files::Own("pictures"), Files::DataPath("i"));
  const std::string kept[] = {Files::DataPath("a/201/1.png"), Files::DataPath("r_s"), Files::DataPath("practice.json"),
                              Files::DataPath("i/mine/1.png"), Files::DataPath("i/2.png")};
  for (const std::string& file : kept) ASSERT_TRUE(Files::Exists(file) || Files::Write(file, "kept"));
  for (const char* name : {"a", "a/.", "r_s/x", "./practice.json/x", "i/mine", "i/2.png/x", "../pictures/mine"}) {
    list = JsonNode::NewList();
    Offer("a", Zip({{name, "x"}}));
    Open();
    Close();
    for (const std::string& file : kept) EXPECT_GT(Files::Size(file), 0) << file << " gave way to " << name;
    Files::Delete(Files::DataPath("RD"));  // an archive that couldn't be unpacked would be tried again
  }
}

TEST_F(ResourceDownloadTest, TheNetworkGoesWhileFetching) {
  Offer("a", Zip({{"x", "x"}}));
  Open();
  // Closed without settling, so the request is still under way when the network goes. The second
  // report must add no notice.
  std::exchange(close, {})();
  download->InternetOff();
  download->InternetOff();
  Settle();
  EXPECT_EQ(notices.size(), 2u);
  EXPECT_EQ(notices.back(), "msg_loi_ket_noi_kiem_tra_mang");
  std::exchange(close, {})();
  download.reset();  // the screen goes in the middle of a fetch: silence
  Settle();
  EXPECT_EQ(notices.size(), 2u);
  EXPECT_FALSE(isDone);
}

TEST_F(ResourceDownloadTest, TheScreenClosesWhenAllIsThere) {
  Offer("a", Zip({{"x", "x"}}));
  Clock::UseManual();
  Layout::LoadFolder(Files::Asset("layouts"));
  auto& manager = World::Root().NewChild("Manager").Add<ScreenManager>();
  manager.PopUp("DownloadScene", list);
  bool wasOpen = false;
  // At most 300 frames of 0.02 seconds, six seconds in all, for the screen to open and go again.
  for (int i = 0; i < 300 && !(wasOpen && manager.TopScene().empty()); ++i) {
    Clock::Step(0.02);
    World::Frame();
    wasOpen |= manager.TopScene() == "DownloadScene";
    if (manager.TopScene() == "TextPopupScene" && !manager.IsBusy()) manager.Close();
    http.Deliver();
    Background::Finish();
  }
  EXPECT_TRUE(wasOpen);
  EXPECT_EQ(manager.TopScene(), "");
  EXPECT_EQ(Unpacked("x"), "x");
  World::Clear();
}

TEST_F(ResourceDownloadTest, AnArchiveThatBringsNothingToReadSaysSo) {
  static int warnings;
  // Names are normalised first, so "./a/7/1.png" counts as lying in a, while "Data/s/1" begins
  // with a folder that isn't read.
  for (const auto& [name, warned] : std::map<std::string, int>{{"s/1", 0}, {"./a/7/1.png", 0}, {"Data/s/1", 1}}) {
    warnings = 0;
    list = JsonNode::NewList();
    Offer("a", Zip({{name, "x"}}));
    Open();
    SetLogListener([](LogLevel level, std::string_view) { warnings += level == LogLevel::Warning; });
    Close();
    SetLogListener(nullptr);
    EXPECT_EQ(warnings, warned) << name;
  }
}

// The unit changes at 1000 kb, not 1024: 1,024,000 bytes are 0.98 MB, shown as 1MB. 5e9 bytes are
// 4768.4 MB.
TEST(ResourceDownload, SizesAsAPlayerReadsThem) {
  for (const auto& [bytes, text] : std::map<double, const char*>{
           {500 * 1024, "500kb"}, {999 * 1024, "999kb"}, {1000 * 1024, "1MB"}, {2 << 20, "2MB"}, {5e9, "4,768MB"}}) {
    EXPECT_EQ(ResourceDownload::GetSizeString(bytes), text);
  }
}
