/*
 * Keeps the player's guild membership, its badges and its screens in step with replies and pushes.
 * A reply with the membership goes through TakeMembership, which swaps the data, restores lists
 * that the reply lacked and recounts the badges. Pushes enter at UpdateGuildWithData; those that
 * tell only a player's id first fetch that player's page and then change the guild. Afterwards
 * `changed`, `heard` and a notification tell the listeners. Leaving a guild clears its badges and
 * sends the player home from its screens.
 */
#include "model/guild/GuildUtil.h"

#include "core/FullHours.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/text/TextTable.h"
#include "model/player/BaseUser.h"
#include "net/Ask.h"
#include "net/ServerPush.h"

namespace {

const ServerPush onGuild("onguild", [](const JsonNode& body) { GuildUtil::Instance().UpdateGuildWithData(body); });

// The lists of a guild have requests of their own, so a membership may come without them.
void KeepLists(const UserGuild& before, UserGuild& now, const JsonNode& guild) {
  // Lists are carried over only within the same guild; after a change of guild they would show the
  // wrong people.
  if (!before.guild || before.uguild_id != now.uguild_id) return;
  if (!now.guild) {
    now.guild = before.guild;
    return;
  }
  // An empty list of members counts as missing, whereas empty news or applicants are a valid
  // answer and replace the old ones. Those two are kept only when their key is absent.
  if (guild["collection_member"].Size() == 0) now.guild->collection_member = before.guild->collection_member;
  if (!guild.Has("collection_newsguild")) now.guild->collection_newsguild = before.guild->collection_newsguild;
  if (!guild.Has("collection_useracceding")) now.guild->collection_useracceding = before.guild->collection_useracceding;
}

}  // namespace

std::string GuildRoute(std::string_view method) { return fmt::format("area.pageUserGuildManagerHandler.{}", method); }
JsonNode GuildBody(JsonNode more) { return more.Set("uid", BaseUser::Instance().uid); }

GuildUtil::GuildUtil() {
  ReadAnew(this, [] { BaseUser::Instance().GetUserGuild(); });
  AtFullHours(this, [] {
    if (isJoinGuild()) BaseUser::Instance().GetUserGuild();
  });
}

bool GuildUtil::isJoinGuild() { return Own().IsInGuild(); }
UserGuild& GuildUtil::Own() { return *BaseUser::Instance().userGuild; }
// Null without a guild, and also while the membership has come without the guild's data, so
// callers check the pointer and not just isJoinGuild.
GuildBaseItem* GuildUtil::Guild() { return isJoinGuild() ? Own().guild.get() : nullptr; }

void GuildUtil::Book(const std::function<void(UserGuild& own, GuildBaseItem& guild)>& change) {
  // Without a guild the change is dropped and nobody is told.
  if (!Guild()) return;
  change(Own(), *Guild());
  Instance().changed();
}

// --- Coming and going ---

void GuildUtil::TakeMembership(const JsonNode& userguild) {
  // Own is emptied before parsing, so that no field of the old membership survives, while `before`
  // is kept for the comparisons below.
  const UserGuild before = std::exchange(Own(), {});
  Own().ParseData(userguild);
  KeepLists(before, Own(), userguild["guild"]);
  // A uid of 0 means that no membership was read before, so the first one does not count as a
  // change of guild.
  const bool isFirst = before.uid == 0;
  if (!isFirst && before.uguild_id != Own().uguild_id) RemoveCache();
  // Follows RemoveCache, which sets badges to zero and would wipe the new counts.
  UpdateAllBadge();
  CountApplicants();
  changed();
  if (before.IsInGuild()) CheckScene();
}

void GuildUtil::Enter(const JsonNode& userguild) {
  TakeMembership(userguild);
  // The reply to joining may lack the lists, so the whole membership is read again.
  BaseUser::Instance().GetUserGuild();
}

void GuildUtil::DuoiKhoiBang() {
  // Comes first, because the sums and the scene check that follow ask whether the player is still
  // in a guild.
  Own().RoiGuild();
  RemoveCache();
  changed();
}

