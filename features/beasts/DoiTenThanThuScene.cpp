// Another name for a beast. It opens with that beast's "godpet_uid", an int.

#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/TextInput.h"
#include "features/beasts/BeastService.h"
#include "features/beasts/BeastStand.h"
#include "model/player/ThanThuManager.h"
#include "ui/growth/Pedestal.h"

namespace {

// Gives the key of the notice to show, or null for a name of 3 to 20 UTF-16 units, both ends
// included. It expects a trimmed name; otherwise blanks would count as letters.
const char* WhatIsWrongWith(std::string_view name) {
  constexpr size_t kShortest = 3, kLongest = 20;
  const size_t length = Utf16Length(name);
  if (length == 0) return "setting_msg_not_entered_team_name";
  if (length < kShortest) return "msg_ten_than_thu_it_nhat_3_ki_tu";
  return length > kLongest ? "only_max_20_characters" : nullptr;
}

}  // namespace

class DoiTenThanThuScene : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("OnBtnAcceptClicked", &DoiTenThanThuScene::OnBtnAcceptClicked); }

  void OnSet(const ScreenData& data) override {
    gotpet_uid = data.Int();
    // A fetch redraws only the stand, so it does not wipe out a name that is being typed.
    Watch(*this, ThanThuManager::Instance().fetched, [this] { ShowBeast(); });
    ShowBeast();
    inputTeamName->SetText("");
  }

 private:
  void ShowBeast() {
    const GodPet* active = ThanThuManager::Instance().GetUsedGodPet();
    stand->GetObject().SetActive(active != nullptr);
    // The copy is kept for ShowRenamed, which draws from it.
    if (active) stand->Show(beast = *active);
  }

  void OnBtnAcceptClicked() {
    const std::string name(Trim(inputTeamName->GetText()));
    if (const char* wrong = WhatIsWrongWith(name)) return ShowNoticePopup(Text(wrong));
    // `name` is captured by value because the answer comes after this method has returned, and
    // IfAlive drops the callback if the screen is gone by then.
    BeastService::Instance().Rename(gotpet_uid, name, IfAlive(this, [this, name] { ShowRenamed(name); }));
  }

  void ShowRenamed(const std::string& name) {
    inputTeamName->SetText("");
    // Renames the copy, so the stand shows the new name without waiting for a fetch.
    beast.name = name;
    stand->Show(beast);
    stand->Model().Glow();
    ShowAlertPopup("", Text("msg_doi_ten_than_thu_thanh_cong"));
  }

  int gotpet_uid = 0;
  GodPet beast;
  Bound<BeastStand> stand{"stand"};
  Bound<TextInput> inputTeamName{"inputTeamName"};
};
REGISTER_LAYOUT(DoiTenThanThuScene);
