#pragma once
// Texts beside a pressed widget. Place <TextTooltip id="tip"/> or <CustomTextTooltip id="tip"/> last in a screen.

#include <functional>
#include <memory>

#include "engine/scene/Bound.h"
#include "ui/tooltips/CustomTooltip.h"

class Image;
class Label;
class Picture;
class Texture;

// One text in a frame; stays until it is hidden.
class TextTooltip : public CustomTooltip {
 public:
  void Show(std::string_view text);
  void Hide() { SetHide(); }

 protected:
  void OnCreate() override;
  Vec2 CalcSize() const override;

 private:
  Bound<Label> lLabel{"lLabel"};
  Bound<Image> background{"background"};
};

struct CustomTextTooltipData {
  std::string name, desc;
  int width = 0;  // 0: the panel's own
  std::shared_ptr<Texture> texture;
};

// A picture, a name and a description.
class CustomTextTooltip : public CustomTooltip {
 public:
  void Show(const CustomTextTooltipData& data, Object* newOwner, std::function<void()> quit = {});
  void Hide() { SetHide(); }

  float TimeForHide = 0;  // seconds; 0: until the player presses elsewhere
  std::function<void()> OnQuit;

 protected:
  void OnHookPressOther(Widget* pressed) override;
  Vec2 CalcSize() const override { return mSize; }

 private:
  Bound<Picture> uitexture{"uitexture"};
  Bound<Label> lName{"lName"}, lDesc{"lDesc"};
  Bound<Image> myWidget{"myWidget"};
  Vec2 mSize;
};
