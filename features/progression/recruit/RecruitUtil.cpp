/*
 * Prices a draw, sends it and turns the reply into the result popup. Draw checks the payment and
 * asks the server; Count books the reply, and Reveal opens the popup with a callback that leads
 * through DrawAgain back to Draw. The tallies live in the shared BaseUser and BaseConfig, so Count
 * ends with UpdateRecruitData, which posts the badge and signals changed to the screens that
 * watch.
 */
#include "features/progression/recruit/RecruitUtil.h"

#include <map>
#include <set>

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"
#include "resources/HomeEntry.h"
#include "resources/ShortCut.h"
#include "ui/growth/Costs.h"
#include "ui/popups/RecruitSuccessData.h"

namespace {

// The constant exists for the call that gives it its value, which registers the update for the
// arrival at home.
[[maybe_unused]] const bool isCounted = HomeEntry::AtArrival([] { RecruitUtil::Instance().UpdateRecruitData(); });

// Describes how a draw can be refused, by the number in "success". The gold is the price of this
// draw, handed to NapVangConfirm when the player has too little; that case has no text of its own
// in the list.
Asking Drawing(int gold) {
  constexpr int kGoldIsShort = 2, kNotFree = 5;
  const auto refused = [gold](const JsonNode& reply) {
    if (reply["success"].Int() == kGoldIsShort) NapVangConfirm(gold);
    if (reply["success"].Int() == kNotFree)
      DataManager::Instance().GetRecruitConfig();  // the card would go on promising it
  };
  return {.result = "success",
          .refusals = {{kGoldIsShort, nullptr},
                       {3, "ui_recruit_item_not_enough"},
                       {4, "ui_recruit_bag_full"},
                       {kNotFree, "ui_recruit_no_free"},
                       {6, "ui_recruit_wrong_format"}},
          .refused = refused};
}

// Only for show: the reply's totals have brought the things themselves.
std::vector<ItemPtr> ReadResults(const JsonNode& list) {
  constexpr int kAsHero = 1, kAsPieces = 2, kUsualPieces = 3;
  std::vector<ItemPtr> results;
  for (const JsonNode& entry : list.Items()) {
    const BaseCharacter* resource = CharacterUtil::GetCharInfoWithID(entry["char_id"].Int());
    // The sign of uchar_id and the type must agree: above 0 with type 1 is a whole hero, below 0
    // with type 2 is pieces. Other entries are left out, as are pieces whose hero isn't in the
    // tables, since their name and needed number come from there.
    if (entry["uchar_id"].Int() > 0 && entry["type"].Int() == kAsHero) {
      results.push_back(std::make_shared<BaseCharacter>());
      results.back()->ParseData(entry);
    } else if (entry["uchar_id"].Int() < 0 && entry["type"].Int() == kAsPieces && resource) {
      auto piece = std::make_shared<CharacterPiece>();
      piece->charID = resource->charID;
      piece->name = resource->name;
      piece->require_quantity = resource->requirePieces;
      piece->quantity = entry["num_pieces"].Int(kUsualPieces);
      results.push_back(std::move(piece));
    }
  }
  return results;
}

// The crew at one moment, to find out later who has come since.
struct CrewThen {
  CrewThen() {
    for (const auto& hero : BaseUser::Instance().characters.ConvertType<BaseCharacter>()) heroes.insert(hero->uCharID);
    for (const auto& piece : BaseUser::Instance().character_pieces.ConvertType<CharacterPiece>())
      pieces[piece->charID] = piece->quantity;
  }

  std::vector<ItemPtr> Newcomers() const {
    std::vector<ItemPtr> newcomers;
    for (const auto& hero : BaseUser::Instance().characters.ConvertType<BaseCharacter>()) {
      if (!heroes.contains(hero->uCharID)) newcomers.push_back(hero);
    }
    for (const auto& piece : BaseUser::Instance().character_pieces.ConvertType<CharacterPiece>()) {
      const auto had = pieces.find(piece->charID);
      // With 12 pieces then and 15 now, 3 have come. A hero without pieces at the time counts from
      // 0, and a number that is equal or lower brings nothing.
      const int more = piece->quantity - (had == pieces.end() ? 0 : had->second);
      if (more <= 0) continue;
      // Copied because the quantity is overwritten with the gain; the player's own entry has to
      // keep its total.
      newcomers.push_back(std::make_shared<CharacterPiece>(*piece));
      newcomers.back()->quantity = more;
    }
    return newcomers;
  }

  std::set<int> heroes;       // by uCharID
  std::map<int, int> pieces;  // how many, by the id of their hero
};

}  // namespace

RecruitUtil::RecruitUtil() {
  NotificationCenter::AddObserver(this, NT::UPDATE_RECRUIT, [this](const Notification&) { UpdateRecruitData(); });
  ReadAnew(this, [] { DataManager::Instance().GetRecruitConfig(); });
}

void RecruitUtil::UpdateRecruitData() {
  PostBadge(BadgeType::Recruit, GetBadge());
  changed();
}

