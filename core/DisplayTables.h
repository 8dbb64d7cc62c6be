#pragma once
// What qualities, elements, classes, stats and amounts look like and are called.

#include <string>
#include <string_view>

#include "engine/drawing/Geometry.h"

// Colours by quality, from 0. Beyond the last quality the last colour counts.
Color CharColor(int quality, bool background);
Color AmuletColor(int quality);
Color EquipColor(int quality);
Color AccessoryColor(int quality);
std::string_view EquipBackground(int quality);  // name of the frame's picture

// "[00aa3c]text[-]": colour markup of texts.
std::string SurroundWithColor(std::string_view content, int quality, bool active = true);
std::string FormatRatioQuantity(int own, int require);  // "3/10", the first number red while it is too small

// A place for a battle to happen, by chance: pictures in "CombatBG".
std::string_view GetRandomComBg();
std::string_view GetRandomComBgPK();  // against other players

std::string_view GetNatureIcon(int nature);
std::string ClassTypeTitle(int classType);  // classes count from 1; no text for others
std::string_view ClassTypeIcon(int classType);

// Stats by the key that data files and the server use: "attack", "hp_regeneration".
std::string GetNamePromoteType(std::string_view key);
std::string_view GetAttributeUnitByName(std::string_view key);  // "%" or nothing

std::string Grouped(int number);  // "1.254.300"
