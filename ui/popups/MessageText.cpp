/*
 * Centres a short text, aligns one of more than eight lines to the left, and then makes the panel
 * as high as the text, but at least one line and at most `highest`.
 */
#include "ui/popups/MessageText.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Label.h"
#include "ui/popups/Sheet.h"

REGISTER_WIDGET(MessageText);

void MessageText::SetText(std::string_view text) {
  constexpr float kLongestSpeech = 8;  // lines; longer texts are read like a page
  ScrollingText::SetText(text);
  const float line = label->GetStyle().size * label->GetStyle().lineHeight;
  // With a size of 20 and a line height of 1.5 a line is 30, so the text turns left above 240.
  label->align = ContentLength() > kLongestSpeech * line ? TextAlign::Left : TextAlign::Centre;
  label->OnResize();
  FitSheet(*this, std::clamp(ContentLength(), line, highest));
}
