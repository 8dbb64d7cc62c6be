/*
 * Reads the entries of a download list and finds out how much of each archive is on the disk.
 * ParseData fills in what was promised; fetched and isWhole mean something only after LookAtDisk.
 */
#include "resources/download/ResDownloadItem.h"

#include "engine/files/Cipher.h"
#include "engine/files/Files.h"

void ResDownloadItem::ParseData(const JsonNode& node) {
  url = node["name"].Text();
  file = Md5Sum(url);
  md5 = node["md5_file"].Text();
  // Checksums are compared as text, so capitals in the list would make a good archive look
  // damaged.
  for (char& digit : md5) digit = static_cast<char>(std::tolower(static_cast<unsigned char>(digit)));
  size = std::max<int64_t>(node["size"].Long(), 0);
}

std::string ResDownloadItem::Folder() { return Files::DataPath("RD"); }
std::string ResDownloadItem::GetDownloadFilePath() const { return fmt::format("{}/{}.d", Folder(), file); }
std::string ResDownloadItem::GetDownloadLockFilePath() const { return fmt::format("{}/{}.l", Folder(), file); }

// Goes by length, not content: 400 bytes of 1000 give fetched 400. An unpacked archive counts as
// whole even without its file.
void ResDownloadItem::LookAtDisk() {
  const int64_t length = Files::Size(GetDownloadFilePath());
  isWhole = IsUnpacked() || (length >= 0 && length >= size);
  fetched = isWhole ? size : std::max<int64_t>(length, 0);
}

bool ResDownloadItem::IsSound() const { return Md5SumFile(GetDownloadFilePath()) == md5; }

// The mark names the content: the same address can bring another archive with the next version.
bool ResDownloadItem::IsUnpacked() const { return Files::Read(GetDownloadLockFilePath(), 64) == md5; }
bool ResDownloadItem::LockDownloadFile() const { return Files::Write(GetDownloadLockFilePath(), md5); }

std::vector<ResDownloadItem> ResDownloadItem::ParseAll(const JsonNode& listFile) {
  std::vector<ResDownloadItem> items;
  for (ResDownloadItem& item : ParseList<ResDownloadItem>(listFile)) {
    // Equal addresses would share the same files on the disk. The first entry stays.
    if (std::ranges::find(items, item.url, &ResDownloadItem::url) == items.end()) items.push_back(std::move(item));
  }
  return items;
}
