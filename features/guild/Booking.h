#pragma once
// Most replies name no total of prestige or boss points, so the game books their price itself.

#include <memory>

#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"

// Made when a request is sent, and called with its answer. A membership that has been read anew in between may hold the
// change already, so it is read once more instead.
class Booking {
 public:
  void operator()(const std::function<void(UserGuild& own, GuildBaseItem& guild)>& change) const {
    GuildBaseItem* guild = GuildUtil::Guild();
    if (!guild || guild != record.lock().get()) return BaseUser::Instance().GetUserGuild();
    change(GuildUtil::Own(), *guild);
    GuildUtil::Instance().changed();
  }

 private:
  std::weak_ptr<GuildBaseItem> record = GuildUtil::Own().guild;
};
