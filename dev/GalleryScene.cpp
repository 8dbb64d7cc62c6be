#include "dev/GalleryScene.h"

#include "core/ScreenManager.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/RecycleList.h"
#include "engine/Slider.h"

REGISTER_LAYOUT(GalleryScene);

void GalleryScene::Bind(Binder& b) {
  b("widgets", widgets)("list", list)("heroes", heroes)("rows", rows)("slider", slider)("bar", bar)
      .Click("ShowTab", &GalleryScene::ShowTab)
      .Click("MoveBar", &GalleryScene::MoveBar)
      .Click("OpenPopup", &GalleryScene::OpenPopup);
}

void GalleryScene::OnSet(const ScreenData&) {
  ShowTab();
  rows->Fill(5000, [](Object& row, int index) {
    row.Find("nameLb")->Get<Label>()->SetText(fmt::format("Thuỷ thủ số {}", index + 1));
    row.Find("descLb")->Get<Label>()->SetText(fmt::format("Đã ra khơi {} ngày", index * 7 % 365));
  });
}

void GalleryScene::ShowTab() {
  const Widget* source = Widget::Source();
  const std::string tab = source ? source->GetObject().name : "widgetsTab";
  widgets->SetActive(tab == "widgetsTab");
  list->SetActive(tab == "listTab");
  heroes->SetActive(tab == "heroesTab");
}

void GalleryScene::MoveBar() { bar->Set(slider->Get()); }
void GalleryScene::OpenPopup() { ScreenManager::Instance()->PopUp("GalleryPopup"); }

class GalleryPopup : public ScreenController {
 public:
  void OnKeyBack() override { OnCloseBtnTapped(); }
};
REGISTER_LAYOUT(GalleryPopup);
