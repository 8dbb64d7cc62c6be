#include "features/progression/recruit/RecruitUtil.h"

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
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

[[maybe_unused]] const bool isCounted = HomeEntry::AtArrival([] { RecruitUtil::Instance().UpdateRecruitData(); });

void ReadKindsAgain() {
  DataManager::Instance().GetRecruitConfig(InSession([](bool) { RecruitUtil::Instance().UpdateRecruitData(); }));
}

Asking Drawing(int gold) {
  constexpr int kGoldIsShort = 2, kNotFree = 5;
  const auto refused = [gold](const JsonNode& reply) {
    if (reply["success"].Int() == kGoldIsShort) NapVangConfirm(gold);
    if (reply["success"].Int() == kNotFree) ReadKindsAgain();  // the card would go on promising it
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

}  // namespace

RecruitUtil::RecruitUtil() {
  NotificationCenter::AddObserver(this, NT::UPDATE_RECRUIT, [this](const Notification&) { UpdateRecruitData(); });
  ReadAnew(this, ReadKindsAgain);
}

void RecruitUtil::UpdateRecruitData() {
  PostBadge(BadgeType::Recruit, GetBadge());
  changed();
}

int RecruitUtil::GetBadge() {
  const BaseUser& user = BaseUser::Instance();
  const BaseConfig& rules = BaseConfig::Instance();
  int count = 0;
  for (const int ticket : ConfigRecruit::kTickets) count += Tickets(ticket);
  if (!rules.isHaveRecruitConfig())
    return count + user.num_free_daily_recruit_normal + user.num_free_daily_recruit_advance;
  for (const auto& [type, kind] : rules.configRecruit) count += std::max(0, kind->free);
  return count;
}

int RecruitUtil::Tickets(int itemId) { return Owned({GiftItemType::Item, itemId}); }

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
  if (type < kNormal || type > kSpecial) return ShowNotice(Text("message_error_restart"));
  if (!CanPay({price})) return;
  const int payment = price.type == GiftItemType::Gold   ? kByGold
                      : price.type == GiftItemType::Item ? kByTicket
                                                         : kForFree;
  const auto read = [this, type, payment, isAgain](const JsonNode& reply) {
    Count(type, payment == kForFree, reply);
    CharacterUtil::Instance().SetNeedOrder();
    ShowResults(reply, isAgain);
  };
  Ask(this, kRoutes[type - 1], {{"uid", BaseUser::Instance().uid}, {"type", payment}}, Drawing(price.number), read);
}

void RecruitUtil::Count(int type, bool wasFree, const JsonNode& reply) {
  BaseUser& user = BaseUser::Instance();
  user.SetCoin(reply["coin"].Int(user.coin));
  MissionService::Instance().AddScore(type == kNormal ? MissionType::CHIEUMOPHOTHONG : MissionType::CHIEUMOCAOCAP, 1);
  auto& kinds = BaseConfig::Instance().configRecruit;
  if (const auto found = kinds.find(type); found != kinds.end()) {
    ConfigRecruit& kind = *found->second;
    if (kind.received >= 0) kind.received = kind.received % kind.maxReceived + 1;
    if (wasFree && --kind.free == 0) kind.WaitForFree(reply["time"].Int());
  }
  UpdateRecruitData();
}

void RecruitUtil::ShowResults(const JsonNode& reply, bool isAgain) {
  const RecruitSuccessData data{ReadResults(reply["collection_usercharacter"]),
                                ParseList<GiftItem>(reply["collection_gifts"]),
                                InSession([](int times, int) { Instance().DrawAgain(times); })};
  if (isAgain || !data.collection.empty()) OpenFeature("RecruitSuccess", data);
  if (data.collection.empty()) ShowAlert("", Text("ui_recruit_not_receive_hero"));
}

void RecruitUtil::DrawAgain(int times) {
  const ConfigRecruit* kind = BaseConfig::Instance().GetRecruitConfigWithID(times == 1 ? kAdvanced : kSpecial);
  if (kind) Draw(kind->type_recruit, GoldPriceOf(*kind), true);
}
