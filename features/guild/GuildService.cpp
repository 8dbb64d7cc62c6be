/*
 * Sends the player's guild requests to the server and carries the answers over into the local
 * records that the screens read. A request names the reply field that holds its result code,
 * together with the texts for the codes that refuse it. Answers that alter the record of the
 * current guild run through Changing, which drops them if the membership has changed meanwhile and
 * otherwise signals GuildUtil's `changed`. Applications have no such record yet, so Accede keeps
 * their list in the player's own membership. Some methods check the local records first and send
 * nothing when these already rule the request out.
 */
#include "features/guild/GuildService.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "model/guild/GuildCondition.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "net/Ask.h"
#include "resources/ShortCut.h"

namespace {

// Hindrance compares this with the length of `collection_acceding`, so that list must hold each
// guild once.
constexpr size_t kMostApplications = 4;
constexpr int kFoundAtMost = 20;

// Founding and editing send the same five fields; EditGuild adds the announcement to them.
JsonNode BodyOf(const GuildChoices& choices) {
  return GuildBody({{"name_guild", choices.name},
                    {"icon_id", choices.icon},
                    {"type_guild", choices.type},
                    {"level_require", choices.level},
                    {"vip_require", choices.vip}});
}

// An answer that changes the record of the player's guild. It does nothing if the player has left that guild meanwhile.
Answer Changing(std::function<void(GuildBaseItem& guild, const JsonNode& reply)> change) {
  // The id is taken when the request is made, not when the answer comes. If the player goes from
  // guild 7 to guild 9 in between, 9 differs from 7 and the answer is dropped. `changed` is sent
  // after `change` has run, so listeners see the finished record.
  return [change = std::move(change), id = GuildUtil::Own().uguild_id](const JsonNode& reply) {
    GuildBaseItem* guild = GuildUtil::Guild();
    if (!guild || guild->uguildId != id) return;
    change(*guild, reply);
    GuildUtil::Instance().changed();
  };
}

// Why the player can't apply there; empty when nothing is in the way.
std::string Hindrance(const GuildBaseItem& guild) {
  // The first obstacle found is the one told, so a player with four pending applications hears
  // about those even when the level is too low as well.
  if (GuildUtil::Own().collection_acceding.size() >= kMostApplications)
    return Text("msg_ban_chi_duoc_xin_toi_da_4_bang");
  if (!MeetsLevel(guild)) return Text("msg_ban_phai_dat_cap_de_vao_bang", guild.level_user_require);
  if (!MeetsVip(guild)) return Text("msg_ban_phai_dat_VIP", guild.vip_user_require);
  return guild.IsFull() ? Text("msg_bang_da_du_thanh_vien.") : std::string();
}

}  // namespace

// The required level itself is enough: level 10 meets a requirement of 10.
bool MeetsLevel(const GuildBaseItem& guild) { return BaseUser::Instance().level >= guild.level_user_require; }

bool MeetsVip(const GuildBaseItem& guild) {
  // A requirement at or below kAnyVip lets everybody in, whatever their VIP level.
  return guild.vip_user_require <= GuildCondition::kAnyVip || BaseUser::Instance().vip >= guild.vip_user_require;
}

// --- Without a guild ---

void GuildService::GetCollectionGuild(Guilds found) {
  AskForGuilds("getCollectionGuild", GuildBody(), std::move(found));
}

void GuildService::SearchGuildByName(const std::string& keyword, Guilds found) {
  AskForGuilds("searchGuildByName", GuildBody({{"name_search", keyword}}), std::move(found));
}

void GuildService::AskForGuilds(std::string_view method, JsonNode body, Guilds found) {
  Ask(this, GuildRoute(method), std::move(body), [found](const JsonNode& reply) {
    std::vector<GuildBaseItem> guilds = ParseList<GuildBaseItem>(reply["collection_guild"]);
    // Guilds the player has applied to come first, and both groups keep the server's order.
    // Replies 5, 8, 3 with an application at 3 become 3, 5, 8.
    std::ranges::stable_partition(
        guilds, [](const GuildBaseItem& guild) { return GuildUtil::Own().UserExistAcceding(guild.uguildId); });
    found(std::move(guilds));
  });
}

void GuildService::Apply(const GuildBaseItem& guild) {
  const std::string hindrance = Hindrance(guild);
  // The local check spares a request that is bound to fail. The server still decides, since the
  // guild may have filled up since the list was read.
  hindrance.empty() ? Accede(guild.uguildId, true) : ShowNoticePopup(hindrance);
}

void GuildService::Withdraw(int guildId) { Accede(guildId, false); }

