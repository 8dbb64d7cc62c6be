// The screen "Equipment": a hero of the team, one of five places, and below them what can be done there. It opens with
// an EquipSceneEnterData or with nothing, and draws everything anew from the stores after each change.

#include "core/Confirm.h"
#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/equipment/EquipSceneEnterData.h"
#include "features/equipment/Outfit.h"
#include "features/equipment/tabs/EquipTab.h"
#include "features/equipment/widgets/EquipInfoUI.h"
#include "features/equipment/widgets/EquipSlotUI.h"
#include "features/equipment/widgets/EquipStage.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/EquipmentHelper.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "resources/ShortCut.h"
#include "ui/cells/HeroSlotUI.h"
#include "ui/effects/Motion.h"

namespace {

// In the order of the layout, and of EquipSceneEnterType.
struct Tab {
  // levelKey finds the player's level that opens the tab in BaseConfig, and notice is the text for
  // a press before that level, with the level filled in.
  std::string_view levelKey, notice;
};
// The index is shared: it also picks the child of tabGrid, the child of tabPanels and the value
// cast from EquipSceneEnterType. A new row must go in at the same place in all of them, and
// kStarTab must follow.
constexpr Tab kTabs[] = {{}, {"AMULETS", "lv_open_amulet"}, {"GEMS", "lv_add_gem"}, {}};
constexpr size_t kEnhanceTab = 0, kStarTab = 3;

int LevelOf(size_t tab) { return BaseConfig::Instance().LevelFeatureByKey(kTabs[tab].levelKey); }
bool IsOpen(size_t tab) { return BaseUser::Instance().level >= LevelOf(tab); }

// That place of the team, if a hero stands there; else the first hero's.
int MannedSlot(int wanted) {
  // The first hero's place need not be 0. With an empty team the answer is 0, which still is a
  // valid index into places.
  if (EquipmentHelper::GetCharacterInPos(wanted)) return wanted;
  const auto team = BaseUser::Instance().myteam.GetItemNotNull();
  return team.empty() ? 0 : team.front()->teamPos;
}

// Looks at empty places alone, so a stronger spare for a place that is filled doesn't light the
// dot.
bool CanFillAPlaceOf(int teamSlot) {
  const EquipmentHelper& store = EquipmentHelper::Instance();
  for (int place = 0; place < EquipmentHelper::nSlotEquip; ++place) {
    const auto pos = static_cast<EquipPos>(place);
    if (!store.GetHeroEquip(teamSlot, pos) && !store.GetFreeEquipsByPos(pos).empty()) return true;
  }
  return false;
}

// Compares which pieces they are, not how strong: the answer is yes only if Best returns the very
// pieces that are worn.
bool WearsTheBest(int teamSlot) {
  return Outfit(teamSlot).Best() == *EquipmentHelper::Instance().GetItemsInTeamSlot(teamSlot);
}

}  // namespace

class EquipHero : public Component {
 public:
  void Show(const std::shared_ptr<BaseCharacter>& hero, bool isChosen) {
    teamSlot = hero->teamPos;
    portrait->SetContent(hero);
    portrait->SetSelection(isChosen);
    captainFlag->SetActive(teamSlot == BaseUser::Instance().captain_pos);
    dot->SetActive(CanFillAPlaceOf(teamSlot));
  }

  // Read by the click handler at the moment of the press, because Show may have given this cell
  // another hero since.
  int teamSlot = 0;

 private:
  Bound<HeroSlotUI> portrait{"portrait"};
  Bound<Object> captainFlag{"captainFlag"}, dot{"dot"};
};
REGISTER_LAYOUT(EquipHero);

class SpareEquip : public Component {
 public:
  void Show(const EquipItem& item, bool isChosen, std::function<void()> pressed) {
    slot->SetContent(&item);
    chosen->SetActive(isChosen);
    lName->SetText(item.name);
    // Show runs again on the same cell whenever the list is drawn, so the handler is added under a
    // fixed owner and name.
    button->clicked.Add(this, std::move(pressed), "choose");
  }

