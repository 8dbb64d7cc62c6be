#include "ui/popups/TextPopupScene.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(TextPopupScene);

void TextPopupScene::Bind(Binder& b) { b("titleLb", titleLb)("textLb", textLb)("CloseBtn", closeBtn); }

void TextPopupScene::OnSet(const ScreenData& data) {
  const JsonNode texts = data.Json();
  if (const std::string title = texts["title"].Text(); !title.empty()) titleLb->SetText(title);
  if (const std::string action = texts["btn"].Text(); !action.empty()) closeBtn->SetText(action);
  textLb->SetText(texts["message"].Text());
}
