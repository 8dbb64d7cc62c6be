#include "ui/scroll/ScrollingText.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Theme.h"
#include "engine/widgets/Label.h"

REGISTER_WIDGET(ScrollingText);

void ScrollingText::Read(const Element& element) {
  constexpr float kBarRoom = 12;
  size = element.Pair("size");
  label = &Content().NewChild("Label").Add<Label>();
  label->SetStyle(Theme::GetText(element.Text("style")));
  label->fit = TextFit::Wrap;
  label->align = TextAlign::Left;
  label->alignY = 1;
  label->pivot = {0, 1};
  label->size = {size.x - kBarRoom, 0};
}

void ScrollingText::SetText(std::string_view text, bool isOfAPlayer) {
  label->markup = !isOfAPlayer;
  label->SetText(text);
  SetContentLength(label->PrintedSize().y);
  Reset();
}