 private:
  Bound<EquipSlotUI> slot{"slot"};
  Bound<Object> chosen{"chosen"};
  Bound<Label> lName{"lName"};
  Bound<Button> button{"button"};
};
REGISTER_LAYOUT(SpareEquip);

// What the player has selected lives in teamSlot, places, tab and chosen; a press changes one of
// them and draws again. Requests go to EquipService, and the screen doesn't change a piece itself:
// the result comes back through the watched stores and the signal `ended`.
class EquipmentController : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;
  void OnHide() override;

 protected:
  void OnCreate() override;

 private:
  // A reference, so that it serves for reading and for writing. It follows teamSlot, which
  // therefore has to be set first.
  EquipPos& Place() { return places[static_cast<size_t>(teamSlot)]; }
  void Refresh();
  void ShowHeroes();
  void CheckContentPanels();
  void ShowTabs(const EquipPtr& worn);
  void UpdateListEquip(const std::vector<EquipPtr>& spare);
  void ShowChosen();
  void OnClickTab(size_t pressed);
  // Needs chosen, which is null until UpdateListEquip has drawn a list of spare pieces.
  void MacNhanh() { EquipService::Instance().Wear(teamSlot, *chosen); }
  void WearBest();
  void GoRa();

  int teamSlot = 0;
  std::array<EquipPos, EquipmentHelper::nSlotHero> places{};  // The place that was chosen last for each hero.
  size_t tab = kEnhanceTab;
  EquipPtr chosen;  // The piece that is selected in the list of spare ones.
  Bound<EquipStage> stage{"stage"};
  Bound<Object> heroViewGo{"heroViewGo"}, HeroPointer{"HeroPointer"}, BtnWearBest{"BtnWearBest"}, tabGrid{"tabGrid"};
  Bound<Object> tabPanels{"tabPanels"}, placeTab{"placeTab"}, upgradePanel{"upgradePanel"}, listPanel{"listPanel"};
  Bound<Object> noneItemPanel{"noneItemPanel"}, RaKhoiButton{"RaKhoiButton"}, DauTruongButton{"DauTruongButton"};
  Bound<EquipInfoUI> currentEquipInfo{"currentEquipInfo"}, equipInfo{"equipInfo"};
  Bound<EquipSlotUI> chosenSlot{"chosenSlot"};
  Bound<StatList> chosenStats{"chosenStats"};
  Bound<RecycleList> itemTable{"itemTable"};
  Bound<Label> placeLb{"placeLb"}, whereLb{"whereLb"};
};
REGISTER_LAYOUT(EquipmentController);

void EquipmentController::Bind(Binder& b) {
  b.Click("MacNhanh", &EquipmentController::MacNhanh).Click("WearBest", &EquipmentController::WearBest);
  b.Click("GoRa", &EquipmentController::GoRa);
  b.Handle("RaKhoi", [](Widget&) { OpenFeature("StoryScene"); });
  b.Handle("DauTruong", [](Widget&) { OpenFeature("PKScene"); });
}

void EquipmentController::OnCreate() {
  ScreenController::OnCreate();
  for (const auto& child : heroViewGo->Children()) {
    // The cell is captured, not a place number, since the heroes are dealt to the cells later, in
    // ShowHeroes.
    child->Get<Widget>()->clicked.Add(this, [this, hero = child->GetBelow<EquipHero>()] {
      teamSlot = hero->teamSlot;
      Refresh();
    });
  }
  for (size_t i = 0; i < std::size(kTabs); ++i) {
    tabGrid->Children()[i]->Get<Toggle>()->changed.Add(this, [this, i](bool isOn) {
      // The toggle that goes off reports a change too; reacting to it would select the tab that is
      // being left.
      if (isOn) OnClickTab(i);
    });
  }
  stage->placePressed.Add(this, [this](EquipPos pos) {
    Place() = pos;
    Refresh();
  });
}

