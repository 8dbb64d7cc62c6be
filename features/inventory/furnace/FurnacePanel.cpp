/*
 * Lets the player fill slots with things, previews what they yield and sends them to be melted.
 * The slots are the only record of the choice: Left subtracts what they hold from the recipe's
 * lists, and Chosen gathers it for the preview and the request. Whoever changes a slot calls
 * UpdateRewards afterwards, since the slot itself tells nobody. The slots stay filled while the
 * server is asked, and Burn empties them once Melt reports success.
 */
#include "features/inventory/furnace/FurnacePanel.h"

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/ParticleView.h"
#include "features/inventory/furnace/FurnaceRules.h"
#include "features/inventory/furnace/FurnaceService.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryUtil.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"
#include "ui/popups/LuyenHoaSliderScene.h"
#include "ui/popups/SelectPopup.h"

void FurnacePanel::Bind(Binder& b) {
  b.Click("LuyenHoa", &FurnacePanel::LuyenHoa);
  b.Handle("AutoAdd", [this](Widget&) { AutoAdd(false); }).Handle("AutoAddManh", [this](Widget&) { AutoAdd(true); });
  b.Handle("DoiDiem", [this](Widget&) { OpenFeature("DoiDiemScene", recipe.type == DoiDiemType::Martial); });
  for (const Ref<LuyenHoaItem>& button : buttons) {
    LuyenHoaItem& slot = *button;
    slot.pressed = [this, &slot] { OpenList(slot); };
    slot.removed = [this, &slot] { Put(slot, nullptr); };
  }
}

void FurnacePanel::OnCreate() {
  CharacterUtil& crew = CharacterUtil::Instance();
  AccessoryUtil& treasures = AccessoryUtil::Instance();
  // Either collection may shrink while things lie in the slots, so a change to heroes, treasures
  // or their pieces has the slots checked again.
  for (Signal<>* changed : {&crew.changed, &crew.piecesChanged, &treasures.changed, &treasures.piecesChanged}) {
    Watch(*this, *changed, [this] { DropWhatIsGone(); });
  }
}

void FurnacePanel::OnEnable() {
  for (const auto& slot : buttons) slot->Set(nullptr);
  materialCount->Show(recipe.type);
  UpdateRewards();
}

// With a stack of 14 pieces and 10 of them in a slot, 4 are left for the other slots, but the list
// opened for that same slot offers 14.
std::vector<ItemPtr> FurnacePanel::Left(bool arePieces, const LuyenHoaItem* forSlot) const {
  std::vector<ItemPtr> left = arePieces ? recipe.pieces() : recipe.whole();
  for (const auto& slot : buttons) {
    const ItemPtr& held = slot->data();
    if (!held || slot.Get() == forSlot || IsPiece(*held) != arePieces) continue;
    const auto same = std::ranges::find(left, held->UItemID(), &IBaseItem::UItemID);
    if (same == left.end()) continue;
    // This lowers the copy that the recipe made, not the player's stack.
    if (arePieces) (*same)->quantity -= held->quantity;
    if (!arePieces || (*same)->quantity < 1) left.erase(same);
  }
  return left;
}

std::vector<ItemPtr> FurnacePanel::Chosen() const {
  std::vector<ItemPtr> chosen;
  for (const auto& slot : buttons) {
    if (slot->data()) chosen.push_back(slot->data());
  }
  return chosen;
}

void FurnacePanel::OpenList(LuyenHoaItem& slot) {
  const auto picked = [this, &slot](ItemPtr thing, PopSelectType) {
    // A whole thing goes straight in. Pieces wait for a count, and until that is confirmed the
    // slot keeps what it had.
    if (!IsPiece(*thing)) return Put(slot, thing);
    const auto counted = [this, &slot, thing](bool finish, int count) {
      if (!finish) return;
      thing->quantity = count;
      Put(slot, thing);
    };
    ChooseCount(thing, IfAlive(this, counted));
  };
  ScreenManager::Instance()->PopUp("SelectPopup", SelectPopupData{.title = {Text(recipe.title), Text("ui_piece")},
                                                                  .items = {Left(false, &slot), Left(true, &slot)},
                                                                  .callback = IfAlive(this, picked)});
}

void FurnacePanel::Put(LuyenHoaItem& slot, ItemPtr thing) {
  slot.Set(std::move(thing));
  UpdateRewards();
}

void FurnacePanel::AutoAdd(bool arePieces) {
  const std::vector<ItemPtr> left = Left(arePieces);
  if (left.empty()) return ShowAlertPopup("", Text(arePieces ? recipe.noPieces : recipe.noWhole));
  // The lists begin with the least valuable, so the empty slots get the cheapest things first. A
  // stack of pieces goes into one slot with all that is left of it.
  auto next = left.begin();
  for (const auto& slot : buttons) {
    if (!slot->data() && next != left.end()) slot->Set(*next++);
  }
  UpdateRewards();
}

// A melt whose answer was lost on the line has taken its things all the same.
void FurnacePanel::DropWhatIsGone() {
  for (const auto& slot : buttons) {
    const ItemPtr held = slot->data();
    if (!held) continue;
    // Slots are judged one by one, each against what the others leave. If two hold 10 and 4 of a
    // stack that has shrunk to 4, the first finds nothing left and is emptied, and the second then
    // finds its 4.
    const bool isThere = std::ranges::any_of(Left(IsPiece(*held), slot.Get()), [&](const ItemPtr& left) {
      return left->UItemID() == held->UItemID() && left->quantity >= held->quantity;
    });
    if (!isThere) Put(*slot, nullptr);
  }
}

void FurnacePanel::UpdateRewards() {
  const std::vector<ItemPtr> chosen = Chosen();
  rewards->SetItems(recipe.yield(chosen));
  SetShining(*meltBtn, !chosen.empty());
}

void FurnacePanel::LuyenHoa() {
  if (Chosen().empty()) return ShowAlertPopup("", Text(recipe.nothingChosen));
  FurnaceService::Instance().Melt(recipe.type, Chosen(), IfAlive(this, [this](int gained) { Burn(gained); }));
}

void FurnacePanel::Burn(int gained) {
  // The sixth slot waits 5 * 0.06 = 0.3 seconds and its flight takes 0.4, which makes 0.7. Change
  // these together with the number of slots and kFlight in ThrowInto. An empty slot uses up its
  // delay too.
  constexpr float kApart = 0.06f, kLastArrives = 0.7f;
  for (float delay = 0; const auto& slot : buttons) slot->ThrowInto(*fire, std::exchange(delay, delay + kApart));
  UpdateRewards();
  Audio::Play("swipe");
  After(kLastArrives, [this, gained] {
    flare->Get<ParticleView>()->Play();
    Burst(*fire, {1, 0.55f, 0.2f, 1}, 260);
    Pulse(*furnace, 1.07f, 0.3f);
    Audio::Play("upgrade");
    materialCount->Show(recipe.type);
    ShowNoticePopup(Text(recipe.received, Grouped(gained)));
  });
}
