// A monkey plays: it presses whatever a finger reaches, in a hurry and on a bad line, and now and then looks whether
// the game is still whole. The same seed always plays the same, alone or after others.
//   MONKEY_SEEDS=100-200   others than the usual few     MONKEY_MOVES=2000   longer     MONKEY_TELLS=1   every move
// It also plays with a server whose answers are damaged: then all that counts is that the game goes on.
// After a run with seeds of your own choice, it names the screens that it never saw. Some twenty are always among them,
// because only the gallery or a download opens them; AllScreens_test.cpp looks at those.

#include <deque>
#include <filesystem>
#include <numeric>
#include <regex>
#include <set>

#include "core/ScreenManager.h"
#include "dev/Hand.h"
#include "dev/Inspect.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataFiles.h"
#include "net/GameClient.h"
#include "net/Harmless.h"
#include "practice/Calendar.h"
#include "practice/Console.h"
#include "practice/Duels.h"
#include "practice/Garbled.h"
#include "practice/LocalPractice.h"
#include "resources/ShortCut.h"
#include "tests/Possessions.h"
#include "tests/ScreenTest.h"

namespace {

using Input = InputEvent::Kind;
using Gift = GiftItemType;

constexpr const char *kEmail = "khi@gullwake.test", *kOtherEmail = "vuon@gullwake.test", *kPassword = "chuối chín";
constexpr int kTransitionLayer = ScreenManager::kLoadingLayer - 10;

int FromEnvironment(const char* name, int usual) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : usual;
}

auto Seeds() {
  int first = 1, last = 3;
  if (const char* range = std::getenv("MONKEY_SEEDS"); range && std::sscanf(range, "%d-%d", &first, &last) == 1)
    last = first;
  return testing::Range(first, last + 1);
}

// What this thread has worked so far.
double OwnSeconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

template <class T>
void Collect(Object& object, std::vector<T*>& found) {
  if (!object.IsActive()) return;
  for (const auto& component : object.Components()) {
    if (auto* wanted = dynamic_cast<T*>(component.get())) found.push_back(wanted);
  }
  for (const auto& child : object.Children()) Collect(*child, found);
}

template <class T>
std::vector<T*> AllShown() {
  std::vector<T*> found;
  Collect(World::Root(), found);
  return found;
}

Vec2 MiddleOf(const Widget& widget) { return widget.GetObject().WorldPoint(widget.Place().Centre()); }

std::string NameOf(const Widget& widget) {
  const Object& object = widget.GetObject();
  const auto* screen = object.GetAbove<ScreenController>();
  return fmt::format("{}:{}/{}", screen ? screen->SceneName() : "", object.Parent()->name, object.name);
}

bool LeadsOut(const std::string& name) {
  return std::ranges::any_of(std::array{"Back", "back", "Close", "close", "cancel", "Home", "Ok"},
                             [&](const char* word) { return name.find(word, name.rfind('/')) != name.npos; });
}

// All screens and popups but those that only developers open.
std::set<std::string> ScreensOfTheGame() {
  std::string ofDevelopers;
  for (const char* folder : {"layouts/dev", "layouts/tests"}) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(Files::Asset(folder))) {
      if (file.path().extension() == ".xml") ofDevelopers += Files::Read(file.path().string()).value_or("");
    }
  }
  std::set<std::string> names;
  for (const char* kind : {"Screen", "Popup"}) {
    for (const std::string& name : Layout::Names(kind)) {
      if (ofDevelopers.find(fmt::format("<{} name=\"{}\"", kind, name)) == ofDevelopers.npos) names.insert(name);
    }
  }
  return names;
}

