#pragma once
// What "MakeCombatScene" opens with. That popup has the server create the battle, and closes; when it has worked,
// RecModel holds the match by the time the opener's onDeactive runs:
//
//   PopUp("MakeCombatScene", MakeCombatSceneData{.gateItem = gate}, {}, [](ScreenController&) {
//     if (RecModel::Instance().Match()) ... AddScreen("CombatScene");
//   });

#include <functional>
#include <memory>

class GateItem;
class ObjectBoss;

struct MakeCombatSceneData {
  std::shared_ptr<GateItem> gateItem;   // of the story, or a match of an activity
  int charId = 0;                       // a supporting hero,
  int uid = -1;                         // the player who lends it,
  int type = 0;                         // and the kind of support
  int combatId = -1;                    // A battle stored on the server, asked for when neither gate nor boss is set.
  std::shared_ptr<ObjectBoss> bossObj;  // the guild's boss
  std::function<void()> agreed;         // called with the server's consent, while the popup still shows
};
