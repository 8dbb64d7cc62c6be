// Only practice has this: it readies a battle of any kind for the game's TrialScene, whatever the player has reached.

#include "practice/Features.h"
#include "practice/Gates.h"
#include "practice/PracticeServer.h"

namespace {

// The captain whose crew is most like the player's.
int EqualOf(const Account& a) {
  const auto captains = a.tables.OfServer("others")["captains"].Items();
  return (*std::ranges::min_element(
      captains, {}, [&](const JsonNode& captain) { return std::abs(captain["level"].Int() - a.Level()); }))["uid"]
      .Int();
}

// The last gate of the story that is open.
JsonNode NextGate(Account& a) {
  JsonNode last;
  for (const JsonNode& map : a.tables.OfServer("story")["collection_map"].Items()) {
    for (const JsonNode& point : map["collection_point"].Items()) {
      for (const JsonNode& source : point["collection_gate"].Items()) {
        const JsonNode gate = FindGate(a, GateKey(source));
        if (!gate) return last;
        last = gate;
      }
    }
  }
  return last;
}

JsonNode Prepare(Account& a, const JsonNode& body) {
  const std::string kind = body["kind"].Text();
  const JsonNode& bosses = a.tables.OfServer("bosses");
  if (kind == "story") return {{"gate", NextGate(a)}};
  if (kind == "league") return BeginLeagueDay(a.server, body["seconds"].Int(10));
  if (kind == "worldBoss") return {{"boss_id", bosses["world"]["bosses"][0]}};
  if (kind != "guildBoss") return {{"uid", EqualOf(a)}};
  JsonNode member = a.Part("guild");
  if (member["uguild_id"].Int() <= 0) member.Set("uguild_id", a.tables.OfServer("others")["guilds"][0]["uguild_id"]);
  return {{"boss", bosses["guild"]["collection_boss_normal"][0]}};
}

const Routes routes = {{"practice.trialHandler.prepare", Prepare}};

}  // namespace
