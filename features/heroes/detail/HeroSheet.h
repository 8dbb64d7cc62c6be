#pragma once
// The written part of a hero's page: class and talent, and below them a scrolling column of stats, skill and bonds.
// Two buttons unfold the full list of stats or the description of the class. Only one of the two is open at a time.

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
