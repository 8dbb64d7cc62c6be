/*
 * Checks the codecs, the address parser and the ciphers against fixed values, then against input
 * they must refuse. The cipher test also leans on the codecs: Base64 makes a derived key
 * comparable as text, and percent-decoding turns hex digits into bytes.
 */
#include "engine/files/Codec.h"

#include <gtest/gtest.h>

#include "engine/files/Cipher.h"
#include "engine/network/Url.h"

using namespace std::string_literals;

// The rows cover each remainder of a length divided by 3, and thus two, one and no fill signs. The
// suffix s keeps the zero byte, which a plain literal would end at.
TEST(Codec, Base64) {
  for (const auto& [plain, coded] : std::map<std::string, std::string>{{"", ""},
                                                                       {"f", "Zg=="},
                                                                       {"fo", "Zm8="},
                                                                       {"foo", "Zm9v"},
                                                                       {"Hải Âu", "SOG6o2kgw4J1"},
                                                                       {"\xff\xfe\0"s, "//4A"}}) {
    EXPECT_EQ(EncodeBase64(plain), coded);
    EXPECT_EQ(DecodeBase64(coded), plain);
  }
  EXPECT_EQ(DecodeBase64("Zm9v\r\nZg=="), "foof");
  // These cover missing fill, text after fill, fill too early, a sign outside the alphabet and
  // fill after a full group.
  for (const char* damaged : {"Zm9", "Zg=", "Zg==Zg==", "Z===", "====", "Zm9*", "Zm9v=", "<html>"}) {
    EXPECT_EQ(DecodeBase64(damaged), std::nullopt) << damaged;
  }
}

TEST(Codec, GzipKeepsItsLimit) {
  const std::string text(1'000'000, 'a');
  const std::string packed = Gzip(text);
  EXPECT_LT(packed.size(), 2000u);
  EXPECT_EQ(Gunzip(packed), text);
  EXPECT_EQ(Gunzip(packed, text.size()), text);
  // The limit is inclusive: exactly a million bytes pass, while one byte less gives none instead
  // of a shortened text.
  EXPECT_EQ(Gunzip(packed, text.size() - 1), std::nullopt);
  // Two gzip streams in a row unpack to their joined contents.
  EXPECT_EQ(Gunzip(packed + Gzip("b")), text + "b");

  EXPECT_EQ(Gunzip(packed.substr(0, packed.size() - 1)), std::nullopt);
  EXPECT_EQ(Gunzip("no gzip"), std::nullopt);
  std::string damaged = packed;
  // The trailer holds 4 bytes of checksum and then 4 of length, so the sixth byte from the end
  // belongs to the checksum.
  damaged[damaged.size() - 6] ^= 1;  // in the checksum
  EXPECT_EQ(Gunzip(damaged), std::nullopt);
  // A gzip file without its header of 10 bytes and its trailer of 8.
  EXPECT_EQ(InflateRaw(packed.substr(10, packed.size() - 18)), text);
}

TEST(Codec, PercentEncoding) {
  EXPECT_EQ(PercentEncode("a b&c=d/é+~"), "a%20b%26c%3Dd%2F%C3%A9%2B~");
  EXPECT_EQ(PercentDecode("a%20b%26%c3%a9%zz%4"), "a b&é%zz%4");
}

// Scheme and host come out in lower case, the port follows from the scheme when none is given, and
// the form for the log leaves out the query, here a token.
TEST(Url, PartsAndLoopback) {
  const std::optional<Url> url = Url::Parse("HTTPS://Api.Example.com/api/a?token=x#y");
  ASSERT_TRUE(url);
  EXPECT_EQ(url->scheme + "|" + url->host + "|" + url->path + "|" + url->query, "https|api.example.com|/api/a|token=x");
  EXPECT_EQ(url->port, 443);
  EXPECT_EQ(url->ForLog(), "https://api.example.com:443/api/a");
  EXPECT_EQ(Url::Parse("wss://h:7010")->port, 7010);

  // A host that merely begins like a loopback name or address must not count as one.
  for (const auto& [text, loopback] : std::map<std::string, bool>{{"http://localhost:80", true},
                                                                  {"http://127.1.2.3/", true},
                                                                  {"http://[::1]:8/", true},
                                                                  {"http://localhost.example.com/", false},
                                                                  {"http://127.0.0.1.example.com/", false},
                                                                  {"http://10.0.0.1/", false}}) {
    ASSERT_TRUE(Url::Parse(text)) << text;
    EXPECT_EQ(Url::Parse(text)->IsLoopback(), loopback) << text;
  }
  for (const char* damaged : {"", "no address", "http://", "http://127.0.0.1@example.com/", "http://h:99999/"}) {
    EXPECT_FALSE(Url::Parse(damaged)) << damaged;
  }
}

TEST(Cipher, KnownValues) {
  EXPECT_EQ(Md5Sum("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
  EXPECT_EQ(Md5SumFile("/there/is/none"), std::nullopt);
  EXPECT_EQ(EncodeBase64(DeriveKey("password", "salt", 4096, 20)), "SwX1MomtFMn+sDlATyrw6VZkDxR=");

  const std::string material = DeriveKey("e1c07d5b9a3f46e28d0b7c19f4a6e5d3", "0123456789abcdef0123456789abcdef");
  const std::string key = material.substr(0, 32), iv = material.substr(32);
  const std::string enciphered = EncryptAes("Thuyền trưởng", key, iv);
  // The text has 18 bytes in UTF-8, which padding fills up to two blocks of 16.
  EXPECT_EQ(enciphered.size(), 32u);
  EXPECT_EQ(DecryptAes(enciphered, key, iv), "Thuyền trưởng");
  // Decrypting needs whole blocks and at least one of them, so 31 bytes and none both fail; a key
  // of 31 bytes is refused before the cipher starts.
  EXPECT_EQ(DecryptAes(enciphered.substr(1), key, iv), std::nullopt);
  EXPECT_EQ(DecryptAes("", key, iv), std::nullopt);
  EXPECT_EQ(DecryptAes(enciphered, key.substr(1), iv), std::nullopt);

  // NIST SP 800-38A, F.2.5: the first block; our padding adds another.
  const auto bytes = [](std::string_view hex) {
    // Each pair of digits gets a "%" in front: "6bc1" becomes "%6b%c1", which decodes to two
    // bytes.
    std::string coded;
    for (size_t i = 0; i < hex.size(); i += 2) coded += "%" + std::string(hex.substr(i, 2));
    return PercentDecode(coded);
  };
  EXPECT_EQ(EncryptAes(bytes("6bc1bee22e409f96e93d7e117393172a"),
                       bytes("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4"),
                       bytes("000102030405060708090a0b0c0d0e0f"))
                .substr(0, 16),
            bytes("f58c4c04d6e5f1ba779eabfb5f7bfbd6"));
}
