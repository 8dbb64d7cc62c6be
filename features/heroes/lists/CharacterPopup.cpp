// Shows one hero of the bench or one stack of pieces at a time. It opens with a PopupData.

#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/heroes/CrewService.h"
#include "features/heroes/detail/HeroSheet.h"
#include "features/heroes/lists/PieceList.h"
#include "features/heroes/lists/PopupData.h"
#include "features/progression/TrainingService.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/Growth.h"
#include "model/player/BaseUser.h"
#include "ui/growth/ExpBar.h"
#include "ui/growth/Pedestal.h"
#include "ui/widgets/UIStarGrid.h"

// Turn picks the item from the player's lists and Show draws it. For a stack of pieces both
// `pieceItem` and `characterItem` are set, for a hero of the bench only the latter, and the
// buttons depend on that difference.
class CharacterPopup : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("onPrevItem", [this](Widget&) { Turn(-1); });
    b.Handle("onNextItem", [this](Widget&) { Turn(1); });
    b.Handle("mergePieceCallback", [this](Widget&) { Compose(); });
    b.Handle("upgradeStarCallback", [this](Widget&) { UpStar(); });
  }

  void OnSet(const ScreenData& data) override {
    popupData = data.ValueOf<PopupData>();
    sheet->HidePopup();
    Turn(0);
    // Heroes and pieces signal their changes separately, and either can alter what is shown. A
    // turn by 0 reads the list again and stays at the same index if that still exists.
    for (Signal<>* changed : {&CharacterUtil::Instance().changed, &CharacterUtil::Instance().piecesChanged})
      Watch(*this, *changed, [this] { Turn(0); });
  }

 private:
  void Turn(int step) {
    const BaseUser& user = BaseUser::Instance();
    const CollectionModel& list = popupData.popupType == PopupType::piece ? user.character_pieces : user.characterUnUse;
    int& index = popupData.itemIndex;
    // In a list of five, a step on from index 4 stays at 4. If the last item vanishes, 4 becomes
    // 3. An empty list gives min(0, -1) and then 0, which std::clamp couldn't do, as its upper
    // bound must not lie below the lower one.
    index = std::max(0, std::min(index + step, list.Count() - 1));
    prevBtn->SetActive(index > 0);
    nextBtn->SetActive(index < list.Count() - 1);

    const ItemPtr item = list.GetItemAtIndex(index);
    pieceItem = std::dynamic_pointer_cast<CharacterPiece>(item);
    // Either cast gives null for a missing item, and then the page makes way for the label for an
    // empty list.
    characterItem = pieceItem ? HeroOf(*pieceItem) : std::dynamic_pointer_cast<BaseCharacter>(item);
    page->SetActive(characterItem != nullptr);
    page->position.y = pieceItem ? 0 : -36;  // a hero of the bench has no button below
    emptyLb->SetActive(!characterItem);
    if (characterItem) Show(*characterItem);
  }

  // Pieces show the player's own hero if there is one, the last of them if there are several.
  // Otherwise a clone of the template stands in, or null if the id has no template.
  static std::shared_ptr<BaseCharacter> HeroOf(const CharacterPiece& piece) {
    const auto owned = BaseUser::Instance().characters.GetItemsWithId<BaseCharacter>(piece.charID);
    if (!owned.empty()) return owned.back();
    const BaseCharacter* source = CharacterUtil::GetCharInfoWithID(piece.charID);
    return source ? source->Clone() : nullptr;
  }

  void Show(const BaseCharacter& hero) {
    const bool isOwned = hero.uCharID > 0;
    nameLb->SetText(hero.name);
    model->ShowHero(hero);
    sheet->SetData(characterItem);
    stars->SetStar(hero.star, hero.maxStar);
    expBar->GetObject().SetActive(isOwned);
    figure->position.y = isOwned ? 0 : -20;  // nearer to the sheet, where the bar would be
    // The bar asks for the experience that leads out of a level, which is stored under the next
    // one: for level 9 it takes LevelToExp(10).
    expBar->Show(hero.level, hero.currentExp, [](int level) { return CharacterUtil::LevelToExp(level + 1); });

    const bool suffices = HasEnoughPieces();
    const bool hasNextStar = !HasTopStar(hero);
    gathered->GetObject().SetActive(pieceItem != nullptr);
    if (pieceItem) PieceList::ShowGathered(*gathered, pieceItem->quantity, hero);
    // At most one of the two buttons shows: pieces of a hero not yet owned can be merged, and
    // pieces of an owned one raise its stars. A hero of the bench gets neither.
    mergeBtn->GetObject().SetActive(pieceItem && !isOwned);
    mergeBtn->SetInteractable(suffices);
    upgradeStarBtn->GetObject().SetActive(pieceItem && isOwned);
    // At the top star the button stays visible but can't be pressed, however many pieces there
    // are, and its text says why.
    upgradeStarBtn->SetInteractable(suffices && hasNextStar);
    upgradeStarBtn->SetText(Text(hasNextStar ? "ui_tang_sao" : "ui_max_sao"));
  }

  // False for a hero of the bench, as there is no stack to count. Exactly the price is enough: at
  // a price of 30, 30 pieces pass and 29 don't.
  bool HasEnoughPieces() const { return pieceItem && pieceItem->quantity >= PiecesFor(*characterItem); }

  // Nothing is redrawn here. That is left to the signals watched in OnSet.
  void Compose() {
    if (!HasEnoughPieces()) return ShowAlertPopup("", Text("ui_msg_chua_du_manh_thuyen_vien_ghep"));
    CrewService::Instance().Compose(pieceItem->charID);
  }

  void UpStar() {
    if (!HasEnoughPieces()) return ShowAlertPopup("", Text("ui_msg_chua_du_manh_thuyen_vien_tang_sao"));
    // The callback captures nothing of this popup, so it can run after the popup has closed.
    TrainingService::Instance().UpStar(
        characterItem, [](const BaseCharacter&) { ShowGoodNews(Text("ui_msg_thuyen_vien_da_tang_sao")); });
  }

  PopupData popupData;
  std::shared_ptr<BaseCharacter> characterItem;
  std::shared_ptr<CharacterPiece> pieceItem;
  Bound<Object> page{"page"}, figure{"figure"}, emptyLb{"emptyLb"}, prevBtn{"prevBtn"}, nextBtn{"nextBtn"};
  Bound<Pedestal> model{"model"};
  Bound<Label> nameLb{"nameLb"};
  Bound<HeroSheet> sheet{"sheet"};
  Bound<UIStarGrid> stars{"InfoStars"};
  Bound<ExpBar> expBar{"expProgressBar"};
  Bound<ProgressBar> gathered{"gathered"};
  Bound<Button> upgradeStarBtn{"UpgradeStarBtn"}, mergeBtn{"MergeBtn"};
};
REGISTER_LAYOUT(CharacterPopup);
