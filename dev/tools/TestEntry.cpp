#include "dev/tools/TestEntry.h"

#include "core/PerPlayer.h"
#include "net/GameClient.h"

void EnterForTest(const std::string& token, std::function<void(const JsonNode&)> refused,
                  std::function<void(const std::string&)> connected) {
  // The game's own, while an entry is under way. After a refusal the player who was in comes back by itself.
  static std::function<void(std::string why)> logOut;
  static std::optional<std::string> player;
  GameClient& client = GameClient::Instance();
  if (client.logOut) {
    logOut = std::exchange(client.logOut, {});
    player = client.token;
    PlayerSession::AtEnd([&client] { client.logOut = logOut; });  // A logout ends the entry, and neither callback runs.
  }
  client.token = token;
  client.Connect({.OnConnected =
                      [&client, connected = std::move(connected)](const std::string& text) {
                        client.logOut = logOut;
                        connected(text);
                      },
                  .OnConnectError =
                      [&client, refused = std::move(refused)](const JsonNode& error) {
                        client.token = player;
                        client.logOut = logOut;
                        refused(error);
                      }});
}
