#pragma once
// What "FriendDetailScene" opens with.

#include "features/social/friends/FriendObject.h"

struct FriendDetailSceneData {
  FriendObject friendObject;
  XaGiao xagiao = XaGiao::TimKiem;  // the list in which the player was tapped
};
