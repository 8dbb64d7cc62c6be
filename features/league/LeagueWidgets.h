#pragma once
// What the screens of the league share.

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/league/LeagueMatchObject.h"

class AvatarItem;
class Image;
class Label;
class ScreenController;

// A fighter's card. Its portrait opens the team. Layouts "PlayerSvs" and, lying down, "PlayerSvsLine".
class PlayerSvs : public Component {
 public:
  void Bind(Binder& b) override;
  void Layout(const UserCombatObject& user);
  void LayoutAvatar(const UserCombatObject& user);  // the same, but it opens nothing and has no mark of a winner

 private:
  std::optional<UserCombatObject> item;
  Bound<AvatarItem> script{"avatar"};
  Bound<Label> labelName{"labelName"}, labelServer{"labelServer"}, labelForce{"labelForce"};
  Bound<Image> serverPill{"serverPill"};
  Bound<Object> resultSprite{"resultSprite"};
};

// The banner of a server, with a crown when it has won.
class ServerFlag : public Component {
 public:
  void Show(const std::string& server, const std::string& rival, int winner = 0);

 protected:
  void OnStart() override;

 private:
  Bound<Image> cloth{"cloth"};
  Bound<Label> serverLb{"serverLb"};
  Bound<Object> crown{"crown"};
};

// The player's bet on a match: the gold, an arrow to the fighter, and once that is known whether it was right.
class BetMark : public Component {
 public:
  void Show(const LeagueCombatObject& match);  // hides itself without a bet

 private:
  Bound<Image> pill{"pill"}, verdict{"verdict"};
  Bound<Label> labelBeatValue{"labelBeatValue"};
  Bound<Object> beatPlayerLeft{"beatPlayerLeft"}, beatPlayerRight{"beatPlayerRight"};
};

// Asks whether to try again after a failure; the screen closes when the player doesn't want to.
void RetryOrLeave(ScreenController& screen, std::function<void()> again);
