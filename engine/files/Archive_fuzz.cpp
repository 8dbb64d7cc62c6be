/*
 * Feeds the archive reader the raw input and then a sound archive damaged by it. Whatever opens
 * must have entry names that stay inside a folder and contents as long as announced.
 */
#include "engine/Fuzz.h"
#include "engine/files/Archive.h"
#include "engine/files/Files.h"

namespace {

void ReadAll(std::string bytes) {
  const std::optional<Archive> archive =
      Archive::FromMemory(std::move(bytes), {.entrySize = 1 << 20, .totalSize = 4 << 20});
  if (!archive) return;
  for (size_t i = 0; i < archive->Entries().size(); ++i) {
    Require(Files::Inside("/d", archive->Entries()[i].name).has_value(), "names stay inside");
    const auto content = archive->Read(i);
    // None is a fair answer for a damaged entry; only content that does come back is measured.
    Require(!content || static_cast<int64_t>(content->size()) == archive->Entries()[i].size, "a file has its size");
  }
}

}  // namespace

FUZZ_TARGET(input) {
  static const std::vector<std::pair<std::string, std::string>> files = {{"s/1", std::string(500, 'x')},
                                                                         {"b/i/2.png", "\x89PNG"}};
  static const std::string sound = Archive::Pack(files);
  ReadAll(std::string(input));
  ReadAll(Damage(sound, input));
}
