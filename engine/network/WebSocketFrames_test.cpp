/*
 * Plays both ends of a WebSocket against each other in memory, with no socket or thread. A test
 * writes at one end, takes its output and hands those bytes to the other end's Read(), from which
 * whole messages or a refusal come. Each test builds its own ends, so no state passes between
 * them.
 */
#include "engine/network/WebSocketFrames.h"

#include <gtest/gtest.h>

namespace {

constexpr std::string_view kDeflate = "permessage-deflate";

// `limits` goes to the client alone and the server keeps the defaults, so a test of limits has to
// send from server to client.
struct Ends {
  explicit Ends(std::string_view extension, WebSocketLimits limits = {})
      : client(WebSocketFrames::Role::Client, extension, limits), server(WebSocketFrames::Role::Server, extension) {}
  WebSocketFrames client;
  WebSocketFrames server;
};

std::vector<std::string> Messages(WebSocketFrames& end) {
  std::vector<std::string> all;
  for (std::string text; end.NextMessage(text);) all.push_back(text);
  return all;
}

}  // namespace

TEST(WebSocketFrames, BothEndsAgreeOnTheHandshake) {
  const std::string key = WebSocketHandshake::NewKey();
  std::string agreed, accepted, error;
  const std::string answer = WebSocketHandshake::Answer(WebSocketHandshake::Ask("host:1", "/a", key), agreed);
  EXPECT_EQ(agreed, kDeflate);
  EXPECT_TRUE(WebSocketHandshake::IsAccepted(answer, key, accepted, error));
  EXPECT_EQ(accepted, agreed);
  // The answer is bound to the key it was asked with, so a new key has to refuse it.
  EXPECT_FALSE(WebSocketHandshake::IsAccepted(answer, WebSocketHandshake::NewKey(), accepted, error));
  EXPECT_FALSE(WebSocketHandshake::IsAccepted("HTTP/1.1 200 OK\r\n\r\n<html>", key, accepted, error));
  EXPECT_EQ(WebSocketHandshake::Answer("GET / HTTP/1.1\r\nHost: a\r\n\r\n", agreed), "");
}

TEST(WebSocketFrames, MessagesArriveWholeHoweverTheBytesAreCut) {
  // Uncompressed, 3, 300 and 100,004 bytes need the three ways a frame can write its length: in 7,
  // 16 and 64 bits.
  const std::vector<std::string> texts = {"2::", "3:::" + std::string(100'000, 'x'), "Thuyền trưởng",
                                          std::string(300, 'y')};
  for (const std::string_view extension : {std::string_view(), kDeflate}) {
    for (const size_t step : {size_t{1}, size_t{7}, size_t{1} << 20}) {
      Ends ends(extension);
      for (const std::string& text : texts) ends.client.Write(text);
      const std::string bytes = ends.client.TakeOutput();
      // A step of 1 also cuts inside a frame's header, while 1 << 20 hands over everything at
      // once. substr() shortens the last piece.
      for (size_t at = 0; at < bytes.size(); at += step) {
        ASSERT_TRUE(ends.server.Read(std::string_view(bytes).substr(at, step)));
      }
      EXPECT_EQ(Messages(ends.server), texts);
      ends.server.Write(texts[1]);
      ASSERT_TRUE(ends.client.Read(ends.server.TakeOutput()));
      EXPECT_EQ(Messages(ends.client), std::vector{texts[1]});
    }
  }
}

TEST(WebSocketFrames, AHugeMessageEndsTheLineBeforeItFillsTheMemory) {
  // The packed bytes stay under the 1 MB for `message`, so it has to be `unpacked` that stops this
  // one.
  Ends packed(kDeflate, {.message = 1 << 20, .unpacked = 1 << 20});
  packed.server.Write(std::string(100 << 20, 'a'));  // some 450 KB on the wire
  EXPECT_FALSE(packed.client.Read(packed.server.TakeOutput()));
  EXPECT_TRUE(Messages(packed.client).empty());

  Ends plain("", {.message = 1000});
  plain.server.Write(std::string(1001, 'a'));
  EXPECT_FALSE(plain.client.Read(plain.server.TakeOutput()));
  EXPECT_FALSE(plain.client.TakeOutput().empty()) << "the other end is told why";
}

TEST(WebSocketFrames, NonsenseIsRefusedAndACloseIsAnswered) {
  Ends damaged(kDeflate);
  EXPECT_FALSE(damaged.client.Read("\xC1\x04\xff\xff\xff\xff"));  // a "compressed" text that isn't
  EXPECT_FALSE(damaged.client.Error().empty());
  EXPECT_FALSE(Ends("").client.Read("HTTP/1.1 500 Oh"));

  Ends ends("");
  ends.server.Close();
  // Read() also queues the client's own close, without which the server would not see one below.
  EXPECT_TRUE(ends.client.Read(ends.server.TakeOutput()));
  EXPECT_TRUE(ends.client.IsCloseReceived());
  EXPECT_TRUE(ends.server.Read(ends.client.TakeOutput()));
  EXPECT_TRUE(ends.server.IsCloseReceived());
}
