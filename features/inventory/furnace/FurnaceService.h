#pragma once
// The furnace, the exchange of its points, and rebirth. Refusals are told here.

#include <memory>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/GiftItem.h"
#include "model/items/IBaseItem.h"

class BaseCharacter;

enum class DoiDiemType { Martial, Elite };  // points of heroes, and of treasures

struct ExchangeOffer {
  GiftItem gift;
  int number = 0;  // the server knows the offer by it, even where the gift counts by "value"
  int price = 0;
  bool isTaken = false;
};

struct ExchangeList {
  std::vector<ExchangeOffer> offers;
  double expiry = 0;     // in Clock::Real() seconds
  int renewalPrice = 0;  // in gold
};

bool IsPiece(const IBaseItem& thing);  // of a hero or a treasure

class FurnaceService : public PerPlayer<FurnaceService> {
 public:
  static int Points(DoiDiemType type);
  static GiftItemType Currency(DoiDiemType type);

  // Whole things, and copies of stacks of pieces that hold the number to melt.
  void Melt(DoiDiemType type, std::vector<ItemPtr> things, std::function<void(int gained)> done);
  void Rebirth(const std::shared_ptr<BaseCharacter>& hero, std::function<void(std::vector<GiftItem> refund)> done);

  void GetExchangeList(Action failed);
  void Exchange(DoiDiemType type, size_t index);
  void Refresh(DoiDiemType type);
  const ExchangeList& List(DoiDiemType type) const { return lists[static_cast<size_t>(type)]; }
  bool IsRenewalFree(DoiDiemType type) const { return type == DoiDiemType::Martial && freeExchange < kFreeRenewals; }
  Signal<> changed;  // lists or points

 private:
  static constexpr int kFreeRenewals = 2;

  ExchangeList& ListOf(DoiDiemType type) { return lists[static_cast<size_t>(type)]; }

  ExchangeList lists[2];
  int freeExchange = 0;  // free renewals that were used
};
