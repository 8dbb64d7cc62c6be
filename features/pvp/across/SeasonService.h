#pragma once
// The requests of a season across servers, except for the fights: registering, the ranking, and spending points.
// The season itself is in DauTruongLienServerManager.

#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "engine/Signal.h"
#include "ui/offers/Offers.h"

class SeasonService : public PerPlayer<SeasonService> {
 public:
  static constexpr int kPageSize = 20;

  SeasonService();

  void Register(std::function<void()> registered);  // After a refusal the player is told, and it doesn't call back.
  // Pages count from 0. `done` gets the list of players, or an empty node after a failure.
  void GetTop(int page, std::function<void(const JsonNode& players)> done);

  void GetGiftList(std::function<void(bool isRead)> done);  // Calls back at once while the offers are fresh.
  // Changes the manager's `arenaPoint` and the offer's count. After a refusal the player is told, and `done` gets no
  // gifts.
  void Exchange(const PointOffer& offer, std::function<void(const std::vector<GiftItem>&)> done);

  static std::vector<PointOffer> GiftData();  // The offers. They are kept with those of the events.
  Signal<> offersChanged;                     // They were read by themselves, as at each full hour.

 private:
  void ReadOffers(const JsonNode& reply);

  int64_t freshUntil = 0;
};
