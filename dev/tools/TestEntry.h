#pragma once
#include <functional>
#include <string>

class JsonNode;

// Connects for a development screen. In the game, a gate that refuses the token ends the player's login; here `refused`
// hears of it, and the stored login stays.
void EnterForTest(const std::string& token, std::function<void(const JsonNode& error)> refused,
                  std::function<void(const std::string& text)> connected);
