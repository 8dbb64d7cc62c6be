/*
 * Lets a tester watch the attributes and effects of fighters while a battle runs. AddButtons puts
 * a button on each slot of the stage and makes one holder for the windows. A tap opens a window
 * there and gives it the slot, and the window then reads whichever fighter stands in that slot
 * about once a second. The windows are siblings in the holder, and UpdateOrder deals out their
 * depths to bring one to the front.
 */
#include "dev/tools/HeroTestWindow.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/stage/Slot.h"
#include "combat/stage/Stage.h"
#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"

REGISTER_LAYOUT(HeroTestWindow);

namespace {

// Windows open like a fan, so that each shows a part of the one before.
void ShowHeroInfo(Slot& slot, Object& holder) {
  constexpr int kPlacesOfFan = 5;
  // Counted before the new window is added: the third opens at (-10, 210), and the sixth is back
  // at (-90, 290).
  const auto turn = static_cast<float>(holder.Children().size() % kPlacesOfFan);
  HeroTestWindow& window = *Layout::Create("HeroTestWindow", holder).Get<HeroTestWindow>();
  window.GetObject().position = {-90 + 40 * turn, 290 - 40 * turn};
  window.item = &slot;
  window.UpdateOrder();
}

// Each row shows the base value first and then the present one in red.
std::string InfoText(const SlotItem& fighter) {
  using enum SkillAttr;
  struct Row {
    const char* name;
    float base;
    SkillAttr present;
    const char* unit = "";
  };
  const CharacterAttribute& a = fighter.info->attribute;
  // The rows are filled in braces, where an int variable does not turn into a float without a
  // cast.
  const auto whole = [](int value) { return static_cast<float>(value); };
  const Row rows[] = {{"HP", whole(a.hp), HP},
                      {"Công", whole(a.attack), Attack},
                      {"Thủ", whole(a.defense), Defense},
                      {"Hồi", whole(a.hpRegeneration), Regen},
                      {"Mị", whole(a.haunting), Mi},
                      {"Bạo", a.crit, Crit, "%"},
                      {"Bạo sát", a.critDamage, CritDam, "%"},
                      {"Chuẩn", a.accuracy, Chuan, "%"},
                      {"Né", a.dodges, Dodge, "%"},
                      {"Bền", a.enduring, Ben, "%"},
                      {"Phá giáp", whole(a.armorPenetration), Pha},
                      {"Đỡ đòn", a.armor, Do, "%"},
                      {"Tốc", whole(a.attackSpeed), Speed}};
  std::string text = fmt::format("[b]{}[/b]\n[b]CHỈ SỐ GỐC[/b]", fighter.info->name);
  for (const Row& row : rows) {
    text += fmt::format("\n{0}: {1:.7g}{3} [b][FF0000]{2:.7g}{3}[/b][-]", row.name, row.base,
                        fighter.currentHeroAttr[row.present], row.unit);
  }
  return text;
}

std::string EffectText(const SlotItem& fighter) {
  const HeroAttr& present = fighter.currentHeroAttr;
  std::string text = fmt::format(
      "[b]HIỆN TẠI[/b]\nHP: [b]{}[/b]\nCông: [b]{:.7g}[/b]\nThủ: [b]{:.7g}[/b]\nNộ: [b]{}[/b]\n[b]HIỆU ỨNG[/b]\n",
      fighter.hp, present[SkillAttr::Attack], present[SkillAttr::Defense],
      Grouped(static_cast<int>(std::lround(fighter.mana * 100))));
  // Mana is shown times a hundred and rounded, so 1.25 reads as 125.
  for (const SkillItem& effect : fighter.effects) text += effect.GetEffectInfo2() + "\n";
  return text;
}

}  // namespace

void HeroTestWindow::AddButtons(Object& screen) {
  const Stage* stage = screen.GetBelow<Stage>();
  // A second call finds the holder and adds nothing.
  if (!stage || screen.Find("testWindows")) return;
  Object& holder = screen.NewChild("testWindows");
  holder.depth = std::numeric_limits<int>::max();
  for (const bool isLeft : {true, false}) {
    for (const Ref<Slot>& slot : stage->Side(isLeft)) {
      if (!slot) continue;
      Object& button = Layout::Create("HeroTestButton", slot->GetObject(), false);
      button.GetBelow<Widget>()->clicked.Add(slot.Get(), [slot, &holder] { ShowHeroInfo(*slot, holder); });
      // Fighters come and go during a battle, so the button is shown or hidden by a check four
      // times a second.
      slot->Every(0, 0.25f, [slot, &button] { button.SetActive(slot->slotItem != nullptr); });
    }
  }
}

void HeroTestWindow::Bind(Binder& b) {
  b.Click("OnClicked", &HeroTestWindow::UpdateOrder).Click("OnCloseBtnClicked", &HeroTestWindow::OnCloseBtnClicked);
}

void HeroTestWindow::OnCreate() { EveryFrame(); }

void HeroTestWindow::OnFrame(float seconds) {
  // Time adds up only while there is a slot. With frames of 0.4 s the third one reaches 1.2 and
  // refreshes the texts, and the count starts from zero.
  if (!item || (timerLog += seconds) < 1) return;
  timerLog = 0;
  ShowData();
}

void HeroTestWindow::ShowData() {
  // When the fighter has left the slot, the last texts stay.
  if (!item || !item->slotItem || !item->slotItem->info) return;
  infoLb->SetText(InfoText(*item->slotItem));
  effectLb->SetText(EffectText(*item->slotItem));
}

void HeroTestWindow::UpdateOrder() {
  int depth = 100;
  // With three windows the siblings get 100 to 102 in the order of the list, this one included,
  // and then this one takes 103. The others thus fall back to the order in which the holder keeps
  // them.
  for (const auto& window : GetObject().Parent()->Children()) window->depth = depth++;
  GetObject().depth = depth;
}

void HeroTestWindow::OnCloseBtnClicked() { GetObject().Destroy(); }
