/*
 * Takes a battle from request to readiness: OnSet clears the shared RecModel, the subclass's
 * LoadData asks for the battle, and the answer either starts Preload or closes the popup with an
 * alert. Preload reads the match from RecModel, so it must be stored there before done is called
 * with an empty text.
 */
#include "combat/screens/before/WaitingPopup.h"

#include "combat/rules/records/PKMatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/stage/BattleAssets.h"
#include "core/DisplayTables.h"
#include "resources/Popups.h"

namespace {

std::vector<std::shared_ptr<TeamItem>> TeamsOf(const RecModel& record) {
  if (const auto replay = record.PKMatch()) return {replay->myTeam, replay->enemy};
  // This is a copy, so putting the player's team in front leaves the record unchanged.
  std::vector teams = record.Match()->enemys;
  teams.insert(teams.begin(), record.Match()->myTeam);
  return teams;
}

}  // namespace

void WaitingPopup::OnSet(const ScreenData& data) {
  RecModel::Instance().Reset();  // after a refusal, the opener would take an older match for the new one
  // The answer may come after the popup is gone, hence the Ref.
  const auto done = [self = Ref<WaitingPopup>(this)](const std::string& failure) {
    if (!self) return;
    if (failure.empty()) self->Run(self->Preload());
    else CloseWithAlert(self->SceneName(), failure);
  };
  if (!LoadData(data, done)) OnCloseBtnTapped();
}

Routine WaitingPopup::Preload() {
  const RecModel& record = RecModel::Instance();
  const std::string_view ground = record.PKMatch() ? GetRandomComBgPK() : GetRandomComBg();
  co_await LoadBattleAssets(TeamsOf(record), std::string(ground));
  OnCloseBtnTapped();
}
