#pragma once
// Changes the player's prestige or boss points after a request, because most replies don't bring their new totals.

#include <memory>

#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"

// Make one when the request is sent, and call it when the answer has come. If the membership was read anew in between,
// it may hold the change already. Then it is read once more, and `change` is not called.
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
