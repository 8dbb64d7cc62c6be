// Finding, founding, editing and leaving a guild. What officers do with members stands in guildMembers.cpp.

#include "engine/text/Utf8.h"
#include "practice/GuildLife.h"
#include "practice/Guilds.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kDone = 1;

const JsonNode& Rules(const Account& a) { return a.tables.OfServer("guilds"); }

JsonNode GetUserGuildManager(Account& a, const JsonNode&) { return {{"userguild", Guilds::OwnRecord(a)}}; }

JsonNode GetCollectionGuildCondition(Account& a, const JsonNode&) {
  return {{"collection_guild_condtion", Rules(a)["conditions"]}};
}

JsonNode GetCollectionNewsGuild(Account& a, const JsonNode&) {
  return {{"collection_newsguild", Guilds::News(a.server, Guilds::IdOf(a))}};
}

// --- Finding one ---

// The guilds of the highest level come first. An empty search finds all, so this also answers the request for the list.
JsonNode SearchGuildByName(Account& a, const JsonNode& body) {
  const std::string typed = body["name_search"].Text();
  const JsonNode all = Guilds::All(a.server);
  std::vector<JsonNode> found;
  for (const JsonNode& guild : all.Items()) {
    if (ContainsIgnoreCase(guild["name"].Text(), Trim(typed)))
      found.push_back(Guilds::Summary(a.server, guild["uguild_id"].Int()));
  }
  std::ranges::stable_sort(found, std::greater(), [](const JsonNode& guild) { return guild["level"].Int(); });
  return {{"collection_guild", JsonNode::ListOf(found)}};
}

int ApplyTo(Account& a, int guild) {
  constexpr int kInGuild = 2, kNoSuchGuild = 3, kMustWait = 4, kHasApplied = 5, kUnfit = 6, kFull = 7, kTooMany = 8;
  PracticeServer& server = a.server;
  if (Guilds::IdOf(a) != Guilds::kNone) return kInGuild;
  if (!Guilds::Record(server, guild)) return kNoSuchGuild;
  if (Guilds::MustWait(server, UidOf(a))) return kMustWait;
  if (Guilds::HasApplied(server, guild, UidOf(a))) return kHasApplied;
  if (!Guilds::Admits(server, guild, a.Level(), a.Vip())) return kUnfit;
  if (Guilds::IsFull(server, guild)) return kFull;
  if (std::cmp_greater_equal(a.Part("guild")["collection_acceding"].Size(), Rules(a)["most_applications"].Int()))
    return kTooMany;
  Guilds::Apply(server, guild, UidOf(a));
  GuildLife::AnswerSoon(server, guild, UidOf(a));
  return kDone;
}

JsonNode AccedingIntoGuild(Account& a, const JsonNode& body) {
  constexpr int kNoApplication = 9;
  const int guild = body["uguild_id"].Int();
  if (body["option_acceding"].Int() == 1) return {{"acceding", ApplyTo(a, guild)}};
  return {{"acceding", Guilds::Withdraw(a.server, guild, UidOf(a)) ? kDone : kNoApplication}};
}

// --- Founding and editing ---

// The emblem and the conditions as a guild keeps them; none when one of them isn't offered.
JsonNode ChoicesOf(const Account& a, const JsonNode& body) {
  const JsonNode& offered = Rules(a)["conditions"];
  const auto isAmong = [&](const char* list, const char* key) {
    return std::ranges::count(offered[list].Items(), JsonNode(body[key].Int())) > 0;
  };
  if (!RowWith(offered["collection_icon"], "id", body["icon_id"].Int()) || !isAmong("type_guild", "type_guild") ||
      !isAmong("user_level", "level_require") || !isAmong("user_vip", "vip_require"))
    return {};
  return {{"icon", body["icon_id"].Int()},
          {"type_guild", body["type_guild"].Int()},
          {"level_user_require", body["level_require"].Int()},
          {"vip_user_require", body["vip_require"].Int()}};
}

bool IsGoodName(const Account& a, const std::string& name) {
  const auto isMark = [](unsigned char c) { return c < 0x80 && !std::isalnum(c) && c != ',' && c != '.' && c != '_'; };
  return !name.empty() && std::cmp_less_equal(Utf16Length(name), Rules(a)["longest_name"].Int()) &&
         std::ranges::none_of(name, isMark);
}

