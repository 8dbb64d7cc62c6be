#pragma once
// Where the screen "Equipment" opens.

enum class EquipSceneEnterType { ComposeUI, AmuletUI, GemUI };

struct EquipSceneEnterData {
  int CharPos = 0;   // in the team, from 0
  int EquipPos = 0;  // on the hero, from 0
  EquipSceneEnterType Type = EquipSceneEnterType::ComposeUI;
};
