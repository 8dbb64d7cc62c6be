#pragma once
// The player's divine beasts, their pieces and their equipment. `BeastService` writes here what a request has changed.

#include <functional>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/Signal.h"
#include "model/player/GodPet.h"

struct ConfigGodPetEquip;

class ThanThuManager : public PerPlayer<ThanThuManager> {
 public:
  // Fetches all records. With a callback the player waits under the overlay; without one it happens in the background.
  void UpdateData(std::function<void(bool isRead)> callback = {});
  Signal<> fetched;

  // Lookups return none for what isn't there. Keep no record: a fetch, a new beast and a sale move them.
  GodPet* GetUsedGodPet();  // the active beast
  GodPetEquip* GetUsedEquipByType(int type);
  GodPetEquip* GetEquipByUID(int uid);
  void RemoveEquipByUID(int uid);
  std::vector<GodPetEquip> GetListUnusedEquipsByType(int type) const;
  int GetGodPetPiecesCount(int godpetId) const;

  // Stats with the bonus of the worn equipment added.
  GodPetAttribute AddEquipmentAttribute(GodPetAttribute attribute) const;

  // Kinds of beasts and of equipment.
  static const GodPet* GetGodPetById(int id);
  static const ConfigGodPetEquip* GetGodPetEquipById(int id);

  int GetNoticeForEquipType(int type);  // 1 if that slot is empty while a spare item would fit, else 0.
  void PostNoticeEquipment();           // Posts the number of such slots as the badge.

  std::vector<GodPet> collection_user_godpet;
  std::vector<GodPetPiece> collection_user_godpet_pieces;
  std::vector<GodPetEquip> collection_user_godpet_equipment;
};
