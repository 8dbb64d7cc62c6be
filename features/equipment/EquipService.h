#pragma once
// What the player does with equipment. A reply changes the piece that it was sent for in EquipmentHelper, whatever is
// shown by then; screens follow InventoryUtil::changed, and the team's stats follow a moment later.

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

enum class EquipOutcome { Worn, TakenOff, Improved, Failed };

class EquipService : public PerPlayer<EquipService> {
 public:
  using Action = std::function<void()>;  // only after a success

  // The unworn pieces for this place, beginning with the one that adds most force to that hero.
  static std::vector<EquipPtr> Spare(int teamSlot, EquipPos pos);
  // The unworn piece that adds most force at this place, or none when the worn one is best.
  static EquipPtr BetterFor(int teamSlot, EquipPos pos);

  // Nothing is sent for a place without a hero, or with nothing to take off.
  void Wear(int teamSlot, const EquipItem& item, Action done = {});
  void WearBest(int teamSlot);  // place after place; a refusal ends it
  void TakeOff(int teamSlot, EquipPos pos);

  void RequestComposeEquipment(const EquipItem& item);     // one level
  void RequestMaxComposeEquipment(const EquipItem& item);  // as many as the silver pays for
  void RequestUpgradeEquipment(const EquipItem& item, Action done);
  void RequestUpStarEquipment(const EquipItem& item, Action done);

  void RequestReplaceAmulet(const std::shared_ptr<AmuletItem>& amulet, const EquipItem& item, Action done);
  void RequestAddGemToEquipItem(const EquipItem& item, const GemItem& gem, int socket);
  void RequestRemoveGemToEquipItem(const EquipItem& item, const GemItem& gem);
  void RequestComposeGems(const GemItem& gem, const EquipItem* holder);  // none for a gem of the bag

  void ResetLegendAttribute(const EquipItem& item);
  void UpdateLegendAttribute(const EquipItem& item, Action answered);  // also after a refusal

  Signal<EquipOutcome, EquipPos> ended;  // refusals that have words of their own aren't told here

 private:
  using Change = std::function<void(EquipItem& item, const JsonNode& reply)>;

  void AskFor(const EquipItem& item, std::string_view request, JsonNode body, Asking how, Change change,
              EquipOutcome outcome = EquipOutcome::Improved);
  Asking FailingWithoutWords(const char* result, const EquipItem& item);
  void Settle(EquipOutcome outcome, EquipPos pos);
};
