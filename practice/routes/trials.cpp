// Only practice has this: it readies a battle of any kind for the game's TrialScene, whatever the player has reached.

#include "practice/Bosses.h"
#include "practice/Duels.h"
#include "practice/Features.h"
#include "practice/Gates.h"
#include "practice/Guilds.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

// The shape of the answer depends on the kind, so whoever asks must read the field that belongs to
// it: a gate, a boss, a uid or a card.
JsonNode Prepare(Account& a, const JsonNode& body) {
  const std::string kind = body["kind"].Text();
  const JsonNode& bosses = a.tables.OfServer("bosses");
  if (kind == "story") return {{"gate", LastOpenGate(a)}};
  if (kind == "league") return BeginTrialLeague(a, body["seconds"].Int(10));
  if (kind == "worldBoss") return {{"boss_id", RaiseWorldBoss(a.server)}};
  if (kind == "arena") return {{"uid", ReadyArena(a)}};
  if (kind == "acrossServers") return CardOf(a.server, ReadySeason(a));
  if (kind == "robbery") return {{"uid", ReadyRobbery(a)}};
  if (kind == "revenge") return {{"uid", ReadyRevenge(a)}};
  // An unknown or empty kind also ends here and gets the first captain near the player's level.
  // Past this line the kind is "guildBoss".
  if (kind != "guildBoss") return {{"uid", CaptainsNear(a.server, a.Level()).front()["uid"].Int()}};
  // A guild's boss needs a guild, so a player without one joins the first of the list, which must
  // not be empty.
  if (Guilds::IdOf(a) == Guilds::kNone) {
    Guilds::Join(a.server, Guilds::All(a.server)[0]["uguild_id"].Int(), UidOf(a));
    Guilds::Tell(a, GuildAction::Reload);
  }
  return {{"boss", bosses["guild"]["collection_boss_normal"][0]}};
}

const Routes routes = {{"practice.trialHandler.prepare", Prepare}};

}  // namespace
