#include "features/heroes/team/HeroTeamSlot.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/heroes/bonds/RelationshipItem.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Bonds.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "resources/ShortCut.h"
#include "resources/TextureManager.h"
#include "ui/UIHeroSlot.h"
#include "ui/cells/ItemFrame.h"
#include "ui/effects/Motion.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(HeroTeamSlot);
REGISTER_LAYOUT(SupportTeamSlot);

namespace {

// A bond a line: green when it is complete, else with who is missing below it.
std::string BondsText(const BaseCharacter& hero) {
  std::vector<std::string> lines;
  for (const CharacterRelationship& bond : hero.relationship) {
    if (IsComplete(hero, bond)) lines.push_back(fmt::format("[5DF082]{}[-]", bond.relName));
    else lines.push_back(fmt::format("{}\n[FFB3A6]{}[-]", bond.relName, WhoIsMissing(hero, bond)));
  }
  return lines.empty() ? Text("crew_no_bonds") : fmt::format("{}", fmt::join(lines, "\n"));
}

}  // namespace

void HeroTeamSlot::Bind(Binder& b) {
  b("face", face)("blank", blank)("lock", lock)("addBtn", addBtn)("mark", mark)("lockLb", lockLb)("nameLb", nameLb);
  b("natureSprite", natureSprite)("starGrid", starGrid).Maybe("avatar", avatar).Maybe("model", model);
  b.Maybe("background", background).Maybe("levelLb", levelLb).Maybe("captainSprite", captainSprite);
  b.Maybe("info", info).Maybe("infoLb", infoLb).Maybe("duyenInfoBtn", duyenInfoBtn);
  b.Maybe("bondTag", bondTag).Maybe("bondIcon", bondIcon).Maybe("bondLb", bondLb);
  b.Maybe("newBond", newBond).Maybe("newBondLb", newBondLb);
  b.Handle("OnMyBtnClick", [this](Widget&) { OnClick(GetSlotIndex()); });
  b.Handle("OnMyBlankClick", [this](Widget&) { OnBlankClick(GetSlotIndex()); });
  b.Handle("OnMyLockClick", [this](Widget&) { OnLockClick(GetSlotIndex()); });
  if (duyenInfoBtn) b.Handle("OnMyDuyenClick", [this](Widget&) { OpenFeature("CharacterDetailPopup", item); });
}

void HeroTeamSlot::OnStart() { addBtn->name = fmt::format("{}{}", BlankButtonName(), GetSlotIndex()); }

int HeroTeamSlot::GetSlotIndex() const { return GetObject().Index(); }

int HeroTeamSlot::RequiredLevel() const {
  const ConfigTeamSlot* rule = BaseConfig::Instance().TSlotConfigAtIndex(GetSlotIndex());
  return rule ? rule->level : 0;
}

bool HeroTeamSlot::HasLevel() const { return BaseUser::Instance().level >= RequiredLevel(); }

void HeroTeamSlot::SetData(const std::shared_ptr<BaseCharacter>& hero) {
  const bool isChange = std::exchange(isDrawn, true), wasLocked = lock->IsActive();
  const bool isNewcomer = hero && (!item || item->uCharID != hero->uCharID);
  item = hero;
  face->SetActive(item != nullptr);
  blank->SetActive(!item && !IsLock());
  lock->SetActive(IsLock());
  lockLb->SetText(HasLevel() ? Text("open_slot")
                             : fmt::format("{} {} {}", Text("ui_cap"), RequiredLevel(), Text("ui_mo")));
  lockLb->color = Theme::GetColor(HasLevel() ? "green_light" : "white");
  if (isChange && wasLocked && !IsLock()) Cheer();
  if (!item) return;

  if (isNewcomer) completeBonds.clear();
  ShowHero();
  if (model) ShowBonds(isChange);
  ShowInfo();
  if (isChange && isNewcomer) Cheer();
}

void HeroTeamSlot::ShowHero() {
  nameLb->SetText(item->name);
  natureSprite->SetSprite(GetNatureIcon(item->nature));
  starGrid->SetStar(item->star);
  if (avatar) {
    avatar->quality = item->charColor();
    return TextureManager::Instance().ShowHeroGridAvatar(*avatar, *item);
  }
  model->ShowHero(item->charID, item->star);
  background->color = item->charColor();
  levelLb->SetText(std::to_string(item->level));
}

void HeroTeamSlot::ShowBonds(bool isNews) {
  const auto& bonds = item->relationship;
  completeBonds.resize(bonds.size());
  for (size_t i = 0; i < bonds.size(); ++i) {
    const bool wasComplete = completeBonds[i];
    completeBonds[i] = IsComplete(*item, bonds[i]);
    if (!isNews || wasComplete || !completeBonds[i]) continue;
    newBondLb->SetText(bonds[i].relName);
    newBond->SetActive(true);
    PopIn(*newBond);
    Burst(*bondTag, Theme::GetColor("red_light"), 70);
    Cancel("newBond");
    After(
        2.2f, [this] { newBond->SetActive(false); }, "newBond");
  }
  const auto complete = std::ranges::count(completeBonds, true);
  bondLb->SetText(fmt::format("{}/{}", complete, bonds.size()));
  bondIcon->color = complete > 0 ? Color() : Color{0.3f, 0.36f, 0.45f, 1};
}

void HeroTeamSlot::ShowInfo() {
  if (!info || !item) return;
  info->SetActive(view != SlotView::Plain);
  bondTag->SetActive(view == SlotView::Plain && !item->relationship.empty());
  duyenInfoBtn->SetActive(view == SlotView::Bonds);
  infoLb->SetText(view == SlotView::Bonds ? BondsText(*item) : item->AttributeString());
}

void HeroTeamSlot::Cheer() {
  Burst(GetObject(), item ? item->bgColor() : Theme::GetColor("gold"), size.x * 0.6f);
  if (item) PopIn(*face);
  Audio::Play("upgrade");
}

void HeroTeamSlot::SetCaptain(bool isCaptain) {
  if (!captainSprite || captainSprite->IsActive() == isCaptain) return;
  captainSprite->SetActive(isCaptain);
  if (isCaptain) PopIn(*captainSprite);
}

void HeroTeamSlot::SetView(SlotView newView) {
  view = newView;
  ShowInfo();
}

void HeroTeamSlot::SetMarked(bool isMarked) { mark->SetActive(isMarked); }

int SupportTeamSlot::RequiredLevel() const {
  const ConfigSupportSlot* rule = BaseConfig::Instance().SSlotConfigAtIndex(GetSlotIndex());
  return rule ? rule->level : 0;
}

bool SupportTeamSlot::CanOpenSlot() const {
  return HasLevel() && GetSlotIndex() < BaseUser::Instance().support_slot_open;
}
