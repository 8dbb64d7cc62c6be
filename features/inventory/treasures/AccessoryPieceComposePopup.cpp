// Pieces of a treasure, and whether they suffice. It opens with a std::shared_ptr<AccessoryItemPiece>.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/inventory/treasures/TreasureService.h"
#include "features/inventory/treasures/TreasureStand.h"
#include "model/tables/DataManager.h"

class AccessoryPieceComposePopup : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("OnBtnClick", &AccessoryPieceComposePopup::OnBtnClick); }

  void OnSet(const ScreenData& data) override {
    piece = data.ValueOf<std::shared_ptr<AccessoryItemPiece>>();
    const AccessoryItem* treasure = piece ? DataManager::Instance().GetAccessoryById(piece->acessID) : nullptr;
    // Null data and a piece whose treasure is not in the table both count as too few, so the
    // button is switched off before the early return below. If 30 pieces are required, 30 suffice
    // and 29 do not.
    const bool isEnough = treasure && piece->quantity >= treasure->requirePieces;
    btnGhep->SetInteractable(isEnough);
    if (!treasure) return;
    stand->Show(*treasure);
    lName->SetText(Text("ui_manh", piece->name));
    // A number that falls short is wrapped in an orange colour tag, and it goes into the sentence
    // with the tag around it.
    const std::string owned = isEnough ? Grouped(piece->quantity) : fmt::format("[FF8000]{}[-]", piece->quantity);
    lQuantity->SetText(Text("treasure_pieces", owned, treasure->requirePieces));
    lNotify->SetText(Text(isEnough ? "treasure_pieces_enough" : "treasure_pieces_short"));
    lNotify->SetStyle(Theme::GetText(isEnough ? "green" : "red"));
  }

 private:
  void OnBtnClick() {
    if (!piece) return;
    OnCloseBtnTapped();
    // The exchange empties piece, so a second press stops at the check above and one opening
    // composes once at most. The returned pointer lives until the end of this statement, which
    // keeps the piece alive during the call but not beyond it.
    TreasureService::Instance().ComposeWithoutShow(*std::exchange(piece, nullptr));
  }

  std::shared_ptr<AccessoryItemPiece> piece;
  Bound<TreasureStand> stand{"stand"};
  Bound<Label> lName{"lName"}, lQuantity{"lQuantity"}, lNotify{"lNotify"};
  Bound<Button> btnGhep{"btnGhep"};
};
REGISTER_LAYOUT(AccessoryPieceComposePopup);
