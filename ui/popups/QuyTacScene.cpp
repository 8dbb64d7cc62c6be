/*
 * Passes the text from the screen data to the page that lays it out.
 */
#include "ui/popups/QuyTacScene.h"

#include "engine/scene/Layout.h"
#include "ui/popups/RulesPage.h"

REGISTER_LAYOUT(QuyTacScene);

void QuyTacScene::OnSet(const ScreenData& data) { quyTacLabel->Show(data.Text()); }
