/*
 * Fills a scene of sample widgets with made-up content and lets the user try them out. Bind ties
 * the layout's names to handlers, OnSet starts the puppets and fills the long list, and the
 * handlers then act on the bound parts.
 */
#include "dev/GalleryScene.h"

#include "core/ScreenManager.h"
#include "engine/files/Files.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/PuppetView.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "model/rivals/BossWorld.h"

REGISTER_LAYOUT(GalleryScene);

void GalleryScene::Bind(Binder& b) {
  b.Click("ShowTab", &GalleryScene::ShowTab)
      .Click("MoveBar", &GalleryScene::MoveBar)
      .Click("OpenPopup", &GalleryScene::OpenPopup);
  b.Handle("OpenCheering", [](Widget&) {
    const std::vector<BossWorld::ArrPromote> offers = {{1, {1, 10}, {1, 10}},
                                                       {2, {1, 25}, {1, 30}},
                                                       {3, {1, 40}, {2, 15}},
                                                       {4, {2, 50}, {1, 5}},
                                                       {5, {2, 90}, {2, 8}}};
    ScreenManager::Instance()->PopUp("EncourageTeamPopup", offers);
  });
}

namespace {

// One animation after the other, named on the label.
void PlayNext(Puppet& puppet, Label& label) {
  const std::vector<std::string> all = puppet.Model().Animations();
  // Relies on sorted names: with a, b and c, after b comes c, and after c the search ends and a
  // follows. So the current name is the only state needed.
  const auto next = std::upper_bound(all.begin(), all.end(), puppet.Current());
  puppet.Play(next == all.end() ? all.front() : *next, false);
  label.SetText(puppet.Current());
}

}  // namespace

void GalleryScene::ShowHeroes() {
  for (const auto& child : heroes->Children()) {
    auto* view = child->Get<PuppetView>();
    if (!view) continue;
    view->Show(PuppetModel::Load(Files::Asset("data/h/" + child->name)));
    Puppet* puppet = view->GetPuppet();
    if (!puppet) continue;
    // A puppet and its label are two children of the same name, so one is matched to the other
    // here.
    for (const auto& other : heroes->Children()) {
      auto* label = other->Get<Label>();
      if (!label || other->name != child->name) continue;
      puppet->completed.Add(label, [puppet, label](const std::string&) { PlayNext(*puppet, *label); });
      // Starts the chain. From here on the end of one animation starts the next through
      // `completed`.
      PlayNext(*puppet, *label);
    }
  }
}

void GalleryScene::OnSet(const ScreenData&) {
  ShowHeroes();
  rows->Fill(5000, [](Object& row, int index) {
    row.Find("nameLb")->Get<Label>()->SetText(fmt::format("Thuỷ thủ số {}", index + 1));
    // The product is taken first, so the days stay within 0 to 364: index 53 gives 371, shown as
    // 6.
    row.Find("descLb")->Get<Label>()->SetText(fmt::format("Đã ra khơi {} ngày", index * 7 % 365));
  });
}

void GalleryScene::ShowTab() {
  // A page goes by the name of its tab: a tap on "listTab" shows "list" and hides the other pages.
  for (Ref<Object>* page : {&widgets, &list, &heroes, &cells, &items, &kit})
    (*page)->SetActive((*page)->name + "Tab" == Widget::Source()->GetObject().name);
}

void GalleryScene::MoveBar() { bar->Set(slider->Get()); }
void GalleryScene::OpenPopup() { ScreenManager::Instance()->PopUp("GalleryPopup"); }

class GalleryPopup : public ScreenController {
 public:
  void OnKeyBack() override { OnCloseBtnTapped(); }
};
REGISTER_LAYOUT(GalleryPopup);
