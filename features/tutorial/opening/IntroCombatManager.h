#pragma once
// The night on which the Gullwake lost her crew: a battle that the player only watches, with talk between the blows.

#include "combat/stage/Stage.h"

class Picture;
class TutoPlayTalk;

class IntroCombatManager : public Stage {
 public:
  IntroCombatManager();
  ~IntroCombatManager() override;
  void Bind(Binder& b) override;

 protected:
  void OnStart() override { Run(Play()); }
  Battlefield* Field() const override { return field.get(); }

 private:
  Routine Play();
  void LoadData();
  Routine ShowTalk(int line, float after);
  Routine Tell(Label& label, std::string textKey, std::string voice);
  Routine MyTeamAttack();
  Routine EnemyAttack();
  Routine ShowTalkUI();
  Routine ShowFinishTalk();
  SlotItem& Leader(bool isLeft) const;

  std::shared_ptr<TeamItem> myTeam, enemy;
  std::unique_ptr<Battlefield> field;
  Ref<Object> talkBox, speaker, finishPanel;
  Ref<Label> talkLb, speakerLb, finishLb;
  Ref<Picture> speakerFace, team2TalkBig;
  Ref<TutoPlayTalk> talkAudio;
};
