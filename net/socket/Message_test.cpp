/*
 * Checks Message::Factory with a table of raw frames, good and broken, and Message::Encoded by
 * reading a frame and writing it again. The broken rows fix what is left of a frame that can't be
 * read in full.
 */
#include "net/socket/Message.h"

#include <gtest/gtest.h>

using QuillonClient::Message;
using QuillonClient::SocketIOMessageTypes;

TEST(Message, ReadsEveryKindOfFrame) {
  struct Case {
    // An empty string or an empty id in a row means that the field must have kept its default.
    const char* raw;
    SocketIOMessageTypes type;
    std::optional<int> id;
    const char* endpoint;
    const char* text;
    const char* event;
  };
  const Case cases[] = {
      {"3:::{\"id\":1}", SocketIOMessageTypes::Message, {}, "", "{\"id\":1}", "message"},
      {"3:5:/chat:a:b", SocketIOMessageTypes::Message, 5, "/chat", "a:b", "message"},
      {"3:5+::a", SocketIOMessageTypes::Message, {}, "", "a", "message"},
      {"3:", SocketIOMessageTypes::Message, {}, "", "3:", "message"},
      {"5:::{\"name\":\"hi\",\"args\":[1]}",
       SocketIOMessageTypes::Event,
       {},
       "",
       "{\"name\":\"hi\",\"args\":[1]}",
       "hi"},
      {"5:::\"name\" args", SocketIOMessageTypes::Event, {}, "", "\"name\" args", ""},
      {"6:::4+[1]", SocketIOMessageTypes::ACK, 4, "", "[1]", ""},
      {"0::", SocketIOMessageTypes::Disconnect, {}, "", "", "disconnect"},
      {"0::/chat", SocketIOMessageTypes::Disconnect, {}, "/chat", "", "disconnect"},
      {"2::", SocketIOMessageTypes::Heartbeat, {}, "", "", ""},
      {"9::", SocketIOMessageTypes::Noop, {}, "", "", ""},
      {"3", SocketIOMessageTypes::Noop, {}, "", "", ""},
      {"", SocketIOMessageTypes::Noop, {}, "", "", ""},
  };
  // The raw text is printed with each failure, because the loop would not show which row it was.
  for (const Case& c : cases) {
    const Message message = Message::Factory(c.raw);
    EXPECT_EQ(message.MessageType, c.type) << c.raw;
    EXPECT_EQ(message.AckId, c.id) << c.raw;
    EXPECT_EQ(message.Endpoint, c.endpoint) << c.raw;
    EXPECT_EQ(message.MessageText, c.text) << c.raw;
    EXPECT_EQ(message.Event, c.event) << c.raw;
  }
  // The query and the advice have no column in the table, so one frame each covers them.
  EXPECT_EQ(Message::Factory("1::/chat?x=1").Query, "x=1");
  EXPECT_EQ(Message::Factory("7:::reason+advice").Advice, "advice");
}

TEST(Message, WritesWhatItReads) {
  // One frame for each way Encoded can write: without an id, with an id, and the three types that
  // have a form of their own.
  for (const char* raw : {"3:::text", "3:7:/chat:a:b", "2::", "0::/chat", "1::/chat?x=1"}) {
    EXPECT_EQ(Message::Factory(raw).Encoded(), raw);
  }
}
