/*
 * Turns the raw text of a frame into a Message and back. Factory checks the leading digit and
 * colon, then hands the text to the reader of that type, which splits it at the colons and fills
 * in the fields the type has. A reader that finds too few pieces returns early, so the type stays
 * while the other fields keep their defaults. Encoded goes the other way.
 */
#include "net/socket/Message.h"

#include <charconv>

#include "engine/text/Split.h"

namespace QuillonClient {

namespace {

std::optional<int> ReadInt(std::string_view text) {
  int value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The number must fill the whole piece: from_chars would read 5 out of "5+", and the check of
  // the end turns that into no id.
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return value;
}

void ReadText(Message& message, std::string_view raw) {
  // The fourth piece keeps its own colons, so "3:5:/chat:a:b" gives the text "a:b".
  const auto pieces = Split(raw, ':', 4);
  if (pieces.size() < 4) {
    message.MessageText = raw;
    return;
  }
  message.AckId = ReadInt(pieces[1]);
  message.Endpoint = pieces[2];
  message.MessageText = pieces[3];
}

void ReadConnect(Message& message, std::string_view raw) {
  const auto pieces = Split(raw, ':', 3);
  if (pieces.size() < 3) return;
  // "1::/chat?x=1" gives the endpoint "/chat" and the query "x=1"; what follows a second question
  // mark is dropped.
  const auto address = Split(pieces[2], '?', 3);
  message.Endpoint = address[0];
  if (address.size() > 1) message.Query = address[1];
}

void ReadEvent(Message& message, std::string_view raw) {
  ReadText(message, raw);
  const std::string& text = message.MessageText;
  // A plain search spares the parse for texts that can't be an event; their Event stays empty.
  if (text.find("name") == std::string::npos || text.find("args") == std::string::npos) return;
  message.Json = JsonNode::Parse(text);
  message.Event = message.Json["name"].Text();
}

void ReadAck(Message& message, std::string_view raw) {
  const auto pieces = Split(raw, ':', 4);
  if (pieces.size() < 4) return;
  message.Endpoint = pieces[2];
  // "6:::4+[1]" answers request 4 with the text "[1]". Without a plus sign there is no id to read,
  // and only the endpoint is kept.
  const auto answer = Split(pieces[3], '+', 3);
  if (answer.size() < 2) return;
  message.AckId = ReadInt(answer[0]);
  if (!message.AckId) return;
  message.MessageText = answer[1];
  if (answer[1].starts_with('[') && answer[1].ends_with(']')) {
    // What stands between the brackets is added as one member, without splitting it at commas.
    message.Json = JsonNode::NewList().Add(answer[1].substr(1, answer[1].size() - 2));
  }
}

void ReadError(Message& message, std::string_view raw) {
  // The limit of five makes a colon within the data show up as a fifth piece; such a frame keeps
  // its type and event only.
  const auto pieces = Split(raw, ':', 5);
  if (pieces.size() != 4) return;
  message.Endpoint = pieces[2];
  message.MessageText = pieces[3];
  const auto parts = Split(pieces[3], '+', 3);
  if (parts.size() < 2) return;
  message.Reason = parts[0];
  message.Advice = parts[1];
}

}  // namespace

Message Message::Factory(std::string_view raw) {
  Message message;
  message.MessageType = SocketIOMessageTypes::Noop;
  if (raw.size() < 2 || raw[0] < '0' || raw[0] > '8' || raw[1] != ':') return message;
  // The digit is the position in the enum, so the order of SocketIOMessageTypes is part of the
  // wire format.
  message.MessageType = static_cast<SocketIOMessageTypes>(raw[0] - '0');

  switch (message.MessageType) {
    case SocketIOMessageTypes::Disconnect: {
      const auto pieces = Split(raw, ':', 3);
      message.Event = "disconnect";
      if (pieces.size() == 3) message.Endpoint = pieces[2];
      break;
    }
    case SocketIOMessageTypes::Connect:
      message.Event = "connect";
      ReadConnect(message, raw);
      break;
    case SocketIOMessageTypes::Message:
      message.Event = "message";
      ReadText(message, raw);
      break;
    case SocketIOMessageTypes::JSONMessage:
      ReadText(message, raw);
      break;
    case SocketIOMessageTypes::Event:
      ReadEvent(message, raw);
      break;
    case SocketIOMessageTypes::ACK:
      ReadAck(message, raw);
      break;
    case SocketIOMessageTypes::Error:
      message.Event = "error";
      ReadError(message, raw);
      break;
    case SocketIOMessageTypes::Heartbeat:
    case SocketIOMessageTypes::Noop:
      break;
  }
  return message;
}

std::string Message::Encoded() const {
  const int type = static_cast<int>(MessageType);
  switch (MessageType) {
    case SocketIOMessageTypes::Disconnect:
      return fmt::format("0::{}", Endpoint);
    case SocketIOMessageTypes::Connect:
      return fmt::format("1::{}{}{}", Endpoint, Query.empty() ? "" : "?", Query);
    case SocketIOMessageTypes::Heartbeat:
      return "2::";
    default:
      break;
  }
  if (AckId) return fmt::format("{}:{}:{}:{}", type, *AckId, Endpoint, MessageText);
  return fmt::format("{}::{}:{}", type, Endpoint, MessageText);
}

}  // namespace QuillonClient
