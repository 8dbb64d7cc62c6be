// The bosses of a guild. They are whole again each morning, all members wear them down, and whoever has fought one that
// falls gets its drops by letter. Captains fight only in guilds of which a player has been online that day.

#include "engine/text/TextValue.h"
#include "practice/Bosses.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Fights.h"
#include "practice/Guilds.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

// Keeps a guild's bosses for one day, as damage lost and fighters per boss, and pays points and
// drops for it. Ground wraps that state; Ground::Today begins a new day when the stored start
// differs and then makes up for the captains' fights. A player's fight goes from CreateFight,
// which uses up a turn, to FinishGuildBossFight, which adds up the reported damage and passes it
// to Ground::Wound. Captains reach Wound through LetFight, from requests, ticks and the end of the
// day.
constexpr int kDone = 1;

// The two kinds, by the names of their list and of their fights a day.
struct Kind {
  // The name in turns is a key in three places: the sheet's allowance, the account's fights begun
  // today, and the ground's fights carried out per member.
  const char *list, *turns;
};
constexpr Kind kNormal{"collection_boss_normal", "turn_fight_in_day"};
constexpr Kind kVip{"collection_boss_vip", "turn_fight_vip_in_day"};

const JsonNode& Sheet(const PracticeServer& server) { return server.tables.OfServer("bosses")["guild"]; }
JsonNode RowOf(const PracticeServer& server, const Kind& kind, int id) {
  return RowWith(Sheet(server)[kind.list], "boss_id", id);
}
int TurnsLeft(Account& a, const Kind& kind) {
  // Counts fights begun, whereas Ground::Fights counts those carried out. A player who leaves a
  // fight unfinished has no turn back here, but still counts as due in LetCaptainsFight.
  return Sheet(a.server)[kind.turns].Int() - a.Today("guild_boss")[kind.turns].Int();
}

// The bosses of one guild on one day.
class Ground {
 public:
  Ground(PracticeServer& server, int guild)
      : server(server), guild(guild), state(Guilds::Part(server, guild, "bosses")) {}

  // Today's bosses, with the captains' fights up to now.
  static Ground Today(PracticeServer& server, int guild) {
    Ground ground(server, guild);
    // Begin wipes the day before, so that day's last captains' fights have to be made up for in
    // EndDay before this runs.
    if (const Turn day = TurnOf(server, "day"); !ground.IsOf(day)) ground.Begin(day);
    ground.LetCaptainsFight(UtcSeconds());
    return ground;
  }

  bool IsOf(const Turn& day) const { return state["start"].Long() == day.start; }
  int Whole(int id) const { return server.tables.OfServer("bosses")["fighters"][Key(id)]["attribute"]["hp"].Int(); }
  // Only the loss is stored. A boss without an entry has lost 0, so clearing the state is enough
  // to heal them all.
  int Hp(int id) const { return Whole(id) - state["lost"][Key(id)].Int(); }
  // Rounds up, so that 0 means fallen: 1 of 1000 left gives (100 + 999) / 1000 = 1, and 0 left
  // gives 999 / 1000 = 0. The 64 bits keep 100 times the hit points from overflowing.
  int64_t Percent(int id) const { return (int64_t{100} * Hp(id) + Whole(id) - 1) / Whole(id); }
  bool HasLevelFor(const JsonNode& row) const {
    return Guilds::Record(server, guild)["level"].Int() >= row["level_guild"].Int();
  }
  bool IsOpen(int id) const {
    const JsonNode normal = RowOf(server, kNormal, id);
    // A normal boss depends on the guild's level alone. Any other id needs an entry under
    // "opened", which an unknown id lacks.
    return normal ? HasLevelFor(normal) : state["opened"].Has(Key(id));
  }
  // The time is kept because LetFight makes captains wait for a while after an opening.
  void Open(int id, int64_t at) { ObjectIn(state, "opened").Set(Key(id), at); }
  int Fights(int uid, const Kind& kind) const { return state[kind.turns][Key(uid)].Int(); }
  void CountFight(int uid, const Kind& kind) { Increase(ObjectIn(state, kind.turns), Key(uid)); }

  JsonNode Wounds(int id) const {
    JsonNode fighters = JsonNode::NewList();
    for (const auto& [uid, fighter] : state["fighters"][Key(id)].Members()) fighters.Add(fighter.Clone());
    return {{"boss_id", id}, {"hp_boss", Percent(id)}, {"collection_user_fight", fighters}};
  }

