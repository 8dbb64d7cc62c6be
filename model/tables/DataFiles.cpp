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
const Key& TheKey() {
  static const Key made = [] {
    const std::string stream = DeriveKey(password(), salt());
    return Key{stream.substr(0, 32), stream.substr(32, 16)};
  }();
  return made;
}

std::optional<std::string> ReadFile(const std::string& path) {
  if (!Files::Exists(path)) return {};
  const auto bytes = Files::Read(path);
  auto text = bytes ? DataFiles::Decipher(*bytes) : std::nullopt;
  if (!text) LogWarning("The data file {} is damaged", path);
  return text;
}

JsonNode ReadJson(const std::string& path) {
  const auto text = ReadFile(path);
  if (!text) return {};
  std::string error;
  const JsonNode root = JsonNode::Parse(*text, &error);
  if (root.IsObject()) return root;
  LogWarning("The data file {} is damaged: {}", path, error);
  return {};
}

}  // namespace

std::optional<std::string> DataFiles::Decipher(std::string_view bytes) {
  if (bytes.empty()) return {};
  auto text = DecryptAes(bytes, TheKey().key, TheKey().iv);
  if (text && text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);
  return text;
}

std::string DataFiles::Encipher(std::string_view text) { return EncryptAes(text, TheKey().key, TheKey().iv); }

JsonNode DataFiles::ReadDownloadedTable(const std::string& name) { return ReadJson(Files::DataPath("s/" + name)); }
JsonNode DataFiles::ReadBuiltInTable(const std::string& name) { return ReadJson(Files::Asset("s/" + name)); }

bool DataFiles::ReadLocalizationData() {
  const auto csv = ReadFile(Files::DataPath("s/localization"));
  return csv && TextTable::Load(*csv, "English");  // the column has this name, but its texts are Vietnamese
}

std::string DataFiles::ReadCardListData(int cardType) {
  const char* path = cardType == 1 ? "s/1001" : "s/1002";
  if (const auto downloaded = ReadFile(Files::DataPath(path))) return *downloaded;
  return ReadFile(Files::Asset(path)).value_or("");
}
