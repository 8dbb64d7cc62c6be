#include "features/heroes/lists/PieceList.h"

#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/inventory/bag/BagService.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(PieceList);

void PieceList::Bind(Binder& b) {
  b("pieceWrapList", pieceWrapList)("PieceInfo", PieceInfo)("infoGridItem", infoGridItem)("MergePiece", ghepManhBtn);
  b("pieceName", pieceName)("pieceInfo", pieceInfo);
  b.Click("mergeClicked", &PieceList::mergeClicked).Click("checkClicked", &PieceList::checkClicked);
}

void PieceList::OnDisable() {
  if (piece) piece->isSelected = false;
}

void PieceList::ReloadData() {
  const CollectionModel& pieces = CharacterUtil::Instance().GetPieceOrdered();
  ShowItems(*pieceWrapList, pieces.items,
            [this](GridItem& cell) { Select(std::static_pointer_cast<CharacterPiece>(cell.gridItem())); });
  const auto same = piece ? pieces.GetItemWithId<CharacterPiece>(piece->charID) : nullptr;
  Select(same ? same : std::static_pointer_cast<CharacterPiece>(pieces.GetItemAtIndex(0)));
}

void PieceList::Select(const std::shared_ptr<CharacterPiece>& chosen) {
  piece = chosen;
  SelectOnly(CharacterUtil::Instance().GetPieceOrdered().items);
  const BaseCharacter* hero = piece ? CharacterUtil::GetCharInfoWithID(piece->charID) : nullptr;
  PieceInfo->SetActive(hero);
  if (!hero) return;
  infoGridItem->ShowAlone(piece);
  pieceName->SetText(Text("piece_name", hero->name));
  pieceInfo->SetText(Text("piece_info", hero->name));
  ghepManhBtn->SetText(Text(HeroToRaise() ? "up_star_character" : "compose_piece_character"));
  SetShining(ghepManhBtn->GetObject(), !HeroToRaise() && piece->quantity >= hero->requirePieces);
  piece->isSelected = true;  // only now: the panel's own cell wears no mark
  pieceWrapList->Refresh();
}

std::shared_ptr<BaseCharacter> PieceList::HeroToRaise() const {
  const auto hero = BaseUser::Instance().characters.GetItemWithId<BaseCharacter>(piece->charID);
  return hero && hero->color != 1 ? hero : nullptr;
}

void PieceList::mergeClicked() {
  if (const auto hero = HeroToRaise()) return OpenFeature("UpStar", hero);
  if (piece->quantity < CharacterUtil::GetCharInfoWithID(piece->charID)->requirePieces)
    return ShowNotice(Text("missing_piece"));
  const bool isOldHold = GetObject().GetAbove<ScreenController>()->SceneName() == "Characters";
  BagService::Instance().ComposeHero(piece, isOldHold ? "RecruitResult" : "RecruitSuccess");
}

void PieceList::checkClicked() {
  OpenFeature("CharacterDetail", CharacterUtil::GetCharInfoWithID(piece->charID)->Clone());
}
