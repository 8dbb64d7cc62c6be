/*
 * Loads the options for donations and for energy into the guild's record, and carries out both
 * kinds of trade. Donate and ExchangeEnergy follow one path: they check locally what the player
 * lacks, ask the server, and only after a success charge the cost, book the result and announce
 * it. A refusal reloads the membership instead. The service has no state of its own, so uses and
 * options live and vanish with the record.
 */
#include "features/guild/donations/QuyenGopService.h"

#include "core/Notice.h"
#include "engine/Numbers.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "model/guild/GuildUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "net/Ask.h"

namespace {

// Tells the player what is missing, besides answering. Only gold and food are checked, and a price
// of another kind passes on to the server. An option has one kind of price, so at most one message
// appears.
bool CanAfford(const DonateCondition& option) {
  const BaseUser& user = BaseUser::Instance();
  const bool lacksGold = option.condition_type == GiftItemType::Gold && user.coin < option.condition_num;
  const bool lacksFood = option.condition_type == GiftItemType::Food && user.rice < option.condition_num;
  if (lacksGold) NapVangConfirm(option.condition_num);
  if (lacksFood) ShowAlertPopup("", Text("msg_thieu_thit"));
  return !lacksGold && !lacksFood;
}

// A refusal means that what the game has counted is out of date.
void ReadMembership(const JsonNode&) { BaseUser::Instance().GetUserGuild(); }

void BookDonation(UserGuild& own, GuildBaseItem& guild, const DonateCondition& option, const JsonNode& reply) {
  // A donation raises the total and the points that can be spent alike. ExchangeEnergy later
  // lowers only the second.
  own.reputation_point = AddClamped(own.reputation_point, option.reputationPlus);
  own.reputation_using_point = AddClamped(own.reputation_using_point, option.reputationPlus);
  // Level and experience are set from the reply and not added up here.
  guild.Grow(reply["level_guild"].Count(guild.level), reply["current_exp_guild"].Int(guild.exp));
  // The first use of an option today has no entry yet, so one is added with the count 1. This has
  // to come before the badge, which reads it through UsesLeft: of 3 uses with 1 spent, the count
  // becomes 2 and the badge gets 1.
  if (DonateGiftCollection* used = guild.getGiftWithId(option.gift_id)) ++used->quatity;
  else guild.collectionGiftCollection.push_back({option.gift_id, 1});
  const std::string line = fmt::format("{} {}", own.name, Text("msg_da_quyen_gop_cho_bon_bang"));
  guild.collection_newsguild.push_back(NewsGuild::Now(guild.uguildId, NewsGuild::kDonation, line));
  GuildUtil::Instance().UpdateBadge(BadgeType::ClanDonateHome, QuyenGopService::UsesLeft(guild, option));
}

}  // namespace

// The reference leads into the guild's record, so whoever needs the options for longer must copy
// them.
const std::vector<DonateCondition>& QuyenGopService::Options(const GuildBaseItem& guild, QuyenGopType type) {
  return type == QuyenGopType::QuyenGop ? guild.collectionDonateCondition : guild.collectionEnergyExchanger;
}

int QuyenGopService::UsesLeft(GuildBaseItem& guild, const DonateCondition& donation) {
  const DonateGiftCollection* used = guild.getGiftWithId(donation.gift_id);
  // No entry means no use today, so all of `donateADay` is left. The floor of 0 covers a count
  // above the limit: 3 allowed and 5 used gives 0, not -2.
  return std::max(0, donation.donateADay - (used ? used->quatity : 0));
}

