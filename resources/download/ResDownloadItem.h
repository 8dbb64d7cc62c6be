#pragma once
// One archive of a download list, and its files in the download folder.

#include <cstdint>
#include <string>
#include <vector>

#include "engine/JsonNode.h"

struct ResDownloadItem {
  std::string url;
  std::string file;  // base name of its files: no name from outside becomes a path
  std::string md5;
  int64_t size = 0;  // as listed; the archive itself may differ

  int64_t fetched = 0;   // bytes on the disk
  bool isWhole = false;  // nothing more to fetch

  void ParseData(const JsonNode& node);

  std::string GetDownloadFilePath() const;      // as far as it was fetched
  std::string GetDownloadLockFilePath() const;  // there once it was unpacked

  void LookAtDisk();
  bool IsSound() const;  // the archive's bytes are those that the list promised; slow for large ones
  bool IsUnpacked() const;
  bool LockDownloadFile() const;

  static std::string Folder();
  static std::vector<ResDownloadItem> ParseAll(const JsonNode& listFile);  // an address that comes twice counts once
};
