/*
 * Runs the whole game inside a test. SetUp opens it on a clock that is moved by hand, beside a
 * LocalPractice. From then on Run moves clock, server and scenes together, so an action shows its
 * effect in the frames that follow it. Enter or EnterWithCrew has to come before whatever uses
 * `player`, which is null until then. Errors that are logged gather in one list, and TearDown
 * makes a failure of each that the test hasn't taken.
 */
#include "tests/ScreenTest.h"

#include <mutex>

#include "app/SceneManager.h"
#include "combat/rules/records/RecModel.h"
#include "core/NotificationCenter.h"
#include "core/PerPlayer.h"
#include "core/TimeManager.h"
#include "dev/Hand.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/MainQueue.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/World.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "entry/settings/BaoLoiScene.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "net/GameClient.h"
#include "net/ReconnectScene.h"
#include "practice/Account.h"
#include "practice/Console.h"
#include "practice/LocalPractice.h"
#include "resources/AssetBundleManager.h"
#include "resources/HomeEntry.h"

namespace {

constexpr double kFrame = 0.02;

std::mutex errorsLock;
std::vector<std::string> errors;

// Deletes what an earlier run may have left under the same name. Suite "A/B" with test "C/0" gives
// "gullwake-A.B.C.0"; with its slashes the name would be a path through several folders.
std::string FreshFolder() {
  const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
  std::string name = fmt::format("gullwake-{}.{}", test.test_suite_name(), test.name());
  std::ranges::replace(name, '/', '.');  // of a test with parameters
  const std::string folder = testing::TempDir() + name;
  Files::Delete(folder);
  return folder;
}

// What the game keeps for as long as it runs. Each test begins as if the game had just been started.
void ForgetLastRun() {
  Clock::SetSpeed(1);
  TextTable::Clear();
  RecModel::Instance() = RecModel();
  BaoLoiScene::timeSendSupport = BaoLoiScene::kNever;
  HomeEntry::eventKey.clear();
  TimeManager::Instance().ClearTimer();
  NotificationCenter::ResetBadgeData();
  AssetBundleManager::Instance().Clear();
  Audio::End();
}

}  // namespace

// Defaulted here because the header only declares LocalPractice, and its unique_ptr needs the
// whole type to delete it.
ScreenTest::ScreenTest() = default;
ScreenTest::~ScreenTest() = default;

void ScreenTest::SetUp() {
  Clock::UseManual();
  ForgetLastRun();
  Files::SetDataFolder(FreshFolder());
  SetLogListener([](LogLevel level, std::string_view line) {
    const std::lock_guard lock(errorsLock);
    if (level == LogLevel::Error) errors.emplace_back(line);
  });
  Touch::TakeAim();
  practice = std::make_unique<LocalPractice>();
  practice->server.mischief.carriedOut = [this](const std::string& route, const JsonNode&) {
    carriedOut.push_back(route);
  };
  if (!Application::HasWindow() || Application::IsQuitting()) Application::Open({.noDrawing = true});
  auto& manager = World::Root().NewChild("SceneManager").Add<SceneManager>();
  // Emptied before the first frame, so that the test itself chooses its first screen, with Start
  // or Open.
  manager.m_FirstSceneName.clear();
  Run(0.1);
}

// The order matters: the game closes while its server still exists, and the queue is emptied
// before the server goes, so that nothing queued runs without it.
void ScreenTest::TearDown() {
  Application::Close();  // as the game ends
  PlayerSession::End();
  MainQueue::Clear();
  practice = nullptr;
  Preferences::Save();  // what is under way, before its folder goes
  Files::Delete(Files::Own(""));
  // Removed only now, so that errors logged while the game closes still count.
  SetLogListener(nullptr);
  for (const std::string& error : TakeErrors()) ADD_FAILURE() << "an error was logged: " << error;
}

std::vector<std::string> ScreenTest::TakeErrors() {
  const std::lock_guard lock(errorsLock);
  // Leaves the list empty: an error that a test expects and takes here is no failure in TearDown.
  return std::exchange(errors, {});
}

int ScreenTest::TimesCarriedOut(std::string_view route) const {
  return static_cast<int>(std::ranges::count(carriedOut, route));
}

ScreenManager& ScreenTest::Screens() { return *ScreenManager::Instance(); }

void ScreenTest::Run(double seconds) {
  // Part of a frame counts as a whole one: 0.05 s takes three frames, at 0, 0.02 and 0.04. Within
  // a frame the clock moves first, then the server, then the scenes, which thus meet what the
  // server has just done. The touch ends last, after the scenes have had their frame.
  for (double passed = 0; passed < seconds; passed += kFrame) {
    Clock::Step(kFrame);
    practice->Step();
    World::Frame();
    Touch::EndFrame();
  }
}

