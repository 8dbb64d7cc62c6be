#include "resources/ImageCipher.h"

#include "engine/drawing/Texture.h"
#include "engine/files/Cipher.h"
#include "engine/files/Settings.h"

namespace {

const Setting password("picture.password", "e1c07d5b9a3f46e28d0b7c19f4a6e5d3", "deciphers downloaded pictures",
                       Setting::Secret);
const Setting salt("picture.salt", "a9f3e0c1d75b48a6b2e17f0c93d4a8b6", "deciphers downloaded pictures",
                   Setting::Secret);

constexpr std::string_view kTag = "SAM";

// Takes a while, so it is made once.
const std::string& KeyAndVector() {
  static const std::string made = DeriveKey(password(), salt());
  return made;
}
std::string_view Key() { return std::string_view(KeyAndVector()).substr(0, 32); }
std::string_view Vector() { return std::string_view(KeyAndVector()).substr(32); }

std::string OpenPicture(std::string bytes) {
  if (bytes.size() <= kTag.size() || !bytes.starts_with(kTag)) return bytes;
  return ImageCipher::RFSam(bytes).value_or("");
}

[[maybe_unused]] const bool isInstalled = (Texture::SetOpener(OpenPicture), true);

}  // namespace

std::optional<std::string> ImageCipher::RFSam(std::string_view tagged) {
  if (tagged.size() <= kTag.size()) return std::nullopt;
  return DecryptAes(tagged.substr(kTag.size()), Key(), Vector());
}

std::string ImageCipher::Tagged(std::string_view picture) {
  return std::string(kTag) + EncryptAes(picture, Key(), Vector());
}
