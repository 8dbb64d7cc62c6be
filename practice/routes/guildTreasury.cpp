// A guild's prestige: earned by donations of silver, food and gold, and spent in its shop, on energy and on the skills
// of its martial hall. Captains donate only on days on which a player of their guild has been online.

#include "core/DisplayTables.h"
#include "engine/text/TextValue.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Guilds.h"
#include "practice/Offers.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

// Success is 1 in the replies of the buying, giving and learning handlers below. Each of them
// numbers its failures from 2 on its own, so the same number means something else from one handler
// to the next.
constexpr int kDone = 1;

const JsonNode& Sheet(const PracticeServer& server) { return server.tables.OfServer("treasury"); }
bool IsMember(Account& a) { return Guilds::IdOf(a) != Guilds::kNone; }
int GuildLevel(Account& a) { return Guilds::Record(a.server, Guilds::IdOf(a))["level"].Int(); }
int Prestige(Account& a) { return a.Part("guild")["reputation_using_point"].Int(); }
// ExchangeEnergy and LearnSkill ignore the result, because they compare with Prestige first. The
// shop has no such check and relies on it.
bool TakePrestige(Account& a, int points) { return TakePoints(a.Part("guild"), "reputation_using_point", points); }

// The name comes from the card of the uid, not from an account, so captains can be reported as
// well as players. Any type but kDonationBox takes the "donation" line.
void Report(PracticeServer& server, int uid, int type, int silver = 0, int64_t at = 0) {
  const std::string line = Sheet(server)["news"][type == NewsGuild::kDonationBox ? "box" : "donation"].Text();
  const std::string name = CardOf(server, uid)["team_name"].Text();
  Guilds::AddNews(server, Guilds::IdOf(server, uid), type,
                  FillText(line, {TextValue(name), TextValue(Grouped(silver))}), at);
}

// True when the guild has reached a new level.
bool Honour(PracticeServer& server, int uid, int prestige) {
  // One number counts twice: as prestige of the giver and as experience of the guild.
  Guilds::AddReputation(server, uid, prestige);
  return Guilds::GainExp(server, Guilds::IdOf(server, uid), prestige, uid);
}

// What every donation of a player ends with.
JsonNode Thank(Account& a, int prestige) {
  // The guild's record is read only after this call, so that the level and experience in the reply
  // include the donation.
  const bool hasRisen = Honour(a.server, UidOf(a), prestige);
  CountMission(a, MissionType::CONGHIENBANG);
  const JsonNode guild = Guilds::Record(a.server, Guilds::IdOf(a));
  return {{"donations", kDone},
          {"up_level", hasRisen},
          {"level_guild", guild["level"]},
          {"current_exp_guild", guild["exp"]}};
}

// --- The shop ---

Stall ShopOf(Account& a) {
  // The stall gets the rows on offer, the player's record of today's purchases and a way to pay.
  // Three pieces with a value_1 of 50 cost 150 prestige in one payment.
  return {Sheet(a.server)["shop"], a.Today("guild_shop"),
          [&a](const JsonNode& offer, int number) { return TakePrestige(a, offer["value_1"].Int() * number); }};
}

JsonNode GetShop(Account& a, const JsonNode&) {
  if (!IsMember(a)) return BadRequest();
  const JsonNode offers = ShopOf(a).Listed("buy_in_day");
  for (JsonNode offer : offers.Items()) {
    // The daily limit becomes what is left of it: a limit of 5 with 2 bought today leaves 3. The
    // loop's node shares its content with the list, so the reply shows the change.
    const int left = Increase(offer, "number_in_day", -offer["buy_in_day"].Int());
    offer.Set("exchangeable", left > 0 && GuildLevel(a) >= offer["value_2"].Int());
  }
  return {{"usershopguild", {{"uid", UidOf(a)}, {"collection_shopguild", offers}}}};
}

