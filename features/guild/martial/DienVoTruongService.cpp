/*
 * Keeps the guild's skills and raises them through requests. Screens hear of a list that was
 * filled, emptied or altered through the changed signal. A skill learnt is booked here from the
 * reply and the skill as it was when asked, without reading the list again; a refusal leads to a
 * new reading instead.
 */
#include "features/guild/martial/DienVoTruongService.h"

#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "net/Ask.h"

void SkillObject::ParseData(const JsonNode& node) {
  extraSkillId = node["extra_skill_id"].Int();
  name = node["name"].Text();
  desc = node["desc"].Text();
  image = node["image"].Text();
  skill = node["skill"].Text();
  unlockLevel = node["unlock_level"].Count();
  levelMax = node["level_max"].Count();
  reputationNextLevel = node["reputation_next_level"].Int();
  riceNextLevel = node["rice_next_level"].Int();
  currentExtraSkillGuild = node["current_extra_skill_guild"].Count();
}

// Without a guild every skill is locked. One with unlockLevel 5 is locked at guild level 4 and
// opens at 5.
bool SkillObject::IsLocked() const { return !GuildUtil::Guild() || GuildUtil::Guild()->level < unlockLevel; }

const char* SkillObject::Obstacle() const {
  // The first obstacle found is the one told, so a mastered or locked skill never complains of a
  // price. The result is a text key, or null when nothing stands in the way.
  if (IsMastered()) return "dien_vo_duong_up_level_max";
  if (IsLocked()) return "dien_vo_duong_up_level_not_open";
  if (GuildUtil::Own().reputation_using_point < reputationNextLevel) return "dien_vo_duong_up_level_miss_contribute";
  if (BaseUser::Instance().rice < riceNextLevel) return "dien_vo_duong_up_level_miss_rice";
  return nullptr;
}

DienVoTruongService::DienVoTruongService() {
  // The skills go with the guild's cache. The empty list also makes the screens ask again when
  // next opened.
  GuildUtil::Instance().cacheRemoved.Add(this, [this] {
    listSkillObject.clear();
    changed();
  });
  ReadAnew(this, [this] {
    // An empty list is left to the screen that first needs it.
    if (!listSkillObject.empty()) GetDienVoTruong();
  });
}

void DienVoTruongService::GetDienVoTruong(std::function<void(bool)> done) {
  const auto read = [this](const JsonNode& reply) {
    // The list is replaced whole, so pointers into the old one end here.
    listSkillObject = ParseList<SkillObject>(reply["collectionextraskillguild"]);
    changed();
  };
  Fetch(this, GuildRoute("getCollectionExtraSkillGuild"), {}, read, std::move(done));
}

void DienVoTruongService::LearnSkill(const SkillObject& skill, std::function<void()> learnt) {
  Ask(this, GuildRoute("upLevelExtraSkillGuild"), {{"extra_skill_id", skill.extraSkillId}},
      {.result = "up_level_extraskillguild",
       .refusals = {{2, "dien_vo_duong_up_level_skill_not_found"},
                    {3, "dien_vo_duong_up_level_not_open"},
                    {4, "dien_vo_duong_up_level_max"},
                    {5, "dien_vo_duong_up_level_miss_contribute"},
                    {6, "dien_vo_duong_up_level_miss_rice"}},
       .refused =
           [this](const JsonNode&) {  // the game had seen no obstacle, so what it knows is out of date
             GetDienVoTruong();
             BaseUser::Instance().GetUserGuild();
           }},
      [=, this](const JsonNode& reply) {
        // Capturing by value has copied the skill, so its prices and level are those of the moment
        // of asking.
        Charge(reply, GiftItemType::Food, skill.riceNextLevel);
        GuildUtil::Book(
            [&](UserGuild& own, GuildBaseItem&) { own.reputation_using_point -= skill.reputationNextLevel; });
        for (SkillObject& listed : listSkillObject) {
          // Matched by id, as the list may have been read anew while the answer was on its way.
          if (listed.extraSkillId != skill.extraSkillId) continue;
          // Counted from the copy: a skill asked for at level 3 becomes 4, even if a new reading
          // has already put 4 in the list.
          listed.currentExtraSkillGuild = skill.currentExtraSkillGuild + 1;
          listed.reputationNextLevel = reply["reputation_next_level"].Int();
          listed.riceNextLevel = reply["rice_next_level"].Int();
        }
        // Comes before learnt, so the new level is on screen when the celebration starts.
        changed();
        learnt();
      });
}
