/*
 * Finds the game's folders and reads, writes, lists and locks files in them. Whole-file writes go
 * through FileWriter, which fills a fresh file beside the target and renames it into place, so
 * readers see the old content or the new, never a part. The data and asset folders are shared
 * state, set up on first use and changed by their setters. Most failures are logged and come back
 * as false or none.
 */
#include "engine/files/Files.h"

#include <fcntl.h>
#include <fnmatch.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "engine/Log.h"

namespace fs = std::filesystem;

namespace {

// Services and containers may start the game without HOME.
std::string HomeFolder() {
  const char* home = std::getenv("HOME");
  if (home && *home == '/') return home;
  const passwd* user = getpwuid(getuid());
  // The account's home counts only if it can be written to; otherwise /tmp serves.
  return user && access(user->pw_dir, W_OK) == 0 ? user->pw_dir : "/tmp";
}

std::string DefaultDataFolder() {
  // A relative path is ignored, since it would depend on the folder the game was started from.
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && *data == '/') return std::string(data) + "/gullwake";
  return HomeFolder() + "/.local/share/gullwake";
}

// The program stands in a folder beside or below the one with the assets.
std::string FindAssetFolder() {
  std::error_code error;
  const fs::path program = fs::read_symlink("/proc/self/exe", error).parent_path();
  for (const char* place : {"assets", "../assets", "../share/gullwake"}) {
    if (fs::is_directory(program / place, error)) return (program / place).lexically_normal().string();
  }
  return (program / "../assets").lexically_normal().string();
}

std::string& DataFolder() {
  static std::string folder = DefaultDataFolder();
  return folder;
}
std::string& AssetFolder() {
  static std::string folder = FindAssetFolder();
  return folder;
}

// "/" alone keeps its slash; without it the root would become an empty path.
std::string WithoutLastSlash(std::string folder) {
  while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
  return folder;
}

std::string Join(const std::string& folder, std::string_view name) {
  return name.empty() ? folder : fmt::format("{}/{}", folder, name);
}

// The default for `code` is evaluated at the call, so call this before anything else can change
// errno. It returns false so that callers can return it directly.
bool Fail(const char* what, const std::string& path, int code = errno) {
  LogWarning("can't {} {}: {}", what, path, std::strerror(code));
  return false;
}

// write may take only part of the bytes or be interrupted by a signal, so it goes on with the rest
// until nothing is left.
bool WriteAll(int handle, std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t done = write(handle, bytes.data(), bytes.size());
    if (done < 0 && errno == EINTR) continue;
    if (done <= 0) return false;
    bytes.remove_prefix(static_cast<size_t>(done));
  }
  return true;
}

class OpenFile {
 public:
  OpenFile(const std::string& path, int flags) : handle(open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
  OpenFile(const OpenFile&) = delete;
  ~OpenFile() { Close(); }
  explicit operator bool() const { return handle >= 0; }
  int Handle() const { return handle; }
  // The handle is given up before the result is known, so the destructor can't close it a second
  // time. Closing what never opened counts as success.
  bool Close() { return handle < 0 || close(std::exchange(handle, -1)) == 0; }

 private:
  int handle;
};

// A bare name or a file right below the root has no folder to make.
bool MakeFolderOf(const std::string& path) {
  const size_t slash = path.rfind('/');
  return slash == std::string::npos || slash == 0 || Files::MakeFolder(path.substr(0, slash));
}

// No two writers share a name, even for one file.
std::string FreshName(const std::string& path) {
  static std::atomic<unsigned> count{0};
  return fmt::format("{}.new{}", path, count++);
}

bool Replace(const std::string& path, std::string_view bytes, bool isPrivate) {
  FileWriter writer(path, isPrivate);
  return writer.Add(bytes) && writer.Finish(true);
}

}  // namespace

