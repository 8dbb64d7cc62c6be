/*
 * Lets textures be read from enciphered files as well as plain ones. The opener installed here
 * passes untagged bytes on unchanged; for tagged ones it calls RFSam and checks that a picture
 * came out. RFSam and Tagged share one key and vector, derived from the two settings, so what one
 * writes the other reads only under the same settings.
 */
#include "resources/ImageCipher.h"

#include "engine/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Cipher.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"

namespace {

const Setting password("picture.password", "e117dd8949d0f615336ad3a519baec4f", "deciphers downloaded pictures",
                       Setting::Secret);
const Setting salt("picture.salt", "a9f3e0c1d75b48a6b2e17f0c93d4a8b6", "deciphers downloaded pictures",
                   Setting::Secret);

constexpr std::string_view kTag = "SAM";

// Takes a while, so it is made once.
const std::string& KeyAndVector() {
  // Settings that change after the first use have no effect on this text.
  static const std::string made = DeriveKey(password(), salt());
  return made;
}
// One derivation yields both: the first 32 bytes are the key, the rest is the vector.
std::string_view Key() { return std::string_view(KeyAndVector()).substr(0, 32); }
std::string_view Vector() { return std::string_view(KeyAndVector()).substr(32); }

// One wrong key in some hundred passes for the right one, and gives nonsense.
bool IsPicture(std::string_view bytes) { return bytes.starts_with("\x89PNG") || bytes.starts_with("\xff\xd8"); }

std::string OpenPicture(std::string bytes, const std::string& path) {
  // A file with nothing behind the tag counts as untagged and is returned as it is.
  if (bytes.size() <= kTag.size() || !bytes.starts_with(kTag)) return bytes;
  std::optional<std::string> picture = ImageCipher::RFSam(bytes);
  if (picture && IsPicture(*picture)) return *std::move(picture);
  LogWarning("{} is damaged, or was enciphered with another picture.password or picture.salt", path);
  // What another operator has left in this folder doesn't hide the game's own pictures.
  const std::string downloads = Files::DataPath() + "/";
  // Only a path below the data folder has a counterpart among the assets: with the data folder /d,
  // /d/g/a.png leads to data/g/a.png. Elsewhere the result is empty.
  if (!path.starts_with(downloads)) return {};
  return Files::Read(Files::Asset("data/" + path.substr(downloads.size()))).value_or("");
}

// The comma expression gives the constant a value, so that the opener is set during static
// initialisation.
[[maybe_unused]] const bool isInstalled = (Texture::SetOpener(OpenPicture), true);

}  // namespace

std::optional<std::string> ImageCipher::RFSam(std::string_view tagged) {
  // OpenPicture has compared the tag already; here only the length counts.
  if (tagged.size() <= kTag.size()) return std::nullopt;
  return DecryptAes(tagged.substr(kTag.size()), Key(), Vector());
}

std::string ImageCipher::Tagged(std::string_view picture) {
  return std::string(kTag) + EncryptAes(picture, Key(), Vector());
}
