#pragma once
// What can be read about a hero: class and talent above a column of stats, skill and bonds. All stats, and what the
// class is good for, open at the top of the column, one at a time.

#include <memory>

#include "engine/scene/Component.h"

class BaseCharacter;
class Image;
class Label;
class ScrollView;
class SkillIcon;

class HeroSheet : public Component {
 public:
  void Bind(Binder& b) override;

  void SetData(const std::shared_ptr<BaseCharacter>& hero);
  void ScrollToStart();
  void HidePopup();

 private:
  void Toggle(Object& popup);
  void ScrollToBonds();
  void UpdateRelationship(const std::shared_ptr<BaseCharacter>& hero);

  Ref<ScrollView> scrollView;
  Ref<Object> characterTable, summary, mainStats, allStats, detailPopup, classTypePopup;
  Ref<Image> classTypeIcon, classPopupIcon;
  Ref<Label> classTypeTitle, classPopupTitle, classPopupText, intelligentLb, statsNoteLb;
  Ref<Label> skillNameLb, skillTypeLb, skillDescLb, bondsLb;
  Ref<SkillIcon> skillIcon;
};
