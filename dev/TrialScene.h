#pragma once
// A way into every kind of battle, against the practice server: gullwake --as Ann --first TrialScene. Its console opens
// them too: "fight Ann arena".

#include <string>

// For the name of a battle's screen: the scene that leads to such a battle. Other names stay.
std::string WayIntoScene(const std::string& sceneName);
