/*
 * Asks the server for the player's record, spreads the reply over fields and collections, and
 * counts hearts by itself between replies. UpdateData sends the request; LoadUserInfo takes the
 * answer, the numbers first through ParseData, then heroes and things, and posts the notifications
 * that screens follow. The smaller Update methods read one part again and write into the same
 * fields. The heart timer's state is spread over num_heart, remain_time_num_heart, heartsGrow and
 * nextHeartTick, so the seconds that have passed must be counted with CatchUpHearts before a total
 * from the server is stored.
 */
#include "model/player/BaseUser.h"

#include "core/FullHours.h"
#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ServerTime.h"
#include "core/TimeManager.h"
#include "engine/Clock.h"
#include "model/guild/GuildCondition.h"
#include "model/guild/GuildUtil.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryItem.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/EquipmentHelper.h"
#include "model/items/InventoryUtil.h"
#include "model/tables/DataFault.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"

namespace {

constexpr std::string_view userRoute = "area.userHandler.getUserInfo";
constexpr std::string_view heartTimer = "heartupdate";

void Tell(std::string_view notification) { NotificationCenter::PostNotificationOnMT(nullptr, notification); }

// How much room the player has for heroes and things, and what more of it would cost.
void ReadRoom(BaseUser& user, const JsonNode& info) {
  user.max_bag_characters = info["max_bag_characters"].Count();
  user.max_bag_objects = info["max_bag_object"].Count();
  user.coin_require_next_bag_character = info["coin_require_next_bag_character"].Int(40);
  user.coin_require_next_bag_object = info["coin_require_next_bag_object"].Int(40);
  user.support_slot_open = info["support_slot_open"].Count();
}

// A hero who is read anew stays the same object, which open screens hold and may have marked.
void KeepObjectsOf(const CollectionModel& known, CollectionModel& read) {
  // `known` must still hold the heroes from before the reply. A match by UItemID gets the new
  // contents copied into the old object, which then takes the new one's place in `read`; a hero
  // without a match stays as read.
  for (ItemPtr& hero : read.items) {
    const auto kept = known.GetItemWithUId<BaseCharacter>(hero->UItemID());
    if (!kept) continue;
    // Copies, not references: the assignment below overwrites both members along with the rest.
    const auto marks = std::pair(kept->isSelected, kept->heroNumber);
    *kept = static_cast<const BaseCharacter&>(*hero);
    std::tie(kept->isSelected, kept->heroNumber) = marks;
    hero = kept;
  }
}

}  // namespace

BaseUser::BaseUser() : userGuild(std::make_unique<UserGuild>()), guildCondition(std::make_unique<GuildCondition>()) {}
// Stands here because the header merely declares UserGuild and GuildCondition, and unique_ptr
// can't delete an incomplete type.
BaseUser::~BaseUser() = default;

void BaseUser::UpdateData(Done done) {
  const auto load = [this](const JsonNode& reply) {
    // Has to be read before LoadUserInfo fills uid. It keeps a later reload from registering
    // UpdateDay for the full hours a second time.
    const bool isFirst = uid.empty();
    LoadUserInfo(reply["user_info"]);
    if (isFirst) AtFullHours(this, [this] { UpdateDay(); });
    // Requests leave at a fixed pace: what the player waits for goes first.
    MainQueue::PostNextFrame(this, [this] {
      GetUserGuild();
      GetGuildCondition();
    });
  };
  Fetch(this, userRoute, {}, load, std::move(done));
}

void BaseUser::UpdateDay() {
  AskInBackground(this, userRoute, {}, [this](const JsonNode& reply) {
    // Uses the GMTTime of the last ParseData, since this reply's zone isn't read here.
    if (const JsonNode now = reply["user_info"]["current_time_server"]) ServerTime::SetLogin(now.Double(), GMTTime);
    ParseVip(reply["user_info"]["vip"]);
    // ReadRoom overwrites its five fields whatever it finds, so a reply without "user_info"
    // mustn't reach it.
    if (reply["user_info"]) ReadRoom(*this, reply["user_info"]);  // a purchase whose answer was lost counts too
    Tell(NT::UPDATE_USERINFO);
  });
}