// Applying and withdrawing share one route and differ in `option_acceding`, 1 or 0. Withdrawing
// skips the checks of Hindrance.
void GuildService::Accede(int guildId, bool applies) {
  constexpr int kInGuild = 2, kNoSuchGuild = 3, kHasApplied = 5, kNoApplication = 9;
  // Erasing first keeps an id from standing in the list twice, which would use up the limit on
  // applications. With {4, 7}, noting 7 as pending leaves {4, 7}, and noting it as not pending
  // leaves {4}.
  const auto note = [guildId](bool isPending) {
    std::vector<int>& applied = GuildUtil::Own().collection_acceding;
    std::erase(applied, guildId);
    if (isPending) applied.push_back(guildId);
    GuildUtil::Instance().changed();
  };
  // These refusals also tell how things stand.
  const auto refused = [note](const JsonNode& reply) {
    const int result = reply["acceding"].Int();
    // The local list is brought in line with the server: kHasApplied adds the guild, while
    // kNoApplication and kNoSuchGuild remove it. Other refusals leave the list alone.
    if (result == kHasApplied || result == kNoApplication || result == kNoSuchGuild) note(result == kHasApplied);
    // The server counts the player as a member already, so the membership is read anew.
    if (result == kInGuild) BaseUser::Instance().GetUserGuild();
  };
  Ask(this, GuildRoute("accedingIntoGuild"), GuildBody({{"uguild_id", guildId}, {"option_acceding", applies ? 1 : 0}}),
      {.result = "acceding",
       .refusals = {{kInGuild, "msg_da_trong_bang_roi_khong_xin_duoc_nua"},
                    {kNoSuchGuild, "msg_khong_ton_tai_bang_nay"},
                    {4, "msg_vua_roi_bang_xong_cho_24h"},
                    {kHasApplied, "msg_ban_da_xin_vao_bang_nay"},
                    {6, "msg_khong_du_dieu_kien_vao_bang_nay"},
                    {7, "msg_bang_da_du_thanh_vien"},
                    {8, "msg_het_luot_xin_vao_bang"},
                    {kNoApplication, "msg_chua_xin_vao_bang_da_huy_xin"}},
       .refused = refused},
      [note, applies](const JsonNode&) {
        note(applies);
        if (applies) ShowAlertPopup("", Text("msg_xin_vao_bang_thanh_cong_cho_xac_nhan"));
      });
}

void GuildService::CreateGuild(const GuildChoices& choices) {
  constexpr int kNoGold = 2, kInGuild = 5;
  // Set when the request goes out, so it holds even if the server then refuses.
  hasAskedToFound = true;
  Ask(this, GuildRoute("createGuild"), BodyOf(choices),
      {.result = "create_guild",
       .refusals = {{kNoGold, "msg_ban_ko_du_vang"},
                    {3, "msg_chua_du_level"},
                    {4, "msg_vua_roi_bang_cho_thoi_gian_de_tao"},
                    {kInGuild, "msg_dang_trong_bang_khac"},
                    {6, "msg_ten_bang_da_ton_tai"},
                    {7, "msg_ten_bang_ko_dung_quy_tac"}},
       .refused =
           [](const JsonNode& reply) {
             if (reply["create_guild"].Int() == kNoGold) NapVangConfirm(kFoundingGold);
             if (reply["create_guild"].Int() == kInGuild) BaseUser::Instance().GetUserGuild();
           }},
      [](const JsonNode& reply) {
        // Enter needs the membership from the reply. Without it the player is told, and the local
        // records stay unchanged.
        if (!reply["userguild"]) return ShowNoticePopup(Text("msg_khong_co_du_lieu_bang_hoi"));
        GuildUtil::Instance().Enter(reply["userguild"]);
      });
}

// --- In a guild ---

void GuildService::EditGuild(const GuildChoices& choices, const std::string& announcement, Action saved) {
  // Compared before sending, because the stored name may be different by the time the answer
  // comes.
  const bool renames = GuildUtil::Guild() && GuildUtil::Guild()->guildName != choices.name;
  Ask(this, GuildRoute("editingGuild"), BodyOf(choices).Set("announcement", announcement),
      {.result = "editing",
       .refusals = {{2, "msg_user_khong_du_quyen_de_chap_nhan_thanh_vien"},
                    {3, "msg_khong_tim_thay_the_doi_ten"},
                    {4, "msg_so_luong_the_doi_ten_khong_du"}}},
      Changing([=](GuildBaseItem& guild, const JsonNode& reply) {
        // A rename card is spent only when the name was changed; editing the emblem or the
        // requirements costs none.
        if (renames) SpendItems(reply, kRenameCard, 1);
        guild.guildName = choices.name;
        guild.icon = choices.icon;
        guild.type_guild = choices.type;
        guild.level_user_require = choices.level;
        guild.vip_user_require = choices.vip;
        guild.announcement = announcement;
        // Runs before Changing signals `changed`, and not at all if the player has left the guild
        // meanwhile.
        saved();
      }));
}

