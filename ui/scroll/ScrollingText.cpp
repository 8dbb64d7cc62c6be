/*
 * Puts one wrapped label into a scroll view and decides from its printed height whether the text
 * scrolls. Read builds the label, so it must run before SetText. SetText and OnResize both go
 * through Arrange, which measures again and sets alignment, position, touch and scroll length
 * together.
 */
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
  const std::string centred = element.Text("centred");
  isCentredX = centred.find('x') != centred.npos;
  isCentredY = centred.find('y') != centred.npos;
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
  Arrange();
  Reset();
}

void ScrollingText::OnResize() {
  // A resize may come before Read has made the label.
  if (label) Arrange();
  ScrollView::OnResize();
}

void ScrollingText::Arrange() {
  const float height = label->PrintedSize().y;
  const bool fits = height <= size.y;
  label->align = fits && isCentredX ? TextAlign::Centre : TextAlign::Left;
  // The label is kBarRoom narrower than the view, so half of that centres it. A text 100 high in a
  // view of 300 moves down by 100, which leaves 100 above and below.
  label->GetObject().position = {fits && isCentredX ? kBarRoom / 2 : 0, fits && isCentredY ? (height - size.y) / 2 : 0};
  label->OnResize();
  isTouchable = clips = !fits;  // else a press belongs to what lies below
  SetContentLength(height);
}