Account& ScreenTest::Enter() {
  GameClient& client = GameClient::Instance();
  client.token = practice->server.Register("tester@gullwake.test", "secret").token;
  // What the start screen learns of the operator: all features are on.
  BaseConfig::Instance().configFeatureGame.ParseDataRS({{"op", 1}, {"og", 1}, {"oe", 1}, {"or", 1}});
  bool isLoaded = false;
  client.Connect({.OnConnected = [&](const std::string&) {
    DataManager::Instance().GetResourceData2(
        [&](bool) { BaseUser::Instance().UpdateData([&](bool isDone) { isLoaded = isDone; }); });
  }});
  // Loading goes on only while frames run, so this waits in steps, for at most 10 s of game time.
  for (int i = 0; i < 100 && !isLoaded; ++i) Run(0.1);
  client.reconnectAction2 = ReconnectScene::Open;
  EXPECT_TRUE(isLoaded);
  player = practice->server.Accounts().back();
  return *player;
}

void ScreenTest::EnterWithCrew() {
  // Enter also sets `player`, which the next line needs. Both requests go straight to the server,
  // past the client, hence the Reload before a screen opens.
  practice->server.Handle(Enter(), "area.userHandler.editTeamName", {{"team_name", "Tester"}});
  practice->server.Handle(*player, "area.userHandler.selectionUserCharacter");
  Reload();
  Start("EmptyScene");
}

void ScreenTest::Open(const std::string& sceneName, ScreenData data) {
  if (Layout::Kind(sceneName) == "Popup") {
    Screens().PopUp(sceneName, std::move(data));
  } else {
    // A screen is added above others, so an empty one goes below it when there is none yet.
    if (Top().empty()) Start("EmptyScene");
    Screens().AddScreen(sceneName, std::move(data));
  }
  Run();
}

void ScreenTest::Start(const std::string& sceneName) {
  Screens().Screen(sceneName);
  Run();
}

void ScreenTest::Tap(std::string_view name) {
  EXPECT_EQ(Hand::Tap(name), "");
  Run();
}
Vec2 ScreenTest::PointOf(std::string_view name) {
  Vec2 point;
  EXPECT_EQ(Hand::Locate(name, point), "");
  return point;
}
void ScreenTest::TapAt(Vec2 point, double thenSeconds) {
  Hand::TapAt(point);
  Run(thenSeconds);
}
void ScreenTest::TapTwice(std::string_view name) {
  const Vec2 point = PointOf(name);
  Touch::TakeAim();
  TapAt(point);
  TapAt(point, 1);
}
void ScreenTest::Type(std::string_view name, std::string_view text) {
  EXPECT_EQ(Hand::Type(name, text), "");
  Run(0.1);
}
void ScreenTest::Drag(std::string_view name, float x, float y) {
  EXPECT_EQ(Hand::Drag(name, x, y), "");
  Run();
}
void ScreenTest::Back() {
  Hand::Back();
  Run();
}
std::string ScreenTest::Read(std::string_view name) {
  const std::optional<std::string> shown = Hand::Read(name);
  EXPECT_TRUE(shown) << "there is no text '" << name << "'";
  return shown.value_or(std::string());
}
std::string ScreenTest::Notice() {
  // Empty when no notice is in front. The 2.6 s pass in either case, some 130 frames.
  const std::string text = Top() == "NoticePopup" ? Read("messageLabel") : "";
  Run(2.6);
  return text;
}
bool ScreenTest::IsShown(std::string_view name) { return Hand::Find(name) != nullptr; }
bool ScreenTest::IsEnabled(std::string_view name) {
  const Object* object = Hand::Find(name);
  const auto* button = object ? object->GetBelow<Button>() : nullptr;
  // A missing button fails the test instead of passing for a disabled one. IsShown makes no such
  // difference: there a mistyped name is simply not shown.
  EXPECT_TRUE(button) << "there is no button '" << name << "'";
  return button && button->IsInteractable();
}
std::string ScreenTest::Top() { return Screens().TopScene(); }
void ScreenTest::Push(std::string_view route, const JsonNode& body) {
  player->Push(route, body);
  Run(0.2);
}

void ScreenTest::Give(GiftItemType type, int number, int id) {
  // The console wants the id before the number, the other way round than the parameters: number 5
  // of id 12 ends in "12 5".
  Console(fmt::format("give {} {} {} {}", player->Uid(), static_cast<int>(type), id, number));
}
void ScreenTest::SetLevel(int level) {
  Console(fmt::format("level {} {}", player->Uid(), level));
  Reload();
}
void ScreenTest::Reload() {
  BaseUser::Instance().UpdateData({});
  Run(0.2);
}
void ScreenTest::Console(const std::string& line) {
  const ConsoleAnswer answer = RunCommand(practice->server, line);
  EXPECT_TRUE(answer.isDone) << answer.text;
  practice->server.TellChanges();
  Run(0.2);
}
