#include "dev/tools/TestEntry.h"

#include "net/GameClient.h"

void EnterForTest(const std::string& token, std::function<void(const JsonNode&)> refused,
                  std::function<void(const std::string&)> connected) {
  static std::function<void(std::string why)> logOut;  // of the game, while an entry is under way
  GameClient& client = GameClient::Instance();
  if (client.logOut) logOut = std::exchange(client.logOut, {});
  client.token = token;
  client.Connect({.OnConnected =
                      [&client, connected = std::move(connected)](const std::string& text) {
                        client.logOut = logOut;
                        connected(text);
                      },
                  .OnConnectError =
                      [&client, refused = std::move(refused)](const JsonNode& error) {
                        client.logOut = logOut;
                        refused(error);
                      }});
}
