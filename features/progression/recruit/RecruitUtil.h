#pragma once
// The store of recruiting. It sends the draws, says how the next one is paid, and counts the badge. The three kinds of
// draw, with their prices and free draws, are kept in BaseConfig::configRecruit.

#include <functional>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/GiftItem.h"
#include "model/items/IBaseItem.h"

class ConfigRecruit;

class RecruitUtil : public PerPlayer<RecruitUtil> {
 public:
  static constexpr int kNormal = 1, kAdvanced = 2, kSpecial = 3;  // The kinds, as in "type_recruit".
  static constexpr int kForFree = 1, kByTicket = 2, kByGold = 3;  // The "type" of a request.

  RecruitUtil();
  void UpdateRecruitData();  // Call it when tickets or free draws may have changed.
  static int GetBadge();     // The number of tickets and free draws.

  static int Tickets(int itemId);
  // The price is empty while a draw is free. Otherwise it is a ticket if the player has one, and gold if not.
  static GiftItem PriceOf(const ConfigRecruit& kind);
  static GiftItem GoldPriceOf(const ConfigRecruit& kind);
  // Opens the popup "RecruitSuccess" with the results. `isAgain` marks a draw that was begun in that popup.
  void Draw(int type, const GiftItem& price, bool isAgain = false);

  Signal<> changed;

 private:
  void Count(int type, bool wasFree, const JsonNode& reply);
  static void Reveal(std::vector<ItemPtr> comers, std::vector<GiftItem> gifts);
  void DrawAgain(int times);
};
