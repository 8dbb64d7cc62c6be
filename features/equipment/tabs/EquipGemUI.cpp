// The sockets of a piece above the gems of the bag. A press on a gem offers what can be done with it.

#include "core/Notice.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/equipment/tabs/EquipTab.h"
#include "model/items/EquipmentHelper.h"
#include "model/items/GiftItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "resources/TextureManager.h"
#include "ui/DHelper.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/tooltips/PopupMenu.h"

using GemPtr = std::shared_ptr<GemItem>;

class EquipGemItemUI : public Component {
 public:
  // The next gem goes to the target: one that shows there is only tried on.
  void Show(int socket, bool isOpen, const GemItem* gem, bool isTarget) {
    lock->SetActive(!isOpen);
    chosen->SetActive(isTarget);
    gemImage->GetObject().SetActive(gem);
    // Set on every call, as the same socket can be a target now and hold a real gem later.
    gemImage->GetObject().alpha = isTarget ? 0.55f : 1;
    if (gem) TextureManager::Instance().ShowItemImage(*gemImage, gem);
    // A locked socket is named by its place counted from one: socket 2 takes the text
    // "gem_number_3".
    caption->SetText(gem      ? gem->GetValueAsString()
                     : isOpen ? Text("gear_empty_socket")
                              : Text(fmt::format("gem_number_{}", socket + 1)));
  }

 private:
  Bound<Picture> gemImage{"gemImage"};
  Bound<Object> lock{"lock"}, chosen{"chosen"};
  Bound<Label> caption{"caption"};
};
REGISTER_LAYOUT(EquipGemItemUI);

// One gem of the bag. Cells are used again for other gems, so SetContent sets the colours and the
// alpha in both cases, dimmed or not.
class GemItemUI : public Component {
 public:
  void Bind(Binder& b) override {
    b.Handle("Choose", [this](Widget&) { callback(); });
  }

  void SetContent(const GemItem& gem, bool isDimmed, std::function<void()> pressed) {
    callback = std::move(pressed);
    tTex->SetData({GiftItemType::Gem, gem.itemId, 1});
    tTex->color = isDimmed ? Color{0.4f, 0.4f, 0.4f, 1} : Color();
    lName->SetText(gem.name);
    lValue->SetText(gem.GetValueAsString());
    lValue->GetObject().alpha = lName->GetObject().alpha = isDimmed ? 0.5f : 1;
    lQuantity->SetText("x" + CountText(gem.quantity));
  }

 private:
  std::function<void()> callback;
  Bound<RecruitGiftItem> tTex{"tTex"};
  Bound<Label> lName{"lName"}, lValue{"lValue"}, lQuantity{"lQuantity"};
};
REGISTER_LAYOUT(GemItemUI);

// Two things are remembered between presses: the socket pressed last and the gem being tried on.
// TargetSocket turns the first into the socket that the next gem goes to, and ShowSockets draws
// the second there. Nothing is put in or taken out here directly; the menu entries send requests.
class EquipGemUI : public EquipTab {
 protected:
  void OnCreate() override;

 private:
  void UpdateContent(bool isSameItem) override;
  void ShowSockets();
  int OpenedSlots() const { return EquipmentHelper::CalcOpenedGemsByAmulet(item->amulet.get()); }
  int TargetSocket() const;  // -1 for none
  // A piece takes one gem of a type, so gems of a type it already has are dimmed and can't be put
  // in.
  bool HoldsKindOf(const GemItem& gem) const { return item && item->HasGemOf(gem.type); }
  PopupMenuButtonData ComposeEntry(const GemPtr& gem, const EquipPtr& holder) const;
  void OnChooseTableItem(const GemPtr& gem, Object& cell);
  void OnAddedGemSlotClick(Object& socket);
  void OnBtnAddGem(const GemItem& gem);

  int currentSlot = 0;
  GemPtr triedOn;  // The gem whose menu is open.
  Bound<Object> goAddedGems{"goAddedGems"};
  Bound<RecycleList> grid{"grid"};
  Bound<PopupMenu> popupMenu{"popupMenu"};
};
REGISTER_LAYOUT(EquipGemUI);

void EquipGemUI::OnCreate() {
  for (const auto& child : goAddedGems->Children()) {
    child->Get<Widget>()->clicked.Add(this, [this, socket = child.get()] { OnAddedGemSlotClick(*socket); });
  }
  popupMenu->restrictWidget = grid.Get();  // the sockets and the tabs stay in sight
  // However the menu closes, the gem that was tried on leaves its socket. There may be no piece by
  // then, so `item` is checked.
  popupMenu->OnHide = [this] {
    triedOn = nullptr;
    if (item) ShowSockets();
  };
}

