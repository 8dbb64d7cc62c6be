/*
 * Enters the game as the first player and adds Bob on the same server, where AsBob hands his
 * requests directly to Handle and bobHeard gathers what is pushed to him.
 */
#pragma once
// For tests with a second player, Bob, who plays on the server alone.

#include "engine/text/TextTable.h"
#include "practice/LocalPractice.h"
#include "tests/ScreenTest.h"

class TwoPlayersTest : public ScreenTest {
 protected:
  void SetUp() override {
    ScreenTest::SetUp();
    Enter();
    bob = &practice->server.NewPlayer();
    AsBob("area.userHandler.editTeamName", {{"team_name", "Bob"}});
    AsBob("area.userHandler.selectionUserCharacter");
    // Set last, so bobHeard holds nothing from his own setup.
    bob->online = [this](const JsonNode& push) { bobHeard.push_back(push["body"]); };
  }
  JsonNode AsBob(std::string_view route, const JsonNode& body = {}) {
    return practice->server.Handle(*bob, route, body);
  }

  Account* bob = nullptr;
  std::vector<JsonNode> bobHeard;
};
