#pragma once
// One event or game in a list: its picture, its name and its red dot.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/events/store/SuKienDataManager.h"

class Label;
class Picture;

class SuKienBadge : public Component {
 public:
  void setNumber(int number);  // Hides the badge for a number below 1.

 private:
  Bound<Label> numberLabel{"numberLabel"};
};

class SuKienButton : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const SuKienObject& entry, std::function<void()> pressed);

 private:
  std::function<void()> action;
  Bound<Label> nameLabel{"nameLabel"};
  Bound<Picture> tex{"tex"};
  Bound<SuKienBadge> badge{"badge"};
  Bound<Object> light{"light"};
};

// Shows the event's own picture if there is one, otherwise that of its kind, otherwise a built-in one.
void ShowEventPicture(Picture& picture, const SuKienObject& entry);
