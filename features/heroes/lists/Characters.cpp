// The list of heroes and pieces that home opens. It takes the place of home in the stack, and it sells no heroes.

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/heroes/lists/CharacterList.h"
#include "features/heroes/lists/CharacterWrap.h"
#include "features/heroes/lists/PieceList.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"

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
