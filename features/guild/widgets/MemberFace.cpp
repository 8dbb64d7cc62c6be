/*
 * Fills the parts of a guild list's row: the portrait with level and name, the pill for the rank,
 * and the text on when a member was last seen. The pieces don't depend on each other, and each
 * Show can be called again to reuse a row for somebody else.
 */
#include "features/guild/widgets/MemberFace.h"

#include "core/ServerTime.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "ui/widgets/AvatarItem.h"

REGISTER_LAYOUT(MemberFace);
REGISTER_LAYOUT(RankPill);

void MemberFace::Show(std::string_view name, int level, int vip, int heroId) {
  avatar->SetData({heroId, 0, vip});
  levelLabel->SetText(std::to_string(level));
  nameLabel->SetText(name);
}

void MemberFace::Show(const UserGuild& member) { Show(member.name, member.level, member.vip_level, member.id_captain); }

void RankPill::Show(int regency) {
  constexpr const char* pills[] = {"pill_red", "pill_purple", "pill_blue", "pill_night"};
  // The sprites stand in the order of the ranks from kCaptain on. A rank outside that range takes
  // the nearest pill, while its name is looked up unclamped.
  pill->SetSprite(pills[std::clamp(regency, Regency::kCaptain, Regency::kCrew) - Regency::kCaptain]);
  rankLabel->SetText(Regency::Name(regency));
}

std::string OnlineText(const UserGuild& member) {
  constexpr double kLatest = 1e11;  // seconds; far beyond any real date, and still a number of milliseconds
  // The clamp comes before the cast, since a double that doesn't fit int64_t makes the cast
  // undefined. The greatest result is 1e11 * 1000 = 1e14, which fits, and a negative time becomes
  // 0.
  const auto ms = static_cast<int64_t>(std::clamp(member.last_time_online, 0.0, kLatest) * 1000);
  // Who was there when the list was read counts as online for a minute.
  constexpr int64_t kMinute = 60'000;
  // The player's own row counts as online whatever time the list gives.
  if (member.uid == BaseUser::OwnUid() || ServerTime::NowMs() - ms < kMinute) return Text("ui_dang_online");
  const std::string ago = ServerTime::convertTimeToRelativeTime(ms);
  return ago.empty() ? Text("msg_da_lau_ko_dang_nhap") : Text("guild_online", ago);
}
