#pragma once
// From a mission to the screen where it is done.

struct MissionObject;

class MissionManager {
 public:
  static void GoTo(const MissionObject& mission);  // or tells the player why not
};
