// The harbour fair: a strip of eight booths above their eight pages. It opens at a KyNgoSceneEnterData, at the number
// of a page, or where the player last turned to.

#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/activities/hub/MinigamesTopControl.h"
#include "features/activities/hub/pages/HubPage.h"
#include "resources/Popups.h"
#include "ui/scroll/ScrollViewControl.h"
#include "ui/widgets/InfoUser.h"

namespace {

// Draws the letters that are new to the game, so that no later frame has to.
void PrepareLetters(const Object& object) {
  if (auto* label = object.Get<Label>()) label->PrintedSize();
  for (const auto& child : object.Children()) PrepareLetters(*child);
}

// A booth's place in the row of pages: <HubPlace page="DoThan"/>. Its page is built when somebody first asks for it or
// sees it, because a screen that begins with all eight takes long to open.
class HubPlace : public Widget {
 public:
  void Read(const Element& element) { layout = element.Text("page"); }

  HubPage& Page() {
    if (!page) Build();
    return *page;
  }
  Signal<HubPage&> isBuilt;

 protected:
  void OnEnable() override { Page(); }

 private:
  void Build() {
    Object& built = Layout::Create(layout, GetObject());
    auto& anchor = built.Add<Anchor>();
    anchor.growsX = anchor.growsY = true;
    anchor.drawnSize = built.Get<Widget>()->size;
    ArrangeLayer(built);
    page = built.Get<HubPage>();
    isBuilt(*page);
  }

  std::string layout;
  Ref<HubPage> page;
};
REGISTER_WIDGET(HubPlace);

class KyNgoScene : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("OnScrollLeft", [this](Widget&) { pager->Turn(-1); });
    b.Handle("OnScrollRight", [this](Widget&) { pager->Turn(1); });
    b.Handle("Hurry", [this](Widget&) { Page(pager->Index()).Hurry(); });

    scrollTop->OnChangeSelectionIndex.Add(this, [this](int index) {
      pager->SetIndex(index);
      OnContentChangeCallback(index);
    });
    pager->OnChangeContentIndex.Add(this, [this](int index) { OnContentChangeCallback(index); });
    pager->OnShowItemOnScreen.Add(this, [this](int index) { Page(index).OnShowItemOnScreen(); });
    for (int index = 0; index < pager->Count(); ++index) {
      Place(index).isBuilt.Add(this, [this](HubPage& page) {
        page.controlsEnabled.Add(this, [this](bool active) { goCancelController->SetActive(!active); });
        page.performing.Add(this, [this](bool begins) { KeepOutcome(begins); });
      });
    }
    Page(BaseKyNgo::Instance().currentViewIndex);  // the screen opens when the pictures of this one are there
  }

  void OnSet(const ScreenData& data) override {
    BaseKyNgo& hub = BaseKyNgo::Instance();
    const auto* entry = data.As<KyNgoSceneEnterData>();
    const int* number = data.As<int>();
    int index = entry ? static_cast<int>(entry->Type) : number ? *number : -1;
    if (index < 0 || index >= pager->Count()) index = hub.currentViewIndex;
    pager->SetPosWithoutAnim(index);
    Mark(index);
    scrollTop->UpdateNotify();
    Watch(*this, hub.changed, [this] {
      if (!isOutcomeKept) scrollTop->UpdateNotify();
    });
    hub.renewed.Add(
        this,
        [this] {
          if (IsActive()) ShowNoticePopup(Text("bc_refresh"));
        },
        "notice");
  }

  void OnShow() override {
    Run(PreparePages());
    if (BaseKyNgo::Instance().IsParseDataSuccess) return;
    BaseKyNgo::Instance().UpdateData([screen = Ref<KyNgoScene>(this)](bool isRead) {
      if (screen && !isRead) CloseWithAlert("KyNgoScene", Text("msg_ko_load_duoc_du_lieu_ky_ngo"));
    });
  }

 private:
  HubPlace& Place(int index) const { return *pager->Page(index).Get<HubPlace>(); }
  HubPage& Page(int index) const { return Place(index).Page(); }

  void OnContentChangeCallback(int index) {
    BaseKyNgo::Instance().currentViewIndex = index;
    Mark(index);
  }

  void Mark(int index) {
    scrollTop->SetIndex(index);
    ButtonScrollLeft->SetInteractable(index > 0);
    ButtonScrollRight->SetInteractable(index < pager->Count() - 1);
  }

  // The purse and the counts would tell how a show ends, so they wait for it.
  void KeepOutcome(bool keeps) {
    isOutcomeKept = keeps;
    InfoUser::HoldGains(GetObject(), keeps);
    if (!keeps && BaseKyNgo::Exists()) BaseKyNgo::Instance().changed();
  }

  // The other pages are built one by one while the player looks at the first, so that they are there to slide in.
  Routine PreparePages() {
    co_await Until([] { return BaseKyNgo::Instance().IsParseDataSuccess; });
    co_await RealSeconds(0.6);  // the screen comes in undisturbed
    for (int index = 0; index < pager->Count(); ++index) {
      Page(index).Update();
      co_await NextFrame();
      PrepareLetters(Page(index).GetObject());
      co_await RealSeconds(0.1);
    }
  }

  Bound<MinigamesTopControl> scrollTop{"scrollTop"};
  Bound<ScrollViewControl> pager{"scrollContentControl"};
  Bound<Object> goCancelController{"goCancelController"};
  Bound<Button> ButtonScrollLeft{"ButtonScrollLeft"}, ButtonScrollRight{"ButtonScrollRight"};
  bool isOutcomeKept = false;
};
REGISTER_LAYOUT(KyNgoScene);

}  // namespace
