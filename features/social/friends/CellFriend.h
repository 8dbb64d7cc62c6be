#pragma once
// Another player in a row, with the buttons of the list that the row stands in.

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/social/friends/FriendObject.h"

class AvatarItem;
enum class FriendRoute;
class Image;
class Label;
class Picture;

class CellFriend : public Component {
 public:
  void Bind(Binder& b) override;
  void Layout(const FriendObject& player, XaGiao tab);

  std::function<void()> CellCallback;  // Runs when the row itself is tapped.
  std::function<void()> beforeAction;  // Runs before the action of any of the row's buttons.

 private:
  void ShowGuild();
  std::string Remark(XaGiao tab) const;
  void OnCellClicked();
  void OnAcceptClicked();
  void OnRefuseClicked();
  void OnAddFriendClicked();
  void OnStealClicked();
  void Request(FriendRoute route);

  FriendObject currentFriend;
  Bound<AvatarItem> script{"script"};
  Bound<Label> labelLevel{"labelLevel"}, labelName{"labelName"}, labelGroup{"labelGroup"};
  Bound<Label> labelRemark{"labelRemark"};
  Bound<Picture> guild{"guild"};
  Bound<Image> nature{"nature"};
  Bound<Object> notGuild{"notGuild"}, online{"online"}, objSearch{"objSearch"}, objFriend{"objFriend"};
  Bound<Object> objEnemy{"objEnemy"}, objSteal{"objSteal"};
};
