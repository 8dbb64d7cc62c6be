#pragma once
// News that go by: each text slides in from the right, rests, and leaves to the left, one after the other without end.
//   <MovingText id="news" at="..." size="560,28"/>

#include <deque>
#include <string>

#include "engine/widgets/Widget.h"

class Label;

class MovingText : public Widget {
 public:
  MovingText() { clips = true; }

  void AddNews(std::string_view n);
  void ClearNews() { newsList.clear(); }  // the text under way goes to its end
  void HideView();
  void ShowView();
  std::string Shown() const;  // The text that is under way, or an empty one.

 protected:
  void OnStart() override { ShowNext(); }

 private:
  void ShowNext();

  std::deque<std::string> newsList;
  Ref<Label> label;
  bool moving = false;
  bool shouldEnd = false;
};
