#pragma once
// The part of a hero's page that only an owned hero has. It shows the force, and switches between a view of equipment
// and treasures and a view of the amulets.

#include <memory>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class AccessPieceItem;
class AmuletInfo;
class BaseCharacter;
class Label;
enum class EquipSceneEnterType;

class CharDetailFull : public Component {
 public:
  void Bind(Binder& b) override;

  void SetData(const std::shared_ptr<BaseCharacter>& hero);
  void KhamClicked();      // Opens the gem tab of the equipment screen.
  bool CanSetGem() const;  // Whether the bag has a gem that fits into a free socket.

 private:
  int TeamSlot() const;      // It is -1 for a hero outside the battle team.
  bool CheckFights() const;  // Whether the hero is in the battle team. If not, a notice says so.
  void UpdateEquipItem();
  void UpdatePieceItem();
  void ShowView(bool isAmulets);
  void LinhClicked();
  void OnPieceClick(const AccessPieceItem& place);
  void OpenEquipment(int equipPos, EquipSceneEnterType tab);

  std::shared_ptr<BaseCharacter> item;
  Bound<Object> BaoObj{"BaoObj"}, LinhBtn{"LinhBtn"}, BaoBtn{"BaoBtn"}, equipGird{"equipGird"};
  Bound<Object> accessPieceGrid{"accessPieceGrid"};
  Bound<AmuletInfo> LinhObj{"LinhObj"};
  Bound<Label> forceLb{"forceLb"};
};
