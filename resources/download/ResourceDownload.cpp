#include "resources/download/ResourceDownload.h"

#include "engine/Background.h"
#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/network/Url.h"
#include "engine/text/TextTable.h"
#include "model/tables/Lookup.h"
#include "net/SkeletonInternetReachability.h"
#include "resources/ResourceFiles.h"
#include "resources/download/ResourceRecord.h"
#include "resources/download/UnpackArchives.h"

namespace {

constexpr std::string_view kInterrupted = "msg_tai_du_lieu_gian_doan_thu_lai";
constexpr std::string_view kIncomplete = "msg_du_lieu_tai_ko_hoan_thien_thu_lai";
constexpr std::string_view kNoNetwork = "msg_loi_ket_noi_kiem_tra_mang";
constexpr std::string_view kCantWrite = "download_cannot_write";

// A server's answers: when it is asked to go on behind the end of a file, and when it has no time.
constexpr int kNothingLeft = 416;
constexpr int kBusy[] = {429, 502, 503, 504};

// Writes on the network thread, and tells the main thread how far it is. One report waits at a time.
HttpRequest::Piece WriteTo(const std::string& path, std::function<void(int64_t)> tell,
                           std::shared_ptr<std::atomic<bool>> isTold, std::shared_ptr<std::atomic<bool>> isRefused) {
  return [=](std::string_view bytes, int64_t at, int64_t) {
    // A server that can't resume sends the file from its beginning, so the one on the disk begins anew as well.
    *isRefused = at == 0 && Files::Size(path) > 0 && !Files::Delete(path);
    if (*isRefused || at != std::max<int64_t>(Files::Size(path), 0)) return false;
    *isRefused = !Files::Append(path, bytes);
    if (*isRefused) return false;
    if (!isTold->exchange(true)) tell(at + static_cast<int64_t>(bytes.size()));
    return true;
  };
}

std::string AddressForLog(const ResDownloadItem& archive) {
  const std::optional<Url> url = Url::Parse(archive.url);
  return url ? url->ForLog() : "";
}

}  // namespace

ResourceDownload::ResourceDownload(const JsonNode& listFile, View newView)
    : view(std::move(newView)), items(ResDownloadItem::ParseAll(listFile)) {
  BeginDownload();
}

ResourceDownload::~ResourceDownload() {
  *isGivenUp = true;
  StopRequest();
}

void ResourceDownload::Start() {
  if (!Current()) return UnzipAll();
  double needDownSize = 0;
  for (const ResDownloadItem& item : items)
    needDownSize += static_cast<double>(std::max<int64_t>(item.size - item.fetched, 0));
  view.notice(Text("msg_cap_nhat_du_lieu_dung_wifi_3g", GetSizeString(needDownSize)), Text("ui_tai_ve"),
              [self = Ref(this)] {
                if (self) self->BeginDownload(), self->MakeDownload();
              });
}

// Looks at what is on the disk, and deletes what belongs to another list.
void ResourceDownload::BeginDownload() {
  if (isBusy) return;
  totalFile = 0;
  for (ResDownloadItem& item : items) {
    item.LookAtDisk();
    if (!item.isWhole) ++totalFile;
  }
  for (const std::string& name : Files::List(ResDownloadItem::Folder())) {
    const std::string_view base = std::string_view(name).substr(0, name.find('.'));
    if (std::ranges::find(items, base, &ResDownloadItem::file) == items.end()) {
      Files::Delete(fmt::format("{}/{}", ResDownloadItem::Folder(), name));
    }
  }
}

ResDownloadItem* ResourceDownload::Current() { return FindBy(items, &ResDownloadItem::isWhole, false); }

void ResourceDownload::MakeDownload() {
  if (isBusy) return;
  const ResDownloadItem* item = Current();
  if (!item) return UnzipAll();
  if (!SkeletonInternetReachability::Instance().isNetVerified()) return Retry(kNoNetwork);

  isBusy = true;
  ShowProgress();
  auto isTold = std::make_shared<std::atomic<bool>>(false);
  auto progress = OnMain(this, [this, isTold, now = ++attempt](int64_t size) {
    *isTold = false;
    if (now != attempt || !Current()) return;
    Current()->fetched = size;
    ShowProgress();
  });
  auto isRefused = std::make_shared<std::atomic<bool>>(false);
  auto done = OnMain(this, [this, isRefused, from = item->fetched, now = attempt](const HttpReply& reply) {
    if (now == attempt) OnFetched(reply, from, *isRefused);
  });
  if (item->fetched > 0) LogInfo("RESUME: {}", item->fetched);
  HttpRequest asked{.url = item->url, .from = item->fetched};
  asked.piece = WriteTo(item->GetDownloadFilePath(), progress, isTold, isRefused);
  request = Http::Instance().Get(std::move(asked), done);
}

