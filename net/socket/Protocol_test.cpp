/*
 * Checks the exact bytes of the frame's head, the limit on the route, and that a compressed body
 * can be opened again.
 */
#include "net/socket/Protocol.h"

#include <gtest/gtest.h>

TEST(Protocol, WritesIdAndRouteAsCharacters) {
  using namespace std::string_literals;
  EXPECT_EQ(Protocol::encode(1, "a.b.c", "{}", false), "\0\0\0\1\5a.b.c{}"s);
  EXPECT_EQ(Protocol::encode(300, "", "", false), "\0\0\1\x2c\0"s);
  EXPECT_EQ(Protocol::encode(200, "", "", false), "\0\0\0\xc3\x88\0"s) << "from 128 on, a character is two bytes";
  const auto longest = Protocol::encode(1, std::string(255, 'r'), "", false);
  ASSERT_TRUE(longest);
  // Id 1 takes four single bytes, so the length follows at 4; 255 is written as two bytes.
  EXPECT_EQ(longest->substr(4, 2), "\xc3\xbf");
  EXPECT_FALSE(Protocol::encode(1, std::string(256, 'r'), "", false));
}

TEST(Protocol, PacksABodyIntoOneMember) {
  const std::string body = R"({"name":"Thuyền trưởng"})";
  const std::string frame = *Protocol::encode(1, "", body, true);
  constexpr std::string_view start = R"({"__datacompress__":")";
  ASSERT_TRUE(frame.substr(5).starts_with(start));
  // The head is five bytes here, since the id and the empty route's length are below 128. The
  // quote and brace at the end are cut off as well.
  const size_t from = 5 + start.size();
  EXPECT_EQ(Protocol::UnZip(std::string_view(frame).substr(from, frame.size() - 2 - from)), body);
  EXPECT_FALSE(Protocol::UnZip("no gzip"));
}
