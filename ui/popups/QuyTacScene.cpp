#include "ui/popups/QuyTacScene.h"

#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/ScrollView.h"

REGISTER_LAYOUT(QuyTacScene);

void QuyTacScene::Bind(Binder& b) { b("quyTacLabel", quyTacLabel)("scroll", scroll); }

void QuyTacScene::OnSet(const ScreenData& data) {
  quyTacLabel->SetText(data.Text());
  scroll->SetContentLength(quyTacLabel->PrintedSize().y + 20);
  scroll->Reset();
}
