#pragma once
// The first crew: what the server hands to a player who has none.

#include <functional>
#include <string_view>

class JsonNode;

class NewTeam {
 public:
  // The heroes that may lead it, in their order.
  static void GetOffered(std::function<void(JsonNode reply)> answered);
  // Without a hero the server chooses.
  static void Choose(int charID, std::function<void(JsonNode reply)> answered);
  static void SendName(std::string_view name, std::function<void(JsonNode reply)> answered);
  // Puts the heroes of Choose's reply into the player's team, in their order, and tells the model what comes with them.
  static void Take(const JsonNode& reply);
};
