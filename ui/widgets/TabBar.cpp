/*
 * Builds a row of toggles from titles and keeps the one at `index` on. Show creates them, Arrange
 * decides how many fit at a time, and Spread sizes and places them. A press leads either to
 * Select, which lays the row out around the new tab and sends `changed`, or to `asked`, which
 * leaves the old tab on.
 */
#include "ui/widgets/TabBar.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

REGISTER_WIDGET(TabBar);

namespace {

constexpr float kGap = 6;

Label* TitleOf(const Ref<Toggle>& tab) {
  const Object* title = tab->GetObject().Child("Label");
  return title ? title->Get<Label>() : nullptr;
}

// On one line, else on two.
void FitTitle(Label& title) {
  title.fit = TextFit::Shrink;
  title.OnResize();
  if (!title.IsCut()) return;
  title.fit = TextFit::Wrap;
  title.size.y -= 8;  // off the edges, and as small as the others
  title.OnResize();
}

}  // namespace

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
      // The press has already switched the toggle, so the marks go back to `index` until Select is
      // called.
      ShowIndex();
      asked(number);
    });
    tabs.push_back(&tab);
  }
  Arrange();
}

void TabBar::Arrange() {
  const auto count = static_cast<int>(tabs.size());
  if (narrowest <= 0) return Spread(count);
  // At a width of 560 and `narrowest` 100 this is 560 / 106, so 5 tabs.
  int shown = std::min(count, std::max(1, static_cast<int>(size.x / (narrowest + kGap))));
  Spread(shown);
  // Fewer at a time have room for longer titles.
  const auto isCut = [](const Ref<Toggle>& tab) { return TitleOf(tab) && TitleOf(tab)->IsCut(); };
  // Stops once tabs reach `widest`, as fewer would gain no width: at 560 and 152 it goes no lower
  // than 3, since 560 / 3 exceeds 158.
  while (shown > 1 && size.x / static_cast<float>(shown) < widest + kGap && std::ranges::any_of(tabs, isCut))
    Spread(--shown);
}

void TabBar::Spread(int shown) {
  const auto count = static_cast<int>(tabs.size());
  // Centres the window on the chosen tab but stops it at the ends: with 6 tabs, 3 shown and index
  // 5, 4 becomes 3, so tabs 3 to 5 show.
  const int first = std::clamp(index - shown / 2, 0, count - shown);
  const float step = std::min(widest + kGap, size.x / static_cast<float>(std::max(1, shown)));
  for (int number = 0; number < count; ++number) {
    Toggle& tab = *tabs[static_cast<size_t>(number)];
    tab.size = {step - kGap, size.y};
    tab.GetObject().position.x = Place().left + step * (static_cast<float>(number - first) + 0.5f);
    tab.GetObject().SetActive(number >= first && number < first + shown);
    tab.OnResize();
    if (Label* title = TitleOf(&tab); title && narrowest > 0) FitTitle(*title);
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
  // Set before Arrange, which centres on it. Listeners are told last, when the row already agrees
  // with Index.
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
