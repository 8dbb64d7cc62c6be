#include "ui/widgets/TabBar.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Button.h"

REGISTER_WIDGET(TabBar);

void TabBar::Read(const Element& element) {
  widest = element.Number("widest", widest);
  narrowest = element.Number("narrowest", narrowest);
  style = element.Text("style", style);
}

void TabBar::Show(const std::vector<std::string>& titles, int on) {
  GetObject().DestroyChildren();
  tabs.clear();
  index = std::clamp(on, 0, std::max(0, static_cast<int>(titles.size()) - 1));
  for (const std::string& title : titles) {
    const auto number = static_cast<int>(tabs.size());
    Object& object = GetObject().NewChild(fmt::format("Tab{}", number));
    auto& tab = object.Add<Toggle>();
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
  Arrange();
}

void TabBar::Arrange() {
  constexpr float kGap = 6;
  const int count = static_cast<int>(tabs.size());
  const int room = narrowest > 0 ? std::max(1, static_cast<int>(size.x / (narrowest + kGap))) : count;
  const int shown = std::min(count, room), first = std::clamp(index - shown / 2, 0, count - shown);
  const float step = std::min(widest + kGap, size.x / static_cast<float>(std::max(1, shown)));
  for (int number = 0; number < count; ++number) {
    Toggle& tab = *tabs[static_cast<size_t>(number)];
    tab.size = {step - kGap, size.y};
    tab.GetObject().position.x = Place().left + step * (static_cast<float>(number - first) + 0.5f);
    tab.GetObject().SetActive(number >= first && number < first + shown);
    tab.OnResize();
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
  Arrange();
  ShowIndex();
  changed(index);
}

void TabBar::ShowIndex() {
  for (const Ref<Toggle>& tab : tabs) {
    if (tab) tab->SetQuietly(tab->GetObject().Index() == index);
  }
}