  // Pays for the fight, too: a boss that has fallen meanwhile, or a VIP boss that closed with the day, loses nothing.
  void Wound(int uid, int id, int64_t damage) {
    // Never more than the boss has left, so its hit points cannot fall below 0, and a negative
    // damage counts as 0.
    const int lost = IsOpen(id) ? static_cast<int>(std::clamp<int64_t>(damage, 0, Hp(id))) : 0;
    // Whole steps of damage count: with 5 basic points and 1000 damage a point, 2500 lost gives 5
    // + 2 = 7.
    const int points = Sheet(server)["points"].Int() + lost / Sheet(server)["damage_a_point"].Int();
    Increase(Guilds::Membership(server, uid), "boss_point", points);
    if (lost == 0) return;
    // Has to be stored before Wounds and Hp are read below, as both work from it.
    Increase(ObjectIn(state, "lost"), Key(id), lost);
    JsonNode fighter = ObjectIn(ObjectIn(ObjectIn(state, "fighters"), Key(id)), Key(uid));
    // Damage of several fights adds up in one entry per member, while the name is brought up to
    // date.
    Increase(fighter.Set("uid", uid).Set("team_name", CardOf(server, uid)["team_name"]), "dame", lost);
    Guilds::Tell(server, guild, GuildAction::BossWounded, Wounds(id));
    // Reached once per boss and day: later blows lose nothing and return above, so the drops are
    // not sent again.
    if (Hp(id) == 0) SendDrops(id);
  }

  // A captain has its fights at hours of its own, and makes up for those that found no boss.
  void LetCaptainsFight(int64_t now) {
    const std::vector<int> members = Guilds::Members(server, guild);
    for (const Kind& kind : {kNormal, kVip}) {
      const int turns = Sheet(server)[kind.turns].Int();
      // True while a member with an account has fights left to carry out. It is worked out once
      // per kind and makes LetFight spare a part of the bosses.
      const bool isPlayerDue =
          std::ranges::any_of(members, [&](int uid) { return server.Find(Key(uid)) && Fights(uid, kind) < turns; });
      // Going round by round gives the captains their first fights before anybody's second. A
      // captain who is far behind can catch up on several rounds in one call.
      for (int round = 0; round < turns; ++round) {
        for (const int uid : members) {
          if (server.Find(Key(uid)) || Fights(uid, kind) != round) continue;
          // Only a fight that took place is counted, so one that was not yet due or found no boss
          // is tried again at the next call.
          if (LetFight(uid, kind, now, isPlayerDue)) CountFight(uid, kind);
        }
      }
    }
  }

 private:
  static std::string Key(int number) { return std::to_string(number); }

  // On some days the captain who leads a guild pays for its first VIP boss.
  void Begin(const Turn& day) {
    state.Clear();
    state.Set("start", day.start);
    const std::vector<int> members = Guilds::Members(server, guild);
    const JsonNode& first = Sheet(server)[kVip.list][0];
    // The first member is taken for the leader, so the empty list must be ruled out before
    // front(). With a player in that place nothing is opened.
    if (members.empty() || server.Find(Key(members.front())) || !HasLevelFor(first)) return;
    // Seeded by day and guild, so the result is the same whenever the day is begun.
    if (DiceFor(server, "vip boss", day.number, guild).Range(0, 100) < Sheet(server)["captain_opens_percent"].Int()) {
      Open(first["boss_id"].Int(), day.start);
    }
  }

  // While a player has fights left, captains leave a part of each boss standing.
  bool LetFight(int uid, const Kind& kind, int64_t now, bool isPlayerDue) {
    const JsonNode& sheet = Sheet(server);
    const int64_t start = state["start"].Long();
    // The captains' hours are cut into equal windows, one per fight. With 12 hours and 3 fights
    // each window has 4 hours, and the third fight falls between 8 and 12 hours after the start.
    const int span = static_cast<int>(sheet["captain_hours"].Int() * kHour / sheet[kind.turns].Int());
    // The same seed for the same fight keeps its hour fixed. With fresh dice, each call would roll
    // a new hour.
    Random dice = DiceFor(server, kind.turns, start + Fights(uid, kind), uid);
    if (now < start + int64_t{span} * Fights(uid, kind) + dice.Range(0, span)) return false;
    // The delay is at least 10 and stays below the sheet's number; the percentage runs from 85 to
    // 115.
    const int delay = dice.Range(10, sheet["captain_answers_within"].Int()), percent = dice.Range(85, 116);
    for (const JsonNode& row : sheet[kind.list].Items()) {
      const int id = row["boss_id"].Int();
      // With 1,000,000 hit points and 20 percent to be left, a boss at 250,000 has room for
      // 50,000. Below 200,000 the room is negative and captains pass it by until no player is due.
      const int64_t room = Hp(id) - (isPlayerDue ? int64_t{Whole(id)} * sheet["left_percent"].Int() / 100 : 0);
      // Normal bosses have no entry under "opened", so the delay holds back captains only at those
      // that were opened.
      if (!IsOpen(id) || room <= 0 || now < state["opened"][Key(id)].Long() + delay) continue;
      const int64_t most = int64_t{Whole(id)} * sheet["captain_takes_percent"].Int() / 100;
      // The cap comes before the spread: a blow of 80,000 capped at 30,000 becomes 33,000 at 110
      // percent. The room is applied last, so the spread cannot break it.
      Wound(uid, id, std::min(room, std::min<int64_t>(most, CaptainsBlow(server, uid, id)) * percent / 100));
      return true;
    }
    return false;
  }

