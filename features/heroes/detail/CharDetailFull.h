#pragma once
// Around a hero that the player owns: its force, and either what it wears or the amulets on that.

#include <memory>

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
  void KhamClicked();
  bool CanSetGem() const;  // the bag has one, and what the hero wears has an open socket

 private:
  int TeamSlot() const;  // -1 outside the battle team
  bool CheckFights() const;
  void UpdateEquipItem();
  void UpdatePieceItem();
  void ShowView(bool isAmulets);
  void LinhClicked();
  void OnPieceClick(const AccessPieceItem& place);
  void OpenEquipment(int equipPos, EquipSceneEnterType tab);

  std::shared_ptr<BaseCharacter> item;
  Ref<Object> BaoObj, LinhBtn, BaoBtn, equipGird, accessPieceGrid;
  Ref<AmuletInfo> LinhObj;
  Ref<Label> forceLb;
};
