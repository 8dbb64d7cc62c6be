/*
 * Draws one team place and celebrates what has changed since it was last drawn. SetData compares
 * the new hero with the old one, switches between face, blank and lock, and then lets ShowHero,
 * ShowBonds and ShowInfo read the stored item. SetView changes just the card over the hero,
 * through ShowInfo. Presses are passed on with the slot's index to callbacks that the owner has to
 * set first.
 */
#include "features/heroes/team/HeroTeamSlot.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Grid.h"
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
#include "ui/growth/StatList.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(HeroTeamSlot);

namespace {

std::vector<StatChange> MainStatsOf(const CharacterAttribute& stats) {
  return {StatLine("hp", stats.hp),
          StatLine("attack", stats.attack),
          StatLine("defense", stats.defense),
          StatLine("hp_regeneration", stats.hpRegeneration),
          StatLine("attack_speed", stats.attackSpeed),
          StatLine("haunting", stats.haunting)};
}

// A plate for each bond: green when it is complete, else with who is missing below it.
void FillBondLines(Object& column, const BaseCharacter& hero) {
  column.DestroyChildren();
  if (hero.relationship.empty()) Layout::Create("NoBondLine", column);
  for (const CharacterRelationship& bond : hero.relationship) {
    Object& line = Layout::Create(IsComplete(hero, bond) ? "CompleteBondLine" : "OpenBondLine", column);
    line.Find("name")->Get<Label>()->SetText(bond.relName);
    // Not each plate has this label, so the missing names are worked out just where they can be
    // shown.
    if (Object* missing = line.Find("missing"))
      missing->Get<Label>()->SetText(RelationshipItem::WhoIsMissing(hero, bond));
  }
}

}  // namespace

void HeroTeamSlot::Bind(Binder& b) {
  b.Handle("OnMyBtnClick", [this](Widget&) { OnClick(GetSlotIndex()); });
  b.Handle("OnMyBlankClick", [this](Widget&) { OnBlankClick(GetSlotIndex()); });
  b.Handle("OnMyLockClick", [this](Widget&) { OnLockClick(GetSlotIndex()); });
  if (duyenInfoBtn) b.Handle("OnMyDuyenClick", [this](Widget&) { OpenFeature("CharacterDetailPopup", item); });
}

// The index keeps the button names apart: the place with index 2 gets "HeroTeamSlotB2", unless a
// subclass gives another prefix.
void HeroTeamSlot::OnStart() { addBtn->name = fmt::format("{}{}", BlankButtonName(), GetSlotIndex()); }

int HeroTeamSlot::GetSlotIndex() const { return GetObject().Index(); }

int HeroTeamSlot::RequiredLevel() const {
  // An index without a rule needs level 0, so the level does not hold it back.
  const ConfigTeamSlot* rule = BaseConfig::Instance().TSlotConfigAtIndex(GetSlotIndex());
  return rule ? rule->level : 0;
}

bool HeroTeamSlot::HasLevel() const { return BaseUser::Instance().level >= RequiredLevel(); }

void HeroTeamSlot::SetData(const std::shared_ptr<BaseCharacter>& hero) {
  // These are read before anything is overwritten. The first draw finds isDrawn false, so opening
  // the screen sets off no celebration; the lock's old state is gone once SetActive runs below.
  const bool isChange = std::exchange(isDrawn, true), wasLocked = lock->IsActive();
  const bool isNewcomer = hero && (!item || item->uCharID != hero->uCharID);
  // IsLock looks at item, so the hero must be stored before blank and lock are set. A place that
  // holds a hero never counts as locked.
  item = hero;
  face->SetActive(item != nullptr);
  blank->SetActive(!item && !IsLock());
  lock->SetActive(IsLock());
  ShowLock();
  if (isChange && wasLocked && !IsLock()) Cheer();
  if (!item) return;

  // A newcomer starts with no known bonds, so those it completes on arrival count as new. The same
  // hero drawn again keeps its flags and announces nothing twice.
  if (isNewcomer) completeBonds.clear();
  ShowHero();
  if (model) ShowBonds(isChange);
  ShowInfo();
  if (isChange && isNewcomer) Cheer();
}

