#include "features/league/SvSWaitUI.h"

#include "core/DisplayTables.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/league/LeagueMatchObject.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/growth/Pedestal.h"

REGISTER_LAYOUT(SvSWaitUI);

void SvSWaitUI::Bind(Binder& b) {
  b("leftCaptain", left.captain)("leftNameLb", left.nameLb)("leftForceLb", left.forceLb);
  b("rightCaptain", right.captain)("rightNameLb", right.nameLb)("rightForceLb", right.forceLb)("timeLb", timeLb);
}

void SvSWaitUI::Side::Show(const UserCombatObject& user) {
  nameLb->SetText(user.GetNameServer());
  forceLb->SetText(Text("league_force", Grouped(user.team_force)));
  if (user.collectionTeam.empty()) captain->Clear();
  else captain->ShowHero(user.collectionTeam.front()->charID, user.collectionTeam.front()->star);
}

void SvSWaitUI::Show(const LeagueCombatObject& match, double seconds, std::function<void()> finished) {
  left.Show(match.user2);
  right.Show(match.user1);
  targetTime = Clock::Real() + seconds;
  OnFinishWait = std::move(finished);
  GetObject().SetActive(true);
}

void SvSWaitUI::OnFrame(float) {
  const int seconds = ToInt(std::ceil(targetTime - Clock::Real()));
  if (seconds >= 60) return timeLb->SetText(Text("ui_tran_ke_tiep_phut_giay", seconds / 60, seconds % 60));
  if (seconds > 0) return timeLb->SetText(Text("ui_tran_ke_tiep_giay", seconds));
  timeLb->SetText("...");
  if (OnFinishWait) std::exchange(OnFinishWait, {})();
}
