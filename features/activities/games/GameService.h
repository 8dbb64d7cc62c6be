#pragma once
// The four games that come round among the events, each with what the server last told of it.
// A prize belongs to the player when the answer has come; what a screen makes of it afterwards is only a show.

#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "features/activities/games/GameRecords.h"

class Component;
struct Asking;

enum class Game { Cards, Chess, Jars, Investment };

class GameService : public PerPlayer<GameService> {
 public:
  using Won = std::function<void(const std::vector<GiftItem>& prizes)>;

  GameService();

  // With `done` the loading overlay is shown. Without it the record comes in the background.
  void Load(const Component& asker, Game game, std::function<void(bool isRead)> done = {});

  // After a refusal these tell the player, and don't call back.
  void DrawCards(bool isTen, Won won);
  void Solve(bool isTen, Won won);
  void SetChessPoints(int points);  // Call it with the points that their exchange has left.
  void Smash(int pos, Won won);
  void BuyAxe(std::function<void()> bought);
  void RefreshJars(std::function<void()> refreshed);
  void Invest(std::function<void()> joined);
  void ClaimPayout(int idGift, Won won);

  CardGame cards;
  ChessGame chess;
  JarGame jars;
  Investment investment;
  Signal<> changed;
  Signal<> outdated;  // The server may know more than the records. A game that is open then loads itself anew.

 private:
  void CountAxes(const JsonNode& reply);
  void TurnsChanged();
  Asking Guarded(Asking how);
};