void GuildService::LeaveGuild() {
  Ask(this, GuildRoute("leaveGuild"), GuildBody(),
      {.result = "leaving", .refusals = {{2, "msg_ban_chua_o_trong_bang"}, {3, "msg_ban_khong_co_quyen_roi_bang"}}},
      [](const JsonNode&) {
        GuildUtil::Instance().DuoiKhoiBang();
        ScreenManager::Instance()->GoHome([] { ShowAlertPopup("", Text("msg_roi_bang_thanh_cong")); });
      });
}

void GuildService::UpdateMembers(Action answered) {
  const Answer read = Changing([](GuildBaseItem& guild, const JsonNode& reply) {
    // An empty list in the reply keeps the members already known instead of wiping them.
    if (reply["collection_member"].Size() > 0)
      guild.collection_member = ParseList<UserGuild>(reply["collection_member"]);
  });
  Fetch(this, GuildRoute("getCollectionMemberGuild"), {}, read, [answered](bool) { answered(); });
}

void GuildService::UpdateNews() {
  const Answer read = Changing([](GuildBaseItem& guild, const JsonNode& reply) {
    // As with the members, a reply without lines leaves the old news in place.
    const JsonNode& lines = reply["collection_newsguild"];
    if (lines.Size() > 0) guild.collection_newsguild = ParseList<NewsGuild>(lines);
  });
  // A server may send the lines without a code.
  Ask(this, GuildRoute("getCollectionNewsGuild"), {}, {.inBackground = true, .refused = read}, read);
}

// --- Members and applicants ---

void GuildService::UpdateLevelRecency(int uid, bool upLevel) {
  const UserGuild* listed = GuildUtil::Guild() ? GuildUtil::Guild()->getMemberWithID(uid) : nullptr;
  if (!listed) return;
  // The push about it may come before the answer, so the new rank is worked out now.
  UserGuild moved = *listed;
  // The step is made on a copy, so the list shows the old rank until the server agrees.
  upLevel ? moved.ThangCapLevel(false) : moved.HaCaplevel(false);
  Ask(this, GuildRoute("changeRegencyMember"), GuildBody({{"uid_member", uid}, {"option_change", upLevel ? 1 : 0}}),
      {.result = "change_regency",
       .refusals = {{2, "guild_rank_no_right"},
                    {3, "guild_no_member"},
                    {4, "guild_rank_highest"},
                    {5, "guild_rank_lowest"},
                    {6, "guild_rank_full"}}},
      Changing([uid, regency = moved.regency](GuildBaseItem& guild, const JsonNode&) {
        // The rank is set, not moved by a step, so a push that has already applied it does no
        // harm. The member is looked up again because UpdateMembers may have replaced the list
        // while the request was under way.
        if (UserGuild* member = guild.getMemberWithID(uid)) member->regency = regency;
      }));
}

void GuildService::NhuongChucBangChu(int uid) {
  Ask(this, GuildRoute("abdicateRegency"), GuildBody({{"uid_member", uid}}),
      {.result = "abdicate", .refusals = {{2, "guild_hand_over_no_right"}, {3, "guild_no_member"}}},
      Changing([uid](GuildBaseItem& guild, const JsonNode&) {
        if (UserGuild* heir = guild.getMemberWithID(uid)) heir->ThangCapLevel(true);
        if (UserGuild* own = guild.getMemberWithID(BaseUser::OwnUid())) own->HaCaplevel(true);
        // The player's own rank is held twice, in the member list and in Own(), and both must go
        // down together.
        GuildUtil::Own().HaCaplevel(true);
        GuildUtil::Instance().UpdateBadge(BadgeType::ClanNewMem, 0);
      }));
}

// The member leaves the local list only after the server agrees; a refusal changes nothing there.
void GuildService::EjectMember(int uid) {
  Ask(this, GuildRoute("ejectMemberGuild"), GuildBody({{"uid_member", uid}}),
      {.result = "eject",
       .refusals = {{2, "msg_user_khong_du_quyen"},
                    {3, "msg_thanh_vien_khong_nam_trong_bang"},
                    {4, "msg_khong_tim_thay_nguoi_choi"}}},
      Changing([uid](GuildBaseItem& guild, const JsonNode&) { guild.RemoveMember(uid); }));
}