void EquipmentController::OnSet(const ScreenData& data) {
  const auto enter = data.ValueOf<EquipSceneEnterData>();
  teamSlot = MannedSlot(enter.CharPos);
  places = {};
  // Comes after teamSlot and the clearing of places, or it would be written for another hero or
  // wiped. The clamp keeps a bad request within the five places: 7 becomes 4, and -1 becomes 0.
  Place() = static_cast<EquipPos>(std::clamp(enter.EquipPos, 0, EquipmentHelper::nSlotEquip - 1));
  tab = static_cast<size_t>(enter.Type);
  // A caller may ask for a tab that the player's level has not opened yet; the first tab is shown
  // then, without a notice.
  if (!IsOpen(tab)) tab = kEnhanceTab;

  EquipmentHelper::Instance().LoadEquipInBag();
  Watch(*this, InventoryUtil::Instance().changed, [this] { Refresh(); });
  Watch(*this, CharacterUtil::Instance().changed, [this] { Refresh(); });
  const auto play = [this](EquipOutcome outcome, EquipPos pos) {
    // A reply can arrive after the screen has been left. Otherwise the refresh goes first, so that
    // the effect plays over the new state.
    if (!IsActive()) return;
    Refresh();
    stage->Play(outcome, pos);
  };
  EquipService::Instance().ended.Add(this, play, "play");
  Refresh();
}

// Silver and the player's level may have changed on a screen above.
void EquipmentController::OnFocus(bool isFocus) {
  if (isFocus) Refresh();
}

void EquipmentController::OnHide() {
  EquipmentHelper::Instance().CallAndUnsetDirty([] { BaseUser::Instance().UpdateMyTeam(); });
  EquipmentHelper::Instance().PostNotify();
}

// ShowHeroes has to be first: it may move teamSlot to another hero, and the two other steps read
// it.
void EquipmentController::Refresh() {
  ShowHeroes();
  CheckContentPanels();
  SetShining(*BtnWearBest, !WearsTheBest(teamSlot));
}

void EquipmentController::ShowHeroes() {
  const auto team = BaseUser::Instance().myteam.GetItemNotNull();
  // The chosen hero may have left the team since the last drawing.
  teamSlot = MannedSlot(teamSlot);
  for (size_t i = 0; i < heroViewGo->Children().size(); ++i) {
    Object& cell = *heroViewGo->Children()[i];
    cell.SetActive(i < team.size());
    if (i >= team.size()) continue;
    // Compares places, not indices, as the team may have gaps: with heroes on places 0 and 2, the
    // second cell stands for place 2.
    const bool isChosen = team[i]->teamPos == teamSlot;
    cell.GetBelow<EquipHero>()->Show(team[i], isChosen);
    if (!isChosen) continue;
    MoveXTo(*HeroPointer, cell.position.x, 0.25f).By(Ease::OutSine);
    stage->Show(*team[i], Place());
  }
}

// Shows one of three states: a worn piece with its tabs, an empty place with a list of spares, or
// an empty place with the way to win a piece.
void EquipmentController::CheckContentPanels() {
  const EquipPtr worn = EquipmentHelper::Instance().GetHeroEquip(teamSlot, Place());
  const std::vector<EquipPtr> spare = EquipService::Spare(teamSlot, Place());
  upgradePanel->SetActive(worn != nullptr);
  placeTab->SetActive(!worn);
  listPanel->SetActive(!worn && !spare.empty());
  noneItemPanel->SetActive(!worn && spare.empty());
  if (worn) return ShowTabs(worn);

  // A blank item that exists only to ask for the name of the place.
  EquipItem missing;
  missing.pos = Place();
  placeLb->SetText(missing.GetPosString());
  const bool isWonInArena = Place() == EquipPos::shoes;
  whereLb->SetText(Text(isWonInArena ? "gear_none_arena" : "gear_none_story"));
  RaKhoiButton->SetActive(!isWonInArena);
  DauTruongButton->SetActive(isWonInArena);
  if (!spare.empty()) UpdateListEquip(spare);
}

