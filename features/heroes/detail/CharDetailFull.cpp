/*
 * Fills the part of the page that belongs to an owned hero and guards the ways from it to the
 * equipment and treasure screens. SetData stores the hero first, because TeamSlot and the update
 * methods read it from there. Equipment and amulets are looked up by team slot, treasures by the
 * hero's own id. Taps that lead to another screen pass CheckFights before it opens.
 */
#include "features/heroes/detail/CharDetailFull.h"

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/equipment/EquipSceneEnterData.h"
#include "features/heroes/detail/AccessPieceItem.h"
#include "features/heroes/detail/AmuletInfo.h"
#include "features/heroes/detail/EquipGridItem.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/AmuletItem.h"
#include "model/items/EquipmentHelper.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(CharDetailFull);

void CharDetailFull::Bind(Binder& b) {
  b.Click("LinhClicked", &CharDetailFull::LinhClicked);
  b.Handle("BaoClicked", [this](Widget&) { ShowView(false); });
  b.Handle("OnEquipClick",
           [this](Widget& cell) { OpenEquipment(cell.GetObject().Index(), EquipSceneEnterType::ComposeUI); });
}

// Needs a hero from SetData. `teamPos` counts only if the hero is found in the user's team, and
// the slot is worked out anew on each call, so a change of the team shows at once.
int CharDetailFull::TeamSlot() const {
  return CharacterUtil::CharExistInCollection(BaseUser::Instance().myteam, *item, true) ? item->teamPos : -1;
}

// A failed check shows the notice, so this belongs in replies to a tap. Code that only draws asks
// TeamSlot instead.
bool CharDetailFull::CheckFights() const {
  if (TeamSlot() < 0) ShowNoticePopup(Text("msg_tv_chua_ra_tran"));
  return TeamSlot() >= 0;
}

void CharDetailFull::SetData(const std::shared_ptr<BaseCharacter>& hero) {
  // Compares the old hero with the new one, so it must stand before `item` is replaced. A refresh
  // of the same hero keeps the amulets open, while another hero starts with the equipment.
  const bool staysOnAmulets = item && item->uCharID == hero->uCharID && LinhObj->GetObject().IsActive();
  item = hero;
  CountTo(*forceLb, item->force);
  UpdateEquipItem();
  UpdatePieceItem();
  ShowView(staysOnAmulets && !AmuletInfo::WornAt(TeamSlot()).empty());
}

void CharDetailFull::UpdateEquipItem() {
  const EquipmentHelper& equipment = EquipmentHelper::Instance();
  for (const auto& cell : equipGird->Children()) {
    // The index of a cell is taken as its EquipPos, so the order of the cells in the layout must
    // follow that enum.
    const auto pos = static_cast<EquipPos>(cell->Index());
    EquipGridItem& place = *cell->GetBelow<EquipGridItem>();
    place.SetData(equipment.GetHeroEquip(TeamSlot(), pos).get());
    place.SetOffered(TeamSlot() >= 0 && !equipment.GetFreeEquipsByPos(pos).empty());
  }
}

void CharDetailFull::UpdatePieceItem() {
  const auto worn = AccessoryUtil::GetAccessoryByUCharId(item->uCharID);
  const bool hasSpare = TeamSlot() >= 0 && AccessoryUtil::Instance().GetAccessWithoutExp().Count() > 0;
  const auto& stars = item->accessoryStarReqs;
  // Worn treasures fill the places from the front. With two worn and four places, places 0 and 1
  // get them and 2 and 3 get null. A place beyond the list of star requirements gets no
  // requirement.
  for (size_t i = 0; i < accessPieceGrid->Children().size(); ++i) {
    AccessPieceItem& place = *accessPieceGrid->Children()[i]->Get<AccessPieceItem>();
    place.SetData(i < worn.size() ? worn[i].get() : nullptr, item->star,
                  i < stars.size() ? std::optional(stars[i]) : std::nullopt);
    place.SetOffered(hasSpare);
    place.pressed = [this, &place] { OnPieceClick(place); };
  }
}

void CharDetailFull::ShowView(bool isAmulets) {
  BaoObj->SetActive(!isAmulets);
  LinhObj->GetObject().SetActive(isAmulets);
  LinhBtn->SetActive(!isAmulets && TeamSlot() >= 0);
  BaoBtn->SetActive(isAmulets);
  if (isAmulets) LinhObj->SetData(AmuletInfo::WornAt(TeamSlot()));
}

void CharDetailFull::LinhClicked() {
  if (!AmuletInfo::WornAt(TeamSlot()).empty()) return ShowView(true);
  if (const int level = BaseConfig::Instance().LevelFeatureByKey("AMULETS"); BaseUser::Instance().level < level)
    return ShowNoticePopup(Text("lv_open_amulet", level));
  // The answer can come after this component is gone, so IfAlive guards the callback.
  Confirm(Text("msg_chua_co_phu_linh"), IfAlive(this, [this] { OpenEquipment(0, EquipSceneEnterType::AmuletUI); }));
}

void CharDetailFull::KhamClicked() { OpenEquipment(0, EquipSceneEnterType::GemUI); }

// A worn piece counts if it has fewer gems than its amulet opens sockets and the bag holds a gem
// of a type it lacks. With one of two sockets filled by type 1, a bag of type 1 gems alone gives
// false.
bool CharDetailFull::CanSetGem() const {
  const auto* worn = EquipmentHelper::Instance().GetItemsInTeamSlot(TeamSlot());
  if (!worn) return false;
  const auto gems = BaseUser::Instance().bag.ConvertType<GemItem>();
  return std::ranges::any_of(*worn, [&](const auto& equip) {
    const bool hasRoom = equip && equip->CountGems() < EquipmentHelper::CalcOpenedGemsByAmulet(equip->amulet.get());
    return hasRoom && std::ranges::any_of(gems, [&](const auto& gem) { return !equip->HasGemOf(gem->type); });
  });
}

// The team comes first: a hero outside it gets that notice even where the place has a refusal of
// its own.
void CharDetailFull::OnPieceClick(const AccessPieceItem& place) {
  if (!CheckFights()) return;
  if (place.refusal) return ShowNoticePopup(Text(place.refusal));
  OpenFeature("AccessoryScene");
}

void CharDetailFull::OpenEquipment(int equipPos, EquipSceneEnterType tab) {
  if (CheckFights()) OpenFeature("Equipment", EquipSceneEnterData{TeamSlot(), equipPos, tab});
}
