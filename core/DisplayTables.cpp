#include "core/DisplayTables.h"

#include "engine/Random.h"
#include "engine/TextTable.h"

namespace {

template <class T, size_t N>
const T& Clamped(const T (&table)[N], int index) {
  return table[std::clamp(index, 0, static_cast<int>(N) - 1)];
}

struct Attribute {
  std::string_view key, name, unit;
};
constexpr Attribute kAttributes[] = {
    {"attack", "ui_cong", ""},        {"defense", "ui_thu", ""},         {"hp_regeneration", "ui_hoi", ""},
    {"attack_speed", "ui_toc", ""},   {"crit", "ui_bao", "%"},           {"crit_damage", "ui_bao_sat", "%"},
    {"enduring", "ui_ben", "%"},      {"accuracy", "ui_chuan", "%"},     {"dodges", "ui_ne", "%"},
    {"armor_penetration", "ui_pha", ""}, {"armor", "ui_do", "%"},        {"haunting", "ui_mi", ""},
    {"min_damage", "ui_sat_thuong_nho_nhat", ""}, {"all", "ui_toan_bo_thuoc_tinh", ""},
};

const Attribute* FindAttribute(std::string_view key) {
  const auto found = std::ranges::find(kAttributes, key, &Attribute::key);
  return found == std::end(kAttributes) ? nullptr : found;
}

}  // namespace

Color DisplayTables::CharColor(int colorId, bool getBG) {
  static constexpr std::string_view frames[] = {"ffffff", "7adf65", "329bff", "cf66ff", "cf66ff", "ffbd50", "ff6135"};
  static constexpr std::string_view names[] = {"ffffff", "00aa3c", "0080ff", "a300d9", "a300d9", "ff8000", "f43500"};
  return Color::Hex(getBG ? Clamped(frames, colorId) : Clamped(names, colorId));
}
Color DisplayTables::AmuletColor(int colorId) {
  static constexpr std::string_view colors[] = {"ffffff", "00aa3c", "0080ff", "a300d9", "ff8000"};
  return Color::Hex(Clamped(colors, colorId));
}
Color DisplayTables::EquipColor(int colorId) {
  static constexpr std::string_view colors[] = {"777777", "00aa3c", "0080ff", "a300d9", "e0c306", "ff8000", "ff8000"};
  return Color::Hex(Clamped(colors, colorId));
}
Color DisplayTables::AccessoryColor(int colorId) {
  static constexpr std::string_view colors[] = {"ffffff", "00aa3c", "0080ff", "a300d9", "a300d9", "ff8000"};
  return Color::Hex(Clamped(colors, colorId));
}
std::string DisplayTables::EquipBackground(int colorId) {
  static constexpr std::string_view frames[] = {"bg_xam", "bg_luc", "bg_lam", "bg_tim", "bg_vang", "bg_cam", "bg_legend"};
  return std::string(Clamped(frames, colorId));
}
std::string DisplayTables::SurroundWithColor(std::string_view content, int colorIndex, bool active) {
  static constexpr std::string_view colors[] = {"FFFFFF", "00aa3c", "0080ff", "a300d9", "ff8000"};
  return active ? fmt::format("[{}]{}[-]", Clamped(colors, colorIndex), content) : std::string(content);
}

std::string DisplayTables::GetStarImg(int tier) { return fmt::format("com_star_{}", std::clamp(tier, 0, 2)); }

std::string DisplayTables::GetNatureIcon(int nature) {
  switch (nature) {
    case 1: return "NguHanh_Kim";
    case 2: return "NguHanh_Hoa";
    case 3: return "NguHanh_Thuy";
    case 4: return "NguHanh_Tho";
    default: return "NguHanh_Moc";
  }
}

std::string DisplayTables::ClassTypeString(int classType) {
  static constexpr std::string_view keys[] = {"ui_cong_kich", "ui_ho_ve", "ui_ho_tro", "ui_tri_lieu", "ui_ky_nang"};
  return Text(Clamped(keys, classType - 1));
}
std::string DisplayTables::ClassTypeIconString(int classType) {
  static constexpr std::string_view icons[] = {"class_cong-kich", "class_ho-ve", "class_ho-tro", "class_tri-lieu", "class_ky-nang"};
  return std::string(Clamped(icons, classType - 1));
}

std::string DisplayTables::GetNamePromoteType(std::string_view attribute) {
  if (attribute == "hp") return "HP";
  const Attribute* found = FindAttribute(attribute);
  return found ? Text(found->name) : std::string();
}
std::string DisplayTables::GetAttributeUnitByName(std::string_view attribute) {
  const Attribute* found = FindAttribute(attribute);
  return found ? std::string(found->unit) : std::string();
}
std::string DisplayTables::FormatRatioQuantity(int own, int require) {
  return own < require ? fmt::format("[FF0010]{}[-]/{}", own, require) : fmt::format("{}/{}", own, require);
}

std::string DisplayTables::GetRandomComBg() {
  static constexpr std::string_view grounds[] = {"boongtau", "vinhtrang", "rungngap", "dolua", "bg5", "bg6",
                                                 "bg8", "bg9", "bg11", "bg12", "bg14", "bg15"};
  return std::string(Clamped(grounds, Random::ForShow().Range(0, static_cast<int>(std::size(grounds)))));
}
std::string DisplayTables::GetRandomComBgPK() {
  static constexpr std::string_view grounds[] = {"combatpk", "combatpk2", "combatpk3"};
  return std::string(Clamped(grounds, Random::ForShow().Range(0, 3)));
}
