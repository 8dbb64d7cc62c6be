#include "ui/popups/MessageText.h"

#include "core/ScreenController.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Label.h"

REGISTER_WIDGET(MessageText);

void MessageText::SetText(std::string_view text) {
  constexpr float kHighest = 560;      // units
  constexpr float kLongestSpeech = 8;  // lines; longer texts are read like a page
  ScrollingText::SetText(text);
  const TextStyle& style = label->GetStyle();
  const float line = style.size * style.lineHeight;
  label->align = ContentLength() > kLongestSpeech * line ? TextAlign::Left : TextAlign::Centre;
  label->OnResize();

  Object& sheet = *GetObject().Parent();
  auto& anchor = *sheet.Get<Anchor>();
  const float growth = std::clamp(ContentLength(), line, kHighest) - size.y;
  anchor.drawnSize.y += growth;
  anchor.childGrowth.y += growth;
  sheet.Get<Widget>()->size.y += growth;
  ArrangeLayer(sheet.GetAbove<ScreenController>()->GetObject());
}
