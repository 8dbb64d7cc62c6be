#pragma once
// Tabs side by side, as many as there are titles. One of them is on.
//   <TabBar id="tabs" at="0,270" size="560,48"/>      tabs->Show({"Tướng", "Mảnh"});
//                                                       tabs->changed.Add(this, [this](int tab) { ShowList(tab); });

#include <functional>
#include <string>
#include <vector>

#include "engine/widgets/Widget.h"

class Toggle;

class TabBar : public Widget {
 public:
  void Read(const Element& element) override;
  void OnResize() override { Arrange(); }
  void Show(const std::vector<std::string>& titles, int on = 0);          // Doesn't send `changed`.
  void ShowPages(const std::vector<std::string>& titles, Object& pages);  // each tab shows one child of `pages`
  int Index() const { return index; }
  void Select(int tab);

  Signal<int> changed;
  // For tabs that have to be loaded: a press only asks, and the tab comes on by `Select` when its content is there.
  std::function<void(int tab)> asked;
  float widest = 152;   // The largest width of one tab.
  float narrowest = 0;  // Tabs that would be narrower than this show around the one that is on, a part at a time.
  std::string style = "tab";

 private:
  void ShowIndex();
  void Arrange();
  void Spread(int shown);  // so many at a time

  int index = 0;
  std::vector<Ref<Toggle>> tabs;
};
