/*
 * Fills one row of the mission list and sends a tap on it to MissionManager. SetData keeps its own
 * copy of the mission, and the click handler reads that copy, so a row has to be filled before it
 * can lead anywhere. The same call picks one of the row's looks: done, locked by level, or open.
 */
#include "features/events/missions/MissionItem.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "features/events/missions/MissionManager.h"
#include "model/player/BaseUser.h"

REGISTER_LAYOUT(MissionItem);

namespace {

struct Emblem {
  const char* round;
  const char* icon;
};

// The first entry that lists the type wins, and a type that is in none of them gets the wooden
// emblem. The pointers lead to string literals, so the result may be kept.
Emblem EmblemOf(MissionType type) {
  using enum MissionType;
  static const std::pair<Emblem, std::vector<MissionType>> emblems[] = {
      {{"round_green", "icon_story"}, {RAKHOI}},
      {{"round_gold", "icon_recruit"}, {CHIEUMOPHOTHONG, CHIEUMOCAOCAP}},
      {{"round_blue", "icon_equipment"}, {CUONGHOATRANGBI}},
      {{"round_red", "icon_training"}, {THANGCAPTHUYENVIEN, BOIDUONG, BOIDUONGCAOCAP}},
      {{"round_red", "icon_arena"}, {DAUTRUONG, CUOP}},
      {{"round_purple", "icon_tower"}, {TAMBAO}},
      {{"round_blue", "icon_ship"}, {DAIHAICHIEN}},
      {{"round_teal", "icon_chat"}, {CHATTHEGIOI}},
      {{"round_teal", "icon_harbor"}, {DOTHAN, CHODEN, TUULAU, MORUONG, DAOKIEM}},
      {{"round_green", "icon_guild"}, {CONGHIENBANG, DAUGIABANG}},
      {{"round_night", "icon_boss"}, {BOSSBANG, BOSSTHEGIOI}},
      {{"round_purple", "icon_gems"}, {GHEPNGOC, KHAMNGOC, NANGCAPBAOVAT}},
      {{"round_wood", "icon_furnace"}, {LUYENHOABAOVAT, DUNGLUYENTHUYENVIEN, MUAMANHTHUYENVIEN, MUAMANHBAOVAT}},
  };
  for (const auto& [emblem, types] : emblems) {
    if (std::ranges::count(types, type) > 0) return emblem;
  }
  return {"round_wood", "icon_missions"};
}

}  // namespace

void MissionItem::Bind(Binder& b) { b.Click("OnClickItem", &MissionItem::OnClickItem); }

void MissionItem::SetData(const MissionObject& mission) {
  data = mission;
  const Emblem emblem = EmblemOf(mission.type);
  round->SetSprite(emblem.round);
  icon->SetSprite(emblem.icon);
  title->SetText(mission.title);
  numbTurn->SetText(fmt::format("{}/{}", Grouped(mission.turnArchive), Grouped(mission.numbTurn)));
  // At least 1 as the divisor keeps a mission without a target from dividing by zero. 4 turns of 5
  // give 0.8.
  progress->Set(static_cast<float>(mission.turnArchive) / static_cast<float>(std::max(1, mission.numbTurn)));
  score->SetText(fmt::format("+{}", Grouped(mission.score)));

  const bool isOpen = !mission.IsComplete(), isLocked = BaseUser::Instance().level < mission.levelRequire;
  // A locked row can still be tapped, since GoTo is what tells the player which level is missing.
  button->SetInteractable(isOpen);
  done->SetActive(!isOpen);
  // Done comes before locked: a finished mission shows neither mark, even if the level is too low.
  // A mission with no scene gets no way in, as GoTo would do nothing with it.
  go->SetActive(isOpen && !isLocked && !mission.nameScene.empty());
  lock->SetActive(isOpen && isLocked);
  lockLb->SetText(Text("ui_cap_ngan", mission.levelRequire));
}

void MissionItem::OnClickItem() { MissionManager::GoTo(data); }
