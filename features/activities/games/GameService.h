#pragma once
// The four games that come round among the events, each with the record that the server last told of it.
// A prize belongs to the player when the answer has come; what a screen makes of it afterwards is only a show.

#include <array>
#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "engine/Signal.h"
#include "model/items/GiftItem.h"

class Component;
struct Asking;

enum class Game { Cards, Chess, Jars, Investment };

class GameService : public PerPlayer<GameService> {
 public:
  using Won = std::function<void(const std::vector<GiftItem>& prizes)>;
  static constexpr int kIntact = -1;  // the "id" of a jar that hasn't been smashed

  GameService();

  const JsonNode& Record(Game game) const { return records[static_cast<size_t>(game)]; }  // none before a load
  // Who hands in `done` waits under the overlay; without it the record comes in the background.
  void Load(const Component& asker, Game game, std::function<void(bool isRead)> done = {});

  // A refusal is told, and nothing is called.
  void DrawCards(bool isTen, Won won);
  void Solve(bool isTen, Won won);
  void SetChessPoints(int points);  // what their exchange has left
  void Smash(int pos, Won won);
  void BuyAxe(std::function<void()> bought);
  void RefreshJars(std::function<void()> refreshed);
  void Invest(std::function<void()> joined);
  void ClaimPayout(int idGift, Won won);

  Signal<> changed;
  Signal<> outdated;  // the server may know more: a game that is open loads itself anew

 private:
  JsonNode& Kept(Game game) { return records[static_cast<size_t>(game)]; }
  void TakeOver(Game game, const JsonNode& told, std::initializer_list<const char*> keys);
  Asking Guarded(Asking how);

  std::array<JsonNode, 4> records;
};
