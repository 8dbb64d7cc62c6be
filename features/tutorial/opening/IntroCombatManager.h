#pragma once
// The night on which the Gullwake lost her crew: a battle that the player only watches, with talk between the blows.

#include "combat/stage/Stage.h"
#include "engine/scene/Bound.h"

class Picture;
class TutoPlayTalk;

class IntroCombatManager : public Stage {
 public:
  IntroCombatManager();
  ~IntroCombatManager() override;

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
  Bound<Object> talkBox{"talkBox"}, speaker{"speaker"}, finishPanel{"finishPanel"};
  Bound<Label> talkLb{"talkLb"}, speakerLb{"speakerLb"}, finishLb{"finishLb"};
  Bound<Picture> speakerFace{"speakerFace"}, team2TalkBig{"team2TalkBig"};
  Bound<TutoPlayTalk> talkAudio{"talkAudio"};
};
