#pragma once
// What a player does in a season across servers besides fighting: register, read the ranking, spend points.
// The season itself is in DauTruongLienServerManager.

#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "model/items/GiftItem.h"

class SeasonService : public PerPlayer<SeasonService> {
 public:
  static constexpr int kPageSize = 20;

  void Register(std::function<void()> registered);  // a refusal is told
  // Pages count from 0. `done` gets the list of players, or none after a failure.
  void GetTop(int page, std::function<void(const JsonNode& players)> done);

  void GetGiftList(std::function<void(bool isRead)> done);  // at once while the offers are fresh
  // Changes the manager's `arenaPoint` and the offer's count. A refusal is told, and `done` gets no gifts.
  void Exchange(const JsonNode& offer, std::function<void(const std::vector<GiftItem>&)> done);

  static JsonNode GiftData();  // the offers, which are kept with those of the events

 private:
  int64_t freshUntil = 0;
};