// Adds the tickets to the free draws. Until the table is there, the free draws come from the
// player's own daily numbers. Sums are clamped, and a negative free count is taken as 0, so it
// can't hide the tickets.
int RecruitUtil::GetBadge() {
  const BaseUser& user = BaseUser::Instance();
  const BaseConfig& rules = BaseConfig::Instance();
  int count = 0;
  for (const int ticket : ConfigRecruit::kTickets) count = AddClamped(count, Tickets(ticket));
  if (!rules.isHaveRecruitConfig())
    return AddClamped(count, user.num_free_daily_recruit_normal + user.num_free_daily_recruit_advance);
  for (const auto& [type, kind] : rules.configRecruit) count = AddClamped(count, std::max(0, kind->free));
  return count;
}

int RecruitUtil::Tickets(int itemId) { return Owned({GiftItemType::Item, itemId}); }

// The order is the rule: special draws cost gold, and the others use a free draw first, then a
// ticket, then gold. The empty item stands for free, and Draw reads it that way.
GiftItem RecruitUtil::PriceOf(const ConfigRecruit& kind) {
  if (kind.type_recruit == kSpecial) return GoldPriceOf(kind);
  if (kind.free > 0) return {};
  return Tickets(kind.items_id) > 0 ? GiftItem{GiftItemType::Item, kind.items_id, 1} : GoldPriceOf(kind);
}

GiftItem RecruitUtil::GoldPriceOf(const ConfigRecruit& kind) { return {GiftItemType::Gold, 0, kind.coin}; }

void RecruitUtil::Draw(int type, const GiftItem& price, bool isAgain) {
  constexpr const char* kRoutes[] = {"area.recruitCharacterHandler.recruitNormal",
                                     "area.recruitCharacterHandler.recruitAdvance",
                                     "area.recruitCharacterHandler.recruitSpecial"};
  // Checked before anything else, since the type less 1 picks the route below.
  if (type < kNormal || type > kSpecial) return ShowNoticePopup(Text("message_error_restart"));
  if (!CanPay({price})) return;
  // The price that was passed in decides how the draw is paid; the server is sent this kind of
  // payment and not the amount.
  const int payment = price.type == GiftItemType::Gold   ? kByGold
                      : price.type == GiftItemType::Item ? kByTicket
                                                         : kForFree;
  const auto read = [this, type, payment, isAgain](const JsonNode& reply) {
    Count(type, payment == kForFree, reply);
    CharacterUtil::Instance().SetNeedOrder();
    const std::vector<ItemPtr> comers = ReadResults(reply["collection_usercharacter"]);
    // A repeated draw opens the popup even if nobody came, and the alert follows; a first draw
    // shows only the alert then.
    if (isAgain || !comers.empty()) Reveal(comers, ParseList<GiftItem>(reply["collection_gifts"]));
    if (comers.empty()) ShowAlertPopup("", Text("ui_recruit_not_receive_hero"));
  };
  Asking how = Drawing(price.number);
  // The player has been read anew by then, so the crew itself says whether the draw was carried out, and who came.
  how.unknown = [then = CrewThen()] {
    const std::vector<ItemPtr> comers = then.Newcomers();
    if (!comers.empty()) Reveal(comers, {});
  };
  Ask(this, kRoutes[type - 1], {{"uid", BaseUser::Instance().uid}, {"type", payment}}, std::move(how), read);
}

void RecruitUtil::Count(int type, bool wasFree, const JsonNode& reply) {
  BaseUser& user = BaseUser::Instance();
  // A reply without "coin" leaves the player's gold as it is.
  user.SetCoin(reply["coin"].Int(user.coin));
  // A special draw scores as an advanced one, and each draw scores 1 however many heroes it
  // brings.
  MissionService::Instance().AddScore(type == kNormal ? MissionType::CHIEUMOPHOTHONG : MissionType::CHIEUMOCAOCAP, 1);
  auto& kinds = BaseConfig::Instance().configRecruit;
  if (const auto found = kinds.find(type); found != kinds.end()) {
    ConfigRecruit& kind = *found->second;
    // Counts from 1 to the maximum and begins again: with a maximum of 10, 9 becomes 10 and 10
    // becomes 1. A negative tally isn't kept, so it is left alone.
    if (kind.received >= 0) kind.received = kind.received % kind.maxReceived + 1;
    // Only a free draw lowers the count, and the one that brings it to 0 starts the wait with the
    // time from the reply.
    if (wasFree && --kind.free == 0) kind.WaitForFree(reply["time"].Int());
  }
  // Comes last, so that the badge and the cards read the new numbers.
  UpdateRecruitData();
}

void RecruitUtil::Reveal(std::vector<ItemPtr> comers, std::vector<GiftItem> gifts) {
  // The callback goes through Instance and holds no pointer of its own. It ignores the payment it
  // is given, since DrawAgain always pays in gold.
  const auto again = InSession([](int times, int) { Instance().DrawAgain(times); });
  OpenFeature("RecruitSuccess", RecruitSuccessData{std::move(comers), std::move(gifts), again});
}

// One draw again is the advanced kind, any other number the special one. The gold price is used
// even if a ticket is at hand, as on the popup's buttons. Nothing happens if the table lacks the
// kind.
void RecruitUtil::DrawAgain(int times) {
  const ConfigRecruit* kind = BaseConfig::Instance().GetRecruitConfigWithID(times == 1 ? kAdvanced : kSpecial);
  if (kind) Draw(kind->type_recruit, GoldPriceOf(*kind), true);
}