class Monkey : public ScreenTest, public testing::WithParamInterface<int> {
 public:
  static void TearDownTestSuite() {
    if (!std::getenv("MONKEY_SEEDS")) return;
    std::set<std::string> unseen = ScreensOfTheGame();
    const size_t all = unseen.size();
    for (const std::string& name : everSeen) unseen.erase(name);
    fmt::print("The monkey saw {} of {} screens. It never saw:", all - unseen.size(), all);
    for (const std::string& name : unseen) fmt::print(" {}", name);
    fmt::print("\n");
  }

 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Screens().onSceneShown.Add(&Screens(), [](const std::string& name) { everSeen.insert(name); });
    Random::ForShow() = Random(GetParam());
    practice->server.mischief.carriedOut = [this](const std::string& route, const JsonNode&) { Count(route); };
    practice->server.mischief.delay = [this](std::string_view route) { return Delay(route); };
  }
  void TearDown() override {
    Resize(640, 960);
    ScreenTest::TearDown();
  }

  // By the seed: a newcomer whom the guide leads, or twice as often a rich player. The rich one comes just after
  // noon, when the boss is up, a league is fought and a feast is served.
  void Begin() {
    PracticeServer& server = practice->server;
    server.guides = GetParam() % 3 == 0;
    for (const char* one : {kEmail, kOtherEmail}) server.Register(one, kPassword);
    Start();
  }
  bool IsRich() const { return GetParam() % 3 != 0; }
  void Arrive() {
    Begin();
    WalkHome();
    if (!IsRich()) return;
    Command("jump duration_first 60");
    Enrich(*practice->server.Accounts().back());
    practice->latency = OneOf({0.0, 0.05, 0.4});
    Command(R"(push all onkickout {"msg":"Hẹn gặp lại"})");
    Run();
    WalkHome();
  }

  void Move() {
    MakeMove();
    World::Draw(Application::GetWindow().BeginFrame({}));
    if (!IsAboard()) WalkHome();
    if (chance.Range(0, 12) == 0 || (!Screens().IsBusy() && visited.insert(Top()).second)) Examine();
    for (const std::string& error : TakeErrors()) Fault("logged: " + error);
  }

  // A server gone mad. What it says may look odd and be complained about, but neither ends the game nor stops it.
  void MoveAmongNonsense() {
    practice->server.mischief.Stop();
    if (chance.Range(0, 4) > 0) practice->server.mischief.Plan({.kind = Mischief::Kind::Garble, .times = -1});
    MakeMove();
    World::Draw(Application::GetWindow().BeginFrame({}));
    if (!IsAboard() || chance.Range(0, 30) == 0) WalkHome();
    TakeErrors();
  }

  // Also sees to it that no frame takes long, however busy this computer is.
  void Run(double seconds = 1) {
#ifdef GULLWAKE_SANITIZED
    constexpr double kLongest = 10;
#else
    constexpr double kLongest = 1;
#endif
    constexpr double kFrame = 0.02;
    for (double passed = 0; passed < seconds; passed += kFrame) {
      const double before = OwnSeconds();
      ScreenTest::Run(kFrame);
      if (const double took = OwnSeconds() - before; took > kLongest)
        Fault(fmt::format("a frame takes {:.1f} s", took));
    }
  }

  void MakeMove() {
    struct Row {
      int weight;
      void (Monkey::*make)();
    };
    static constexpr Row kMoves[] = {
        {700, &Monkey::Press},    {80, &Monkey::PressTwice}, {15, &Monkey::PressOnAndOn}, {60, &Monkey::DragSomething},
        {10, &Monkey::PressBack}, {60, &Monkey::Follow},     {10, &Monkey::Turn},         {20, &Monkey::PlanTrick},
        {5, &Monkey::DropLine},   {10, &Monkey::GetNews},    {3, &Monkey::Sleep},         {2, &Monkey::GetThrownOut},
        {8, &Monkey::WalkHome},   {50, &Monkey::SpinWheel},  {16, &Monkey::GoFar},
    };
    int lot = chance.Range(0, std::accumulate(std::begin(kMoves), std::end(kMoves), 0,
                                              [](int sum, const Row& row) { return sum + row.weight; }));
    const Row* row = std::ranges::find_if(kMoves, [&](const Row& one) { return (lot -= one.weight) < 0; });
    if (mood == Mood::Unlucky && chance.Range(0, 4) == 0) PlanTrick();
    (this->*row->make)();
    Run(OneOf({0.02, 0.1, 0.3, 0.6, 0.6, 1.0}));
  }

  // As somebody would who wants to get there, and who tries other buttons when none leads out.
  void WalkHome() {
    Tell("walks home");
    practice->server.mischief.Stop();
    for (int tries = 0; tries < 1500 && !isStuck; ++tries) {
      Rest();
      if (Top() == "Home") return;
      StepHome();
      // A damaged battle may never end, but a flag leads out of it.
      if (tries > 1000 && Hand::Tap("settingBtn").empty()) Run(), Hand::Tap("acceptBtn");
    }
    if (!std::exchange(isStuck, true)) Fault("no way leads home");
  }

  void StepHome() {
    // A league goes on for half an hour, so a battle is not always followed to its end.
    if (!GoAboard() && (!Hand::Follow().empty() || chance.Range(0, 100) == 0)) {
      Widget* wayOut = Choose(LeadsOut);
      PressOn(wayOut && chance.Range(0, 10) > 0 ? wayOut : Choose());
    }
    Run(0.6);
  }

  void Examine() {
    Rest();
    if (isStuck || !IsAboard()) return;
    // Things may be untidy while they move, so only what is still there after several looks counts.
    std::vector<std::string> untidy = UntidyOnTop();
    for (int look = 0; look < 4 && !untidy.empty(); ++look) {
      Run(0.9);
      std::erase_if(untidy, [now = UntidyOnTop()](const std::string& one) { return !std::ranges::count(now, one); });
    }
    for (const std::string& one : untidy) Fault(fmt::format("at {}x{}, {}", World::Size().x, World::Size().y, one));
    static const std::regex unfilled(R"(^[a-z]+(_[a-z0-9]+)+$|\{\d\})");
    for (const Label* label : AllShown<Label>()) {
      if (std::regex_search(label->ShownText(), unfilled))
        Fault(fmt::format("{} shows '{}'", NameOf(*label), label->ShownText()));
    }
    Rest();
    if (IsAboard()) ComparePossessions();
  }

  bool isStuck = false;

 private:
  template <class T>
  T OneOf(std::initializer_list<T> choices) {
    return choices.begin()[chance.Range(0, static_cast<int>(choices.size()))];
  }
  static void Resize(int width, int height) {
    Application::GetWindow().Resize(width, height);
    World::SetSize(Application::GetWindow().DesignSize());
  }

  void Tell(const std::string& move) {
    trail.push_back(fmt::format("{:.2f} on {}: {}", Clock::Real(), Top(), move));
    if (FromEnvironment("MONKEY_TELLS", 0)) LogInfo("{}", trail.back());
    if (trail.size() > 12) trail.pop_front();
  }
  void Fault(const std::string& what) {
    if (!faults.insert(what).second) return;
    std::string moves;
    for (const std::string& move : trail) moves += "\n    " + move;
    ADD_FAILURE() << fmt::format("seed {}, on {}: {}{}", GetParam(), Top(), what, moves);
  }
  void Command(const std::string& line) {
    Tell(line);
    RunCommand(practice->server, line);
    practice->server.TellChanges();
  }

  void Enrich(Account& rich) {
    rich.user.Set("level", chance.Range(21, 80)).Set("max_bag_characters", 200).Set("max_bag_object", 300);
    for (const Gift type : {Gift::Gold, Gift::Silver, Gift::Food, Gift::Martial, Gift::Elite})
      rich.Give(type, type == Gift::Silver ? 50'000'000 : 200'000);
    rich.Give(Gift::Heart, 500);
    for (const auto& [type, key, most] : {std::tuple(Gift::Hero, "char_id", 2),
                                          {Gift::HeroPiece, "char_id", 200},
                                          {Gift::Accessory, "acces_id", 2},
                                          {Gift::AccessoryPiece, "acces_id", 50},
                                          {Gift::Equip, "equip_id", 1},
                                          {Gift::Item, "items_id", 300},
                                          {Gift::Amulet, "amulets_id", 6},
                                          {Gift::Gem, "gems_id", 9},
                                          {Gift::GodPet, "godpet_id", 1},
                                          {Gift::GodPetPiece, "godpet_id", 200}}) {
      for (const JsonNode& row : rich.tables.Rows(type).Items()) {
        if (chance.Range(0, 2))
          rich.Give(type, chance.Range(1, most + 1),
                    (row.IsList() ? row[0] : row)[key].Int());  // equipment is in chains
      }
    }
    rich.TakeChanges();
    for (int place = 1; place <= 5; ++place)
      Command(fmt::format("hero all {} {} {}", place, chance.Range(1, rich.Level() + 1), chance.Range(1, 5)));
    for (const int activity : {0, 22, 23}) Command(fmt::format("win all {} {}", activity, chance.Range(0, 60)));
    if (chance.Range(0, 3)) Command(fmt::format("buy all {}", OneOf({100, 2000, 20'000})));
    if (chance.Range(0, 5)) Command(fmt::format("guild all {} {}", chance.Range(1, 7), OneOf({1, 1, 2, 3, 4})));
    if (chance.Range(0, 2)) ReadySeason(rich);
    for (const auto& [part, points] : {std::pair("arena", "fame"),
                                       {"season", "points"},
                                       {"world_boss", "boss_point"},
                                       {"guild", "boss_point"},
                                       {"guild", "reputation_using_point"}}) {
      rich.Part(part).Set(points, OneOf({0, 5000, 5000}));
    }
  }

  // --- The moves ---

  // What has been pressed least comes first, so that the monkey gets everywhere.
  Widget* Choose(const std::function<bool(const std::string& name)>& isWanted = {}) {
    std::vector<std::pair<float, Widget*>> lots;
    for (Widget* widget : AllShown<Widget>()) {
      if (!widget->isTouchable || !widget->TakesClick()) continue;
      const std::string name = NameOf(*widget);
      const int dislike = 1 + pressed[name] + (mood == Mood::Thorough && LeadsOut(name) ? 60 : 0);
      lots.emplace_back(chance.Range(0.0f, 1.0f) * static_cast<float>(dislike), widget);
    }
    std::ranges::stable_sort(lots, {}, &std::pair<float, Widget*>::first);
    const Rect window = Rect::Around({}, World::Size());
    for (const auto& [lot, widget] : lots) {
      if (isWanted && !isWanted(NameOf(*widget))) continue;
      if (window.Contains(MiddleOf(*widget)) && Touch::At(MiddleOf(*widget)) == widget) return widget;
    }
    return nullptr;
  }
  // A rich one has much to see. It goes to the same place from home for a while, so that it gets to the end of it.
  void Press() {
    if (!IsRich() || Top() != "Home") return PressOn(Choose());
    Widget* widget = visitsLeft-- > 0 ? Choose([this](const std::string& name) { return name == haunt; }) : nullptr;
    if (!widget && (widget = Choose())) std::tie(haunt, visitsLeft) = std::pair(NameOf(*widget), 4);
    PressOn(widget);
  }
  void PressOn(Widget* widget) {
    if (!widget) return Hand::TapAt({});  // puts away a tooltip that lies over everything
    ++pressed[NameOf(*widget)];
    Tell("presses " + NameOf(*widget));
    const bool takesText = dynamic_cast<TextInput*>(widget);
    if (!isHasty) Touch::TakeAim();
    Hand::TapAt(MiddleOf(*widget));
    if (!takesText) return;
    Touch::Handle({.kind = Input::Text,
                   .text = OneOf({"Khỉ", "GULLWAKE", "-1", "99999999999", " ", "[b]<i>%s\"\\", "🐒",
                                  "Một câu rất dài, dài hơn mọi ô chữ mà ai đó từng nghĩ là đã đủ rộng rồi"})});
    if (chance.Range(0, 2)) Touch::Handle({.kind = Input::Key, .text = "Return"});
  }
  void PressTwice() {
    Widget* widget = Choose();
    if (!widget) return;
    const Ref<Widget> meant = widget;
    PressOn(widget);
    Run(OneOf({0.0, 0.02, 0.1, 0.2, 0.2}));
    if (chance.Range(0, 3) == 0) {
      isHasty = true;
      chance.Range(0, 3) ? Press() : PressBack();
      isHasty = false;
      return;
    }
    Tell("and again");
    // Only the button that was meant may ask for anything at the second tap.
    const bool isSame = Touch::At(Touch::Point()) == meant.Get();
    const size_t asked = GameClient::Instance().Pending().size();
    Hand::TapAt(Touch::Point());
    if (!isSame && GameClient::Instance().Pending().size() > asked)
      Fault("a second tap has asked for " + GameClient::Instance().Pending().back()->route);
  }
  // A finger that closes or skips what comes, once a second, must not buy what lies there in between. Its second tap
  // may be meant: whoever puts a popup away may want what lies below.
  void PressOnAndOn() {
    const Ref<Widget> meant = Choose();
    Ref<Widget> last = meant;
    PressOn(last);
    Run(1);
    Tell("and on, once a second");
    const Account* account = practice->server.Find(BaseUser::Instance().uid);
    for (int taps = 0; account && taps < 8; ++taps) {
      const Ref<Widget> now = Touch::At(Touch::Point());
      const int gold = account->Count(Gift::Gold);
      const bool wasPaying = IsPaying();  // a press before may reach the server only now
      Hand::TapAt(Touch::Point());
      Run(1);
      const bool isMeant = taps == 0 || now == last || now == meant;
      if (!isMeant && !wasPaying && account->Count(Gift::Gold) < gold) Fault("a finger that taps on has spent gold");
      last = now;
    }
  }
  void DragSomething() {
    const Widget* widget = Choose();
    if (!widget) return;
    const Vec2 from = MiddleOf(*widget), way = OneOf<Vec2>({{40, 0}, {-40, 0}, {0, 60}, {0, -60}, {25, 25}});
    Tell(fmt::format("drags {} by {},{}", NameOf(*widget), way.x, way.y));
    Touch::Handle({.kind = Input::TouchDown, .point = from});
    Run(OneOf({0.0, 0.0, 0.8}));
    Vec2 point = from;
    for (int steps = chance.Range(1, 9); steps > 0; --steps) {
      Touch::Handle({.kind = Input::TouchMove, .point = point = point + way});
      Run(0.02);
    }
    Touch::Handle({.kind = Input::TouchUp, .point = point});
  }
  void SpinWheel() {
    const Widget* widget = Choose();
    if (!widget) return;
    Tell("spins the wheel over " + NameOf(*widget));
    Touch::Handle({.kind = Input::Wheel, .point = MiddleOf(*widget), .wheel = {0, OneOf({-40.0f, -8.0f, 8.0f})}});
  }
  // As a link in a letter or in the news would lead there: to the places with most rooms behind them.
  void GoFar() {
    if (!IsRich()) return Press();
    WalkHome();
    const char* guild = GuildUtil::isJoinGuild() ? OneOf({"BangHoiHome", "DaiSanhScene", "DaiSanhScene"}) : "JoinGuild";
    const char* place = OneOf<const char*>({guild, guild, "ListDauTruongScene", "ListDauTruongScene", "BossTGScene",
                                            "SuKienTanThuScene", "ActivityScene", "ActivityScene", "InventoryScene"});
    Tell(fmt::format("goes to {}", place));
    if (!isStuck) OpenFeature(place);
  }
  void PressBack() {
    Tell("the back key");
    Hand::Back();
  }
  // Chance alone would hardly see the end of a battle, or of the guide.
  void Follow() {
    Tell("follows");
    for (int i = 0; i < 20 && Hand::Follow().empty(); ++i) Run(1.5);
  }
  void Turn() {
    const auto [width, height] = OneOf<std::pair<int, int>>({{640, 960}, {1280, 720}, {360, 800}, {768, 1024}});
    Tell(fmt::format("resizes to {}x{}", width, height));
    Resize(width, height);
  }
  void PlanTrick() {
    practice->server.mischief.Stop();
    Command(fmt::format("trick {}",
                        OneOf({"cut", "drop", "silent", "late", "late", "twice", "nonsense", "refuse", "spent"})));
  }
  static bool IsPaying() {
    return std::ranges::any_of(GameClient::Instance().Pending(),
                               [](const auto& request) { return !Harmless::KindOf(request->route); });
  }
  void DropLine() {
    Tell("the line drops");
    practice->DropLines();
  }
  void GetNews() {
    // Or a late reply would bring older totals after the news.
    for (int i = 0; i < 600 && IsPaying(); ++i) Run(0.1);
    if (Top() != "Home")
      return Command(
          OneOf({"mail all Chuối", "buy all 100", "give all 5 0 1000", "give all 12 0 20", "account all 2 50"}));
    Rest();  // Another battle may be on its way.
    if (Top() != "Home") return;
    Command(fmt::format("fight all {}",
                        OneOf({"story", "guildBoss", "arena", "friend", "robbery", "worldBoss", "league"})));
  }
  // The computer goes to sleep, often into another day. The game must not take that time for one long frame.
  void Sleep() {
    const int hours = OneOf({1, 7, 24});
    Tell(fmt::format("sleeps for {} hours", hours));
    Clock::Step(hours * kHour);
    Clock::BeginFrame();
  }
  // A login from elsewhere ends the game. Now and then, the next one to log in is another player.
  void GetThrownOut() {
    email = OneOf({kEmail, kEmail, kOtherEmail});
    Command("push all onotherlogin");
  }

  // A third of all readings is answered late, out of order and after the news.
  double Delay(std::string_view route) {
    const bool isLate = Harmless::KindOf(route) == Harmless::Reading && chance.Range(0, 3) == 0;
    return isLate ? OneOf({0.05, 0.2, 0.7, 2.0, 6.0}) : 0;
  }

  // --- What must hold ---

  // Each request that isn't harmless pays for one arrival at the server.
  void Count(const std::string& route) {
    if (Harmless::KindOf(route)) return;
    for (const auto& request : GameClient::Instance().Pending()) {
      if (request->route == route && arrived.insert(request).second) return;
    }
    Fault(route + " has reached the server twice");
  }

  bool IsAboard() { return !BaseUser::Instance().name.empty() && GameClient::Instance().connected(); }

  // Logs in, or names a new team. Once the monkey has played, it also tries the other buttons around the login.
  bool GoAboard() {
    if (!visited.empty() && !IsAboard() && chance.Range(0, 2)) return false;
    if (Top() == "LoginVersion2Scene") {
      Hand::Type("accountInput", email);
      Hand::Type("passwordInput", kPassword);
    } else if (Top() == "CreateCharacter") {
      Hand::Type("capName", fmt::format("Khỉ_Con_{}", practice->server.Accounts().size()));
      if (Hand::Tap("goBtn").empty()) return true;  // other screens have one too
    }
    return std::ranges::any_of(std::array{"loginBtn", "enterGameBtn", "SkipBtn", "goOnBtn"},
                               [](const char* button) { return Hand::Tap(button).empty(); });
  }

  std::string WhatGoesOn() {
    if (Screens().IsBusy()) return "the screen manager stays busy";
    if (const auto& pending = GameClient::Instance().Pending(); !pending.empty())
      return pending.front()->route + " stays unanswered";
    const Widget* corner = Touch::At(World::Size() * -0.49f);
    const bool isCovered = corner && corner->GetObject().name.starts_with("Shield") &&
                           corner->GetObject().layer.value_or(0) >= kTransitionLayer;
    return isCovered ? corner->GetObject().name + " stays over everything" : "";
  }
  void Rest() {
    for (int i = 0, calm = 0; i < 1500; ++i, Run(0.1)) {
      calm = WhatGoesOn().empty() ? calm + 1 : 0;
      if (calm == 2) return;
      if (calm == 0 || !GameClient::Instance().connected()) Hand::Tap("retryBtn");
    }
    Fault(WhatGoesOn());
    isStuck = true;
  }

  std::vector<std::string> UntidyOnTop() {
    const Object* root = Screens().GetRoot(Top());
    return root ? Untidy(*root) : std::vector<std::string>();
  }

  void ComparePossessions() {
    const BaseUser& user = BaseUser::Instance();
    Account& account = *practice->server.Find(user.uid);
    // A reading that was refused comes again after some seconds.
    for (int wait = 0; wait < 100 && account.online && !DifferencesFrom(account).empty(); ++wait) {
      Run(0.2);
      // The server counts new hearts only when it is asked for something.
      practice->server.Handle(account, "area.userHandler.getUserAsset");
    }
    // Who is taken into a guild enters it by closing the alert, which waits for the end of a battle.
    const bool isNewcomer = account.state["guild"]["uguild_id"].Int() > 0 && !GuildUtil::isJoinGuild();
    if (!account.online || Top() == "TextPopupScene" || (isNewcomer && Top() != "Home")) return;
    for (const auto& [what, sentence] : DifferencesFrom(account)) {
      if (differences.insert(what).second) Fault(sentence);
    }
  }

  static inline std::set<std::string> everSeen;  // by all seeds; it steers none of them

  enum class Mood { Curious, Thorough, Unlucky };
  const Mood mood = static_cast<Mood>((GetParam() + GetParam() / 3) % 3);
  const char* email = kEmail;
  Random chance{static_cast<uint64_t>(GetParam())};
  std::map<std::string, int> pressed;
  bool isHasty = false;  // The next press comes too soon for what has just appeared.
  std::string haunt;
  int visitsLeft = 0;
  std::set<std::string> visited, faults, differences;
  std::set<std::shared_ptr<ReconnectObject>> arrived;
  std::deque<std::string> trail;
};

TEST_P(Monkey, BreaksNothing) {
  Arrive();
  for (int moves = FromEnvironment("MONKEY_MOVES", IsRich() ? 1200 : 400); moves > 0 && !isStuck; --moves) Move();
  WalkHome();
  Examine();
}

TEST_P(Monkey, OutlivesGarbledAnswers) {
  Random& damage = practice->server.mischief.chance = Random(static_cast<uint64_t>(GetParam()));
  for (int table = 1; table <= 7 && GetParam() % 2 == 0; ++table) {
    const std::string name = std::to_string(table);
    const JsonNode garbled = Garbled(DataFiles::ReadBuiltInTable(name), damage);
    Files::Write(Files::DataPath("s/" + name), DataFiles::Encipher(garbled.Write()));
  }
  Arrive();
  for (int moves = FromEnvironment("MONKEY_MOVES", 300); moves > 0 && !isStuck; --moves) MoveAmongNonsense();
  WalkHome();
  TakeErrors();
}

// On the way in, which leads a newcomer through the guided battle, and in the middle of play.
TEST_P(Monkey, ClosesTheGameAtAnyMoment) {
  Random when(static_cast<uint64_t>(GetParam()));
  for (int round = 0; round < 6; ++round) {
    if (round > 0) TearDown(), SetUp();
    Begin();
    for (int steps = when.Range(round * 8, round * 8 + 8); steps > 0 && Top() != "Home"; --steps) StepHome();
    for (int moves = Top() == "Home" ? when.Range(1, 20) : 0; moves > 0; --moves) Move();
  }
}

INSTANTIATE_TEST_SUITE_P(Seeds, Monkey, Seeds(), testing::PrintToStringParamName());

}  // namespace