void GuildUtil::RemoveCache() {
  for (auto& [type, count] : badgeList) {
    // The assignment inside the call clears the stored count and posts the same zero.
    if (type != BadgeType::ThanThu) PostBadge(type, count = 0);
  }
  PostSums();
  cacheRemoved();
  // The skills of the martial hall come and go with the guild.
  BaseUser::Instance().UpdateMyTeam();
  BaseUser::Instance().UpdateTeamForce();

  // A screen of the guild may lie under an alert, the chat or a battle.
  const auto check = [this](const std::string&) { MainQueue::PostNextFrame(this, [this] { CheckScene(); }); };
  // The check waits a frame after the focus event and asks again whether there is a guild, so a
  // player who has joined another one by then is not sent home.
  if (ScreenManager* screens = ScreenManager::Instance()) screens->onSceneFocus.Add(this, check, "CheckScene");
}

void GuildUtil::CheckScene() {
  ScreenManager* screens = ScreenManager::Instance();
  ScreenController* current = screens ? screens->GetCurrentController() : nullptr;
  if (current && current->SceneGroup() == SceneGroupType::BangHoi && !isJoinGuild()) screens->GoHome();
}

void GuildUtil::EnterClan() {
  const auto retry = [this] {
    ShowAlertPopup(Text("ui_thong_bao"), Text("ui_ko_thay_thong_tin_bang_thu_lai"),
                   IfAlive(this, [this] { EnterClan(); }));
  };
  // A refusal and a reply without "userguild" end in the same popup, which starts the request
  // over.
  Ask(this, GuildRoute("getUserGuildManager"), GuildBody(),
      {.isQuiet = true, .refused = [retry](const JsonNode&) { retry(); }},
      [this, retry](const JsonNode& reply) { reply["userguild"] ? TakeMembership(reply["userguild"]) : retry(); });
}

// --- Pushes ---

void GuildUtil::UpdateGuildWithData(const JsonNode& data) {
  // A push without an action but with a text means that the player is out of the guild. With
  // neither it is ignored.
  if (!data.Has("action")) {
    if (!data.Has("content")) return;
    DuoiKhoiBang();
    return ShowAlertPopup("", data["content"].Text());
  }
  const auto action = static_cast<GuildAction>(data["action"].Int());
  const int uid = data["uid"].Int();
  GuildBaseItem* guild = Guild();
  switch (action) {
    case GuildAction::Applied:
      UpdateUserInfoWithNewInfo(data, [this](GuildBaseItem& own, UserGuild& applicant) {
        own.AddApplicant(applicant);
        CountApplicants();
      });
      break;
    case GuildAction::Withdrew:
      // Counted even when nobody is removed below, so that a page still on its way for this player
      // is dropped when it arrives.
      ++departures[uid];
      if (!guild || !guild->RemoveUserFromInvited(uid)) break;
      // The badge may go down but not up: with 3 shown and 2 applicants left it becomes 2, and
      // with 0 shown it stays 0.
      UpdateBadge(BadgeType::ClanNewMem,
                  std::min(badgeList[BadgeType::ClanNewMem], static_cast<int>(guild->Applicants().size())));
      Announce(data);
      break;
    case GuildAction::Left:
      ++departures[uid];
      ++left[uid];
      if (guild && guild->RemoveMember(uid)) Announce(data);
      break;
    case GuildAction::RankChanged:
      UpdateUserInfoWithNewInfo(data, [this](GuildBaseItem& own, UserGuild& member) {
        if (UserGuild* listed = own.getMemberWithID(member.uid)) *listed = member;
        if (member.uid != BaseUser::OwnUid()) return;
        // The badge for applicants depends on being an officer, so it is counted again after the
        // player's own rank has changed.
        Own().regency = member.regency;
        CountApplicants();
      });
      break;
    case GuildAction::Joined:
      UpdateUserInfoWithNewInfo(data, [this](GuildBaseItem& own, UserGuild& member) {
        // Asked before AddMember, which takes the player off that list.
        const bool hadApplied = own.UserExistInInvited(member.uid);
        own.AddMember(member);
        // A badge already at 0 stays there.
        if (hadApplied && badgeList[BadgeType::ClanNewMem] > 0) CountApplicants();
      });
      break;
    case GuildAction::Accepted:
      if (uid != BaseUser::OwnUid()) break;
      ShowGoodNews(Text("ui_ban_da_duoc_dong_y_vao_bang"), IfAlive(this, [this] { EnterClan(); }));
      break;
    case GuildAction::Reload:
      // Returns here so that listeners hear of it once, after the new data has been read.
      return BaseUser::Instance().GetUserGuild(IfAlive(this, [this, data](bool) { heard(GuildAction::Reload, data); }));
    default:
      break;
  }
  heard(action, data);
}

