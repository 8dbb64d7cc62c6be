/*
 * Holds the shop's offers and the donation box of the player's guild, and sends the purchases,
 * donations and claims made on them. The tabs ask for the first reading; from then on Refresh
 * reads anew whatever has been loaded. Replies are parsed into shopGuild and tuBaoBon, and then
 * changed tells the screens to redraw. Spent and gained prestige is booked in the guild's records
 * through GuildUtil, whose own signals in turn start a new reading, update the box's totals or
 * empty the cache.
 */
#include "features/guild/treasury/ShopGuildService.h"

#include "core/FullHours.h"
#include "core/ServerTime.h"
#include "engine/Numbers.h"
#include "model/guild/GuildUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "net/Ask.h"

namespace {

GiftModel GiftsOf(const JsonNode& reply) {
  GiftModel gifts;
  gifts.ParseData(reply);
  return gifts;
}

}  // namespace

void ShopItemModel::ParseData(const JsonNode& node) {
  // The meaning of value_1 depends on the record: a price here, the sum that opens a chest in
  // DonationGift, and the prestige gained in DonationSilver.
  price = node["value_1"].Int();
  neededLevel = node["value_2"].Int();
  id_gift = node["id_gift"].Int();
  number_in_day = node["number_in_day"].Int();
  buy_in_day = node["buy_in_day"].Int();
  exchangeable = node["exchangeable"].Bool();
  gifts = ParseList<GiftItem>(node["gifts"]);
}

void ShopGuildModel::ParseData(const JsonNode& node) {
  uid = node["uid"].Int();
  collection_shopguild = ParseList<ShopItemModel>(node["collection_shopguild"]);
  // Stable, so offers of equal price stay in the order in which the server sent them.
  std::ranges::stable_sort(collection_shopguild, {}, &ShopItemModel::price);
}

void DonationGift::ParseData(const JsonNode& node) {
  opensAt = node["value_1"].Int();
  id_gift = node["id_gift"].Int();
  gifts = ParseList<GiftItem>(node["gifts"]);
}

void DonationSilver::ParseData(const JsonNode& node) {
  prestige = node["value_1"].Int();
  id_gift = node["id_gift"].Int();
  condtions = ParseList<GiftItem>(node["conditions"]);
}

void TuBaoBonModel::ParseData(const JsonNode& node) {
  uguild_id = node["uguild_id"].Int();
  ReadTotals(node);
  turn_donate_in_day = node["turn_donate_in_day"].Count();
  // The server sends a span, which is stored as a moment so that it does not age: at 1,700,000,000
  // seconds, a remain_time of 3600 gives 1,700,003,600.
  remainTime = static_cast<double>(ServerTime::NowMs()) / 1000 + node["remain_time"].Double();
  listGift = ParseList<DonationGift>(node["collection_donation_gift"]);
  listSilver = ParseList<DonationSilver>(node["collection_donation_silver"]);
  // The ids are appended below, so without this a second reading would keep those of the first.
  listReceive.clear();
  for (const JsonNode& id : node["collection_receive"].Items()) listReceive.push_back(id.Int());
}

// Kept apart from ParseData because a push brings just these totals, and the player's own turns
// and claimed chests must survive it.
void TuBaoBonModel::ReadTotals(const JsonNode& node) {
  total_donation_inday = node["total_donation_inday"].Int();
  number_member_join = node["number_member_join"].Count();
}

TuBaoBonModel::Status TuBaoBonModel::StatusOf(const DonationGift& chest) const {
  // Tested before the total, so a claimed chest is not offered again. A total that equals opensAt
  // already opens the chest.
  if (std::ranges::count(listReceive, chest.id_gift) > 0) return kClaimed;
  return total_donation_inday < chest.opensAt ? kLocked : kClaimable;
}

// From ten million on, silver counts half, so the bar is full at twenty.
float TuBaoBonModel::PlaceOnBar(int silver) {
  constexpr int kKnee = 10'000'000, kWhole = 15'000'000;
  // Silver of 16,000,000 counts as 10,000,000 + 3,000,000 and lands at about 0.87 of the bar;
  // 5,000,000 lands at a third.
  const int counted = silver < kKnee ? silver : kKnee + (silver - kKnee) / 2;
  return static_cast<float>(std::clamp(counted, 0, kWhole)) / kWhole;
}

ShopGuildService::ShopGuildService() {
  ReadAnew(this, [this] { Refresh(); });
  AtFullHours(this, [this] { Refresh(); });
  GuildUtil& util = GuildUtil::Instance();
  util.cacheRemoved.Add(this, [this] { RemoveCache(); });
  util.changed.Add(this, [this] {
    // Offers depend on the guild's level, so a change of level asks for them again, but only once
    // the shop has been loaded.
    if (firstUpdateShop && GuildUtil::Guild() && GuildUtil::Guild()->level != shopLevel) UpdateDataShop();
  });
  util.heard.Add(this, [this](GuildAction action, const JsonNode& push) {
    // Before the first reading there is no box to update, and that reading brings the totals
    // itself.
    if (action != GuildAction::BoxFilled || !firstUpdateDonate) return;
    tuBaoBon.ReadTotals(push);
    changed();
  });
}

void ShopGuildService::UpdateDataShop() {
  if (!GuildUtil::Guild()) return;
  // Noted before the request goes out, so further signals at the same level do not send another
  // while the reply is awaited.
  shopLevel = GuildUtil::Guild()->level;
  Ask(this, GuildRoute("getShopGuild"), GuildBody(), {.otherwise = "shop_guild_error", .inBackground = firstUpdateShop},
      [this, guild = GuildUtil::Own().uguild_id](const JsonNode& reply) {
        // The player may have changed guilds since asking, and the old guild's offers must not be
        // shown as the new one's.
        if (guild != GuildUtil::Own().uguild_id) return;
        shopGuild.ParseData(reply["usershopguild"]);
        firstUpdateShop = true;
        changed();
      });
}

