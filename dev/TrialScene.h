#pragma once
// A way into every kind of battle, against the practice server: gullwake --as Ann --first TrialScene. Its console opens
// them too: "fight Ann arena".

#include <string>

// Returns the scene that leads to a battle, given the name of the battle's screen. Other names are returned unchanged.
std::string WayIntoScene(const std::string& sceneName);
