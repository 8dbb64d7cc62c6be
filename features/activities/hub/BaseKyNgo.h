#pragma once
// The store of the harbour fair: the state of its eight booths, their requests, their counts and home's badge.
//
// A request changes the state as soon as the server has agreed, and only then calls `done`. So a page's show is only a
// show, and may end at any moment. A refusal is told here, and the state is read anew after it.

#include <functional>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "features/activities/hub/KyNgoSceneEnterData.h"
#include "features/activities/hub/state/DrinkData.h"
#include "features/activities/hub/state/KnifeAndSwordData.h"
#include "features/activities/hub/state/KyNgoCollectionModel.h"
#include "features/activities/hub/state/LuckydiceData.h"
#include "features/activities/hub/state/OpenCofferData.h"

struct Asking;

struct SeaFight {
  ShipSide guess, winner;
  int gold;
};

struct DiceThrow {
  LuckydiceData board;  // before the throw
  int steps;
};

class BaseKyNgo : public PerPlayer<BaseKyNgo> {
 public:
  static constexpr int kBooths = 8;
  using Done = std::function<void()>;
  using Received = std::function<void(const std::vector<GiftItem>&)>;

  BaseKyNgo();

  // With `done` the loading overlay is shown, and the caller tells the player of a failure. Without it the request is
  // made in the background.
  void UpdateData(std::function<void(bool isRead)> done = {});
  void UpdateChests();

  int Count(KyNgoEnterEnum booth) const;         // How many things wait for the player there.
  static int LevelToOpen(KyNgoEnterEnum booth);  // 0 for a booth without a level of its own
  static bool IsOpen(KyNgoEnterEnum booth);

  void AnswerRollCall(std::function<void(size_t day)> done);
  void ResetRollCall(Done done);
  void ClaimLevel(int level, Received done);
  void Bet(ShipSide guess, std::function<void(const SeaFight&)> done);
  void Drink(Done done);
  void OpenFreeChest(Received done);
  void OpenChests(Coffer_type type, bool all, Received done);
  void Swap(SwapKind kind, Done done);
  void ClaimMilestone(size_t milestone, Received done);
  void PickDish(size_t position, Done done);
  void Roll(std::function<void(const DiceThrow&)> done);
  void BuyRoll(Done done);

  CheckGiftRollup rollup;
  CheckGiftEnroll enroll;
  KnifeAndSwordData knifeAndSwordData;
  DrinkData hobnob;
  OpenCofferData cofferData;
  CheckGiftExchange exchange;
  CheckGiftFamourbar famourbar;
  LuckydiceData luckydiceData;

  bool IsParseDataSuccess = false;  // Until this is true, all of the above is empty.
  int currentViewIndex = 0;         // The page that the player turned to last.

  Signal<> changed;  // Sent also when a wait ends, and when the feast opens or closes.
  Signal<> renewed;  // The state of a new day has been read.

 private:
  void OnParseData(const JsonNode& hub);
  void AwaitNewDay(float seconds);
  void UpdateCountNotify();
  void SetTimers();
  // `agreed` changes the state; the counts follow.
  void Send(std::string_view route, JsonNode body, Asking how, std::function<void(const JsonNode&)> agreed);

  Cooldown day;
};
