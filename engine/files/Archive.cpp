/*
 * Reads zip archives through libzip, from a file or from memory, and packs new ones into a string.
 * Both ways of opening make a libzip source and leave the rest to Begin, which checks the listing
 * against the limits and keeps the usable entries. Reading and unpacking go through Carry, which
 * hands on an entry in pieces and checks its length. Callers count only the kept entries; `places`
 * turns such an index into the number that libzip knows. Pack stands apart and needs no opened
 * archive.
 */
#include "engine/files/Archive.h"

#include <zip.h>

#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/text/Utf8.h"

struct Archive::Opened {
  // The body of a destructor runs before the members go, so libzip lets go of the archive while
  // `bytes` still exists.
  ~Opened() { zip_discard(zip); }

  std::string bytes;  // of an archive in memory: libzip reads from here as long as it is open
  zip_t* zip = nullptr;
  std::vector<Entry> entries;
  std::vector<zip_uint64_t> places;
};

namespace {

std::string Reason(zip_error_t& error) {
  // The text belongs to the error, so it is copied before zip_error_fini frees it.
  std::string reason = zip_error_strerror(&error);
  zip_error_fini(&error);
  return reason;
}

// Takes the name as it stands in the archive and repairs it only if it isn't UTF-8. Backslashes
// become slashes before Begin looks at the name, so that folders are recognised in either
// spelling.
std::string EntryName(const char* raw) {
  std::string name = IsUtf8(raw) ? raw : RepairUtf8(raw);
  std::ranges::replace(name, '\\', '/');
  return name;
}

}  // namespace

Archive::Archive(std::unique_ptr<Opened> newOpened) : opened(std::move(newOpened)) {}
// These are defaulted here since a unique_ptr can destroy an Opened only where that type is
// complete.
Archive::Archive(Archive&&) noexcept = default;
Archive& Archive::operator=(Archive&&) noexcept = default;
Archive::~Archive() = default;

std::optional<Archive> Archive::Open(const std::string& path, std::string* error) {
  return Open(path, Limits(), error);
}
std::optional<Archive> Archive::FromMemory(std::string bytes, std::string* error) {
  return FromMemory(std::move(bytes), Limits(), error);
}

std::optional<Archive> Archive::Open(const std::string& path, const Limits& limits, std::string* error) {
  zip_error_t problem;
  zip_error_init(&problem);
  return Begin(std::make_unique<Opened>(), zip_source_file_create(path.c_str(), 0, 0, &problem), limits, error);
}

std::optional<Archive> Archive::FromMemory(std::string bytes, const Limits& limits, std::string* error) {
  auto made = std::make_unique<Opened>();
  // The bytes move to their final place before libzip gets a pointer to them. Moving `made` later
  // leaves that place unchanged, as only the pointer to it moves.
  made->bytes = std::move(bytes);
  zip_error_t problem;
  zip_error_init(&problem);
  zip_source_t* source = zip_source_buffer_create(made->bytes.data(), made->bytes.size(), 0, &problem);
  return Begin(std::move(made), source, limits, error);
}

std::optional<Archive> Archive::Begin(std::unique_ptr<Opened> made, zip_source* source, const Limits& limits,
                                      std::string* error) {
  const auto refuse = [&](std::string_view reason) {
    if (error) *error = reason;
    return std::nullopt;
  };
  zip_error_t problem;
  zip_error_init(&problem);
  made->zip = source ? zip_open_from_source(source, ZIP_RDONLY, &problem) : nullptr;
  if (!made->zip) {
    // An archive that opens takes over the source; after a failure it is still ours to free.
    zip_source_free(source);
    return refuse(Reason(problem));
  }

  const zip_int64_t count = zip_get_num_entries(made->zip, 0);
  if (count < 0 || static_cast<size_t>(count) > limits.entries) return refuse("too many entries");
  int64_t total = 0;
  for (zip_uint64_t i = 0; i < static_cast<zip_uint64_t>(count); ++i) {
    zip_stat_t info;
    if (zip_stat_index(made->zip, i, ZIP_FL_ENC_RAW, &info) != 0) return refuse("a damaged entry");
    // This check comes before the sum, so a huge size can't overflow it. Folders and entries that
    // are left out below count towards the limits too.
    if (info.size > static_cast<zip_uint64_t>(limits.entrySize)) return refuse("an entry is too large");
    total += static_cast<int64_t>(info.size);
    if (total > limits.totalSize) return refuse("too large when unpacked");

    std::string name = EntryName(info.name);
    if (name.ends_with('/')) continue;
    // Unpack relies on this check: it takes the value of Files::Inside for each kept name without
    // looking whether there is one.
    if (!Files::Inside("", name)) {
      LogWarning("an archive's entry was left out: its name leads out of the folder");
      continue;
    }
    made->entries.push_back({std::move(name), static_cast<int64_t>(info.size)});
    // Grows in step with `entries`. If number 0 in the zip is the folder "maps/" and number 1 is
    // "maps/a.png", the file becomes entry 0 with place 1.
    made->places.push_back(i);
  }
  return Archive(std::move(made));
}

