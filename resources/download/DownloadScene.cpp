/*
 * Connects a ResourceDownload with the bar, the label and the popups. OnSet builds it from the
 * list, OnShow starts it and OnHide destroys it, so OnSet has to come before OnShow.
 */
#include "resources/download/DownloadScene.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "resources/download/ResourceDownload.h"

REGISTER_LAYOUT(DownloadScene);

// The header only declares ResourceDownload, and the unique_ptr needs the whole type here.
DownloadScene::DownloadScene() = default;
DownloadScene::~DownloadScene() = default;

void DownloadScene::OnCreate() {
  NotificationCenter::AddObserver(this, NT::INTERNET_OFF, [this](const Notification&) {
    // There is no download before OnSet or after OnHide, but the notification can still come.
    if (download) download->InternetOff();
  });
}

void DownloadScene::OnSet(const ScreenData& data) {
  progressBar->Set(0);
  progressLb->SetText("");
  ResourceDownload::View view;
  view.show = [this](float progress, const std::string& text) {
    progressBar->Set(progress);
    progressLb->SetText(text);
  };
  view.notice = [](const std::string& text, const std::string& button, Action closed) {
    ScreenManager::Instance()->PopUp("TextPopupScene", JsonNode{{"message", text}, {"btn", button}}, {},
                                     [closed](ScreenController&) { closed(); });
  };
  view.done = IfAlive(this, [this] { OnCloseBtnTapped(); });  // closing ends the download, so not from within it
  download = std::make_unique<ResourceDownload>(data.Json(), std::move(view));
}

void DownloadScene::OnShow() { download->Start(); }
// Its destructor aborts the running request and tells the unpacking to give up.
void DownloadScene::OnHide() { download.reset(); }
