/*
 * Shows one of two lists under a pair of tabs. Changes of tab, focus, model and selling mode lead
 * to Refresh, which works out afresh what is visible and what the count line says. The selling
 * flag is kept by charSceneList, so this class asks for it instead of holding a copy.
 */
#include "features/heroes/lists/CharacterWrap.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/heroes/lists/CharacterList.h"
#include "features/heroes/lists/PieceList.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "ui/widgets/TabBar.h"

REGISTER_LAYOUT(CharacterWrap);

void CharacterWrap::Bind(Binder& b) {
  if (sellButton) b.Handle("SellCharacter", [this](Widget&) { SetSelling(true); });
}

void CharacterWrap::OnSet(const ScreenData&) {
  tabs->Show({Text("ui_thuyen_vien"), Text("crew_pieces")});
  SetSelling(false);
  for (Signal<>* changed : {&CharacterUtil::Instance().changed, &CharacterUtil::Instance().piecesChanged})
    Watch(*this, *changed, [this] { Refresh(); });
}

void CharacterWrap::OnFocus(bool isFocus) {
  if (isFocus) Refresh();
}

// This ends selling without a Refresh. The next OnSet or gain of focus brings the rest of the
// screen into step.
void CharacterWrap::OnHide() { charSceneList->SetSelling(false); }

void CharacterWrap::OnCreate() {
  tabs->changed.Add(this, [this](int) { Refresh(); });
  charSceneList->cancelled = [this] { SetSelling(false); };
}

std::string CharacterWrap::PiecesTitle() const { return Text("piece_title"); }

void CharacterWrap::SetSelling(bool sells) {
  charSceneList->SetSelling(sells);
  Refresh();
}

void CharacterWrap::Refresh() {
  const BaseUser& user = BaseUser::Instance();
  const bool isPieces = tabs->Index() == 1, sells = charSceneList->IsSelling();
  charSceneList->GetObject().SetActive(!isPieces);
  pieceSceneList->GetObject().SetActive(isPieces);
  // While selling, the tabs are hidden, so that the player stays on the heroes until the sale is
  // over or cancelled.
  tabs->GetObject().SetActive(!sells);
  if (sellButton) sellButton->SetActive(!isPieces && !sells);
  if (isPieces) pieceSceneList->ReloadData();
  else charSceneList->ReloadData();
  bagCount->SetText(isPieces ? PiecesTitle()
                    : sells  ? Text("sell_character")
                             : Text("team_title_name", user.characters.Count(), user.max_bag_characters));
}
