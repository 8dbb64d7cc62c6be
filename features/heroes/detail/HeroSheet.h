#pragma once
// The written part of a hero's page: class and talent, and below them a scrolling column of stats, skill and bonds.
// Two buttons unfold the full list of stats or the description of the class. Only one of the two is open at a time.

#include <memory>

#include "engine/scene/Bound.h"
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

  Bound<ScrollView> scrollView{"scrollView"};
  Bound<Object> characterTable{"characterTable"}, summary{"summary"}, mainStats{"mainStats"}, allStats{"allStats"};
  Bound<Object> detailPopup{"detailPopup"}, classTypePopup{"classTypePopup"};
  Bound<Image> classTypeIcon{"classTypeIcon"}, classPopupIcon{"classPopupIcon"};
  Bound<Label> classTypeTitle{"classTypeTitle"}, classPopupTitle{"classPopupTitle"};
  Bound<Label> classPopupText{"classPopupText"}, intelligentLb{"intelligentLb"}, statsNoteLb{"statsNoteLb"};
  Bound<Label> skillNameLb{"skillNameLb"}, skillTypeLb{"skillTypeLb"}, skillDescLb{"skillDescLb"};
  Bound<Label> bondsLb{"bondsLb"};
  Bound<SkillIcon> skillIcon{"skillIcon"};
};
