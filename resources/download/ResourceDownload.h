#pragma once
// Brings new resources onto this machine: fetches the archives of a list one after another, goes on where it was cut,
// checks them and unpacks them into the data folder. Disk and network have threads of their own; the rest, and all
// that the view hears, is on the main thread.

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/MainQueue.h"
#include "engine/network/Http.h"
#include "resources/download/ResDownloadItem.h"

class ResourceDownload : public Referable {
 public:
  // What the player gets to see.
  struct View {
    std::function<void(float progress, const std::string& text)> show;  // 0 to 1
    std::function<void(const std::string& text, const std::string& button, Action closed)> notice;
    Action done;  // everything is unpacked, or the list is to be asked for anew
  };

  ResourceDownload(const JsonNode& listFile, View view);
  ~ResourceDownload();  // what was fetched stays for the next time

  void Start();        // tells the size first; without anything to fetch it unpacks at once
  void InternetOff();  // the network is gone

  static std::string GetSizeString(double bytes);

 private:
  void BeginDownload();
  void MakeDownload();
  void ShowProgress();
  void OnFetched(const HttpReply& reply, int64_t from, bool diskRefused);
  void CheckFetched(bool isNew);
  void UnzipAll();
  void Finish();

  void Retry(std::string_view textKey);       // after the notice with this text
  void DoubtOffer(std::string_view textKey);  // the same, but the second time the view is done
  void StopRequest();
  ResDownloadItem* Current();  // the archive to fetch next, or none

  View view;
  std::vector<ResDownloadItem> items;
  int totalFile = 0;    // archives to fetch when the list was last looked through
  bool isBusy = false;  // something is fetched, checked or unpacked
  Http::Call request = 0;
  int attempt = 0;         // what an earlier one still reports is out of date
  bool isDoubted = false;  // an address has brought nothing, or something else than was offered
  std::shared_ptr<std::atomic<bool>> isGivenUp = std::make_shared<std::atomic<bool>>(false);
};
