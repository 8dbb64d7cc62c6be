// Recruiting: the kinds of draws, what they cost, when the next one is free, and who comes.

#include <algorithm>

#include "model/heroes/HeroWorth.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/Luck.h"
#include "practice/PracticeServer.h"

namespace {

using enum GiftItemType;

constexpr int kNormal = 1, kAdvanced = 2, kSpecial = 3;
// Counted for each kind over all its draws, not within one call.
constexpr int kSureEvery = 10;
constexpr int kDrawn = 1, kGoldIsShort = 2, kNoTicket = 3, kBagIsFull = 4, kNotFree = 5, kWrongPayment = 6;

const JsonNode& Kind(const Account& a, int type) { return a.tables.OfServer("luck")["recruit"][std::to_string(type)]; }
// How many draws of this kind the player has made so far. Recruit writes it back after its last
// draw.
int Drawn(Account& a, int type) { return a.Part("recruit")[fmt::format("drawn_{}", type)].Int(); }

// Seconds until the next free draw of a kind; 0: now, or never.
int64_t Wait(Account& a, int type) {
  // The time of the last free draw. Taken at 1000 with "free_every" 600, it leaves 400 seconds to
  // wait at 1200.
  const int64_t last = a.Part("recruit")[fmt::format("free_{}", type)].Long();
  return std::max<int64_t>(0, last + Kind(a, type)["free_every"].Long() - UtcSeconds());
}

// Wait also gives 0 for a kind that is never free, so the interval has to be tested as well.
bool IsFree(Account& a, int type) { return Kind(a, type)["free_every"].Long() > 0 && Wait(a, type) == 0; }

JsonNode GetRecruitInfo(Account& a, const JsonNode&) {
  const Turn week = TurnOf(a.server, "week");
  JsonNode kinds = JsonNode::NewList();
  for (const int type : {kNormal, kAdvanced, kSpecial}) {
    const JsonNode& kind = Kind(a, type);
    // A kind that draws ten or more at once meets the sure draw in every call. It has no progress
    // to show and sends -1. For the others the count runs from 1 to 10 and begins again: 7 draws
    // show 7, 10 show 10, 11 show 1, and none at all shows 0.
    const bool showsProgress = kind["sure"].Int() > 0 && kind["draws"].Int() < kSureEvery;
    kinds.Add({{"type_recruit", type},
               {"name_event", kind["event"]},
               {"start_date_event", week.start},
               {"end_date_event", week.end},
               {"received", showsProgress ? (Drawn(a, type) - 1) % kSureEvery + 1 : -1},
               {"free", IsFree(a, type) ? 1 : 0},
               {"items_id", kind["ticket"]},
               {"coin", kind["gold"]},
               {"time", Wait(a, type)},
               {"gifts", kind["gifts"]}});
  }
  return {{"recruit_info", kinds}};
}

// Takes the price and answers kDrawn, or a reason and takes nothing. Gold is tried first, being
// the only payment that the special kind accepts. Whatever else could refuse the draw must be
// checked before this call, since nothing here gives the price back.
int Pay(Account& a, int type, int payment) {
  constexpr int kForFree = 1, kByTicket = 2, kByGold = 3;
  if (payment == kByGold) return a.Take(Gold, Kind(a, type)["gold"].Int()) ? kDrawn : kGoldIsShort;
  if (type == kSpecial) return kWrongPayment;
  if (payment == kByTicket) return a.Take(Item, 1, Kind(a, type)["ticket"].Int()) ? kDrawn : kNoTicket;
  if (payment != kForFree) return kWrongPayment;
  if (!IsFree(a, type)) return kNotFree;
  // The wait counts from the moment of use, so free draws left unused don't pile up.
  a.Part("recruit").Set(fmt::format("free_{}", type), UtcSeconds());
  return kDrawn;
}

// One of a colour comes aboard, or as pieces when the crew has that one already.
JsonNode Welcome(Account& a, const JsonNode& colour, bool prefersStranger, Random& dice) {
  constexpr int kAsHero = 1, kAsPieces = 2;
  const std::vector<int> crew = a.HeroIds();
  const auto isAboard = [&](int id) { return std::ranges::find(crew, id) != crew.end(); };
  std::vector<int> choice;
  for (const JsonNode& id : colour["heroes"].Items()) choice.push_back(id.Int());
  // Strangers are preferred only while there is one. With the whole colour aboard the filter would
  // empty the list, and there would be nobody to choose from.
  if (prefersStranger && !std::ranges::all_of(choice, isAboard)) std::erase_if(choice, isAboard);

  const int id = choice[static_cast<size_t>(dice.Range(0, static_cast<int>(choice.size())))];
  if (isAboard(id) && colour["color"].Int() != kPlainColor) {  // the plainest can be had many times over
    const int pieces = a.tables.OfServer("luck")["duplicate_pieces"][colour["color"].Text()].Int();
    a.Give(HeroPiece, pieces, id);
    return {{"uchar_id", -1}, {"char_id", id}, {"type", kAsPieces}, {"num_pieces", pieces}};
  }
  a.Give(Hero, 1, id);
  // Relies on Give having put the new hero at the end of the collection. The clone keeps "type",
  // which is meant for the reply, out of the player's record.
  return a.user["collection_character"].Items().back().Clone().Set("type", kAsHero);
}

// A friend whom the storm has carried off comes before all chance: as a colour with that one hero.
JsonNode AwaitedFriend(Account& a, int type) {
  const std::vector<int> crew = a.HeroIds();
  JsonNode awaited = a.Part("recruit")["awaited"];
  JsonNode missing = JsonNode::NewList(), later = JsonNode::NewList();
  for (const JsonNode& id : awaited[std::to_string(type)].Items()) {
    // The first one missing comes now, the others wait, and whoever is aboard already drops out of
    // both lists. From 35, 56 and 59 with 35 aboard, 56 comes and 59 stays awaited.
    if (std::ranges::find(crew, id.Int()) == crew.end()) (missing.Size() == 0 ? missing : later).Add(id);
  }
  if (missing.Size() == 0) return {};
  // Takes the hero off the waiting list, so the caller has to bring them aboard.
  awaited.Set(std::to_string(type), later);
  return {{"heroes", missing}};
}

// Makes the handler for one kind; the three routes differ in nothing but the number kept in it.
RouteHandler Recruit(int type) {
  return [type](Account& a, const JsonNode& body) -> JsonNode {
    // Asked before Pay, so a full crew costs neither gold nor ticket nor the free draw.
    if (std::ssize(a.HeroIds()) >= a.user["max_bag_characters"].Int()) return {{"success", kBagIsFull}};
    if (const int paid = Pay(a, type, body["type"].Int()); paid != kDrawn) return {{"success", paid}};

    const JsonNode& kind = Kind(a, type);
    Random dice = a.Dice();
    JsonNode comers = JsonNode::NewList();
    int drawn = Drawn(a, type);
    for (int i = 0; i < kind["draws"].Int(); ++i) {
      ++drawn;
      // The count goes on from earlier calls: somebody with 7 draws who makes ten more gets the
      // sure colour on the third of them, the tenth in all.
      const int least = drawn % kSureEvery == 0 ? kind["sure"].Int() : 0;
      // Asked anew for each draw, because the draw before may have brought a friend aboard. A
      // friend also takes the place of a sure colour, and the count moves on all the same.
      const JsonNode awaited = AwaitedFriend(a, type);
      const JsonNode colour = awaited.Has("heroes") ? awaited : DrawColour(kind, least, dice);
      comers.Add(Welcome(a, colour, drawn == 1, dice));  // the very first is somebody new
    }
    // Written once, after the loop; until then only the local count is right.
    a.Part("recruit").Set(fmt::format("drawn_{}", type), drawn);
    a.Give(kind["gifts"]);
    CountMission(a, type == kNormal ? MissionType::CHIEUMOPHOTHONG : MissionType::CHIEUMOCAOCAP);
    CountForEvents(a, "recruits", kind["draws"].Int());
    return {{"success", kDrawn},
            {"coin", a.Count(Gold)},
            {"time", Wait(a, type)},
            {"collection_usercharacter", comers},
            {"collection_gifts", kind["gifts"]}};
  };
}

const Routes routes = {
    {"area.recruitCharacterHandler.getRecruitInfo", GetRecruitInfo},
    {"area.recruitCharacterHandler.recruitNormal", Recruit(kNormal)},
    {"area.recruitCharacterHandler.recruitAdvance", Recruit(kAdvanced)},
    {"area.recruitCharacterHandler.recruitSpecial", Recruit(kSpecial)},
};

}  // namespace

// Refreshes what the client shows about free draws, so it has to run before the user's record is
// sent, as GetUserInfo does. The special kind is left out because Pay never lets it go for free.
void CountFreeDraws(Account& a) {
  for (const auto& [type, name] : {std::pair(kNormal, "normal"), std::pair(kAdvanced, "advance")}) {
    a.user.Set(fmt::format("num_free_daily_recruit_{}", name), IsFree(a, type) ? 1 : 0);
    a.user.Set(fmt::format("remain_time_num_free_daily_recruit_{}", name), Wait(a, type));
  }
}
