#include "features/guild/martial/DienVoTruongService.h"

#include "model/guild/GuildUtil.h"
#include "net/Ask.h"

void SkillObject::ParseData(const JsonNode& node) {
  extraSkillId = node["extra_skill_id"].Int();
  name = node["name"].Text();
  desc = node["desc"].Text();
  unlockLevel = node["unlock_level"].Int();
  levelMax = node["level_max"].Int();
  reputationNextLevel = node["reputation_next_level"].Int();
  riceNextLevel = node["rice_next_level"].Int();
  currentExtraSkillGuild = node["current_extra_skill_guild"].Int();
}

DienVoTruongService::DienVoTruongService() {
  GuildUtil::Instance().cacheRemoved.Add(this, [this] {
    listSkillObject.clear();
    changed();
  });
  ReadAnew(this, [this] {
    if (!listSkillObject.empty()) GetDienVoTruong();
  });
}

void DienVoTruongService::GetDienVoTruong(std::function<void(bool)> done) {
  const auto read = [this](const JsonNode& reply) {
    listSkillObject = ParseList<SkillObject>(reply["collectionextraskillguild"]);
    changed();
  };
  Fetch(this, GuildRoute("getCollectionExtraSkillGuild"), {}, read, std::move(done));
}
