// Only practice has this: it readies a battle of any kind for the game's TrialScene, whatever the player has reached.

#include "practice/Features.h"
#include "practice/Gates.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

JsonNode Prepare(Account& a, const JsonNode& body) {
  const std::string kind = body["kind"].Text();
  const JsonNode& bosses = a.tables.OfServer("bosses");
  if (kind == "story") return {{"gate", LastOpenGate(a)}};
  if (kind == "league") return BeginLeagueDay(a.server, body["seconds"].Int(10));
  if (kind == "worldBoss") return {{"boss_id", bosses["world"]["bosses"][0]}};
  if (kind != "guildBoss") return {{"uid", CaptainsNear(a.server, a.Level()).front()["uid"].Int()}};
  JsonNode member = a.Part("guild");
  if (member["uguild_id"].Int() <= 0) member.Set("uguild_id", a.tables.OfServer("others")["guilds"][0]["uguild_id"]);
  return {{"boss", bosses["guild"]["collection_boss_normal"][0]}};
}

const Routes routes = {{"practice.trialHandler.prepare", Prepare}};

}  // namespace
