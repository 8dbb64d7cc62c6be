/*
 * Fills an alert from JSON, where an empty title or button text keeps what is there, and dresses
 * it up if "good" is set.
 */
#include "ui/popups/TextPopupScene.h"

#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "ui/popups/MessageText.h"

REGISTER_LAYOUT(TextPopupScene);

void TextPopupScene::OnSet(const ScreenData& data) {
  const JsonNode texts = data.Json();
  // Comes first, so that a title in the data replaces the one for good news, and the message is
  // fitted to the lowered `highest`.
  if (texts["good"].Bool()) Rejoice();
  if (const std::string title = texts["title"].Text(); !title.empty()) titleLb->SetText(title);
  if (const std::string action = texts["btn"].Text(); !action.empty()) closeBtn->SetText(action);
  textLb->SetText(texts["message"].Text());
}

void TextPopupScene::Rejoice() {
  constexpr float kGull = 160;
  // Makes room for the gull: the default 560 becomes 400, and longer texts scroll.
  textLb->highest -= kGull;
  titleLb->SetText(Text("ui_tin_vui"));
  ribbon->SetSprite("ribbon_green");
  joy->MoveTo(*ribbon->GetObject().Parent());
  joy->depth = -1;  // behind the panel and its ribbon
  joy->SetActive(true);
  Audio::Play("good_news");
}