  void SendDrops(int id) const {
    const JsonNode &letter = Sheet(server)["letter"], &boss = server.tables.OfServer("bosses")["fighters"][Key(id)];
    const std::string text = FillText(letter[1].Text(), {TextValue(boss["name"].Text())});
    for (const auto& [uid, fighter] : state["fighters"][Key(id)].Members()) {
      // Captains among the fighters have no account and get no letter. The size of the damage
      // plays no part.
      if (Account* player = server.Find(uid.Text()))
        SendMail(*player, letter[0].Text(), text, Sheet(server)["drops"][Key(id)]);
    }
  }

  PracticeServer& server;
  int guild;
  JsonNode state;
};

JsonNode GetBosses(Account& a, const JsonNode&) {
  const int guild = Guilds::IdOf(a);
  if (guild == Guilds::kNone) return BadRequest();
  const JsonNode& sheet = Sheet(a.server);
  const Ground ground = Ground::Today(a.server, guild);
  JsonNode all = {{"vip_open_vipboss", sheet["vip_open_vipboss"]}, {"coin_open_vipboss", sheet["coin_open_vipboss"]}};
  for (const Kind& kind : {kNormal, kVip}) {
    all.Set(kind.turns, TurnsLeft(a, kind));
    all.Set(kind.list, JsonNode::ListOf(sheet[kind.list].Items(), [&](const JsonNode& row) {
              const int id = row["boss_id"].Int();
              // The sheet's row is shared by all guilds, so it is cloned before today's state is
              // merged in.
              return Merge(row.Clone().Set("open", ground.IsOpen(id)), ground.Wounds(id));
            }));
  }
  return {{"collection_boosguild", all}};
}

JsonNode OpenVipBoss(Account& a, const JsonNode& body) {
  constexpr int kNoSuchBoss = 2, kNoRight = 3, kIsOpen = 4, kGuildTooLow = 5, kNoGold = 6, kWasOpened = 7;
  const int guild = Guilds::IdOf(a), id = body["boss_id"].Int(), uid = UidOf(a);
  const JsonNode row = RowOf(a.server, kVip, id), &sheet = Sheet(a.server);
  if (guild == Guilds::kNone || !row) return {{"open", kNoSuchBoss}};
  Ground ground = Ground::Today(a.server, guild);
  // An opened boss stays opened after its fall, so it cannot be bought a second time that day.
  if (ground.IsOpen(id)) return {{"open", ground.Hp(id) > 0 ? kIsOpen : kWasOpened}};
  if (!ground.HasLevelFor(row)) return {{"open", kGuildTooLow}};
  // Higher ranks have lower numbers. Captain and vice-captain may open a boss at any VIP level,
  // others need the level from the sheet.
  if (Guilds::RankOf(a.server, uid) > Regency::kViceCaptain && a.Vip() < sheet["vip_open_vipboss"].Int()) {
    return {{"open", kNoRight}};
  }
  // Paying is the last check, so a refusal costs no gold.
  if (!a.Take(GiftItemType::Gold, sheet["coin_open_vipboss"].Int())) return {{"open", kNoGold}};
  ground.Open(id, UtcSeconds());
  Guilds::Tell(a.server, guild, GuildAction::Reload, {}, uid);
  return {{"open", kDone}, {"coin_remain_user", a.Count(GiftItemType::Gold)}};
}

// --- A fight: played by the game ---

JsonNode CreateFight(Account& a, const JsonNode& body) {
  constexpr int kNotOpen = 2, kNoTurns = 3, kBeaten = 4, kNoGuild = 5;
  const int guild = Guilds::IdOf(a), id = body["boss_id"].Int();
  if (guild == Guilds::kNone) return {{"create_ok", kNoGuild}};
  const Ground ground = Ground::Today(a.server, guild);
  if (!ground.IsOpen(id)) return {{"create_ok", kNotOpen}};
  if (ground.Hp(id) == 0) return {{"create_ok", kBeaten}};
  const Kind& kind = RowOf(a.server, kVip, id) ? kVip : kNormal;
  if (TurnsLeft(a, kind) <= 0) return {{"create_ok", kNoTurns}};
  // Taken at the start and not at the finish, so breaking off a fight does not save the turn.
  Increase(a.Today("guild_boss"), kind.turns);

  const JsonNode wave = {{"team_ally", a.Fighters()}, {"team_enemy", ListWith(BossFighter(a.server, id))}};
  // The guild and boss stored with the fight are what FinishGuildBossFight reads back, so the
  // player's report cannot name another boss.
  return {{"create_ok", kDone},
          {"usercombat", OpenFight(a, "guild_boss", {{"guild", guild}, {"boss", id}})
                             .Set("combat_info", {{"bossguild", {{"hp", ground.Hp(id)}}}})
                             .Set("collection_match", ListWith(wave))}};
}

