// One material, a GiftItem, and the ways to where it is won.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/items/GiftItem.h"
#include "model/tables/DataManager.h"
#include "resources/ShortCut.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/growth/Costs.h"

// OnSet fills the popup from the given material and shows one of two groups of ways, goCase0 or
// goCase1, never both. The handlers all leave through Goto.
class UpgradeObjectPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void Goto(const std::string& sceneName);

  Bound<RecruitGiftItem> tItem{"tItem"};
  Bound<Label> lName{"lName"}, lInfo{"lInfo"}, lCount{"lCount"}, lLockActivity{"lLockActivity"};
  Bound<Button> bActivity{"bActivity"};
  Bound<Object> goCase0{"goCase0"}, goCase1{"goCase1"};
};
REGISTER_LAYOUT(UpgradeObjectPopup);

void UpgradeObjectPopup::Bind(Binder& b) {
  b.Handle("GotoRakhoi", [this](Widget&) { Goto("StoryScene"); });
  b.Handle("GotoHoatDong", [this](Widget&) { Goto("ActivityScene"); });
  b.Handle("GotoNhiemVu", [this](Widget&) { Goto("MissionScene"); });
}

void UpgradeObjectPopup::OnSet(const ScreenData& data) {
  constexpr int kStuffOfLegends = 21;  // no gate of the voyage drops it
  const auto* material = data.As<GiftItem>();
  // Data of another kind closes the popup before anything is read from it.
  if (!material) return OnCloseBtnTapped();
  const auto info = DataManager::Instance().GetGiftInfo(*material);
  tItem->SetData(*material);
  lName->SetText(info.name);
  lInfo->SetText(info.desc);
  lCount->SetText(Text("ui_dang_co_can", Grouped(Owned(*material)), Grouped(material->number)));
  // The type is compared too, since an id alone doesn't tell an item from, say, a gem with the
  // same number.
  const bool isRare = material->type == GiftItemType::Item && material->itemId == kStuffOfLegends;
  goCase0->SetActive(!isRare);
  goCase1->SetActive(isRare);
  // The button and the label ask about the same scene, so a button that is off has its reason
  // beside it.
  bActivity->SetInteractable(IsFeatureOpen("ActivityScene"));
  lLockActivity->SetText(WhyClosed("ActivityScene"));
}

void UpgradeObjectPopup::Goto(const std::string& sceneName) {
  // The popup closes before the scene opens. After that only the argument is used, no member.
  OnCloseBtnTapped();
  OpenFeature(sceneName);
}