JsonNode Buy(Account& a, const JsonNode& body) {
  constexpr int kSoldOut = 2, kNoOffer = 3, kNoPrestige = 4, kGuildTooLow = 5;
  const int id = body["id_gift"].Int(), number = body["number"].Int();
  const JsonNode offer = RowWith(Sheet(a.server)["shop"], "id_gift", id);
  // Here value_2 is the guild level that an offer asks for. An id without an offer isn't told
  // apart here; Sell turns it down, and the reply is then kNoOffer.
  if (GuildLevel(a) < offer["value_2"].Int()) return {{"buying", kGuildTooLow}};
  const Sale sale = ShopOf(a).Sell(a, id, number);
  if (sale != Sale::Done) {
    return {{"buying", sale == Sale::SoldOut ? kSoldOut : sale == Sale::TooPoor ? kNoPrestige : kNoOffer}};
  }
  // The numbers are multiplied in a copy, since the sheet serves all players. A gift of 10 pieces
  // bought 3 times is listed as 30.
  const JsonNode gifts = offer["gifts"].Clone();
  for (JsonNode gift : gifts.Items()) gift.Set("number", gift["number"].Int() * number);
  return {{"buying", kDone}, {"gifts", gifts}};
}

// --- The donation box ---

int SilverOf(const JsonNode& option) { return option["conditions"][0]["number"].Int(); }

// The box of one guild on one day.
class Box {
 public:
  // Opening a box doesn't reset it: state may still be that of an earlier day. Call BeginToday or
  // check IsOf before relying on its contents.
  Box(PracticeServer& server, int guild)
      : server(server), guild(guild), sheet(Sheet(server)["box"]), state(Guilds::Part(server, guild, "box")) {}

  // Today's box, with the captains' donations up to now. Later ones come one by one, each with its push.
  static Box Today(Account& a) {
    Box box(a.server, Guilds::IdOf(a));
    // The order matters. An old box must be emptied before captains donate into it, and is_watched
    // is set last, so that the donations made up on the day's first look reach the player as one
    // total and not as a push for each.
    box.BeginToday();
    box.LetCaptainsDonate(UtcSeconds());
    box.state.Set("is_watched", true);
    return box;
  }

  // The start of the day tells boxes apart, so further calls on the same day change nothing.
  // Clearing also drops the donors, a pending example and is_watched; the new box sends no pushes
  // until someone opens it.
  void BeginToday() {
    const Turn day = TurnOf(server, "day");
    if (IsOf(day)) return;
    state.Clear();
    state.Set("start", day.start);
  }

  bool IsOf(const Turn& day) const { return state["start"].Long() == day.start; }
  bool IsWatched() const { return state["is_watched"].Bool(); }
  int Total() const { return state["total"].Int(); }
  // Donors are kept by uid with their number of donations, so a member who donates twice counts
  // once in number_member_join.
  JsonNode Totals() const {
    return {{"total_donation_inday", Total()}, {"number_member_join", state["donors"].Size()}};
  }

  // The count under the uid is also what LetCaptainsDonate goes by to see which rounds a captain
  // has done.
  void Fill(int uid, int silver) {
    Increase(state, "total", silver);
    Increase(ObjectIn(state, "donors"), std::to_string(uid));
    if (IsWatched()) Guilds::Tell(server, guild, GuildAction::BoxFilled, Totals());
  }

  // A player's example makes one captain donate before its time.
  void SetAnExample() { state.Set("follow_at", UtcSeconds() + sheet["captains"]["follows_player_after"].Int()); }

  // Makes up for all donations due by now, however long ago the last call was. The day is cut into
  // rounds of equal length, one donation per captain in each: 12 hours and 3 turns give rounds of
  // 4 hours, and the last one starts 8 hours after the day. The dice depend on day, round and
  // captain, so each call finds the same due times.
  void LetCaptainsDonate(int64_t now) {
    const JsonNode& habits = sheet["captains"];
    const int turns = sheet["turns"].Int(), span = static_cast<int>(habits["hours"].Int() * kHour / turns);
    const std::vector<int> members = Guilds::Members(server, guild);
    for (int round = 0; round < turns; ++round) {
      for (const int uid : members) {
        const std::string key = std::to_string(uid);
        // Members with an account are players and donate for themselves. A captain's count must
        // equal the round: a higher one means that this round is done, which keeps repeated calls
        // from donating twice.
        if (server.Find(key) || state["donors"][key].Int() != round) continue;
        Random dice = DiceFor(server, "donation", state["start"].Long() + round, uid);
        const int64_t due =
            state["start"].Long() + int64_t{span} * round + dice.Range(0, round ? span : habits["first_within"].Int());
        // The due time is compared first, so a captain whose time has come doesn't use up the
        // player's example. TakeExample removes it, and the next captain who isn't due has to
        // wait.
        if (now < due && !TakeExample(now)) continue;
        // Drawn after the due time from the same dice. Swapping the two draws would change both.
        const int id = habits["options"][dice.Range(0, static_cast<int>(habits["options"].Size()))].Int();
        const JsonNode option = RowWith(sheet["options"], "id_gift", id);
        Fill(uid, SilverOf(option));
        // Only a captain's first donation of the day makes news. One made up at noon but due at
        // nine is dated nine; one that follows an example is dated now.
        if (round == 0) Report(server, uid, NewsGuild::kDonationBox, SilverOf(option), std::min(now, due));
        // Captains have no account here, so they get the prestige without the mission and the
        // reply of Thank.
        Honour(server, uid, option["value_1"].Int());
      }
    }
  }

