#pragma once
// The first crew: what the server hands to a player who has none.

#include <string>

#include "net/Ask.h"

class NewTeam {
 public:
  // The heroes that may lead it, in their order.
  static void GetOffered(Asker screen, Answer offered, Answer refused = {});
  static void SendName(Asker screen, const std::string& name, std::function<void()> named);
  // Puts the heroes that come with this one into the player's team. Without a hero the server chooses.
  static void Choose(Asker screen, int charID, std::function<void()> chosen);
};