bool IsTaken(Account& a, const std::string& name) {
  const JsonNode all = Guilds::All(a.server);
  return std::ranges::any_of(all.Items(), [&](const JsonNode& guild) {
    return guild["uguild_id"].Int() != Guilds::IdOf(a) && EqualsIgnoreCase(guild["name"].Text(), name);
  });
}

JsonNode CreateGuild(Account& a, const JsonNode& body) {
  constexpr int kNoGold = 2, kTooYoung = 3, kMustWait = 4, kInGuild = 5, kNameTaken = 6, kBadName = 7;
  const std::string name = body["name_guild"].Text();
  JsonNode record = ChoicesOf(a, body);
  if (!record) return BadRequest();
  if (Guilds::IdOf(a) != Guilds::kNone) return {{"create_guild", kInGuild}};
  if (a.Level() < a.tables.Rule("REQUIRE_LEVEL_OPEN_GUILD")["OPEN_GUILD"]["level"].Int())
    return {{"create_guild", kTooYoung}};
  if (Guilds::MustWait(a.server, UidOf(a))) return {{"create_guild", kMustWait}};
  if (!IsGoodName(a, name)) return {{"create_guild", kBadName}};
  if (IsTaken(a, name)) return {{"create_guild", kNameTaken}};
  if (!a.Take(GiftItemType::Gold, Rules(a)["founding_gold"].Int())) return {{"create_guild", kNoGold}};
  GuildLife::Welcome(a.server, Guilds::Found(a.server, UidOf(a), record.Set("name", name)));
  return {{"create_guild", kDone}, {"userguild", Guilds::OwnRecord(a)}};
}

JsonNode EditingGuild(Account& a, const JsonNode& body) {
  constexpr int kNoRight = 2, kNoCard = 3, kRefused = 5;
  const auto refuse = [&](const char* why) { return JsonNode{{"editing", kRefused}, {"msg", Rules(a)["words"][why]}}; };
  const int guild = Guilds::IdOf(a);
  JsonNode record = Guilds::Record(a.server, guild);
  if (!record || Guilds::RankOf(a.server, UidOf(a)) != Regency::kCaptain) return {{"editing", kNoRight}};
  const JsonNode choices = ChoicesOf(a, body);
  if (!choices) return BadRequest();
  const std::string name = body["name_guild"].Text(), notice = body["announcement"].Text();
  if (std::cmp_greater(Utf16Length(notice), Rules(a)["longest_notice"].Int())) return refuse("long_notice");
  if (name != record["name"].Text()) {
    if (!IsGoodName(a, name)) return refuse("bad_name");
    if (IsTaken(a, name)) return refuse("name_taken");
    if (!a.Take(GiftItemType::Item, 1, Rules(a)["rename_card"].Int())) return {{"editing", kNoCard}};
  }
  Merge(record.Set("name", name).Set("announcement", notice), choices);
  Guilds::Tell(a.server, guild, GuildAction::Reload, {}, UidOf(a));
  return {{"editing", kDone}};
}

JsonNode LeaveGuild(Account& a, const JsonNode&) {
  constexpr int kInNone = 2, kMustHandOver = 3;
  const int guild = Guilds::IdOf(a);
  if (guild == Guilds::kNone) return {{"leaving", kInNone}};
  if (Guilds::RankOf(a.server, UidOf(a)) == Regency::kCaptain && Guilds::Members(a.server, guild).size() > 1)
    return {{"leaving", kMustHandOver}};
  Guilds::Leave(a.server, UidOf(a));
  a.Part("guild").Set("left_at", UtcSeconds());
  return {{"leaving", kDone}};
}

const Routes routes = {
    {"area.pageUserGuildManagerHandler.getUserGuildManager", GetUserGuildManager},
    {"area.pageUserGuildManagerHandler.getCollectionGuildCondition", GetCollectionGuildCondition},
    {"area.pageUserGuildManagerHandler.getCollectionNewsGuild", GetCollectionNewsGuild},
    {"area.pageUserGuildManagerHandler.getCollectionGuild", SearchGuildByName},
    {"area.pageUserGuildManagerHandler.searchGuildByName", SearchGuildByName},
    {"area.pageUserGuildManagerHandler.accedingIntoGuild", AccedingIntoGuild},
    {"area.pageUserGuildManagerHandler.createGuild", CreateGuild},
    {"area.pageUserGuildManagerHandler.editingGuild", EditingGuild},
    {"area.pageUserGuildManagerHandler.leaveGuild", LeaveGuild},
};

}  // namespace