 private:
  bool TakeExample(int64_t now) {
    if (!state.Has("follow_at") || now < state["follow_at"].Long()) return false;
    state.Remove("follow_at");
    return true;
  }

  PracticeServer& server;
  int guild;
  const JsonNode& sheet;
  // Shares its content with the guild's stored part, so changes made here last longer than the
  // Box.
  JsonNode state;
};

int BoxTurnsLeft(Account& a) { return Sheet(a.server)["box"]["turns"].Int() - a.Today("guild_box")["turns"].Int(); }

// More than a read: Box::Today may start the day's box and lets due captains donate, and from then
// on the guild is told of each donation.
JsonNode GetBox(Account& a, const JsonNode&) {
  if (!IsMember(a)) return BadRequest();
  const JsonNode& sheet = Sheet(a.server)["box"];
  return {{"donationbox", Merge(Box::Today(a).Totals(), {{"uguild_id", Guilds::IdOf(a)},
                                                         {"remain_time", TurnOf(a.server, "day").SecondsLeft()},
                                                         {"turn_donate_in_day", BoxTurnsLeft(a)},
                                                         {"collection_receive", ListIn(a.Today("guild_box"), "taken")},
                                                         {"collection_donation_gift", sheet["chests"]},
                                                         {"collection_donation_silver", sheet["options"]}})}};
}

JsonNode DonateSilver(Account& a, const JsonNode& body) {
  constexpr int kNoTurns = 2, kNoSilver = 3, kNoGuild = 4, kNoOption = 5;
  const JsonNode option = RowWith(Sheet(a.server)["box"]["options"], "id_gift", body["id_gift"].Int());
  if (!IsMember(a)) return {{"donations", kNoGuild}};
  if (!option) return {{"donations", kNoOption}};
  if (BoxTurnsLeft(a) <= 0) return {{"donations", kNoTurns}};
  // Payment is the last check, so a refusal costs nothing, and the turn is counted only once the
  // silver is taken.
  if (!a.Take(option["conditions"])) return {{"donations", kNoSilver}};
  Increase(a.Today("guild_box"), "turns");
  // Today comes before Fill and SetAnExample, because starting a new day would wipe out both. It
  // also marks the box as watched, so this donation is pushed to the guild.
  Box box = Box::Today(a);
  box.Fill(UidOf(a), SilverOf(option));
  box.SetAnExample();
  Report(a.server, UidOf(a), NewsGuild::kDonationBox, SilverOf(option));
  JsonNode reply = Thank(a, option["value_1"].Int());
  // Read after Thank, which adds the prestige of this donation.
  return reply.Set("reputation_point", Prestige(a));
}

JsonNode OpenChest(Account& a, const JsonNode& body) {
  constexpr int kNoChest = 2, kWasTaken = 3, kTooLittle = 4, kNoGuild = 5;
  const int id = body["id_gift"].Int();
  const JsonNode chest = RowWith(Sheet(a.server)["box"]["chests"], "id_gift", id);
  JsonNode taken = ListIn(a.Today("guild_box"), "taken");
  if (!IsMember(a)) return {{"receive_donate", kNoGuild}};
  if (!chest) return {{"receive_donate", kNoChest}};
  if (std::ranges::count(taken.Items(), JsonNode(id)) > 0) return {{"receive_donate", kWasTaken}};
  // Chests open by what the whole guild has donated today, but each player takes them for himself.
  // With a value_1 of 1000, a total of 990 is still too little.
  if (Box::Today(a).Total() < chest["value_1"].Int()) return {{"receive_donate", kTooLittle}};
  taken.Add(id);
  a.Give(chest["gifts"]);
  return {{"receive_donate", kDone}, {"gifts", chest["gifts"]}};
}

