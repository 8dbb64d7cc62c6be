/*
 * Decides a fight between two teams at the moment it is created, and keeps the result with the
 * open fight for when it is handed in. OpponentOf finds the other team, and OpenDuel fights it and
 * stores who won, against whom and when. IsBusy later reads those facts from the open fights of
 * all accounts.
 */
#include "practice/Duels.h"

#include "combat/rules/Duel.h"
#include "practice/Fights.h"
#include "practice/Ladder.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

JsonNode Banner(const JsonNode& person) { return Picked(person, {"uid", "team_name", "team_force"}); }

JsonNode Member(const JsonNode& hero) {
  return Picked(hero, {"char_id", "godpet_id", "star", "level", "team_pos", "in_list", "force", "attack_speed",
                       "class_type", "color"});
}

}  // namespace

JsonNode OpponentOf(Account& a, const JsonNode& body) {
  const JsonNode person = PersonOf(a.server, body["uid_enemy"].Int());
  // An unknown uid needs no check of its own: it has no team, so its size is 0.
  return person["uid"].Text() != a.Uid() && person["collection_team"].Size() > 0 ? person : JsonNode();
}

JsonNode OpenDuel(Account& a, std::string_view kind, const JsonNode& opponent, JsonNode facts) {
  constexpr int kAgainstPlayer = 2;
  const JsonNode allies = a.Fighters(), enemies = opponent["collection_team"];
  const DuelResult duel = FightDuel(allies, enemies, {.seed = static_cast<uint64_t>(a.Dice().Range(1, 1 << 30))});
  const JsonNode match = {{"team_ally", allies}, {"team_enemy", enemies}, {"data_play", duel.GetDataPlay()}};
  // Merge changes `facts` itself, which is then passed to OpenFight. IsBusy depends on "uid" and
  // "at".
  Merge(facts, Picked(opponent, {"uid", "level"})).Set("won", duel.team_win == 1).Set("at", UtcSeconds());
  return OpenFight(a, kind, facts)
      .Set("combat_type", kAgainstPlayer)
      .Set("team_win", duel.team_win)
      .Set("combat_info", {{"user", Banner(a.user)}, {"enemy", Banner(opponent)}})
      .Set("collection_match", ListWith(match));
}

bool IsBusy(const Account& a, std::string_view kind, int uid, int seconds) {
  return std::ranges::any_of(a.server.Accounts(), [&](Account* player) {
    // The own fight of `a` is replaced by an empty one, whose "at" is 0 and so long past.
    // Otherwise somebody counts as busy both as attacker and as target: a fight opened at 1000
    // with 300 `seconds` blocks both until 1299.
    const JsonNode fight = player == &a ? JsonNode() : OpenFightOf(*player, kind);
    return (UidOf(*player) == uid || fight["uid"].Int() == uid) && UtcSeconds() < fight["at"].Long() + seconds;
  });
}

JsonNode LadderRows(PracticeServer& server, const Ladder& ladder, std::span<const int> ranks,
                    std::string_view rankKey) {
  return JsonNode::ListOf(ranks, [&](int rank) {
    const JsonNode person = PersonOf(server, ladder.At(rank));
    JsonNode row = Picked(person, {"uid", "team_name", "team_force", "level", "captain_pos", "vip", "server"});
    if (person["armorial"].Int() > 0) row.Set("armorial", person["armorial"]);
    return row.Set(rankKey, rank)
        .Set("colletion_character", JsonNode::ListOf(person["collection_team"].Items(), Member));
  });
}