void BaseUser::LoadUserInfo(const JsonNode& info) {
  ParseData(info);
  bag.ParseData(info["user_bag"]);
  // ParseDataObject appends, so these have to be empty first. `characters` is left alone for now
  // because KeepObjectsOf needs the old heroes, and `accessories` because SyncData matches against
  // its old entries.
  for (CollectionModel* collection : {&accessories_pieces, &characterUnUse, &character_pieces, &myteam, &supportteam}) {
    collection->Clear();
  }
  // Open screens hold treasures, so those that the player still has stay the same objects.
  accessories.SyncData<AccessoryItem>(info["collection_accessories"], "uacces_id");
  accessories_pieces.ParseDataObject<AccessoryItemPiece>(info["collection_accessories_pieces"]);
  characterUnUse.ParseDataObject<BaseCharacter>(info["collection_character"]);
  character_pieces.ParseDataObject<CharacterPiece>(info["collection_character_pieces"]);
  myteam.ParseDataObject<BaseCharacter>(info["collection_team"]);
  supportteam.ParseDataObject<BaseCharacter>(info["collection_support"]);
  // Must come before UpdateLisAllCharacter, which throws away the old list that is searched here,
  // and before the teams are put in order, so that the kept objects are the ones that get the
  // places.
  for (CollectionModel* heroes : {&characterUnUse, &myteam, &supportteam}) KeepObjectsOf(characters, *heroes);
  ReOrderCollectionTeam(myteam);
  ReOrderCollectionTeam(supportteam);
  UpdateLisAllCharacter();
  EquipmentHelper::Instance().LoadData(info["user_bag_used"]);
  Tell(NT::UPDATE_TEAMFORCE);
  // ParseData has replaced num_heart without touching the timer; this starts or stops it to match.
  UpdateHeart();
  Tell(NT::UPDATE_USERINFO);
  AccessoryUtil::Instance().SetNeedOrder();
  CharacterUtil::Instance().SetNeedOrderPiece();
  InventoryUtil::Instance().SetNeedOrder();
}

void BaseUser::ParseData(const JsonNode& info) {
  uid = info["uid"].Text();
  name = info["team_name"].Text();
  level = info["level"].Count();
  current_exp = info["current_exp"].Int();
  type_account = info["type_user"].Int();
  GMTTime = info["gmt"].Int();
  teamForce = info["team_force"].Int();
  elite_point = info["elite_point"].Int();
  martial_point = info["martial_point"].Int();
  coin = info["coin"].Int();
  eventsOutdated();
  silver = info["silver"].Int();
  rice = info["rice"].Int();
  // A 3 becomes index 2, and 0 becomes -1, the value the field starts with.
  captain_pos = info["captain_pos"].Count() - 1;  // the server counts from 1
  armorial = info["armorial"].Int();
  // Counts the seconds that are due against the old numbers, before the server's replace them.
  // Otherwise the next tick would take the same seconds off the fresh remain_time_num_heart.
  CatchUpHearts();
  num_heart = info["num_heart"].Int();
  remain_time_num_heart = info["remain_time_num_heart"].Int();
  stepIndexServer = info["step_guide"].Int();
  // Needs GMTTime, which is set further up.
  ServerTime::SetLogin(info["current_time_server"].Double(), GMTTime);

  ReadRoom(*this, info);
  num_free_daily_recruit_normal = info["num_free_daily_recruit_normal"].Count();
  remain_time_num_free_daily_recruit_normal = info["remain_time_num_free_daily_recruit_normal"].Int();
  num_free_daily_recruit_advance = info["num_free_daily_recruit_advance"].Count();
  remain_time_num_free_daily_recruit_advance = info["remain_time_num_free_daily_recruit_advance"].Int();

  ParseVip(info["vip"]);
}

void BaseUser::ParseVip(const JsonNode& node) {
  if (!node) return;
  vip = node["level"].Count();
  scanFree = node["mission_count"].Count();
  vip_current_xp = node["current_xp"].Int();
  elite_mission_count = node["elite_mission_count"].Count();
  activity_mission_count = node["activity_mission_count"].Count();
  arena_count = node["arena_count"].Count();
  buy_arena_count = node["buy_arena_count"].Count();
  // Unlike the other members, this one keeps its old value when the record doesn't carry it.
  if (node.Has("friend_num")) friend_num = node["friend_num"].Count();
}

// Each hero goes to its own place.
void BaseUser::ReOrderCollectionTeam(CollectionModel& team) {
  // Takes out the heroes and leaves any NullItem behind. The team is then filled with maxOfSlot
  // empty places, and each hero is put at index teamPos, 0 to 4 in a team of five. One with a
  // place outside the range is reported and dropped, because ReplaceObjectAtIndex ignores such an
  // index.
  const auto heroes = team.GetItemNotNull();
  team.Clear();
  team.FillAllSlotNullItem();
  for (const auto& hero : heroes) {
    if (hero->teamPos < 0 || hero->teamPos >= team.maxOfSlot) {
      ReportDataFault("hero {} stands at place {} of a team", hero->charID, hero->teamPos);
    }
    team.ReplaceObjectAtIndex(hero->teamPos, hero);
  }
}