std::string Files::DataPath(std::string_view name) { return Join(DataFolder() + "/Data", name); }
std::string Files::Own(std::string_view name) { return Join(DataFolder(), name); }
// Built on the default folder, so SetDataFolder has no effect on these paths.
std::string Files::OfUser(std::string_view name) { return Join(DefaultDataFolder(), name); }
void Files::SetDataFolder(std::string folder) {
  std::error_code error;
  // Made absolute at once, so that a later change of the working folder doesn't move the data.
  const fs::path whole = fs::absolute(folder, error);
  DataFolder() = WithoutLastSlash(error ? folder : whole.string());
}
std::string Files::Asset(std::string_view name) { return Join(AssetFolder(), name); }
void Files::SetAssetFolder(std::string folder) { AssetFolder() = WithoutLastSlash(std::move(folder)); }

bool Files::Exists(const std::string& path) {
  std::error_code error;
  return fs::exists(path, error);
}

bool Files::IsFolder(const std::string& path) {
  std::error_code error;
  return fs::is_directory(path, error);
}

// When in doubt the answer is yes: only a missing path, or something other than a plain file,
// gives false. A file that can't be examined, say for lack of rights, may still hold data.
bool Files::MayHoldData(const std::string& path) {
  struct stat info;
  return stat(path.c_str(), &info) == 0 ? S_ISREG(info.st_mode) : errno != ENOENT && errno != ENOTDIR;
}

int64_t Files::Size(const std::string& path) {
  struct stat info;
  return stat(path.c_str(), &info) == 0 && S_ISREG(info.st_mode) ? info.st_size : -1;
}

std::optional<std::string> Files::Read(const std::string& path, size_t limit) {
  const OpenFile file(path, O_RDONLY);
  struct stat info;
  if (!file || fstat(file.Handle(), &info) != 0) {
    // A file that isn't there is an answer, not a fault.
    if (errno != ENOENT) Fail("read", path);
    return std::nullopt;
  }
  if (!S_ISREG(info.st_mode)) {
    LogWarning("{} is no plain file", path);
    return std::nullopt;
  }
  // Size and kind come from the open handle, not the path, so they belong to the very file that is
  // read below.
  if (static_cast<size_t>(info.st_size) > limit) {
    LogWarning("{} is too large: {} bytes", path, info.st_size);
    return std::nullopt;
  }
  std::string bytes(static_cast<size_t>(info.st_size), '\0');
  size_t have = 0;
  while (have < bytes.size()) {
    const ssize_t got = read(file.Handle(), bytes.data() + have, bytes.size() - have);
    if (got < 0 && errno == EINTR) continue;
    if (got < 0) {
      Fail("read", path);
      return std::nullopt;
    }
    // The file became shorter since its size was taken; what was read is kept and the buffer cut
    // to it.
    if (got == 0) break;
    have += static_cast<size_t>(got);
  }
  bytes.resize(have);
  return bytes;
}

bool Files::Write(const std::string& path, std::string_view bytes) { return Replace(path, bytes, false); }
bool Files::WritePrivate(const std::string& path, std::string_view bytes) { return Replace(path, bytes, true); }

bool Files::WriteOnce(const std::string& path, std::string_view bytes) {
  if (Exists(path)) return true;
  const std::string fresh = fmt::format("{}.{}", path, getpid());
  // link refuses to overwrite, so of several programs the first one wins, and the others find its
  // file there and also report success. Unlike rename, it can't replace a file that appeared after
  // the check above.
  const bool isThere = WritePrivate(fresh, bytes) && (link(fresh.c_str(), path.c_str()) == 0 || errno == EEXIST);
  Delete(fresh);
  return isThere;
}

// syncfs writes out the whole file system that holds the folder, so one call covers many files
// written without settling each.
bool Files::Settle(const std::string& folder) {
  const OpenFile opened(folder, O_RDONLY | O_DIRECTORY);
  return (opened && syncfs(opened.Handle()) == 0) || Fail("settle", folder);
}

bool Files::Append(const std::string& path, std::string_view bytes) {
  if (!MakeFolderOf(path)) return false;
  OpenFile file(path, O_WRONLY | O_CREAT | O_APPEND);
  // Closing is part of success, because some file systems report a failed write only then.
  return (file && WriteAll(file.Handle(), bytes) && file.Close()) || Fail("append to", path);
}

