/*
 * Turns the text it opens with into a room id for its panel.
 */
#include "features/chat/ChatWorldPopup.h"

#include "engine/scene/Layout.h"
#include "features/chat/ChatWorldUI.h"

REGISTER_LAYOUT(ChatWorldPopup);

void ChatWorldPopup::OnSet(const ScreenData& data) { script->SetData(JsonNode(data.Text()).Int(), TypeGroup::LEAGUE); }
