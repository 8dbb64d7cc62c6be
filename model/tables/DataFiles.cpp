/*
 * Reads AES-enciphered tables and texts, and enciphers text in the form of a download. A DataFile
 * joins a path with its key and a hint for the log; ReadText deciphers it, and ReadJson parses
 * what comes out. A file that isn't there is passed over silently, while one that can't be
 * deciphered or parsed leaves a warning. Either way the caller gets an empty result and can turn
 * to another copy.
 */
#include "model/tables/DataFiles.h"

#include "engine/Log.h"
#include "engine/files/Cipher.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/text/TextTable.h"

namespace {

const Setting password("data.password", GULLWAKE_DATA_PASSWORD, "deciphers the data files", Setting::Secret);
const Setting salt("data.salt", GULLWAKE_DATA_SALT, "deciphers the data files", Setting::Secret);

struct Key {
  std::string key, iv;
};
const Key& KeyOf(const std::string& password, const std::string& salt) {
  static std::map<std::pair<std::string, std::string>, Key> made;  // making one takes a while
  // Adds an empty Key for a new pair only, so the slow derivation runs once for each password and
  // salt.
  const auto [key, isNew] = made.try_emplace({password, salt});
  if (isNew) {
    const std::string stream = DeriveKey(password, salt);
    // The first 32 bytes are the AES-256 key, the next 16 the initialization vector, one AES block
    // long. A stream of fewer than 32 bytes would make the second substr throw.
    key->second = {stream.substr(0, 32), stream.substr(32, 16)};
  }
  return key->second;
}

struct DataFile {
  std::string path;
  // Refers into KeyOf's static map, whose entries don't move when others are added.
  const Key& key;
  std::string_view whyNot;  // what it may mean when it can't be deciphered
};
DataFile Downloaded(std::string_view name) {
  return {Files::DataPath(fmt::format("s/{}", name)), KeyOf(password(), salt()),
          "is damaged, or was enciphered with another data.password or data.salt"};
}
// The game's own files know nothing of an operator's password.
DataFile BuiltIn(std::string_view name) {
  return {Files::Asset(fmt::format("s/{}", name)), KeyOf(GULLWAKE_DATA_PASSWORD, GULLWAKE_DATA_SALT), "is damaged"};
}

std::optional<std::string> ReadText(const DataFile& file) {
  if (!Files::Exists(file.path)) return {};
  const auto bytes = Files::Read(file.path);
  // A failed read and a failed deciphering both end as no text and share one warning.
  auto text = bytes ? DecryptAes(*bytes, file.key.key, file.key.iv) : std::nullopt;
  if (!text) LogWarning("The data file {} {}", file.path, file.whyNot);
  return text;
}

JsonNode ReadJson(const DataFile& file) {
  const auto text = ReadText(file);
  if (!text) return {};
  std::string error;
  const JsonNode root = JsonNode::Parse(*text, &error);
  // Text that parses but holds a list or a single value is turned away too, since tables are
  // looked up by key.
  if (root.IsObject()) return root;
  LogWarning("The data file {} is damaged: {}", file.path, error);
  return {};
}

}  // namespace

std::string DataFiles::Encipher(std::string_view text) {
  // The key of the downloaded files, so that Downloaded() can read the result back.
  const Key& key = KeyOf(password(), salt());
  return EncryptAes(text, key.key, key.iv);
}

JsonNode DataFiles::ReadDownloadedTable(const std::string& name) { return ReadJson(Downloaded(name)); }
JsonNode DataFiles::ReadBuiltInTable(const std::string& name) { return ReadJson(BuiltIn(name)); }

bool DataFiles::ReadLocalizationData() {
  const DataFile file = Downloaded("localization");
  const auto csv = ReadText(file);
  if (!csv) return false;
  if (TextTable::Load(*csv, "English")) return true;  // the column has this name, but its texts are Vietnamese
  LogWarning("The texts in {} are left out: no column is called \"English\", or no commas part the cells", file.path);
  return false;
}

std::string DataFiles::ReadCardListData(int cardType) {
  const char* name = cardType == 1 ? "1001" : "1002";
  // The built-in copy steps in when the download is absent or can't be deciphered.
  if (const auto downloaded = ReadText(Downloaded(name))) return *downloaded;
  return ReadText(BuiltIn(name)).value_or("");
}
