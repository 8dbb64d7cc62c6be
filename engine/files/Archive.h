#pragma once
// A ZIP archive, read entry by entry. Entries whose name would lead out of a folder are left out; an archive over a
// limit is refused, whatever it says of itself.

#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct zip_source;

class Archive {
 public:
  struct Entry {
    std::string name;  // UTF-8, "/" between folders
    int64_t size = 0;  // unpacked
  };
  struct Limits {
    size_t entries = 100'000;
    int64_t entrySize = 256 << 20;
    int64_t totalSize = int64_t{2} << 30;
  };

  // None when it is no archive, damaged, or over a limit; `error` then says which.
  static std::optional<Archive> Open(const std::string& path, std::string* error = nullptr);
  static std::optional<Archive> Open(const std::string& path, const Limits& limits, std::string* error = nullptr);
  static std::optional<Archive> FromMemory(std::string bytes, std::string* error = nullptr);
  static std::optional<Archive> FromMemory(std::string bytes, const Limits& limits, std::string* error = nullptr);

  Archive(Archive&&) noexcept;
  Archive& operator=(Archive&&) noexcept;
  ~Archive();

  std::span<const Entry> Entries() const;               // the files, in the archive's order
  std::optional<std::string> Read(size_t index) const;  // none when damaged
  std::optional<std::string> Read(std::string_view name) const;

  enum class Result { Done, Damaged, CantWrite };
  Result Unpack(size_t index, const std::string& folder) const;  // under its own name; call Files::Settle in the end

  // A new archive with these names and contents.
  static std::string Pack(std::span<const std::pair<std::string, std::string>> files);

 private:
  struct Opened;
  Result Carry(size_t index, const std::function<bool(std::string_view)>& take) const;
  explicit Archive(std::unique_ptr<Opened> opened);
  static std::optional<Archive> Begin(std::unique_ptr<Opened> made, zip_source* source, const Limits& limits,
                                      std::string* error);
  std::unique_ptr<Opened> opened;
};
