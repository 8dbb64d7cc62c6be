// The martial hall: the player's captain trains in its yard, and the guild's skills are raised below.

#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/drawing/Puppet.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "features/guild/GuildScreen.h"
#include "features/guild/martial/DienVoTruongService.h"
#include "features/guild/martial/GuildSkill.h"
#include "model/guild/GuildUtil.h"
#include "model/player/BaseUser.h"
#include "ui/UIHeroSlot.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/offers/Points.h"
#include "ui/scroll/ScrollingText.h"

// Paints everything from the models through one method, whether the skills, the guild, the team or
// the player has changed or another skill is selected. The selection is a position, so it outlasts
// a list that is read anew. Learning runs from the click through the service and back to a method
// that celebrates it and restarts the captain's routines. The team itself is updated only when the
// screen hides.
class DienVoTruongScene : public GuildScreen {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;
  void OnHide() override;

 private:
  const SkillObject* SelectedSkill() const;
  void Show();
  void ShowDetails(const SkillObject& skill);
  void OnSelectedSkill(int pos);
  void OnHocClicked();
  void OnLearnt();
  Routine Strike(std::string move);
  Routine Practise();

  int selectedPos = 0;
  bool needUpdateHeroSkill = false;
  Bound<PointsChip> labelContribute{"labelContribute"};
  Bound<ScrollingText> labelSkillDesc{"labelSkillDesc"};
  Bound<Label> labelSkillName{"labelSkillName"}, labelContributeBySkill{"labelContributeBySkill"};
  Bound<Label> labelRiceBySkill{"labelRiceBySkill"}, levelLb{"levelLb"}, stateLb{"stateLb"}, forceLb{"forceLb"};
  Bound<ProgressBar> levelBar{"levelBar"};
  Bound<RecycleList> skills{"skills"};
  Bound<Button> hocBtn{"hocBtn"};
  Bound<Object> details{"details"}, costs{"costs"}, captain{"captain"}, dummy{"dummy"}, target{"target"};
};
REGISTER_LAYOUT(DienVoTruongScene);

namespace {

DienVoTruongService& Service() { return DienVoTruongService::Instance(); }

}  // namespace

void DienVoTruongScene::Bind(Binder& b) { b.Click("OnHocClicked", &DienVoTruongScene::OnHocClicked); }

void DienVoTruongScene::OnSet(const ScreenData&) {
  Watch(*this, Service().changed, [this] { Show(); });
  Watch(*this, GuildUtil::Instance().changed, [this] { Show(); });
  for (const std::string_view name : {NT::UPDATE_TEAMFORCE, NT::UPDATE_USERINFO}) {
    NotificationCenter::AddObserver(this, name, [this](const Notification&) { Show(); });
  }
  if (Service().listSkillObject.empty() && GuildUtil::isJoinGuild()) {
    // Success needs nothing here, because the service's changed signal repaints the screen. Only a
    // failure is told.
    Service().GetDienVoTruong([](bool isRead) {
      if (!isRead) ShowNoticePopup(Text("msg_khong_co_du_lieu_vui_long_thu_lai"));
    });
  }
  Show();
  Run(Practise());
}

void DienVoTruongScene::OnHide() {
  // The flag is cleared as it is read, so three skills learnt in one visit cost one update, and
  // hiding again costs none.
  if (std::exchange(needUpdateHeroSkill, false)) BaseUser::Instance().UpdateMyTeam();
}

const SkillObject* DienVoTruongScene::SelectedSkill() const {
  const std::vector<SkillObject>& all = Service().listSkillObject;
  // Null when the list is too short for the position, as after the service has emptied it. The
  // pointer leads into the service's own list and must not be kept past a new reading.
  return selectedPos < std::ssize(all) ? &all[static_cast<size_t>(selectedPos)] : nullptr;
}

void DienVoTruongScene::Show() {
  labelContribute->Show(GuildUtil::Own().reputation_using_point);
  CountTo(*forceLb, BaseUser::Instance().teamForce);
  // The fill function holds a copy too, so a cell filled later does not depend on the service's
  // list, which may have been replaced.
  const std::vector<SkillObject> all = Service().listSkillObject;
  skills->Fill(static_cast<int>(all.size()), [this, all](Object& cell, int pos) {
    cell.Get<GuildSkill>()->Show(all[static_cast<size_t>(pos)], pos == selectedPos);
    cell.Get<GuildSkill>()->callback = [this, pos] { OnSelectedSkill(pos); };
  });
  const SkillObject* skill = SelectedSkill();
  details->SetActive(skill != nullptr);
  if (skill) ShowDetails(*skill);
}