void EquipmentController::ShowTabs(const EquipPtr& worn) {
  currentEquipInfo->SetContent(*worn);
  tabGrid->Children()[kStarTab]->SetActive(BaseConfig::Instance().configFeatureGame.upstarLegendItem != 0);
  for (size_t i = 0; i < std::size(kTabs); ++i) {
    Object& button = *tabGrid->Children()[i];
    // Set quietly, because a reported change would run OnClickTab and start this drawing again
    // from within.
    button.Get<Toggle>()->SetQuietly(i == tab);
    if (Object* lock = button.Child("lock")) lock->SetActive(!IsOpen(i));
    tabPanels->Children()[i]->SetActive(i == tab);
  }
  // Just the open panel gets the piece; another one is filled when its tab is chosen.
  tabPanels->Children()[tab]->Get<EquipTab>()->Show(worn);
}

// The piece itself, and what it would make of the hero.
void EquipmentController::ShowChosen() {
  equipInfo->SetContent(*chosen);
  chosenSlot->SetContent(chosen.get());
  const Outfit outfit(teamSlot);
  // Runs only while the place is empty, so null describes the hero as he is now.
  const CharacterAttribute now = outfit.StatsWith(Place(), nullptr), then = outfit.StatsWith(Place(), chosen);
  std::vector<StatChange> changes;
  const std::vector<StatChange> after = StatsOfHero(then.Force(), then);
  // Both lists hold their values in `before` and are paired by index, so StatsOfHero must give the
  // same stats in the same order for both. If HP is 500 now and 620 then, the row becomes 500 to
  // 620; a stat that stays equal is dropped.
  for (size_t i = 0; StatChange & stat : StatsOfHero(now.Force(), now)) {
    stat.after = after[i++].before;
    if (stat.after != stat.before) changes.push_back(std::move(stat));
  }
  chosenStats->Show(std::move(changes));
}

// Expects at least one spare piece. The choice outlives a refresh as long as that piece is still
// in the list; else the first one, which adds most force, takes over.
void EquipmentController::UpdateListEquip(const std::vector<EquipPtr>& spare) {
  const bool isAnotherList = std::ranges::find(spare, chosen) == spare.end();
  if (isAnotherList) chosen = spare.front();
  ShowChosen();
  itemTable->Fill(spare, [this](SpareEquip& cell, const EquipPtr& item) {
    cell.Show(*item, item == chosen, [this, item] {
      chosen = item;
      ShowChosen();
      // The other cells have to be drawn too, or the mark would stay on the piece chosen before.
      itemTable->Refresh();
    });
  });
  // A list that still holds the chosen piece is not reset, so a refresh from elsewhere doesn't
  // move it under the player's finger.
  if (isAnotherList) itemTable->Reset();
}

void EquipmentController::OnClickTab(size_t pressed) {
  if (IsOpen(pressed)) tab = pressed;
  else ShowNoticePopup(Text(kTabs[pressed].notice, LevelOf(pressed)));
  // Needed after a refusal as well: the press has already switched the toggle on, and ShowTabs
  // puts it back to the open tab.
  CheckContentPanels();
}

void EquipmentController::WearBest() {
  if (WearsTheBest(teamSlot)) return ShowNoticePopup(Text("gear_nothing_better"));
  EquipService::Instance().WearBest(teamSlot);
}

void EquipmentController::GoRa() {
  // A piece that is taken off goes into the bag, so with a full bag nothing is sent, and the
  // player is offered the inventory instead.
  if (!EquipmentHelper::CheckBagFull()) return EquipService::Instance().TakeOff(teamSlot, Place());
  Confirm(Text("equip_bag_full_unwear"), [] { OpenFeature("InventoryScene"); });
}
