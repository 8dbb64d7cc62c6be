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

  bool isCheck = false;        // Whether a reply has named a resource version.
  bool isDownloading = false;  // Whether the download popup is open.
  int downloaded = 0;          // The resource version that was told to the operator.
  std::string game_ui;         // The name of the skin that the operator wants.
  bool forceLoadUI = false;
};
