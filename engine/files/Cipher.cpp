/*
 * Computes MD5 digests, runs AES-256-CBC and derives keys through OpenSSL. A text and a file go
 * through the same digest wrapper, the file piece by piece. Encrypting and decrypting share one
 * function and differ only in the direction they pass.
 */
#include "engine/files/Cipher.h"

#include <openssl/evp.h>

#include <cstdio>

namespace {

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// Good for one digest: Add may be called repeatedly, Hex once at the end, since it finalises the
// context.
class Md5Digest {
 public:
  Md5Digest() { EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr); }
  void Add(std::string_view bytes) { EVP_DigestUpdate(context.get(), bytes.data(), bytes.size()); }
  std::string Hex() {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned size = 0;
    EVP_DigestFinal_ex(context.get(), digest.data(), &size);
    std::string text;
    for (unsigned i = 0; i < size; ++i) fmt::format_to(std::back_inserter(text), "{:02x}", digest[i]);
    return text;
  }

 private:
  std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context{EVP_MD_CTX_new(), EVP_MD_CTX_free};
};

enum Direction { Decrypt, Encrypt };

std::optional<std::string> RunAes(Direction direction, std::string_view input, std::string_view key,
                                  std::string_view iv) {
  // OpenSSL reads the key and the start vector from bare pointers, so their sizes are checked
  // here. It counts lengths as int, which must also hold one extra block.
  if (key.size() != 32 || iv.size() != 16 || input.size() > INT32_MAX - 16) return std::nullopt;
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes: 18 bytes become 32, and so do 16. The unused rest is cut off
  // below.
  std::string output(input.size() + 16, '\0');
  int size = 0, rest = 0;
  if (EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, Bytes(key), Bytes(iv), direction) != 1 ||
      EVP_CipherUpdate(context.get(), Bytes(output), &size, Bytes(input), static_cast<int>(input.size())) != 1 ||
      EVP_CipherFinal_ex(context.get(), Bytes(output) + size, &rest) != 1) {
    return std::nullopt;
  }
  output.resize(static_cast<size_t>(size + rest));
  return output;
}

}  // namespace

std::string Md5Sum(std::string_view bytes) {
  Md5Digest digest;
  digest.Add(bytes);
  return digest.Hex();
}

std::optional<std::string> Md5SumFile(const std::string& path) {
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "rb"), std::fclose);
  if (!file) return std::nullopt;
  Md5Digest digest;
  std::vector<char> buffer(1 << 18);
  while (const size_t got = std::fread(buffer.data(), 1, buffer.size(), file.get())) digest.Add({buffer.data(), got});
  // fread gives 0 at the end and on an error alike; half a file must not yield a digest.
  if (std::ferror(file.get())) return std::nullopt;
  return digest.Hex();
}

// An empty result means failure. It can't be mistaken for success, since even an empty text gives
// one padded block of 16 bytes.
std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view iv) {
  return RunAes(Encrypt, plain, key, iv).value_or("");
}

std::optional<std::string> DecryptAes(std::string_view enciphered, std::string_view key, std::string_view iv) {
  return RunAes(Decrypt, enciphered, key, iv);
}

std::string DeriveKey(std::string_view password, std::string_view salt, int rounds, size_t size) {
  std::string key(size, '\0');
  PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), Bytes(salt), static_cast<int>(salt.size()),
                         rounds, static_cast<int>(size), Bytes(key));
  return key;
}
