/*
 * Starts a battle of a chosen kind with an opponent that the practice server prepares. The kind
 * comes from a button, from a push of the server or from the scene's own opening, and Begin looks
 * it up in kTrials. The server's reply then goes to Open, where the row's function turns it into
 * the data of the popup that creates the battle, or of the league's screen. WayIntoScene has to
 * run before the scene shows, as it leaves the kind in a shared variable that OnShow takes.
 */
#include "dev/TrialScene.h"

#include "combat/rules/records/RecModel.h"
#include "combat/screens/MakeCombatSceneData.h"
#include "combat/screens/MakeRobCombatSceneData.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Widget.h"
#include "features/chat/ChatService.h"
#include "features/league/LeagueMatchObject.h"
#include "model/rivals/ObjectBoss.h"
#include "model/rivals/PKRankItem.h"
#include "model/story/GateItem.h"
#include "net/Ask.h"
#include "net/ServerPush.h"

namespace {

ScreenData AtGate(const JsonNode& prepared) {
  const auto gate = std::make_shared<StoryGateItem>();
  gate->ParseData(prepared["gate"]);
  return MakeCombatSceneData{.gateItem = gate};
}

// Serves both arena rows: they differ only in the flag, and the opponent is found by uid and
// server.
ScreenData Against(const JsonNode& prepared, bool isLienServer) {
  PKRankItem opponent;
  opponent.uid = prepared["uid"].Int();
  opponent.server = prepared["server"].Int();
  opponent.isLienServer = isLienServer;
  return opponent;
}

ScreenData GuildBoss(const JsonNode& prepared) {
  const auto boss = std::make_shared<ObjectBoss>();
  boss->boss_id = prepared["boss"]["boss_id"].Int();
  boss->name = prepared["boss"]["name"].Text();
  boss->min_damage = prepared["boss"]["min_damage"].Int();
  return MakeCombatSceneData{.bossObj = boss};
}

ScreenData League(const JsonNode& prepared) {
  const auto league = std::make_shared<LeagueMatchObject>();
  league->combatServerObject.ParseData(prepared["league"]);
  league->listLeagueCombat = ParseList<LeagueCombatObject>(prepared["matches"]);
  return league;
}

// The rows live as long as the program, so callbacks that come later may hold a pointer or a
// reference to one.
struct Trial {
  std::string_view kind, host;
  const char* maker;  // the popup that creates the battle; none for the league, which is watched in its chat room
  ScreenData (*data)(const JsonNode& prepared);
};

// Kinds are unique but hosts are not, and a search by host takes the first row that fits:
// PKCombatScene leads to "arena" and RobCombatScene to "robbery". The order of the rows therefore
// matters.
constexpr Trial kTrials[] = {
    {"story", "CombatScene", "MakeCombatScene", AtGate},
    {"guildBoss", "BossCombatScene", "MakeCombatScene", GuildBoss},
    {"arena", "PKCombatScene", "MakePKCombatScene", [](const JsonNode& p) { return Against(p, false); }},
    {"acrossServers", "PKCombatScene", "MakePKCombatScene", [](const JsonNode& p) { return Against(p, true); }},
    {"friend", "PKCombatScene", "MakePKCombatScene", [](const JsonNode& p) { return ScreenData(p["uid"].Text()); }},
    {"robbery", "RobCombatScene", "MakeRobCombatScene", [](const JsonNode& p) { return ScreenData(p["uid"].Text()); }},
    {"revenge", "RobCombatScene", "MakeRobCombatScene",
     [](const JsonNode& p) {
       return ScreenData(MakeRobCombatSceneData{p["uid"].Text(), true});
     }},
    {"worldBoss", "BossTGCombatScene", "MakeBossTGCombatScene",
     [](const JsonNode& p) {
       return ScreenData(JsonNode{{"boss_id", p["boss_id"]}, {"type", 1}});
     }},
    {"league", "SvSCombatScene", nullptr, League},
};

void Open(const Trial& trial, const JsonNode& prepared) {
  ScreenManager& screens = *ScreenManager::Instance();
  if (!trial.maker) {
    // The room answers later, so the reply is copied into the callback, while the row may stay a
    // reference.
    return ChatService::Instance().JoinLeagueRoom(prepared["league"]["key_event"].Text(), [&trial, prepared](bool) {
      ScreenManager::Instance()->AddScreen(std::string(trial.host), trial.data(prepared));
    });
  }
  // The last function runs when the popup closes. Without a match in RecModel no battle was
  // created, and the player stays where they were.
  screens.PopUp(trial.maker, trial.data(prepared), {}, [&](ScreenController&) {
    if (RecModel::Instance().Match() || RecModel::Instance().PKMatch()) screens.AddScreen(std::string(trial.host));
  });
}

void Begin(const JsonNode& wish) {
  const Trial* trial = std::ranges::find(kTrials, wish["kind"].Text(), &Trial::kind);
  // A kind that no row has ends here, before the server is asked.
  if (trial == std::end(kTrials)) return;
  Ask(ScreenManager::Instance(), "practice.trialHandler.prepare", wish,
      [trial](const JsonNode& reply) { Open(*trial, reply); });
}

const ServerPush onTrial("ontrial", Begin);

std::string_view wanted;  // the kind of battle that begins as soon as the screen has opened

class TrialScene : public ScreenController {
 public:
  void Bind(Binder& b) override {
    // The pressed button's object name is the kind, so a button in the layout must be named after
    // a row.
    b.Handle("Begin", [](Widget& button) { Begin({{"kind", button.GetObject().name}}); });
  }
  // The kind is taken out as it is read, so that showing the scene again does not begin the same
  // battle twice.
  void OnShow() override { Begin({{"kind", std::exchange(wanted, {})}}); }
};

}  // namespace

REGISTER_LAYOUT(TrialScene);

std::string WayIntoScene(const std::string& sceneName) {
  const Trial* trial = std::ranges::find(kTrials, sceneName, &Trial::host);
  if (trial == std::end(kTrials)) return sceneName;
  wanted = trial->kind;
  return "TrialScene";
}
