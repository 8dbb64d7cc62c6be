#pragma once
// The player's divine beasts, their pieces and their equipment, as records of the server: screens read them, and write
// back what a request has changed.

#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "engine/Signal.h"

class ThanThuManager : public PerPlayer<ThanThuManager> {
 public:
  // Fetches all records. With a callback the player waits under the overlay; without one it happens in the background.
  void UpdateData(std::function<void(bool isRead)> callback = {});
  Signal<> fetched;

  JsonNode GetUsedGodPet() const;  // The active beast, or none. The next two change its record.
  void UpdateAttribute(const JsonNode& attribute);
  void UpdateForce(int force);

  // Each returns a new object with all thirteen stats: a plain copy, a copy with the bonus of the worn equipment added,
  // and the stats of the active beast without that bonus.
  static JsonNode CopyAttribute(const JsonNode& attribute);
  JsonNode AddEquipmentAttribute(const JsonNode& attribute) const;
  JsonNode GetBaseAttribute() const;

  std::vector<JsonNode> GetListUsedEquips() const;
  std::vector<JsonNode> GetListUnusedEquipsByType(int type) const;  // The types are 1 to 4.
  JsonNode GetUsedEquipByType(int type) const;
  JsonNode GetEquipByUID(int uid) const;
  void RemoveEquipByUID(int uid);

  // These two look up a kind of beast or of equipment in the game's tables.
  static JsonNode GetGodPetById(int id);
  static JsonNode GetGodPetEquipById(int id);
  int GetGodPetPiecesCount(int godpetId) const;

  int GetNoticeForEquipType(int type) const;  // 1 if that slot is empty while a spare item would fit, else 0.
  void PostNoticeEquipment();                 // Posts the number of such slots as the badge.

  JsonNode collection_user_godpet = JsonNode::NewList();
  JsonNode collection_user_godpet_pieces = JsonNode::NewList();
  std::vector<JsonNode> collection_user_godpet_equipment;
};
