#include "ui/scroll/ScrollingText.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Theme.h"
#include "engine/widgets/Label.h"

REGISTER_WIDGET(ScrollingText);

namespace {
constexpr float kBarRoom = 12;
}

void ScrollingText::Read(const Element& element) {
  size = element.Pair("size");
  isCentred = element.Flag("centred");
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
  const float height = label->PrintedSize().y;
  const bool isInMiddle = isCentred && height <= size.y;
  label->align = isInMiddle ? TextAlign::Centre : TextAlign::Left;
  label->GetObject().position = isInMiddle ? Vec2{kBarRoom / 2, (height - size.y) / 2} : Vec2{};
  label->OnResize();
  SetContentLength(height);
  Reset();
}