void DienVoTruongScene::ShowDetails(const SkillObject& skill) {
  labelSkillName->SetText(skill.name);
  labelSkillDesc->SetText(skill.desc);
  levelBar->SetShare(skill.currentExtraSkillGuild, skill.levelMax);
  levelLb->SetText(fmt::format("{} {}/{}", Text("ui_cap"), skill.currentExtraSkillGuild, skill.levelMax));
  // Holding exactly the price is enough: for 500, 500 shows green and 499 red.
  const auto cost = [](int price, int held) { return GreenOrRed(held >= price, Grouped(price)); };
  labelContributeBySkill->SetText(cost(skill.reputationNextLevel, GuildUtil::Own().reputation_using_point));
  labelRiceBySkill->SetText(cost(skill.riceNextLevel, BaseUser::Instance().rice));

  // No obstacle means that points and rice suffice as well, not only that the skill is open and
  // below its top level.
  const bool canLearn = !skill.Obstacle();
  // A skill that only lacks points or rice keeps its prices in view, with the missing one in red.
  costs->SetActive(!skill.IsMastered() && !skill.IsLocked());
  if (skill.IsMastered()) stateLb->SetText(Text("dien_vo_duong_up_level_max"));
  else stateLb->SetText(skill.IsLocked() ? Text("martial_opens_at", skill.unlockLevel) : "");
  hocBtn->SetStyle(canLearn ? "green" : "grey");
  SetShining(hocBtn->GetObject(), canLearn);
}

void DienVoTruongScene::OnSelectedSkill(int pos) {
  selectedPos = pos;
  // The whole screen is repainted, as the mark has to leave the old cell as well as reach the new
  // one.
  Show();
}

void DienVoTruongScene::OnHocClicked() {
  const SkillObject* skill = SelectedSkill();
  if (!skill) return;
  // The same test that greys the button also gives the reason, so a grey button still answers a
  // click.
  if (const char* obstacle = skill->Obstacle()) return ShowNoticePopup(Text(obstacle));
  Service().LearnSkill(*skill, IfAlive(this, [this] { OnLearnt(); }));
}

void DienVoTruongScene::OnLearnt() {
  needUpdateHeroSkill = true;
  // The button now stands for the next level, so it rests lest a quick second click buy that too.
  Touch::Rest(*hocBtn);
  BaseUser::Instance().UpdateTeamForce();
  Audio::Play("upgrade");
  Burst(levelBar->GetObject());
  ShowNoticePopup(Text("dien_vo_duong_up_level_success"));
  // Stops a practice blow halfway, so that two strikes do not drive one puppet. This ends the
  // practice loop as well, which is why it is started again below.
  StopRoutines();
  Run(Strike("Attack2"));
  Run(Practise());
}

// The move is taken by value because the coroutine goes on after its caller has finished; a
// reference could dangle after a wait.
Routine DienVoTruongScene::Strike(std::string move) {
  const auto play = [this](std::string_view animation) {
    // The puppet is looked up at each step, as it may be absent or have changed during a wait.
    // Only Stand is played with true.
    if (Puppet* puppet = captain->GetBelow<UIHeroSlot>()->GetPuppet()) puppet->Play(animation, animation == "Stand");
  };
  const bool isSkill = move != "Attack";
  play(move);
  // The dummy moves 0.35 seconds into the move, so that the blow seems to cause it.
  co_await Seconds(0.35f);
  if (isSkill) Burst(*target, {1, 0.85f, 0.4f, 1}, 90);
  // A skill tilts the dummy by 26, a plain attack by 9. It then swings back to 0 within a second.
  dummy->angle = isSkill ? -26 : -9;
  RotateTo(*dummy, 0, 1).By(Ease::OutElastic);
  co_await Seconds(0.9f);
  play("Stand");
}

Routine DienVoTruongScene::Practise() {
  for (;;) {
    // A strike takes 0.35 + 0.9 = 1.25 seconds, so it is over before the next. Waiting first also
    // leaves room for the skill shown after learning.
    co_await Seconds(4.5f);
    Run(Strike("Attack"));
  }
}
