#pragma once
// The banner before a skill: the caster, large, and the skill's name. It covers the stage, so the stage says when the
// next one may play.

#include <deque>
#include <functional>
#include <memory>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Label;
class Picture;
class SlotItem;

class SkillEffectUI : public Component {
 public:
  void ShowEffectUI(std::shared_ptr<SlotItem> caster, std::function<void()> callback);
  void ShowNext();  // unless one plays
  void SkipAll();   // The skills begin at once.
  bool isRun() const { return isPlaying; }

  bool canShow = true;

 private:
  struct SkillEffectUIData {
    std::shared_ptr<SlotItem> caster;
    std::function<void()> action;
  };

  void Enter(const SlotItem& caster);
  void Exit(float way);
  void End();

  Bound<Object> bgSprite{"bgSprite"}, strip{"strip"}, rain{"rain"}, rays{"rays"}, plate{"plate"};
  Bound<Image> band{"band"};
  Bound<Picture> bigHero{"bigHero"};
  Bound<Label> skillNameLb{"skillNameLb"}, casterLb{"casterLb"};
  std::deque<SkillEffectUIData> showQueue;
  bool isPlaying = false;  // the first one
};