bool Files::Move(const std::string& from, const std::string& to) {
  return MakeFolderOf(to) && (std::rename(from.c_str(), to.c_str()) == 0 || Fail("move", from));
}

// Removes a folder with all it contains. A path that doesn't exist is no error.
bool Files::Delete(const std::string& path) {
  std::error_code error;
  fs::remove_all(path, error);
  return !error || Fail("delete", path, error.value());
}

bool Files::MakeFolder(const std::string& path) {
  std::error_code error;
  fs::create_directories(path, error);
  return !error || Fail("make the folder", path, error.value());
}

// The lock lies on the folder itself, so it needs no room on the disk. When the folder can't be made, there are no
// files for two programs to spoil, so the game may start.
bool Files::HoldDataFolder() {
  MakeFolder(DataFolder());
  // The handle is static, so the lock lasts until the program ends. It stays on the folder of the
  // first call, so SetDataFolder must come before. Only a lock held elsewhere gives false.
  static const OpenFile folder(DataFolder(), O_RDONLY | O_DIRECTORY);
  return !folder || flock(folder.Handle(), LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

std::vector<std::string> Files::List(const std::string& folder, std::string_view pattern) {
  std::vector<std::string> names;
  std::error_code error;
  const std::string glob(pattern);
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
    std::string name = entry->path().filename().string();
    std::error_code ignored;
    if (fnmatch(glob.c_str(), name.c_str(), 0) == 0 && entry->is_regular_file(ignored))
      names.push_back(std::move(name));
  }
  // A directory yields its entries in no set order; sorting makes the result the same each time.
  std::ranges::sort(names);
  return names;
}

// Checks the name part by part: "a/../b" is refused although it would stay inside, while "a..b" is
// a plain name. A zero byte is refused because system calls would end the path there.
std::optional<std::string> Files::Inside(const std::string& folder, std::string_view name) {
  if (name.empty() || name.starts_with('/') || name.find('\0') != name.npos) return std::nullopt;
  for (size_t start = 0; start <= name.size();) {
    const size_t end = std::min(name.find('/', start), name.size());
    if (name.substr(start, end - start) == "..") return std::nullopt;
    start = end + 1;
  }
  return Join(folder, name);
}

FileWriter::FileWriter(std::string newPath, bool isPrivate) : path(std::move(newPath)), fresh(FreshName(path)) {
  const auto begin = [&] {
    handle = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, isPrivate ? 0600 : 0644);
    return handle >= 0;
  };
  // The folder is made only when opening fails for want of it, which spares the usual case the
  // extra work.
  if (!begin() && errno == ENOENT && MakeFolderOf(path)) begin();
  if (handle < 0) ::Fail("write", path);
}

// An open handle means Finish wasn't reached, so the fresh file is thrown away and the target
// stays as it was.
FileWriter::~FileWriter() {
  if (handle < 0) return;
  close(handle);
  unlink(fresh.c_str());
}

bool FileWriter::Add(std::string_view bytes) { return handle >= 0 && (WriteAll(handle, bytes) || Fail()); }

bool FileWriter::Finish(bool settle) {
  if (handle < 0) return false;
  // The bytes must reach the disk before the rename; otherwise a power cut could leave the new
  // name on an incomplete file.
  if (settle && fsync(handle) != 0) return Fail();
  const bool closed = close(std::exchange(handle, -1)) == 0;
  if (!closed || std::rename(fresh.c_str(), path.c_str()) != 0) return Fail();
  if (settle) {
    // The rename is an entry in the folder, which needs its own fsync to last. The new file is
    // already in place, so a failure here doesn't change the result.
    const OpenFile folder(fs::path(path).parent_path().string(), O_RDONLY | O_DIRECTORY);
    if (folder) fsync(folder.Handle());
  }
  return true;
}

bool FileWriter::Fail() {
  // close and unlink may overwrite errno, so the reason is saved first. With the handle at -1
  // afterwards, later calls to Add and Finish return false.
  const int reason = errno;
  if (handle >= 0) close(std::exchange(handle, -1));
  unlink(fresh.c_str());
  return ::Fail("write", path, reason);
}