void HeroTeamSlot::ShowLock() {
  lockLb->SetText(HasLevel() ? Text("open_slot")
                             : fmt::format("{} {} {}", Text("ui_cap"), RequiredLevel(), Text("ui_mo")));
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

// Compares each bond with its flag from the last draw. If the flags were false, true and both
// bonds are now complete, just the first is announced and the label reads "2/2".
void HeroTeamSlot::ShowBonds(bool isNews) {
  const auto& bonds = item->relationship;
  completeBonds.resize(bonds.size());
  for (size_t i = 0; i < bonds.size(); ++i) {
    const bool wasComplete = completeBonds[i];
    completeBonds[i] = IsComplete(*item, bonds[i]);
    if (isNews && !wasComplete && completeBonds[i]) AnnounceBond(bonds[i].relName);
  }
  const auto complete = std::ranges::count(completeBonds, true);
  bondLb->SetText(fmt::format("{}/{}", complete, bonds.size()));
  bondIcon->color = complete > 0 ? Color() : Color{0.3f, 0.36f, 0.45f, 1};
}

void HeroTeamSlot::AnnounceBond(const std::string& name) {
  constexpr float kStays = 2.2f;
  newBondLb->SetText(name);
  newBond->SetActive(true);
  PopIn(*newBond);
  Burst(*bondTag, Theme::GetColor("red_light"), 70);
  const auto hide = [this] { newBond->SetActive(false); };
  // The old timer has to go first. With announcements at 0 and 1.5, it would hide the second name
  // at 2.2 instead of letting it stay until 3.7.
  Cancel("newBond");
  After(kStays, hide, "newBond");
}

void HeroTeamSlot::ShowInfo() {
  // SetView also gets here for an empty place. The view is stored all the same, and applies when a
  // hero moves in.
  if (!statsCard || !item) return;
  bondTag->SetActive(view == SlotView::Plain && !item->relationship.empty());
  statsCard->SetActive(view == SlotView::Stats);
  bondsCard->GetObject().SetActive(view == SlotView::Bonds);
  duyenInfoBtn->SetActive(view == SlotView::Bonds);
  if (view == SlotView::Stats) stats->Show(MainStatsOf(item->attribute));
  if (view == SlotView::Bonds) ShowBondsCard();
}

// The card stands on the pedestal, and hides no more of the hero than its lines need.
void HeroTeamSlot::ShowBondsCard() {
  constexpr float kFoot = -69, kAbove = 8, kBelow = 14;
  FillBondLines(bondLines->GetObject(), *item);
  bondLines->Reposition();
  const float height = bondLines->Height() + kAbove + kBelow;
  bondsCard->size.y = height;
  bondsCard->GetObject().position.y = kFoot + height / 2;
  bondLines->GetObject().position.y = (height - bondLines->size.y) / 2 - kAbove;
}

void HeroTeamSlot::Cheer() {
  // A place that has just opened has no hero yet, so it gets a gold burst and no pop of the face.
  Burst(GetObject(), item ? item->bgColor() : Theme::GetColor("gold"), size.x * 0.6f);
  if (item) PopIn(*face);
  Audio::Play("upgrade");
}

void HeroTeamSlot::SetCaptain(bool isCaptain) {
  // Each reload calls this, so an unchanged state returns early and the badge does not pop again.
  if (!captainSprite || captainSprite->IsActive() == isCaptain) return;
  captainSprite->SetActive(isCaptain);
  if (isCaptain) PopIn(*captainSprite);
}

void HeroTeamSlot::SetView(SlotView newView) {
  view = newView;
  ShowInfo();
}

void HeroTeamSlot::SetMarked(bool isMarked) { mark->SetActive(isMarked); }