void ShopGuildService::UpdateData() {
  if (!GuildUtil::isJoinGuild()) return;
  Ask(this, GuildRoute("getDonationBoxGuild"), GuildBody(),
      {.otherwise = "shop_guild_error", .inBackground = firstUpdateDonate},
      [this, guild = GuildUtil::Own().uguild_id](const JsonNode& reply) {
        if (guild != GuildUtil::Own().uguild_id) return;
        tuBaoBon.ParseData(reply["donationbox"]);
        firstUpdateDonate = true;
        // Also fires changed, so the screens redraw without a call of their own here.
        UpdateBadge();
      });
}

void ShopGuildService::BuyItemInShop(const ShopItemModel& offer, int qty,
                                     std::function<void(const GiftModel&)> bought) {
  Ask(this, GuildRoute("buyItemShopGuild"), GuildBody({{"id_gift", offer.id_gift}, {"number", qty}}),
      {.result = "buying",
       .refusals = {{2, "shop_guild_2"}, {3, "shop_guild_3"}, {4, "shop_guild_4"}, {5, "shop_guild_5"}},
       .otherwise = "shop_guild_error",
       .refused = [this](const JsonNode&) { Refresh(); }},
      [=, this](const JsonNode& reply) {
        GuildUtil::Book([&](UserGuild& own, GuildBaseItem&) {
          // The clamped arithmetic guards against overflow: 3 units at 200 take 600, so 1,000
          // prestige becomes 400.
          own.reputation_using_point = AddClamped(own.reputation_using_point, -TimesClamped(qty, offer.price));
        });
        for (ShopItemModel& listed : shopGuild.collection_shopguild) {
          if (listed.id_gift != offer.id_gift) continue;
          // Counts from the offer as it was when bought, not from the listed number, which a new
          // reading may already have lowered: 5 left and 2 bought gives 3. At 0 the offer can no
          // longer be exchanged.
          listed.number_in_day = std::max(0, offer.number_in_day - qty);
          listed.exchangeable = listed.number_in_day > 0;
        }
        changed();
        bought(GiftsOf(reply));
      });
}

void ShopGuildService::DonateSilver(const DonationSilver& option, std::function<void(const DonationResult&)> donated) {
  Ask(this, GuildRoute("donationsForGuild"), GuildBody({{"id_gift", option.id_gift}}),
      {.result = "donations",
       .refusals =
           {{2, "donation_silver_2"}, {3, "donation_silver_3"}, {4, "donation_silver_4"}, {5, "donation_silver_5"}},
       .otherwise = "msg_loi_quyen_gop",
       .refused = [this](const JsonNode&) { Refresh(); }},
      [=, this, turns = tuBaoBon.turn_donate_in_day](const JsonNode& reply) {
        const DonationResult result{reply["up_level"].Bool(), reply["level_guild"].Count()};
        Charge(reply, GiftItemType::Silver, option.Silver());
        GuildUtil::Book([&](UserGuild& own, GuildBaseItem& guild) {
          own.reputation_using_point = reply["reputation_point"].Int();  // this reply's name for what is left to spend
          own.reputation_point = AddClamped(own.reputation_point, option.prestige);
          // The experience is taken from the reply as a total. The level changes only when the
          // reply reports a rise; otherwise the current one is passed back.
          guild.Grow(result.up_level ? result.level_guild : guild.level, reply["current_exp_guild"].Int());
        });
        MissionService::Instance().AddScore(MissionType::CONGHIENBANG);
        // The turns were captured when the donation was sent, so a reading that arrived in between
        // is not lowered a second time.
        tuBaoBon.turn_donate_in_day = std::max(0, turns - 1);
        UpdateBadge();
        Refresh();  // a push may have brought the box's totals already, so nothing is added to them here
        donated(result);
      });
}

void ShopGuildService::ReceiveGift(int id_gift, std::function<void(const GiftModel&)> received) {
  Ask(this, GuildRoute("receiveGiftDonation"), GuildBody({{"id_gift", id_gift}}),
      {.result = "receive_donate",
       .refusals = {{2, "donation_gift_2"}, {3, "donation_gift_3"}, {4, "donation_gift_4"}, {5, "donation_gift_5"}},
       .otherwise = "shop_guild_error",
       .refused = [this](const JsonNode&) { Refresh(); }},
      [=, this](const JsonNode& reply) {
        // Makes StatusOf report the chest as claimed at once, without waiting for a new reading.
        tuBaoBon.listReceive.push_back(id_gift);
        changed();
        received(GiftsOf(reply));
      });
}

// Skips what has not been loaded, so data that no tab has asked for is not fetched.
void ShopGuildService::Refresh() {
  if (firstUpdateShop) UpdateDataShop();
  if (firstUpdateDonate) UpdateData();
}

void ShopGuildService::RemoveCache() {
  shopGuild = {};
  tuBaoBon = {};
  // Makes the tabs ask again when they are next enabled, and keeps them from drawing the emptied
  // models on the signal below.
  firstUpdateShop = firstUpdateDonate = false;
  changed();
}

void ShopGuildService::UpdateBadge() {
  GuildUtil::Instance().UpdateBadge(BadgeType::ClanDonate, tuBaoBon.turn_donate_in_day);
  changed();
}