std::span<const Archive::Entry> Archive::Entries() const { return opened->entries; }

// Pieces reach `take` before the end of the entry has been checked, so whatever it has collected
// counts only if the result is Done.
Archive::Result Archive::Carry(size_t index, const std::function<bool(std::string_view)>& take) const {
  if (index >= opened->entries.size()) return Result::Damaged;
  const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(opened->zip, opened->places[index], 0),
                                                                zip_fclose);
  if (!file) return Result::Damaged;

  // The size comes from the archive and may be a lie. Reading on until the end also lets the checksum be compared.
  int64_t left = opened->entries[index].size;
  std::array<char, 1 << 16> buffer;
  for (;;) {
    const zip_int64_t got = zip_fread(file.get(), buffer.data(), buffer.size());
    left -= got;
    // With a stated size of 100, a read of 101 bytes leaves -1 and is refused before `take` sees
    // that piece. If the data ends after 90, the 10 left over make it damaged below.
    if (got < 0 || left < 0) return Result::Damaged;
    if (got == 0) return left == 0 ? Result::Done : Result::Damaged;
    if (!take({buffer.data(), static_cast<size_t>(got)})) return Result::CantWrite;
  }
}

std::optional<std::string> Archive::Read(size_t index) const {
  std::string bytes;
  const auto take = [&](std::string_view piece) {
    bytes += piece;
    return true;
  };
  if (Carry(index, take) != Result::Done) return std::nullopt;
  return bytes;
}

std::optional<std::string> Archive::Read(std::string_view name) const {
  const auto found = std::ranges::find(opened->entries, name, &Entry::name);
  // An unknown name gives the index one past the last entry, which Carry answers with Damaged, so
  // the result is none. Of entries with the same name, the first is read.
  return Read(static_cast<size_t>(found - opened->entries.begin()));
}

Archive::Result Archive::Unpack(size_t index, const std::string& folder) const {
  if (index >= opened->entries.size()) return Result::Damaged;
  FileWriter writer(Files::Inside(folder, opened->entries[index].name).value());
  const Result result = Carry(index, [&](std::string_view piece) { return writer.Add(piece); });
  if (result != Result::Done) return result;
  // Finish is reached only when the whole entry has arrived and its length was right.
  return writer.Finish() ? Result::Done : Result::CantWrite;
}

std::string Archive::Pack(std::span<const std::pair<std::string, std::string>> files) {
  zip_error_t problem;
  zip_error_init(&problem);
  zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, &problem);
  zip_t* zip = target ? zip_open_from_source(target, ZIP_TRUNCATE, &problem) : nullptr;
  if (!zip) {
    zip_source_free(target);
    LogError("can't make an archive: {}", Reason(problem));
    return {};
  }
  // zip_close gives up the archive's hold on the target. This second hold keeps the buffer alive,
  // so that the finished bytes can be read from it below.
  zip_source_keep(target);
  const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> owner(target, zip_source_free);

  for (const auto& [name, bytes] : files) {
    // libzip doesn't copy the bytes here but reads them in zip_close, so `files` has to stay
    // unchanged until then.
    zip_source_t* content = zip_source_buffer(zip, bytes.data(), bytes.size(), 0);
    const zip_int64_t index = zip_file_add(zip, name.c_str(), content, ZIP_FL_ENC_UTF_8);
    // Once added, the content belongs to the archive; only after a failure is it freed here.
    if (index < 0) zip_source_free(content);
    // The same archive for the same files, whenever it is made.
    else zip_file_set_mtime(zip, static_cast<zip_uint64_t>(index), 1'700'000'000, 0);
  }
  if (zip_close(zip) != 0) {
    LogError("can't make an archive: {}", zip_strerror(zip));
    // A failed zip_close leaves the archive open, so it has to be discarded as well.
    zip_discard(zip);
    return {};
  }

  std::string packed;
  if (zip_source_open(target) != 0) return packed;
  // The position at the end is the size of the archive; then it goes back to the start for
  // reading.
  zip_source_seek(target, 0, SEEK_END);
  packed.resize(static_cast<size_t>(zip_source_tell(target)));
  zip_source_seek(target, 0, SEEK_SET);
  const zip_int64_t got = zip_source_read(target, packed.data(), packed.size());
  zip_source_close(target);
  // A failed read gives -1, which becomes an empty string, and a short one cuts the result to what
  // came.
  packed.resize(static_cast<size_t>(std::max<zip_int64_t>(got, 0)));
  return packed;
}