// A push carries only the player's id. The rest is read from the player's page before `change` runs.
void GuildUtil::UpdateUserInfoWithNewInfo(const JsonNode& push, Change change) {
  if (!Guild()) return;
  const int uid = push["uid"].Int();
  // The guild and the count of departures are noted when asking and compared when the page
  // arrives. If someone applies at count 0 and withdraws before the reply, the count is 1 and the
  // late page cannot put the applicant back.
  GetDetailMember(uid, true, [=, this, guildId = Own().uguild_id, departed = departures[uid]](const JsonNode& page) {
    GuildBaseItem* guild = Guild();
    if (!guild || Own().uguild_id != guildId || departures[uid] != departed) return;
    UserGuild person;
    // Starting from the known member keeps fields that the page may not carry. Someone new gets
    // the present time, in seconds.
    if (const UserGuild* known = guild->getMemberWithID(uid)) person = *known;
    else person.last_time_online = static_cast<double>(ServerTime::NowMs()) / 1000;
    person.uid = uid;
    person.ParseDetail(page);
    change(*guild, person);
    Announce(push);
  });
}

void GuildUtil::GetDetailMember(int uid, bool inBackground, std::function<void(const JsonNode&)> read) {
  Ask(this, GuildRoute("getDetailMember"), GuildBody({{"uid_member", uid}}), {.inBackground = inBackground},
      [read](const JsonNode& reply) {
        // Without "member" in the reply `read` does not run, so the push behind it changes
        // nothing.
        if (reply["member"]) read(reply["member"]);
      });
}

void GuildUtil::Announce(const JsonNode& push) {
  changed();
  NotificationCenter::PostNotification(nullptr, NT::ON_GUILD_ACTION, {{"data", push}});
}

// --- Badges ---

void GuildUtil::UpdateBadge(BadgeType type, int numb) {
  // The beasts are the player's own, and have a way from home too.
  const bool counts =
      type == BadgeType::ThanThu || (isJoinGuild() && (type != BadgeType::ClanNewMem || Own().IsOfficer()));
  // Stores and posts the same number, and zero where the badge does not apply. The sums are built
  // from the stored numbers and so come after.
  PostBadge(type, badgeList[type] = counts ? numb : 0);
  PostSums();
}

void GuildUtil::UpdateAllBadge() {
  const UserGuild& own = Own();
  UpdateBadge(BadgeType::ClanDonate, own.turn_donate_in_day);
  UpdateBadge(BadgeType::ClanBossVip, own.turn_fight_boss_vip_in_day);
  UpdateBadge(BadgeType::ClanBossNormal, own.turn_fight_boss_normal_in_day);
  UpdateBadge(BadgeType::ClanDonateHome, own.turn_rice_donation_in_day);
  UpdateBadge(BadgeType::ClanChangeEnergy, own.turn_enery_exchange_in_day);
}

void GuildUtil::CountApplicants() {
  // Applicants leaves out the invited, so they do not raise the badge.
  UpdateBadge(BadgeType::ClanNewMem, Guild() ? static_cast<int>(Guild()->Applicants().size()) : 0);
}

void GuildUtil::PostSums() {
  using enum BadgeType;
  // With 2, 1 and 3 here, the hall shows 6. With 2 for the bosses, 1 donation and 4 for ThanThu,
  // Clan shows 13.
  const int hall = badgeList[ClanNewMem] + badgeList[ClanDonateHome] + badgeList[ClanChangeEnergy];
  const int bosses = badgeList[ClanBossNormal] + badgeList[ClanBossVip];
  PostBadge(ClanHome, hall);
  PostBadge(ClanBoss, bosses);
  // Without a guild this is 0 even if ThanThu still has a count, since RemoveCache leaves that one
  // alone.
  PostBadge(Clan, isJoinGuild() ? hall + bosses + badgeList[ClanDonate] + badgeList[ThanThu] : 0);
}
