/*
 * Translates a skill's effect into the names of a background, an image and a number, and puts them
 * on the icon. LookOf needs no icon, so looks can be worked out and compared on their own;
 * ShowIcon applies one to the widgets.
 */
#include "combat/stage/EffectIcon.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "model/heroes/SkillItem.h"
#include "resources/TextureManager.h"

REGISTER_LAYOUT(EffectIcon);

namespace {

EffectIcon::Look AttributeLook(const SkillItem& skill) {
  static constexpr const char* kNames[] = {"cong", "thu",   "hoi", "toc", "bao", "baosat",
                                           "ben",  "chuan", "ne",  "pha", "do",  "mi"};
  // The names must keep the order of SkillAttr from Attack on. A property before Attack wraps to a
  // huge number, fails the check below and gets no image.
  const auto place = static_cast<size_t>(skill.property) - static_cast<size_t>(SkillAttr::Attack);
  const bool raises = skill.value >= 0;
  EffectIcon::Look look{.background = raises ? "com_e_bg3" : "com_e_bg5"};
  if (place < std::size(kNames)) look.image = fmt::format("com_t_{}", kNames[place]);
  // Only one to three turns get a number: a value of -5 for 2 turns gives "com_edo_c2".
  if (skill.num_turn >= 1 && skill.num_turn <= 3)
    look.number = fmt::format("com_e{}_c{}", raises ? "up" : "do", skill.num_turn);
  return look;
}

}  // namespace

EffectIcon::Look EffectIcon::LookOf(const SkillItem& skill) {
  static constexpr const char* kChanges[] = {"com_doc", "com_chay", "com_tangmau"};
  switch (skill.calculation) {
    case SkillCal::ChangeInTurn:
      return AttributeLook(skill);
    case SkillCal::Stun:
      return {.image = "com_stun"};
    case SkillCal::Slient:
      return {.image = "com_cam"};
    case SkillCal::HPLimit:
      return {.image = skill.value >= 0 ? "com_tangmau" : "com_giammau"};
    case SkillCal::Change:
      // The icon is checked before it is used as an index; others fall back to one image.
      return {.image = skill.icon >= 0 && skill.icon < 3 ? kChanges[skill.icon] : "com_giammau"};
    default:
      return {.image = skill.icon == 3 ? "com_miendich" : skill.icon == 4 ? "com_phandame" : ""};
  }
}

void EffectIcon::ShowIcon(const SkillItem* skill) {
  GetObject().SetActive(skill != nullptr);
  if (!skill) return;
  const Look look = LookOf(*skill);
  bg->SetSprite(look.background);
  // The same icon is used for one effect after another, so the former image has to go.
  if (look.image.empty()) textIcon->Clear();
  else TextureManager::Instance().ShowGlobalImg(*textIcon, look.image);
  numIcon->SetSprite(look.number);
}
