#pragma once
// The requests of the furnace, of the exchange of its points, and of rebirth. The store tells the player of a refusal
// itself; `done` runs only after a success.

#include <memory>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/items/GiftItem.h"
#include "model/items/IBaseItem.h"

class BaseCharacter;

enum class DoiDiemType { Martial, Elite };  // Heroes melt into martial points, treasures into elite points.

struct ExchangeOffer {
  GiftItem gift;
  int number = 0;  // A purchase sends it back as it came, even where the gift counts by "value".
  int price = 0;
  bool isTaken = false;
};

struct ExchangeList {
  std::vector<ExchangeOffer> offers;
  double expiry = 0;     // in Clock::Real() seconds
  int renewalPrice = 0;  // in gold
};

class FurnaceService : public PerPlayer<FurnaceService> {
 public:
  static int Points(DoiDiemType type);

  // `things` are heroes or treasures, and copies of stacks of pieces whose quantity is the number to melt.
  void Melt(DoiDiemType type, std::vector<ItemPtr> things, std::function<void(int gained)> done);
  void Rebirth(const std::shared_ptr<BaseCharacter>& hero, std::function<void(std::vector<GiftItem> refund)> done);

  void GetExchangeList(Action failed = {});  // without `failed`, in the background
  void Exchange(DoiDiemType type, size_t index);
  void Refresh(DoiDiemType type);  // Asks for new offers, for free or for gold.
  const ExchangeList& List(DoiDiemType type) const { return lists[static_cast<size_t>(type)]; }
  bool IsRenewalFree(DoiDiemType type) const { return type == DoiDiemType::Martial && freeExchange < kFreeRenewals; }
  Signal<> changed;  // The offers or the points have changed.

 private:
  static constexpr int kFreeRenewals = 2;

  ExchangeList& ListOf(DoiDiemType type) { return lists[static_cast<size_t>(type)]; }

  ExchangeList lists[2];
  int freeExchange = 0;  // How many free renewals the player has used.
};
