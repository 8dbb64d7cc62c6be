// The hold of the crew, in two tabs: heroes and their pieces. "CharacterWrap" can sell heroes; "Characters", which
// takes the place of home, can't.

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/heroes/lists/CharacterList.h"
#include "features/heroes/lists/PieceList.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "ui/widgets/TabBar.h"

class CharacterWrap : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b("bagCount", bagCount)("tabs", tabs)("charSceneList", charSceneList)("pieceSceneList", pieceSceneList);
    b.Maybe("sellButton", sellButton);
    if (sellButton) b.Handle("SellCharacter", [this](Widget&) { SetSelling(true); });
  }

  void OnSet(const ScreenData&) override {
    tabs->Show({Text("ui_thuyen_vien"), Text("crew_pieces")});
    SetSelling(false);
    for (Signal<>* changed : {&CharacterUtil::Instance().changed, &CharacterUtil::Instance().piecesChanged})
      Watch(*this, *changed, [this] { Refresh(); });
  }
  void OnFocus(bool isFocus) override {
    if (isFocus) Refresh();
  }
  void OnHide() override { charSceneList->SetSelling(false); }

 protected:
  void OnCreate() override {
    tabs->changed.Add(this, [this](int) { Refresh(); });
    charSceneList->cancelled = [this] { SetSelling(false); };
  }
  virtual std::string PiecesTitle() const { return Text("piece_title"); }

  Ref<CharacterList> charSceneList;
  Ref<PieceList> pieceSceneList;

 private:
  void SetSelling(bool sells) {
    charSceneList->SetSelling(sells);
    Refresh();
  }

  void Refresh() {
    const BaseUser& user = BaseUser::Instance();
    const bool isPieces = tabs->Index() == 1, sells = charSceneList->IsSelling();
    charSceneList->GetObject().SetActive(!isPieces);
    pieceSceneList->GetObject().SetActive(isPieces);
    tabs->GetObject().SetActive(!sells);
    if (sellButton) sellButton->SetActive(!isPieces && !sells);
    if (isPieces) pieceSceneList->ReloadData();
    else charSceneList->ReloadData();
    bagCount->SetText(isPieces ? PiecesTitle()
                      : sells  ? Text("sell_character")
                               : Text("team_title_name", user.characters.Count(), user.max_bag_characters));
  }

  Ref<Label> bagCount;
  Ref<TabBar> tabs;
  Ref<Object> sellButton;
};
REGISTER_LAYOUT(CharacterWrap);

class Character : public CharacterWrap {
 public:
  void OnCloseBtnTapped() override {
    ScreenManager& screens = *ScreenManager::Instance();
    if (screens.StackScreenBottom() == SceneName()) screens.GoHome();
    else CharacterWrap::OnCloseBtnTapped();
  }

 protected:
  void OnCreate() override {
    CharacterWrap::OnCreate();
    charSceneList->offersGold = true;
    pieceSceneList->reveal = "RecruitResult";
    pieceSceneList->tooFewKey = "msg_thieu_manh_tv_vao_giang_ho_lay";
  }
  std::string PiecesTitle() const override {
    return fmt::format("{} ({}/{})", Text("piece_title"), CharacterUtil::Instance().GetPieceOrdered().Count(),
                       BaseUser::Instance().max_bag_objects);
  }
};
REGISTER_LAYOUT(Character);
