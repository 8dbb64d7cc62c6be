#pragma once
// Digests and ciphers of the game's files and requests.

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

std::string Md5Sum(std::string_view bytes);                      // 32 lower-case hex digits
std::optional<std::string> Md5SumFile(const std::string& path);  // none when it can't be read

// AES-256-CBC with PKCS#7 padding. A key has 32 bytes, a start vector 16.
std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view iv);
std::optional<std::string> DecryptAes(std::string_view enciphered, std::string_view key, std::string_view iv);

// PBKDF2 with HMAC-SHA1: `size` bytes of key out of a password.
std::string DeriveKey(std::string_view password, std::string_view salt, int rounds = 1000, size_t size = 48);
