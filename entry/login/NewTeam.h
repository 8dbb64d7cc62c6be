#pragma once
// The requests that give a new player a name and a first team.

#include <string>

#include "net/Ask.h"

class NewTeam {
 public:
  // Asks which heroes may lead the team.
  static void GetOffered(Asker screen, Answer offered, Answer refused = {});
  static void SendName(Asker screen, const std::string& name, std::function<void()> named, Answer refused = {});
  // Puts the heroes that come with this one into the player's team. Without a hero the server chooses.
  static void Choose(Asker screen, int charID, std::function<void()> chosen);
};
