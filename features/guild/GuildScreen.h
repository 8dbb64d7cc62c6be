#pragma once
// The base of the screens and popups that only a member may see. A player who loses the guild is sent home from them.

#include "core/ScreenController.h"

class GuildScreen : public ScreenController {
 public:
  SceneGroupType SceneGroup() override { return SceneGroupType::BangHoi; }
};
