#pragma once
// Shows another player's team, and offers a private chat, a friendly duel and the removal from a list.

#include <array>
#include <optional>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/social/friends/FriendObject.h"

class CellFriend;
class CellPKHeroItem;
enum class FriendRoute;
class Label;
class Pedestal;

class FriendDetailScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void LayoutEnemy(const JsonNode& team);
  void OnBtnUnFriendClicked();
  void OnBtnPrivateClicked();
  void OnBtnPKClicked();
  void CloseIfConfirmed(std::string_view question, NoParamCallback action);

  FriendObject friendObject;
  std::optional<FriendRoute> removal;  // None when the player is neither friend nor enemy.
  Bound<CellFriend> cellFriend{"cellFriend"};
  Bound<Pedestal> captain{"captain"};
  Bound<Label> force{"force"};
  BoundRow<CellPKHeroItem, 5> gridEnemy{"hero{}", 1};
  Bound<Object> btnRemove{"btnRemove"}, forceChip{"forceChip"};
};