void ResourceDownload::ShowProgress() {
  double downSize = 0, totalDownSize = 0;
  int left = 0;
  for (const ResDownloadItem& item : items) {
    downSize += static_cast<double>(std::min(item.fetched, item.size));
    totalDownSize += static_cast<double>(item.size);
    left += !item.isWhole;
  }
  const float progress = totalDownSize > 0 ? static_cast<float>(downSize / totalDownSize) : 0;
  view.show(progress, Text("msg_dang_tai_file", progress, GetSizeString(downSize), GetSizeString(totalDownSize),
                           totalFile - left + 1, totalFile));
}

void ResourceDownload::OnFetched(const HttpReply& reply, int64_t from, bool diskRefused) {
  request = 0;
  if (reply.IsOk()) return CheckFetched(true);
  if (reply.status == kNothingLeft && Current()->fetched > 0) return CheckFetched(false);
  // After a broken connection the next attempt resumes the file. A refusal makes what has come useless.
  if (reply.HasResponse()) {
    LogWarning("the archive {} was answered with status {}", AddressForLog(*Current()), reply.status);
    if (std::ranges::count(kBusy, reply.status) == 0) Files::Delete(Current()->GetDownloadFilePath());
  }
  isBusy = false;
  if (diskRefused) return Retry(kCantWrite);
  if (!reply.HasResponse() && Current()->fetched > from) return Retry(kInterrupted);
  DoubtOffer(kInterrupted);
}

// When the remains of an earlier download turn out to be damaged, they are fetched anew without asking the player.
void ResourceDownload::CheckFetched(bool isNew) {
  auto checked = OnMain(this, [this, isNew](bool isSound) {
    isBusy = false;
    ResDownloadItem& item = *Current();
    item.isWhole = isSound;
    item.fetched = isSound ? item.size : 0;
    if (isSound || !isNew) return MakeDownload();
    LogWarning("An archive came damaged, or isn't the one that its \"md5_file\" tells: {}", AddressForLog(item));
    DoubtOffer(kIncomplete);
  });
  Background::Run([item = *Current(), checked] {
    const bool isSound = item.IsSound();
    if (!isSound) Files::Delete(item.GetDownloadFilePath());
    checked(isSound);
  });
}

void ResourceDownload::UnzipAll() {
  if (isBusy) return;
  isBusy = true;
  view.show(1, Text("msg_dang_kiem_tra_du_lieu_xin_cho"));
  auto unpacked = OnMain(this, [this](UnpackResult result) {
    isBusy = false;
    if (result == UnpackResult::Done) return Finish();
    if (result == UnpackResult::Damaged) return DoubtOffer(kIncomplete);
    Retry(kCantWrite);
  });
  Background::Run([items = items, isGivenUp = isGivenUp, unpacked] {
    const UnpackResult result = UnpackArchives(items, *isGivenUp);
    if (result == UnpackResult::Done) {
      // The record comes first: without it the next start would fetch everything again.
      ResourceRecord::SetResourceDownloaded(ResourceRecord::ResourceVersion());
      Files::Delete(ResDownloadItem::Folder());
    }
    unpacked(result);
  });
}

void ResourceDownload::Finish() {
  ResourceFiles::ClearCache();  // some pictures and models have newer files now
  view.show(1, Text("ui_hoan_thanh"));
  view.done();
}

void ResourceDownload::InternetOff() {
  if (!request) return;
  StopRequest();
  isBusy = false;
  Retry(kNoNetwork);
}

void ResourceDownload::StopRequest() {
  ++attempt;
  if (request) Http::Instance().Abort(std::exchange(request, 0));
}

void ResourceDownload::Retry(std::string_view textKey) {
  view.notice(Text(textKey), Text("ui_thu_lai"), [self = Ref(this)] {
    if (self) self->BeginDownload(), self->MakeDownload();
  });
}

// An operator who has named a wrong archive mends the list, and only the start screen hears of that.
void ResourceDownload::DoubtOffer(std::string_view textKey) {
  if (std::exchange(isDoubted, true)) view.notice(Text(textKey), Text("ui_thu_lai"), view.done);
  else Retry(textKey);
}

std::string ResourceDownload::GetSizeString(double bytes) {
  if (bytes / 1024 < 1000) return TextValue(bytes / 1024).Format("N0") + "kb";
  return TextValue(bytes / (1 << 20)).Format("N0") + "MB";
}
