#include "resources/download/UnpackArchives.h"

#include <filesystem>

#include "engine/Log.h"
#include "engine/files/Archive.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "resources/download/ResDownloadItem.h"

namespace fs = std::filesystem;

namespace {

const Setting timesSetting("unpack.times", "10", "an archive may unpack to so many times its size ...");
const Setting extraSetting("unpack.extra", "100", "... and so many MB more");

// What the game reads in the data folder; docs/operator.md describes it.
constexpr std::string_view kRead[] = {"a", "b", "d", "e", "g", "gp", "h",
                                      "i", "m", "n", "p", "s", "u",  "BLACKLIST.txt"};
// What it keeps there itself: the record of versions, the archives, and the world of older games. A zipped data folder
// holds another player's.
constexpr std::string_view kKept[] = {"r_s", "RD", "practice.json"};

// An earlier version may have had a file where this one has a folder, or the other way round. The top folders hold all
// that ever came, and what lies behind a link may be the player's: both stay.
void MakeWay(const fs::path& name) {
  if (!name.has_filename()) return;  // "a/."
  fs::path place = Files::DataPath();
  for (auto part = name.begin(); part != name.end(); ++part) {
    place /= *part;
    std::error_code error;
    const fs::file_status found = fs::symlink_status(place, error);
    if (!fs::exists(found) || fs::is_symlink(found)) return;
    const bool isFolder = fs::is_directory(found), isLast = std::next(part) == name.end();
    if (isLast ? isFolder && part != name.begin() : !isFolder) Files::Delete(place.string());
  }
}

UnpackResult Unpack(const ResDownloadItem& item, const std::atomic<bool>& giveUp) {
  if (!item.IsSound()) return UnpackResult::Damaged;
  const std::string path = item.GetDownloadFilePath();
  const int64_t largest = Files::Size(path) * timesSetting.Int() + int64_t{extraSetting.Int()} * (1 << 20);
  std::string error;
  const std::optional<Archive> archive = Archive::Open(path, {.entrySize = largest, .totalSize = largest}, &error);
  if (!archive) {
    LogWarning("Can not unzip: {}", error);
    return UnpackResult::Damaged;
  }
  bool isRead = false;
  for (size_t i = 0; i < archive->Entries().size(); ++i) {
    if (giveUp) return UnpackResult::GivenUp;
    const fs::path name = fs::path(archive->Entries()[i].name).lexically_normal();
    const std::string top = name.begin()->string();
    if (std::ranges::count(kKept, top)) continue;
    isRead |= std::ranges::count(kRead, top) > 0;
    MakeWay(name);
    const Archive::Result result = archive->Unpack(i, Files::DataPath());
    if (result == Archive::Result::CantWrite) return UnpackResult::CantWrite;
    if (result == Archive::Result::Damaged) {
      LogWarning("Can not unzip: an entry is damaged");
      return UnpackResult::Damaged;
    }
  }
  if (!isRead) {
    LogWarning("An archive brings nothing that the game reads. Its files begin with a folder such as s/ or a/, not {}",
               archive->Entries().empty() ? "(none)" : archive->Entries()[0].name);
  }
  return Files::Settle(Files::DataPath()) && item.LockDownloadFile() ? UnpackResult::Done : UnpackResult::CantWrite;
}

}  // namespace

UnpackResult UnpackArchives(std::span<const ResDownloadItem> items, const std::atomic<bool>& giveUp) {
  for (const ResDownloadItem& item : items) {
    const UnpackResult result = item.IsUnpacked() ? UnpackResult::Done : Unpack(item, giveUp);
    if (result == UnpackResult::Damaged) Files::Delete(item.GetDownloadFilePath());
    if (result != UnpackResult::Done) return result;
  }
  return UnpackResult::Done;
}
