// Where the player looks after the divine beasts: a page each for the beast itself, its level, stars and equipment.

#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "features/beasts/BeastService.h"
#include "model/player/BaseUser.h"
#include "ui/widgets/TabBar.h"

class ThanThuScene : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("PhuTheClick", &ThanThuScene::PhuTheClick); }
  void OnSet(const ScreenData&) override {
    tabs->ShowPages({Text("ui_thong_tin"), Text("ui_thang_cap"), Text("ui_tang_sao"), Text("ui_trang_bi")}, *pages);
  }
  // The beast counts toward the force of the team, and a cost's way may lead to a battle without closing this screen.
  void OnFocus(bool isFocus) override {
    if (!isFocus) BaseUser::Instance().UpdateTeamForce();
  }

 protected:
  void OnEnable() override {
    ScreenController::OnEnable();
    Updata();
  }

 private:
  void Updata() {
    BeastService::Instance().Load(IfAlive(this, [this] { OnCloseBtnTapped(); }));
  }
  void PhuTheClick() { ShowAlertPopup("", Text("msg_tinh_nang_dang_hoan_thien")); }

  Bound<TabBar> tabs{"tabs"};
  Bound<Object> pages{"pages"};
};
REGISTER_LAYOUT(ThanThuScene);