// Serves boxes that someone has opened today, so that donations appear while players look on.
// Other boxes are caught up by Box::Today or EndDay. A guild with several players online comes up
// several times, but the donors' counts prevent double donations.
void LetCaptainsDonate(PracticeServer& server) {
  for (Account* player : server.Accounts()) {
    if (!player->online || !IsMember(*player)) continue;
    Box box(server, Guilds::IdOf(*player));
    if (box.IsWatched() && box.IsOf(TurnOf(server, "day"))) box.LetCaptainsDonate(UtcSeconds());
  }
}

// Makes up the rest of the ended day as of its last second. A box that wasn't begun on that day is
// left alone, which is why a guild without players online gets no donations.
void EndDay(Account& a, const Turn& day) {
  if (!IsMember(a)) return;
  if (Box box(a.server, Guilds::IdOf(a)); box.IsOf(day)) box.LetCaptainsDonate(day.end - 1);
}

// --- Donations of food and gold, and energy ---

int UsesLeft(Account& a, const JsonNode& option) {
  // Each option has its own count for the day, and its value_1 is the limit.
  return option["value_1"].Int() - a.Today("guild_donations")[option["id_gift"].Text()].Int();
}

JsonNode GetDonations(Account& a, const JsonNode&) {
  if (!IsMember(a)) return BadRequest();
  const JsonNode today = a.Today("guild_donations");
  JsonNode used = JsonNode::NewList();
  for (const auto& [id, number] : today.Members()) used.Add({{"id_gift", id.Int()}, {"number", number}});
  return {{"ricedonation", {{"lists", Sheet(a.server)["donations"]}, {"colletion_id_gift_receive", used}}}};
}

JsonNode Donate(Account& a, const JsonNode& body) {
  constexpr int kNoTurns = 2, kNoOption = 3, kTooPoor = 4;
  const JsonNode option = RowWith(Sheet(a.server)["donations"], "id_gift", body["id_gift"].Int());
  if (!option || !IsMember(a)) return {{"donations", kNoOption}};
  if (UsesLeft(a, option) <= 0) return {{"donations", kNoTurns}};
  if (!a.Take(option["conditions"])) return {{"donations", kTooPoor}};
  Increase(a.Today("guild_donations"), option["id_gift"].Text());
  Report(a.server, UidOf(a), NewsGuild::kDonation);
  // In this sheet value_2 is the prestige and value_1 the daily limit, while in the options of the
  // box value_1 is the prestige.
  return Thank(a, option["value_2"].Int());
}

int Exchanged(Account& a) { return a.Today("guild_energy")["exchanged"].Int(); }

JsonNode GetEnergyExchange(Account& a, const JsonNode&) {
  if (!IsMember(a)) return BadRequest();
  return {{"energyexchange", {{"exchanged", Exchanged(a)}, {"lists", Sheet(a.server)["energy"]}}}};
}

JsonNode ExchangeEnergy(Account& a, const JsonNode& body) {
  constexpr int kNoOption = 2, kNoPrestige = 3, kWasExchanged = 4, kNotFit = 5;
  const JsonNode option = RowWith(Sheet(a.server)["energy"], "id_gift", body["option"].Int());
  if (!option) return {{"exchange", kNoOption}};
  if (Exchanged(a) != 0) return {{"exchange", kWasExchanged}};
  // The exchange costs prestige as well as the option's conditions. Prestige is checked before the
  // conditions are taken, so that nobody pays one half and fails on the other.
  if (Prestige(a) < option["value_1"].Int()) return {{"exchange", kNoPrestige}};
  if (!IsMember(a) || !a.Take(option["conditions"])) return {{"exchange", kNotFit}};
  TakePrestige(a, option["value_1"].Int());
  a.Today("guild_energy").Set("exchanged", 1);
  a.Give(GiftItemType::Heart, option["value_2"].Int());
  return {{"exchange", kDone}};
}

// --- The martial hall. AccountStats.cpp adds what its skills are worth. ---

int LevelOf(Account& a, const JsonNode& skill) {
  return a.Part("guild_skills")[skill["row"]["extra_skill_id"].Text()].Int();
}