// Relies on the teams and the bench being up to date. The list shares their objects, so a change
// to a hero shows in both, but it doesn't notice when a hero joins or leaves: call this again
// after that. The order is battle team, support team, bench, without the empty places.
void BaseUser::UpdateLisAllCharacter() {
  characters.Clear();
  for (const CollectionModel* team : {&myteam, &supportteam}) {
    for (auto& hero : team->GetItemNotNull()) characters.items.push_back(std::move(hero));
  }
  characters.items.insert(characters.items.end(), characterUnUse.items.begin(), characterUnUse.items.end());
  CharacterUtil::Instance().SetNeedOrder();
}

void BaseUser::SetCoin(int value) {
  coin = value;
  eventsOutdated();
  Tell(NT::UPDATE_USERINFO);
}
void BaseUser::SetSilver(int value) {
  silver = value;
  Tell(NT::UPDATE_USERINFO);
}
void BaseUser::SetFood(int value) {
  rice = value;
  Tell(NT::UPDATE_USERINFO);
}
void BaseUser::SetHeart(int value) {
  const DataManager& tables = DataManager::Instance();
  // While the hearts are full, none is on its way. The wait for the next one begins with the first that is spent.
  if (num_heart >= tables.maxHeart) remain_time_num_heart = tables.timeHeart;
  // The check above needs the old count and UpdateHeart the new one, so the assignment stands
  // between them.
  num_heart = value;
  UpdateHeart();
  Tell(NT::UPDATE_USERINFO);
}
void BaseUser::TakeHeartTotal(int value) {
  CatchUpHearts();  // or the hours of a sleep would be counted after the total that holds them already
  SetHeart(value);
  heartsTold = Clock::Real();
  CheckHearts();
}
void BaseUser::SetArenaCount(int value) {
  arena_count = value;
  Tell(NT::UPDATE_USERINFO);
}

// Writes the fields directly instead of through the setters. TakeHeartTotal comes last, and its
// SetHeart posts the one UPDATE_USERINFO when the other values are in place.
void BaseUser::UpdateUserAsset() {
  const auto read = [this](const JsonNode& reply) {
    coin = reply["coin"].Int();
    eventsOutdated();
    silver = reply["silver"].Int();
    rice = reply["rice"].Int();
    elite_point = reply["elite_point"].Int();
    martial_point = reply["martial_point"].Int();
    TakeHeartTotal(reply["num_heart"].Int());
  };
  AskInBackground(this, "area.userHandler.getUserAsset", {}, read);
}

void BaseUser::UpdateBag() {
  // While a request is under way, further calls do nothing; they aren't queued.
  if (std::exchange(bagReloading, true)) return;
  const auto read = [this](const JsonNode& reply) {
    bagReloading = false;
    bag.ParseDataAppendEquipment(reply["page_info"]["user_bag"]);
    InventoryUtil::Instance().SetNeedOrder();
    NotificationCenter::PostNotification(nullptr, NT::UPDATE_RECRUIT);
    NotificationCenter::PostNotification(nullptr, NT::UPDATE_BAG_UI);
  };
  // A refusal has to clear the flag as well, or no later call would get past the check above.
  const auto refused = [this](const JsonNode&) { bagReloading = false; };
  Ask(this, "area.pageBagHandler.getPageBagInfo", {}, {.inBackground = true, .refused = refused}, read);
}

void BaseUser::UpdateMyTeam() {
  const auto read = [this](const JsonNode& reply) {
    const JsonNode& page = reply["pageteam_info"];
    teamForce = page["team_force"].Int();
    for (const JsonNode& record : page["collection_team"].Items()) {
      // The server counts places from 1, so place 5 is index 4. A 0 gives index -1, for which
      // GetItemAtIndex returns null.
      const auto place = myteam.GetItemAtIndex(record["team_pos"].Count() - 1);
      // Null for an empty place too, since a NullItem is no BaseCharacter. Such records are
      // skipped.
      const auto hero = std::dynamic_pointer_cast<BaseCharacter>(place);
      if (!hero) continue;
      // Somebody else stands there: this answer is older than a change of the team, or one was missed.
      if (hero->uCharID != record["uchar_id"].Int()) return UpdateData();
      // Parses into the object that `characters` and open screens share, so no list has to be
      // built anew.
      hero->ParseData(record);
    }
    Tell(NT::UPDATE_CHARACTER_DETAIL_UI);
    Tell(NT::UPDATE_TEAMFORCE);
  };
  AskInBackground(this, "area.pageTeamHandler.getPageTeamInfo", {}, read);
}