// Adds up the damage of blows, or of a skill's targets.
int64_t DamageOf(const JsonNode& hits) {
  int64_t sum = 0;
  // Hits can hold further hits under "hi": 100 with 30 and 20 inside makes 150. A hit without any
  // ends the recursion.
  for (const JsonNode& hit : hits.Items()) sum += hit["da"].Int() + DamageOf(hit["hi"]);
  return sum;
}

JsonNode FinishGuildBossFight(Account& a, const JsonNode& body) {
  constexpr int kMostCollected = 20'000;
  const auto pay = [&](const JsonNode& fight) -> JsonNode {
    const int guild = fight["guild"].Int(), id = fight["boss"].Int(), uid = UidOf(a);
    // Somebody who has changed or left the guild since the start gets nothing, and the boss is not
    // wounded.
    if (Guilds::IdOf(a) != guild) return {{"correct", 0}};
    int64_t dealt = 0;
    for (const JsonNode& cmd : body["collection_data_play"][0].Items()) {
      if (cmd["te"].Int() == 1) dealt += DamageOf(cmd["hi"]);
    }
    // If the day has changed during the fight, this begins the new one, and both the wound and the
    // fight count there.
    Ground ground = Ground::Today(a.server, guild);
    ground.Wound(uid, id, dealt);
    ground.CountFight(uid, RowOf(a.server, kVip, id) ? kVip : kNormal);
    GiveCollected(a, body["gifts"], kMostCollected, kMostCollected);
    CountMission(a, MissionType::BOSSBANG);
    return {
        {"correct", kDone}, {"total_boss_point", a.Part("guild")["boss_point"].Int()}, {"hp_boss", ground.Percent(id)}};
  };
  return FinishFight(a, "guild_boss", body["ucombat_id"].Text(), pay, {{"correct", 0}});
}

// --- Time ---

void LetCaptainsFight(PracticeServer& server) {
  constexpr int kEvery = 5;  // seconds
  if (UtcSeconds() % kEvery != 0) return;
  for (Account* player : server.Accounts()) {
    if (!player->online || Guilds::IdOf(*player) == Guilds::kNone) continue;
    Ground ground(server, Guilds::IdOf(*player));
    // A tick does not begin a day; that is left to Ground::Today. Until then the old state is not
    // touched.
    if (ground.IsOf(TurnOf(server, "day"))) ground.LetCaptainsFight(UtcSeconds());
  }
}

void EndDay(Account& a, const Turn& day) {
  if (Guilds::IdOf(a) == Guilds::kNone) return;
  // Makes up for fights due up to the last second of the day. It runs per account, but comrades
  // find the fights already counted, and a ground that has moved on to a new day is left alone.
  if (Ground ground(a.server, Guilds::IdOf(a)); ground.IsOf(day)) ground.LetCaptainsFight(day.end - 1);
}

// For a red dot, which is worth showing only while there is a boss to fight.
int TurnsToUse(Account& a, const Kind& kind) {
  if (Guilds::IdOf(a) == Guilds::kNone) return 0;
  const Ground ground = Ground::Today(a.server, Guilds::IdOf(a));
  const auto isThere = [&](const JsonNode& row) {
    return ground.IsOpen(row["boss_id"].Int()) && ground.Hp(row["boss_id"].Int()) > 0;
  };
  return std::ranges::any_of(Sheet(a.server)[kind.list].Items(), isThere) ? TurnsLeft(a, kind) : 0;
}

const Ticks ticks = {LetCaptainsFight};
const Endings endings = {{"day", EndDay}};

const Guilds::TurnsLeft normalFights("turn_fight_boss_normal_in_day",
                                     [](Account& a) { return TurnsToUse(a, kNormal); });
const Guilds::TurnsLeft vipFights("turn_fight_boss_vip_in_day", [](Account& a) { return TurnsToUse(a, kVip); });

const Routes routes = {
    {"area.pageUserGuildManagerHandler.getCollectionBossGuild", GetBosses},
    {"area.pageUserGuildManagerHandler.openVipBossGuild", OpenVipBoss},
    {"area.pageUserGuildManagerHandler.createCombatByBossGuild", CreateFight},
    {"area.pageUserGuildManagerHandler.finishedCombatByBossGuild", FinishGuildBossFight},
};

}  // namespace
