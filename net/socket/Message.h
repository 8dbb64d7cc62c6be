#pragma once
// One frame of socket.io 0.9: "type:id:endpoint:data", a text message of the WebSocket.

#include <optional>
#include <string>
#include <string_view>

#include "engine/JsonNode.h"

namespace QuillonClient {

enum class SocketIOMessageTypes { Disconnect, Connect, Heartbeat, Message, JSONMessage, Event, ACK, Error, Noop };

struct Message {
  static Message Factory(std::string_view rawMessage);  // what is no frame reads as Noop

  std::string Encoded() const;

  SocketIOMessageTypes MessageType = SocketIOMessageTypes::Message;
  std::optional<int> AckId;
  std::string Endpoint;
  std::string MessageText;
  std::string Event;           // "message" for the game's own traffic
  std::string Query;           // of a connect
  std::string Reason, Advice;  // of an error
  JsonNode Json;               // "name" and "args" of an event; a list of what an ack brings
};

}  // namespace QuillonClient
