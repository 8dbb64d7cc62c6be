#pragma once
// All requests about equipment. A reply changes the piece that it was sent for in EquipmentHelper, even if the screen
// shows another by then. Screens learn of it from InventoryUtil::changed. The team's new stats come a moment later.

#include <functional>
#include <memory>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "engine/Signal.h"
#include "model/items/EquipPos.h"

class AmuletItem;
class EquipItem;
class GemItem;
struct Asking;

using EquipPtr = std::shared_ptr<EquipItem>;

enum class EquipOutcome { Worn, TakenOff, Improved, Rolled, Failed };  // A roll may be better or worse.

class EquipService : public PerPlayer<EquipService> {
 public:
  using Action = std::function<void()>;  // It is called only after a success, unless noted.

  // The unworn pieces for this place, beginning with the one that adds most force to that hero.
  static std::vector<EquipPtr> Spare(int teamSlot, EquipPos pos);

  // Nothing is sent for a place without a hero, or with nothing to take off.
  void Wear(int teamSlot, const EquipItem& item, Action done = {});
  void WearBest(int teamSlot);  // Sends one request for each place, and stops at the first refusal.
  void TakeOff(int teamSlot, EquipPos pos);

  void RequestComposeEquipment(const EquipItem& item);               // Enhances by one level.
  void RequestMaxComposeEquipment(const EquipItem& item);            // Enhances as far as the silver goes.
  void RequestUpgradeEquipment(const EquipItem& item, Action done);  // Evolves the piece into its next form.
  void RequestUpStarEquipment(const EquipItem& item, Action done);

  void RequestReplaceAmulet(const std::shared_ptr<AmuletItem>& amulet, const EquipItem& item, Action done);
  void RequestAddGemToEquipItem(const EquipItem& item, const GemItem& gem, int socket);
  void RequestRemoveGemToEquipItem(const EquipItem& item, const GemItem& gem);
  // `holder` is the piece in whose socket the gem sits, or null for a gem in the bag.
  void RequestComposeGems(const GemItem& gem, const EquipItem* holder);

  // Rolls the value of a legend's attribute again.
  void ResetLegendAttribute(const EquipItem& item);
  // Raises the range of that value. `answered` is called after a refusal too.
  void UpdateLegendAttribute(const EquipItem& item, Action answered);

  // Is sent after each success, and after each refusal that shows no text of its own.
  Signal<EquipOutcome, EquipPos> ended;

 private:
  using Change = std::function<void(EquipItem& item, const JsonNode& reply)>;

  void AskFor(const EquipItem& item, std::string_view request, JsonNode body, Asking how, Change change,
              EquipOutcome outcome = EquipOutcome::Improved);
  void WearEach(int teamSlot, std::vector<int> uids);
  Asking FailingWithoutWords(const char* result, const EquipItem& item);
  void Settle(EquipOutcome outcome, EquipPos pos);
};
