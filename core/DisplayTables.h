#pragma once
// How qualities, stars, elements and attributes are shown. Indexes beyond the end take the last entry.

#include <string>
#include <string_view>

#include "engine/Geometry.h"

class DisplayTables {
 public:
  static Color CharColor(int colorId, bool getBG);  // of a hero: of the frame behind it, or of its name
  static Color AmuletColor(int colorId);
  static Color EquipColor(int colorId);
  static Color AccessoryColor(int colorId);
  static std::string EquipBackground(int colorId);  // frame sprites
  static std::string SurroundWithColor(std::string_view content, int colorIndex, bool active);

  static std::string GetStarImg(int tier);          // 0 to 2
  static std::string GetNatureIcon(int nature);     // of an element, from 1
  static std::string ClassTypeString(int classType);      // "Công kích", from 1
  static std::string ClassTypeIconString(int classType);

  static std::string GetNamePromoteType(std::string_view attribute);       // "attack" -> "Công"
  static std::string GetAttributeUnitByName(std::string_view attribute);   // "%" or nothing
  static std::string FormatRatioQuantity(int own, int require);            // "3/5", red while there are too few

  static std::string GetRandomComBg();    // a battle ground
  static std::string GetRandomComBgPK();
};
