#include "ui/popups/QuyTacScene.h"

#include "engine/scene/Layout.h"
#include "ui/popups/RulesPage.h"

REGISTER_LAYOUT(QuyTacScene);

void QuyTacScene::Bind(Binder& b) { b("quyTacLabel", quyTacLabel); }

void QuyTacScene::OnSet(const ScreenData& data) { quyTacLabel->Show(data.Text()); }
