#include "ui/widgets/TabBar.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Button.h"

REGISTER_WIDGET(TabBar);

void TabBar::Read(const Element& element) {
  widest = element.Number("widest", widest);
  style = element.Text("style", style);
}

void TabBar::Show(const std::vector<std::string>& titles, int on) {
  GetObject().DestroyChildren();
  tabs.clear();
  index = std::clamp(on, 0, std::max(0, static_cast<int>(titles.size()) - 1));
  const float step = titles.empty() ? 0 : std::min(widest + 6, size.x / static_cast<float>(titles.size()));
  for (const std::string& title : titles) {
    const auto number = static_cast<int>(tabs.size());
    Object& object = GetObject().NewChild(fmt::format("Tab{}", number));
    object.position = {Place().left + step * (static_cast<float>(number) + 0.5f), 0};
    auto& tab = object.Add<Toggle>();
    tab.size = {step - 6, size.y};
    tab.SetStyle(style);
    tab.SetText(title);
    tab.group = fmt::format("tabs of {}", fmt::ptr(this));  // another bar may stand beside this one
    tab.SetQuietly(number == index);
    tab.changed.Add(this, [this, number](bool isOn) {
      if (!isOn || index == number) return;
      if (!asked) return Select(number);
      ShowIndex();
      asked(number);
    });
    tabs.push_back(&tab);
  }
}

void TabBar::ShowPages(const std::vector<std::string>& titles, Object& pages) {
  const auto turn = [&pages](int tab) {
    for (const auto& page : pages.Children()) page->SetActive(page->Index() == tab);
  };
  changed.Add(&pages, turn, "pages");
  Show(titles);
  turn(index);
}

void TabBar::Select(int tab) {
  if (tab == index || tab < 0 || tab >= static_cast<int>(tabs.size())) return;
  index = tab;
  ShowIndex();
  changed(index);
}

void TabBar::ShowIndex() {
  for (const Ref<Toggle>& tab : tabs) {
    if (tab) tab->SetQuietly(tab->GetObject().Index() == index);
  }
}
