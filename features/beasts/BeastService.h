#pragma once
// What the player asks of the server for the divine beasts. Each answer is written into ThanThuManager, then
// `changed` is told, then `done` runs. A refusal is told in an alert.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "engine/Signal.h"

class OtherItem;
struct GodPet;
struct GodPetEquip;

class BeastService : public PerPlayer<BeastService> {
 public:
  using Done = std::function<void()>;

  BeastService();

  void Load(Done failed);  // A failure is told in an alert, and `failed` runs when that is closed.

  void Compose(int beastId, Done done);
  void Select(int beastUid, Done done);
  void Rename(int beastUid, const std::string& name, Done done);

  // These three act on the active beast.
  void ChooseSkill(int skillId, Done done);
  void Feed(int beastUid, const std::vector<std::shared_ptr<OtherItem>>& meal, Done done);
  void RaiseStar(const GodPet& beast, Done done);

  // These act on the beasts' equipment.
  void Wear(int equipUid, Done done);
  void TakeOff(int equipUid);
  void Sell(int equipUid);
  void RaiseEquipStar(const GodPetEquip& equip, Done done);

  Signal<> changed;

 private:
  struct Request;
  void Send(const Request& request, JsonNode body, std::function<void(const JsonNode& reply)> write, Done done);
};