void QuyenGopService::Load(QuyenGopType type, bool inBackground) {
  const bool isDonation = type == QuyenGopType::QuyenGop;
  Ask(this, GuildRoute(isDonation ? "getRiceDonation" : "getEnergyExchange"), GuildBody(),
      {.inBackground = inBackground}, [=](const JsonNode& reply) {
        const JsonNode& data = reply[isDonation ? "ricedonation" : "energyexchange"];
        // Looked up when the answer comes, because the membership may have been reloaded or ended
        // since the request.
        GuildBaseItem* guild = GuildUtil::Guild();
        // Only a load that the player is waiting for reports missing data. One in the background
        // ends silently.
        if (!data.Has("lists") && !inBackground) ShowNoticePopup(Text("msg_khong_co_du_lieu_vui_long_thu_lai"));
        if (!data.Has("lists") || !guild) return;
        if (isDonation) {
          guild->ParseDonateCondition(data);
          guild->ParseGiftCollection(data);
        } else {
          guild->ParseEnergyExchange(data);
        }
        // Parsing alone doesn't redraw anything. This signal makes the open scene show the new
        // options.
        GuildUtil::Instance().changed();
      });
}

void QuyenGopService::Donate(const DonateCondition& option) {
  GuildBaseItem* joined = GuildUtil::Guild();
  if (!joined) return;
  // Comes before the check of the price, so a player without uses left isn't first sent to get
  // more gold.
  if (UsesLeft(*joined, option) == 0) return ShowAlertPopup("", Text("msg_het_luot_quyen_gop_quay_lai_vao_ngay_mai"));
  if (!CanAfford(option)) return;
  Ask(this, GuildRoute("donateRice"), GuildBody({{"id_gift", option.gift_id}}),
      {.result = "donations",
       .refusals = {{2, "msg_het_luot_quyen_gop"}, {3, "msg_sai_id_gift"}, {4, "msg_thieu_vang_hoac_bac"}},
       .refused = ReadMembership},
      [option](const JsonNode& reply) {
        // Uses the copy of the option taken when the request was sent, so the charge fits that
        // request even if the options have been replaced since.
        Charge(reply, option.condition_type, option.condition_num);
        GuildUtil::Book([&](UserGuild& own, GuildBaseItem& guild) { BookDonation(own, guild, option, reply); });
        MissionService::Instance().AddScore(MissionType::CONGHIENBANG);
        Audio::Play(reply["up_level"].Bool() ? "levelup" : "coin");
        ShowGoodNews(Text("msg_quyen_gop_thanh_cong_nhan_duoc", option.reputationPlus));
        // A donation that lifts the guild a level gives two messages, first the reputation gained
        // and then the new level.
        if (reply["up_level"].Bool()) ShowGoodNews(Text("ui_thang_cap_bang"));
      });
}

// The price of the option is paid on top of the prestige, so both are checked before asking.
void QuyenGopService::ExchangeEnergy(const DonateCondition& option, int number) {
  const int prestige = option.PrestigeSpent(), energy = option.EnergyGained();
  if (!GuildUtil::Guild()) return;
  if (GuildUtil::Guild()->exchanger == 1)
    return ShowAlertPopup("", Text("msg_het_luot_cuong_than_quay_lai_vao_ngay_mai"));
  // Compares the points that can still be spent, not the total ever earned.
  if (GuildUtil::Own().reputation_using_point < prestige) {
    return ShowAlertPopup("", Text("msg_khong_du_uy_tin_quyen_gop_de_co_them"));
  }
  if (!CanAfford(option)) return;
  Ask(this, GuildRoute("exchangeEnergy"), GuildBody({{"option", number}}),
      {.result = "exchange",
       .refusals =
           {{2, "msg_sai_option"}, {3, "msg_khong_du_uy_tin"}, {4, "msg_da_doi"}, {5, "msg_khong_du_dieu_kien_doi"}},
       .refused = ReadMembership},
      [=](const JsonNode& reply) {
        Charge(reply, option.condition_type, option.condition_num);
        // Energy is a gain, so it is booked as a negative cost: 20 energy is passed as -20.
        Charge(reply, GiftItemType::Heart, -energy);
        GuildUtil::Book([&](UserGuild& own, GuildBaseItem& guild) {
          own.reputation_using_point -= prestige;
          // Marks the day's exchange as used, which closes all the cards in the scene and stops a
          // further try at the check above.
          guild.exchanger = 1;
        });
        GuildUtil::Instance().UpdateBadge(BadgeType::ClanChangeEnergy, 0);
        Audio::Play("heal");
        ShowGoodNews(Text("msg_nhan_duoc_the_luc", energy));
      });
}
