#pragma once
// What a guide tells before the first battle at a gate. Opens with a std::shared_ptr<StoryGateItem>.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class Label;
class Picture;

class NotifyTutorial : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnTapped();  // The first tap shows the whole text, the second closes the popup.
  void OnCompleted();

  Bound<Button> nextBtn{"nextBtn"};
  Bound<Picture> avatar{"avatar"};
  Bound<Label> content{"content"};
};