void BaseUser::UpdateTeamForce() {
  const auto read = [this](const JsonNode& reply) {
    teamForce = reply["team_force"].Int();
    Tell(NT::UPDATE_TEAMFORCE);
  };
  AskInBackground(this, "area.userHandler.getTeamForce", {}, read);
}

// `done` hears whether the reply carried a guild record; a refusal counts as false.
void BaseUser::GetUserGuild(Done done) {
  const auto read = [done](const JsonNode& reply) {
    const bool isLoaded = static_cast<bool>(reply["userguild"]);
    if (isLoaded) GuildUtil::Instance().TakeMembership(reply["userguild"]);
    if (done) done(isLoaded);
  };
  Asking how = {.inBackground = true, .persists = true};
  // Set only when there is a `done`, because calling an empty std::function throws.
  if (done) how.refused = [done](const JsonNode&) { done(false); };
  Ask(this, "area.pageUserGuildManagerHandler.getUserGuildManager", {{"uid", uid}}, std::move(how), read);
}

void BaseUser::GetGuildCondition() {
  const auto read = [this](const JsonNode& reply) {
    guildCondition->ParseData(reply["collection_guild_condtion"]);  // the server's own spelling
    GuildUtil::Instance().changed();
  };
  AskInBackground(this, "area.pageUserGuildManagerHandler.getCollectionGuildCondition", {{"uid", uid}}, read);
}

// Tells the server only. stepIndexServer keeps its value until the next ParseData.
void BaseUser::UpdateStepGuide(int step) {
  AskInBackground(this, "area.userHandler.setStepGuide", {{"step_guide", step}});
}

void BaseUser::UpdateHeart() {
  const DataManager& tables = DataManager::Instance();
  const bool shouldGrow = num_heart < tables.maxHeart;
  // Makes repeated calls harmless: a running timer goes on, and nextHeartTick isn't set back to
  // now, which would lose or repeat seconds.
  if (shouldGrow == heartsGrow) return;
  heartsGrow = shouldGrow;
  if (!shouldGrow) return TimeManager::Instance().StopMethod(heartTimer);
  // The current second is due at once, so the first CatchUpHearts counts it.
  nextHeartTick = Clock::Real();
  TimeManager::Instance().InvokeMethodRepeated([this] { CountHeartTime(); }, 1, heartTimer, this);
}

// The timer comes late in the background, and not at all while the computer sleeps.
void BaseUser::CountHeartTime() {
  CatchUpHearts();
  Tell(NT::UPDATE_HEART);
}

void BaseUser::CatchUpHearts() {
  for (; heartsGrow && nextHeartTick <= Clock::Real(); ++nextHeartTick) HeartTick();
}

void BaseUser::HeartTick() {
  // Compares the value from before the decrement: starting at 2, two ticks bring it to 0 and the
  // third gives the heart. As the first tick falls on the starting second, that is 2 seconds
  // later.
  if (remain_time_num_heart-- < 1) {
    const DataManager& tables = DataManager::Instance();
    remain_time_num_heart = tables.timeHeart - 1;  // This second is the next one's first, as when the timer starts.
    heartGrown = Clock::Real();
    CheckHearts();
    if (++num_heart >= tables.maxHeart) {
      // Has to go along with stopping the timer, because UpdateHeart compares against this flag to
      // see whether it must start again once a heart is spent.
      heartsGrow = false;
      TimeManager::Instance().StopMethod(heartTimer);
    }
  }
}

// The server's count is a moment ahead or behind. Nobody can tell whether a total that comes around the time of a new
// heart holds it already, so it's asked for again.
void BaseUser::CheckHearts() {
  constexpr float kDoubt = 3;
  // heartsTold starts far in the past, so a heart that grows before any total has come asks for
  // nothing. The repeat ends by itself: with a heart at second 10 and a total at 11, the request
  // leaves at about 14, and its answer is at least 3 seconds from that heart.
  if (std::abs(heartsTold - heartGrown) >= kDoubt) return;
  TimeManager::Instance().InvokeMethod([this] { UpdateUserAsset(); }, kDoubt, "hearts", this);
}
