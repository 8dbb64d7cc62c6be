/*
 * Maps the numbers and keys of the game's data to what the player sees: colors, picture names,
 * texts and units. Most lookups go through small fixed tables, and a value outside them gets the
 * nearest entry, a default or an empty text, so callers need not check first. The views returned
 * point to literals and stay valid.
 */
#include "core/DisplayTables.h"

#include "engine/Random.h"
#include "engine/text/TextTable.h"

namespace {

// An index below 0 gives the first entry and one past the end gives the last, so a quality newer
// than the table still has a look.
template <class T, size_t N>
const T& Clamped(const T (&table)[N], int index) {
  return table[std::clamp(index, 0, static_cast<int>(N) - 1)];
}

// The list must not be empty, and the upper end of Range must be exclusive, as the size itself is
// no valid index.
std::string_view Any(std::initializer_list<std::string_view> names) {
  return names.begin()[Random::ForShow().Range(0, static_cast<int>(names.size()))];
}

struct Stat {
  std::string_view key, textKey, unit;
};
constexpr Stat stats[] = {
    {"attack", "ui_cong", ""},
    {"defense", "ui_thu", ""},
    {"hp_regeneration", "ui_hoi", ""},
    {"attack_speed", "ui_toc", ""},
    {"crit", "ui_bao", "%"},
    {"crit_damage", "ui_bao_sat", "%"},
    {"enduring", "ui_ben", "%"},
    {"accuracy", "ui_chuan", "%"},
    {"dodges", "ui_ne", "%"},
    {"armor_penetration", "ui_pha", ""},
    {"armor", "ui_do", "%"},
    {"haunting", "ui_mi", ""},
    {"min_damage", "ui_sat_thuong_nho_nhat", ""},
    {"all", "ui_toan_bo_thuoc_tinh", ""},
};
// Gives null for an unknown key; callers turn that into an empty text.
const Stat* FindStat(std::string_view key) {
  auto found = std::ranges::find(stats, key, &Stat::key);
  return found == std::end(stats) ? nullptr : found;
}

constexpr std::string_view classTitles[] = {"ui_cong_kich", "ui_ho_ve", "ui_ho_tro", "ui_tri_lieu", "ui_ky_nang"};
constexpr std::string_view classIcons[] = {"class_cong-kich", "class_ho-ve", "class_ho-tro", "class_tri-lieu",
                                           "class_ky-nang"};
// Classes count from 1, so callers subtract 1 for the index. The 5 must match the length of both
// tables above.
bool IsClass(int classType) { return classType >= 1 && classType <= 5; }

}  // namespace

// Bright shades are for use with background set, dark ones without. Qualities 3 and 4 share a
// color, and 9 would get that of 6.
Color CharColor(int quality, bool background) {
  static const Color bright[] = {Color::FromHex("ffffff"), Color::FromHex("7adf65"), Color::FromHex("329bff"),
                                 Color::FromHex("cf66ff"), Color::FromHex("cf66ff"), Color::FromHex("ffbd50"),
                                 Color::FromHex("ff6135")};
  static const Color dark[] = {Color::FromHex("ffffff"), Color::FromHex("00aa3c"), Color::FromHex("0080ff"),
                               Color::FromHex("a300d9"), Color::FromHex("a300d9"), Color::FromHex("ff8000"),
                               Color::FromHex("f43500")};
  return background ? Clamped(bright, quality) : Clamped(dark, quality);
}

// This scale is one step shorter than AccessoryColor's: 4 is already orange here, but still purple
// there.
Color AmuletColor(int quality) {
  static const Color colors[] = {Color::FromHex("ffffff"), Color::FromHex("00aa3c"), Color::FromHex("0080ff"),
                                 Color::FromHex("a300d9"), Color::FromHex("ff8000")};
  return Clamped(colors, quality);
}

// Quality 0 is gray here rather than white, and 5 and 6 look the same, although EquipBackground
// tells them apart.
Color EquipColor(int quality) {
  static const Color colors[] = {Color::FromHex("777777"), Color::FromHex("00aa3c"), Color::FromHex("0080ff"),
                                 Color::FromHex("a300d9"), Color::FromHex("e0c306"), Color::FromHex("ff8000"),
                                 Color::FromHex("ff8000")};
  return Clamped(colors, quality);
}

Color AccessoryColor(int quality) {
  static const Color colors[] = {Color::FromHex("ffffff"), Color::FromHex("00aa3c"), Color::FromHex("0080ff"),
                                 Color::FromHex("a300d9"), Color::FromHex("a300d9"), Color::FromHex("ff8000")};
  return Clamped(colors, quality);
}

std::string_view EquipBackground(int quality) {
  static constexpr std::string_view frames[] = {"bg_xam",  "bg_luc", "bg_lam",   "bg_tim",
                                                "bg_vang", "bg_cam", "bg_legend"};
  return Clamped(frames, quality);
}

// The color is written as markup in the text: quality 2 turns "Sword" into "[0080ff]Sword[-]".
// When not active, the text comes back unchanged.
std::string SurroundWithColor(std::string_view content, int quality, bool active) {
  static constexpr std::string_view colors[] = {"FFFFFF", "00aa3c", "0080ff", "a300d9", "ff8000"};
  return active ? fmt::format("[{}]{}[-]", Clamped(colors, quality), content) : std::string(content);
}

// Only the owned number turns red, and only while it falls short: 3 of 5 gives "[FF0010]3[-]/5", 5
// of 5 gives "5/5".
std::string FormatRatioQuantity(int own, int require) {
  return own < require ? fmt::format("[FF0010]{}[-]/{}", own, require) : fmt::format("{}/{}", own, require);
}

std::string_view GetRandomComBg() {
  return Any(
      {"boongtau", "vinhtrang", "dolua", "rungngap", "bg5", "bg6", "bg8", "bg9", "bg11", "bg12", "bg14", "bg15"});
}
std::string_view GetRandomComBgPK() { return Any({"combatpk", "combatpk2", "combatpk3"}); }

std::string_view GetNatureIcon(int nature) {
  static constexpr std::string_view icons[] = {"NguHanh_Kim", "NguHanh_Hoa", "NguHanh_Thuy", "NguHanh_Tho"};
  // Natures 1 to 4 have their place in the table; any other number, 0 included, gets the fifth
  // icon.
  return nature >= 1 && nature <= 4 ? icons[nature - 1] : "NguHanh_Moc";
}

std::string ClassTypeTitle(int classType) { return IsClass(classType) ? Text(classTitles[classType - 1]) : ""; }
std::string_view ClassTypeIcon(int classType) { return IsClass(classType) ? classIcons[classType - 1] : ""; }

std::string GetNamePromoteType(std::string_view key) {
  // This key is not in the table of stats, so it is answered before the search. For the same
  // reason it has no unit below.
  if (key == "hp") return "HP";
  const Stat* stat = FindStat(key);
  return stat ? Text(stat->textKey) : std::string();
}

std::string_view GetAttributeUnitByName(std::string_view key) {
  const Stat* stat = FindStat(key);
  return stat ? stat->unit : "";
}

std::string Grouped(int number) {
  std::string digits = std::to_string(number);
  // Dots go in from the right, so the places still to come do not move: 1234567 gets one at 4,
  // then at 1, and becomes "1.234.567". For negative numbers the limit is 1, which keeps -123 from
  // becoming "-.123".
  for (int at = static_cast<int>(digits.size()) - 3; at > (number < 0 ? 1 : 0); at -= 3)
    digits.insert(static_cast<size_t>(at), ".");
  return digits;
}
