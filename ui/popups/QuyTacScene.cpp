#include "ui/popups/QuyTacScene.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"

REGISTER_LAYOUT(QuyTacScene);

void QuyTacScene::Bind(Binder& b) { b("quyTacLabel", quyTacLabel)("scroll", scroll); }

void QuyTacScene::OnSet(const ScreenData& data) {
  quyTacLabel->SetText(data.Text());
  scroll->SetContentLength(quyTacLabel->PrintedSize().y + 20);
  scroll->Reset();
}
