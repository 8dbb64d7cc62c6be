#pragma once
// The first screen, and the one that every logout returns to. It asks the operator whether there is a newer game, newer
// resources or another skin, and goes on to the store, the download, the skin or the login.

#include "core/ScreenController.h"

struct HttpReply;

class StartScene : public ScreenController {
 public:
  void OnFocus(bool isFocus) override;

 protected:
  void OnStart() override;

 private:
  void CheckDownloadResource();
  void OnChecked(const HttpReply& reply);
  void ResourceAlert();
  void LoadScene();

  bool isCheck = false;        // a reply has named a resource version
  bool isDownloading = false;  // the download lies above
  int downloaded = 0;          // the version that was told to the operator
  std::string game_ui;         // the skin
  bool forceLoadUI = false;
};
