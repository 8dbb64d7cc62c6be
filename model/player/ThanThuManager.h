#pragma once
// The player's divine beasts, their pieces and their equipment, as records of the server: screens read them, and write
// back what a request has changed.

#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"

class ThanThuManager : public PerPlayer<ThanThuManager> {
 public:
  void UpdateData(std::function<void(bool)> callback = {});

  JsonNode GetUsedGodPet() const;  // the one that goes along with the team; none without
  void UpdateAttribute(const JsonNode& attribute);
  void UpdateForce(int force);

  // Stats with what the worn equipment adds, and without it. New objects with all thirteen.
  static JsonNode CopyAttribute(const JsonNode& attribute);
  JsonNode AddEquipmentAttribute(const JsonNode& attribute) const;
  JsonNode GetBaseAttribute() const;

  std::vector<JsonNode> GetListUsedEquips() const;
  std::vector<JsonNode> GetListUnusedEquipsByType(int type) const;  // types 1 to 4
  JsonNode GetUsedEquipByType(int type) const;
  JsonNode GetEquipByUID(int uid) const;
  void RemoveEquipByUID(int uid);

  static JsonNode GetGodPetById(int id);  // from the rules
  static JsonNode GetGodPetEquipById(int id);
  int GetGodPetPiecesCount(int godpetId) const;

  int GetNoticeForEquipType(int type) const;  // 1: something could be worn where nothing is
  void PostNoticeEquipment();

  JsonNode collection_user_godpet = JsonNode::NewList();
  JsonNode collection_user_godpet_pieces = JsonNode::NewList();
  std::vector<JsonNode> collection_user_godpet_equipment;
};
