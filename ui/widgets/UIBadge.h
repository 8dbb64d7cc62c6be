#pragma once
// The red dot with a count. It shows what is posted for its kind, from anywhere:
//   <UIBadge type="Mail" at="30,28"/>      PostBadge(BadgeType::Mail, 3);

#include "core/BadgeType.h"
#include "engine/scene/Bound.h"
#include "engine/widgets/Widget.h"

class Image;
class Label;

class UIBadge : public Component {
 public:
  void Read(const Element& element) override;

  void SetType(BadgeType newType);
  void OnUpdateBadge(const std::string& data);  // no text or "0" hides it
  void Show() { SetHidden(false); }
  void Hide() { SetHidden(true); }
  bool IsHidden() const { return isHide; }

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  void SetHidden(bool hidden);

  BadgeType type = BadgeType::None;
  Bound<Label> numLb{"numLb"};
  Bound<Image> badgeBgSprite{"badgeBgSprite"};
  bool isHide = true;
};
