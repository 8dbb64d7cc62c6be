/*
 * Keeps one stack of pieces chosen and describes it in a panel. ReloadData fills the list and
 * finds the choice again, Select moves the mark and shows or hides the panel, and ShowInfo fills
 * it. Whether BagService finds a hero to raise decides both the panel's wording and what
 * mergeClicked does, so the two must ask the same question.
 */
#include "features/heroes/lists/PieceList.h"

#include "core/Notice.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/inventory/bag/BagService.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/Growth.h"
#include "resources/ShortCut.h"
#include "ui/cells/ShowItems.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Chances.h"
#include "ui/growth/Pedestal.h"

REGISTER_LAYOUT(PieceList);

void PieceList::Bind(Binder& b) {
  b.Click("mergeClicked", &PieceList::mergeClicked).Click("checkClicked", &PieceList::checkClicked);
}

void PieceList::OnDisable() {
  // The mark sits on the shared piece, not on its cell, so it would outlast this list if it stayed
  // set.
  if (piece) piece->isSelected = false;
}

void PieceList::ReloadData() {
  const CollectionModel& pieces = CharacterUtil::Instance().GetPieceOrdered();
  ShowItems(*pieceWrapList, pieces.items,
            [this](GridItem& cell) { Select(std::static_pointer_cast<CharacterPiece>(cell.gridItem())); });
  // The choice is matched by charID because a reload may bring other objects. If that stack is
  // used up, the first one takes over, and Select hides the panel when it gets null.
  const auto same = piece ? pieces.GetItemWithId<CharacterPiece>(piece->charID) : nullptr;
  Select(same ? same : std::static_pointer_cast<CharacterPiece>(pieces.GetItemAtIndex(0)));
}

void PieceList::Select(const std::shared_ptr<CharacterPiece>& chosen) {
  piece = chosen;
  SelectOnly(CharacterUtil::Instance().GetPieceOrdered().items);
  const BaseCharacter* hero = piece ? CharacterUtil::GetCharInfoWithID(piece->charID) : nullptr;
  PieceInfo->SetActive(hero);
  if (!hero) return;
  ShowInfo(*hero);
  piece->isSelected = true;  // This comes after ShowInfo, because the panel's own cell shows no mark.
  pieceWrapList->Refresh();
}

void PieceList::ShowGathered(ProgressBar& bar, int pieces, const BaseCharacter& hero) {
  const int needed = PiecesFor(hero);
  // A hero with uCharID below 1 is not owned yet, so the goal is to compose it. For an owned one,
  // 12 pieces of 30 give the star text with both numbers, and a need of 0 gives the text for the
  // highest star.
  const char* goal = hero.uCharID < 1 ? "crew_pieces_to_compose" : needed > 0 ? "crew_pieces_to_star" : "ui_max_sao";
  bar.SetShare(pieces, needed);
  bar.GetObject().GetBelow<Label>()->SetText(Text(goal, pieces, needed));
}

void PieceList::ShowInfo(const BaseCharacter& hero) {
  const auto raised = BagService::HeroToRaise(piece->charID);
  infoGridItem->ShowAlone(piece);
  model->ShowHero(hero.charID, raised ? raised->star : 1);
  model->SetLight(hero.bgColor());
  pieceName->SetText(Text("piece_name", hero.name));
  pieceInfo->SetText(Text(raised ? "crew_pieces_for_star" : "piece_info", hero.name));
  ShowGathered(*gathered, piece->quantity, raised ? *raised : hero);
  ghepManhBtn->SetText(Text(raised ? "up_star_character" : "compose_piece_character"));
  // For a hero still to be composed, this is the same limit that mergeClicked checks, so the
  // button shines just when a press gets past the notice.
  SetShining(ghepManhBtn->GetObject(), raised ? CanStarUp(*raised) : piece->quantity >= hero.requirePieces);
}

void PieceList::mergeClicked() {
  if (const auto hero = BagService::HeroToRaise(piece->charID)) return OpenFeature("UpStar", hero);
  if (piece->quantity < CharacterUtil::GetCharInfoWithID(piece->charID)->requirePieces)
    return ShowNoticePopup(Text(tooFewKey));
  BagService::Instance().ComposeHero(piece, reveal);
}

void PieceList::checkClicked() {
  // The detail screen gets a clone, so the shared record of this hero is not handed out.
  OpenFeature("CharacterDetail", CharacterUtil::GetCharInfoWithID(piece->charID)->Clone());
}
