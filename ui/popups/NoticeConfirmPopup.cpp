/*
 * Fills the title, text and button from the JSON keys that are present; a missing key leaves its
 * widget as it is, while a present but empty one empties it.
 */
#include "ui/popups/NoticeConfirmPopup.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/popups/MessageText.h"

REGISTER_LAYOUT(NoticeConfirmPopup);

void NoticeConfirmPopup::OnSet(const ScreenData& data) {
  const JsonNode texts = data.Json();
  if (texts.Has("title")) titleLb->SetText(texts["title"].Text());
  if (texts.Has("text")) textLb->SetText(texts["text"].Text());
  if (texts.Has("btn")) closeBtn->SetText(texts["btn"].Text());
}
