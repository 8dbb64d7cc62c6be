#pragma once
// Recruiting's store: the draws, how the next one is paid, and the badge. The kinds themselves lie in BaseConfig.

#include <functional>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/GiftItem.h"

class ConfigRecruit;

class RecruitUtil : public PerPlayer<RecruitUtil> {
 public:
  static constexpr int kNormal = 1, kAdvanced = 2, kSpecial = 3;  // "type_recruit"
  static constexpr int kForFree = 1, kByTicket = 2, kByGold = 3;  // how a request says that it pays

  RecruitUtil();
  void UpdateRecruitData();  // tickets or free draws may have changed
  static int GetBadge();     // tickets and free draws

  static int Tickets(int itemId);
  static GiftItem PriceOf(const ConfigRecruit& kind);  // nothing, else a ticket, else gold
  static GiftItem GoldPriceOf(const ConfigRecruit& kind);
  void Draw(int type, const GiftItem& price, bool isAgain = false);  // ends in the popup "RecruitSuccess"

  Signal<> changed;

 private:
  void Count(int type, bool wasFree, const JsonNode& reply);
  static void ShowResults(const JsonNode& reply, bool isAgain);
  void DrawAgain(int times);
};
