/*
 * Runs the decoders, the address parser and the cipher on arbitrary input. Encoders must be undone
 * exactly by their decoders, and unpacking must respect its limit even for a damaged gzip stream.
 * Calls whose result is dropped only have to return without a crash.
 */
#include "engine/Fuzz.h"
#include "engine/JsonNode.h"
#include "engine/files/Cipher.h"
#include "engine/files/Codec.h"
#include "engine/network/Url.h"

FUZZ_TARGET(input) {
  constexpr size_t limit = 100'000;
  static const std::string sound = Gzip(R"({"code":"200","list":[1,2,3],"text":"aaaaaaaaaaaaaaaaaaaaaaaa"})");
  for (const auto& unpacked : {Gunzip(input, limit), Gunzip(Damage(sound, input), limit), InflateRaw(input, limit)}) {
    Require(!unpacked || unpacked->size() <= limit, "unpacking keeps its limit");
  }
  Require(Gunzip(Gzip(input)) == input, "gzip gives back what it got");
  Require(DecodeBase64(EncodeBase64(input)) == input, "Base64 gives back what it got");
  DecodeBase64(input);
  Require(PercentDecode(PercentEncode(input)) == input, "percent-encoding gives back what it got");
  PercentDecode(input);
  if (const auto url = Url::Parse(input)) Require(!url->host.empty(), "an address has a host");

  // An enciphered table, as it lies in the data folder.
  static const std::string material = DeriveKey("password", "salt", 1);
  // The 48 derived bytes split into 32 for the key and 16 for the start vector, the sizes the
  // cipher insists on.
  const std::string key = material.substr(0, 32), iv = material.substr(32);
  Require(DecryptAes(EncryptAes(input, key, iv), key, iv) == input, "a cipher gives back what it got");
  if (const auto plain = DecryptAes(input, key, iv)) JsonNode::Parse(*plain);
}