JsonNode NextPrice(Account& a, const JsonNode& skill) {
  // Prices are listed by the level already reached: entry 0 is the price of level 1, and at level
  // 3 entry 3 is the price of level 4. Past the end both prices are 0. The copy lets callers add
  // members to it.
  const JsonNode& price = skill["prices"][LevelOf(a, skill)];
  return price ? price.Clone() : JsonNode{{"reputation_next_level", 0}, {"rice_next_level", 0}};
}

JsonNode GetSkills(Account& a, const JsonNode&) {
  if (!IsMember(a)) return BadRequest();
  const auto rowOf = [&](const JsonNode& skill) {
    return Merge(skill["row"].Clone().Set("current_extra_skill_guild", LevelOf(a, skill)), NextPrice(a, skill));
  };
  return {{"collectionextraskillguild", JsonNode::ListOf(Sheet(a.server)["skills"].Items(), rowOf)}};
}

JsonNode LearnSkill(Account& a, const JsonNode& body) {
  constexpr int kNoSkill = 2, kGuildTooLow = 3, kMastered = 4, kNoPrestige = 5, kNoFood = 6;
  constexpr const char* kResult = "up_level_extraskillguild";
  const auto skills = Sheet(a.server)["skills"].Items();
  const auto skill = std::ranges::find(skills, body["extra_skill_id"].Int(),
                                       [](const JsonNode& one) { return one["row"]["extra_skill_id"].Int(); });
  if (skill == skills.end()) return {{kResult, kNoSkill}};
  const JsonNode &row = (*skill)["row"], price = NextPrice(a, *skill);
  if (GuildLevel(a) < row["unlock_level"].Int()) return {{kResult, kGuildTooLow}};
  // Must come before the prices: a skill without a next price costs 0 and would otherwise rise for
  // free.
  if (LevelOf(a, *skill) >= row["level_max"].Int()) return {{kResult, kMastered}};
  if (Prestige(a) < price["reputation_next_level"].Int()) return {{kResult, kNoPrestige}};
  if (!a.Take(GiftItemType::Food, price["rice_next_level"].Int())) return {{kResult, kNoFood}};
  TakePrestige(a, price["reputation_next_level"].Int());
  Increase(a.Part("guild_skills"), row["extra_skill_id"].Text());
  a.Recount();
  // The level has risen by now, so the reply carries the price of the level after it: learning
  // level 4 returns the price of level 5.
  return NextPrice(a, *skill).Set(kResult, kDone);
}

const Ticks ticks = {LetCaptainsDonate};
const Endings endings = {{"day", EndDay}};

// Every game that is online asks for this count each day. So the new day's box begins here, and captains donate also
// when no player looks at it.
const Guilds::TurnsLeft boxTurns("turn_donate_in_day", [](Account& a) {
  // A new box must exist before EndDay comes, or it would find no box of that day to fill.
  Box(a.server, Guilds::IdOf(a)).BeginToday();
  return BoxTurnsLeft(a);
});
// The red dot counts the first way to donate, which costs no gold.
const Guilds::TurnsLeft donationTurns("turn_rice_donation_in_day",
                                      [](Account& a) { return UsesLeft(a, Sheet(a.server)["donations"][0]); });
const Guilds::TurnsLeft energyTurns("turn_enery_exchange_in_day", [](Account& a) { return 1 - Exchanged(a); });

const Routes routes = {
    {"area.pageUserGuildManagerHandler.getShopGuild", GetShop},
    {"area.pageUserGuildManagerHandler.buyItemShopGuild", Buy},
    {"area.pageUserGuildManagerHandler.getDonationBoxGuild", GetBox},
    {"area.pageUserGuildManagerHandler.donationsForGuild", DonateSilver},
    {"area.pageUserGuildManagerHandler.receiveGiftDonation", OpenChest},
    {"area.pageUserGuildManagerHandler.getRiceDonation", GetDonations},
    {"area.pageUserGuildManagerHandler.donateRice", Donate},
    {"area.pageUserGuildManagerHandler.getEnergyExchange", GetEnergyExchange},
    {"area.pageUserGuildManagerHandler.exchangeEnergy", ExchangeEnergy},
    {"area.pageUserGuildManagerHandler.getCollectionExtraSkillGuild", GetSkills},
    {"area.pageUserGuildManagerHandler.upLevelExtraSkillGuild", LearnSkill},
};

}  // namespace
