#pragma once
// Fetches new resources, with a bar that tells how far it is. Opened as a popup with the operator's download list.

#include <memory>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;
class ProgressBar;
class ResourceDownload;

class DownloadScene : public ScreenController {
 public:
  DownloadScene();
  ~DownloadScene() override;

  void OnSet(const ScreenData& data) override;
  void OnShow() override;
  void OnHide() override;

 protected:
  void OnCreate() override;

 private:
  Bound<ProgressBar> progressBar{"progressBar"};
  Bound<Label> progressLb{"progressLb"};
  std::unique_ptr<ResourceDownload> download;
};