void GuildService::SetChucVu(int uid, int regency) {
  constexpr int kNotFound = 3, kInOtherGuild = 4;
  GuildBaseItem* own = GuildUtil::Guild();
  if (!own) return;
  const UserGuild* listed = own->getApplicantWithID(uid);
  if (!listed)
    return ShowNoticePopup(Text("guild_applicant_gone"));  // Another officer was faster, or the player withdrew.
  // Turning an applicant down takes no place, so a full guild can still do it.
  if (regency != kRefuse && own->IsFull()) return ShowNoticePopup(Text("msg_bang_da_du_thanh_vien"));
  // A copy, since the list that `listed` came from may change before the answer arrives.
  UserGuild applicant = *listed;
  applicant.regency = regency;
  Ask(this, GuildRoute("approvalUserAccedingGuild"), GuildBody({{"uid_approval", uid}, {"regency", regency}}),
      {.result = "approval",
       .refusals = {{2, "msg_user_khong_du_quyen_de_chap_nhan_thanh_vien"},
                    {kNotFound, "guild_applicant_gone"},
                    {kInOtherGuild, "msg_thanh_vien_moi_da_o_trong_bang_khac"},
                    {5, "msg_chuc_vu_nay_da_du_nguoi"},
                    {6, "msg_bang_da_du_thanh_vien"}},
       .refused = Changing([uid](GuildBaseItem& guild, const JsonNode& reply) {
         const int result = reply["approval"].Int();
         // These two codes mean that the applicant can't be accepted any more. After the others
         // the entry stays, so that an officer can try again, for instance with another rank.
         if (result == kNotFound || result == kInOtherGuild) guild.RemoveUserFromInvited(uid);
       })},
      Changing([applicant, before = GuildUtil::Instance().TimesLeft(uid)](GuildBaseItem& guild, const JsonNode&) {
        guild.RemoveUserFromInvited(applicant.uid);
        // The applicant goes from the list either way, but joins the members only if accepted and
        // if TimesLeft still gives the number it gave when the request was made. Had it gone from
        // 0 to 1 meanwhile, neither the member nor the news line would be added.
        if (applicant.regency == kRefuse || GuildUtil::Instance().TimesLeft(applicant.uid) != before) return;
        guild.AddMember(applicant);
        const std::string line = Text("msg_0_vua_vao_bang", PlayerWords(applicant.name));
        // Put in front of the older lines. The next UpdateNews that brings lines replaces the
        // whole list, so this one isn't doubled.
        guild.collection_newsguild.insert(guild.collection_newsguild.begin(),
                                          NewsGuild::Now(guild.uguildId, NewsGuild::kInternal, line));
        ShowNoticePopup(line);
      }));
}

// --- Inviting ---

void GuildService::GetSuggestFriend(Players found) {
  AskForPlayers("area.settingsHandler.getSuggestFriend", {{"limit", kFoundAtMost}}, std::move(found));
}

void GuildService::FindFriend(bool isByName, const std::string& keyword, Players found) {
  // A search by uid sends the keyword alone; a search by name asks for the first 20 matches.
  if (!isByName) return AskForPlayers("area.settingsHandler.searchUid", {{"uid_search", keyword}}, std::move(found));
  AskForPlayers("area.settingsHandler.searchName", {{"name_search", keyword}, {"limit", kFoundAtMost}, {"offset", 0}},
                std::move(found));
}

void GuildService::AskForPlayers(std::string_view route, JsonNode body, Players found) {
  Ask(this, route, std::move(body),
      [found](const JsonNode& reply) { found(ParseList<FriendObject>(reply["collection_userinfo"])); });
}

void GuildService::InviteUserVaoBang(const FriendObject& player) {
  if (player.level < FeatureLevel("JoinGuild")) return ShowNoticePopup(Text("msg_thuyen_vien_chua_du_cap_de_vao_bang"));
  Ask(this, GuildRoute("inviteMember"), GuildBody({{"uid_invite", player.uid}}),
      {.result = "invite",
       .refusals = {{2, "msg_user_khong_du_quyen_de_chap_nhan_thanh_vien"},
                    {3, "msg_nguoi_choi_khong_the_nhan_them_loi_moi"},
                    {4, "msg_nguoi_choi_da_o_bang_khac"},
                    {5, "msg_nguoi_choi_da_duoc_moi_vao_bang"},
                    {6, "msg_nguoi_choi_nay_vua_roi_bang_cho_24h_de_moi"},
                    {7, "msg_bang_da_du_thanh_vien."}}},
      Changing([uid = player.uid](GuildBaseItem& guild, const JsonNode&) {
        UserGuild guest;
        guest.uid = uid;
        guest.isInvited = true;
        // The guest entry carries just the uid and the mark of the invitation. If the player is
        // listed already, that entry is kept, so its fuller data isn't joined by a bare double.
        if (!guild.UserExistInInvited(uid)) guild.AddApplicant(std::move(guest));
        ShowAlertPopup("", Text("msg_da_moi_thanh_cong_cho_nguoi_choi_chap_nhan"));
      }));
}
