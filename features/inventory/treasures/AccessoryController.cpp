// Treasures and their pieces in two tabs.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/RecycleList.h"
#include "features/inventory/treasures/AccessRowItem.h"
#include "model/items/AccessoryUtil.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/cells/AccessGridItem.h"
#include "ui/cells/ShowItems.h"
#include "ui/widgets/TabBar.h"

// Both tab bars and both watchers end in Reload, which reads the tabs afresh and fills only the
// list that is visible.
class AccessoryController : public ScreenController {
 public:
  void Bind(Binder&) override {
    for (TabBar* bar : {tabParent.Get(), tabAcces.Get()}) {
      // A change of tab also resets the list of treasures. The watchers call Reload alone.
      bar->changed.Add(this, [this](int) {
        Reload();
        accessWrapList->Reset();
      });
    }
  }

  void OnSet(const ScreenData&) override {
    Watch(*this, AccessoryUtil::Instance().changed, [this] { Reload(); });
    Watch(*this, AccessoryUtil::Instance().piecesChanged, [this] { Reload(); });
    tabParent->Show({Text("ui_bao_vat"), Text("ui_piece")});
    // The current index is handed back, so the filter stays as it was when the screen is set
    // again.
    tabAcces->Show({Text("ui_tat_ca"), Text("treasure_worn"), Text("treasure_unworn")}, tabAcces->Index());
    Reload();
  }

 private:
  // The values are compared with tabAcces->Index(), so they must follow the order of its titles in
  // OnSet.
  enum Filter { All, Worn, Unworn };

  void Reload() {
    const bool showsPieces = tabParent->Index() == 1;
    accesTab->SetActive(!showsPieces);
    accesPieceGrid->GetObject().SetActive(showsPieces);
    showsPieces ? ShowAccessoryPieces() : ShowAccessories();
  }

  void ShowAccessories() {
    auto listed = BaseUser::Instance().accessories.ConvertType<AccessoryItem>();
    // Worn treasures move to the front, and each group keeps its order. If b and d are worn, a b c
    // d becomes b d a c, and firstUnworn points to a. Worn then drops a and c, Unworn drops b and
    // d, and All keeps the four with the worn ones first. At most one erase runs, so the iterator
    // is still valid when it is used.
    const auto firstUnworn = std::ranges::stable_partition(listed, &AccessoryItem::IsWorn).begin();
    if (tabAcces->Index() == Worn) listed.erase(firstUnworn, listed.end());
    if (tabAcces->Index() == Unworn) listed.erase(listed.begin(), firstUnworn);
    accessWrapList->Fill(listed, [](AccessRowItem& row, const TreasurePtr& one) { row.SetData(one); });
  }

  void ShowAccessoryPieces() {
    accesPieceGrid->Fill(BaseUser::Instance().accessories_pieces.items, [](AccessoryPieceUI& cell, const ItemPtr& one) {
      cell.SetContent(one);
      // The lambda captures nothing and takes the piece from the call, so it doesn't matter which
      // piece the cell showed before.
      cell.callback = [](const auto& piece, const auto&) { OpenFeature("AccessoryPieceComposePopup", piece); };
    });
  }

  Bound<TabBar> tabParent{"tabParent"}, tabAcces{"tabAcces"};
  Bound<Object> accesTab{"accesTab"};
  Bound<RecycleList> accessWrapList{"accessWrapList"}, accesPieceGrid{"accesPieceGrid"};
};
REGISTER_LAYOUT(AccessoryController);
