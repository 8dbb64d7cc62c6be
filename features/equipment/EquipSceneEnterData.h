#pragma once
// Says with which hero, place and tab the screen "Equipment" opens.

enum class EquipSceneEnterType { ComposeUI, AmuletUI, GemUI };

struct EquipSceneEnterData {
  int CharPos = 0;   // The hero's place in the battle team, from 0.
  int EquipPos = 0;  // Hat, weapon, coat, belt or shoes, from 0.
  EquipSceneEnterType Type = EquipSceneEnterType::ComposeUI;
};
