#pragma once
// Leads from a mission to the screen where it is done.

struct MissionObject;

class MissionManager {
 public:
  // Opens that screen, after the choice of a hero if it needs one. If it is closed, the player is told why.
  static void GoTo(const MissionObject& mission);
};