void EquipGemUI::UpdateContent(bool isSameItem) {
  if (!isSameItem) {
    currentSlot = 0;
    triedOn = nullptr;
  }
  ShowSockets();
  auto gems = BaseUser::Instance().bag.ConvertType<GemItem>();
  // Type first, then id, so gems of a type stand together and keep their order between refreshes.
  std::ranges::sort(gems, {}, [](const GemPtr& gem) { return std::pair(gem->type, gem->itemId); });
  if (static_cast<int>(gems.size()) != grid->Count()) popupMenu->Hide();  // or it would stand beside another gem
  grid->Fill(gems, [this](GemItemUI& cell, const GemPtr& gem) {
    cell.SetContent(*gem, HoldsKindOf(*gem), [this, gem, &cell] { OnChooseTableItem(gem, cell.GetObject()); });
  });
  // The list goes back to its start for another piece only; after a change to the same piece the
  // player keeps the place.
  if (!isSameItem) grid->Reset();
}

void EquipGemUI::ShowSockets() {
  for (const auto& child : goAddedGems->Children()) {
    const int socket = child->Index();
    const bool isTarget = socket == TargetSocket();
    // With maxGemSlot 4 and two opened, sockets 0 and 1 are open, 2 and 3 show a lock, and any
    // further ones are hidden.
    child->SetActive(socket < BaseConfig::Instance().maxGemSlot);
    child->GetBelow<EquipGemItemUI>()->Show(socket, socket < OpenedSlots(),
                                            (isTarget ? triedOn : item->GetGem(socket)).get(), isTarget);
  }
}

// The socket that was pressed last, if it can take a gem; else the first that can.
int EquipGemUI::TargetSocket() const {
  // With three sockets opened and a gem in socket 0 only, a press on 0 makes socket 1 the target,
  // while a press on 2 keeps 2.
  const auto isFree = [this](int socket) { return socket < OpenedSlots() && !item->HasGem(socket); };
  if (isFree(currentSlot)) return currentSlot;
  for (int socket = 0; socket < EquipItem::sockets; ++socket) {
    if (isFree(socket)) return socket;
  }
  return -1;
}

// A gem in a socket counts among those that make the next.
PopupMenuButtonData EquipGemUI::ComposeEntry(const GemPtr& gem, const EquipPtr& holder) const {
  const DataManager& tables = DataManager::Instance();
  // `holder` is the piece that the gem sits in, or null for a gem of the bag. The table lookup
  // counts the bag, so the one in the socket is added.
  const int owned = tables.GetItemQuantity(gem->itemId, GiftItemType::Gem) + (holder ? 1 : 0);
  PopupMenuButtonData entry{.name = Text("ui_ghep"), .style = "small_gold"};
  if (owned >= GemItem::kGemsToCompose && !tables.IsGemMaxCompose(gem->type, gem->pos)) {
    // An entry without OnClick still shows, but has nothing to do. The captured pointers keep gem
    // and piece alive as long as the menu.
    entry.OnClick = [gem, holder] { EquipService::Instance().RequestComposeGems(*gem, holder.get()); };
  }
  return entry;
}

void EquipGemUI::OnChooseTableItem(const GemPtr& gem, Object& cell) {
  PopupMenuButtonData set{.name = Text("ui_lap"), .style = "small_green"};
  if (!HoldsKindOf(*gem)) set.OnClick = [this, gem] { OnBtnAddGem(*gem); };
  popupMenu->Show({ComposeEntry(gem, nullptr), set}, cell);
  // Set after Show: if showing the menu closes an earlier one, OnHide clears triedOn, and the new
  // gem would be lost.
  triedOn = set.OnClick ? gem : nullptr;
  ShowSockets();
}

void EquipGemUI::OnAddedGemSlotClick(Object& socket) {
  // Remembered even when the socket is full: once its gem is taken out, it is the target.
  currentSlot = socket.Index();
  ShowSockets();
  const GemPtr gem = item->GetGem(currentSlot);
  if (!gem) return;
  // The piece is captured at the press, so the entry acts on it even if the tab has moved on to
  // another.
  const auto takeOut = [gem, holder = item] { EquipService::Instance().RequestRemoveGemToEquipItem(*holder, *gem); };
  popupMenu->Show({ComposeEntry(gem, item), {Text("ui_go"), takeOut, "small_red"}}, socket);
}

void EquipGemUI::OnBtnAddGem(const GemItem& gem) {
  const int socket = TargetSocket();
  // No target has two causes: no socket is open yet, or all the open ones are full.
  if (socket < 0) return ShowAlertPopup("", Text(OpenedSlots() < 1 ? "equip_gemSlotRequire" : "equip_gemSlotMax"));
  EquipService::Instance().RequestAddGemToEquipItem(*item, gem, socket);
}
