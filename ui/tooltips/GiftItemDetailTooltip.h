#pragma once
// The details of a pressed reward, beside its icon: one tooltip for the whole game.
//   GiftItemDetailTooltip::DefaultTooltip(icon).Show(gift, icon);

#include <functional>
#include <string>

#include "core/ScreenData.h"
#include "engine/scene/Bound.h"
#include "model/items/GiftItem.h"
#include "ui/tooltips/CustomTooltip.h"

class Image;
class TooltipContent;

// A text with the picture of a reward, or with one of its own.
struct SimpleTextTooltipData {
  std::optional<GiftItem> gift;
  std::string name, desc;
  std::shared_ptr<class Texture> texture;
};

class GiftItemDetailTooltip : public CustomTooltip {
 public:
  // Made when it is needed, above the screen that shows `owner`.
  static GiftItemDetailTooltip& DefaultTooltip(Object& owner);
  // Which template shows data of a type that a feature brings along.
  template <class T>
  static void RegisterContent(std::string_view layout) {
    RegisterContent([](const ScreenData& data) { return data.As<T>() != nullptr; }, layout);
  }

  // A GiftItem, a SimpleTextTooltipData, or what a feature registered.
  void Show(ScreenData data, Object& newOwner, std::function<void()> quit = {});
  void Hide() { SetHide(); }

  float TimeForHide = 0;         // seconds; 0: until the player presses elsewhere
  std::function<void()> OnQuit;  // after a press elsewhere

 protected:
  void OnHookPressOther(Widget* pressed) override;
  Vec2 CalcSize() const override;

 private:
  static void RegisterContent(bool (*fits)(const ScreenData&), std::string_view layout);
  static std::string ContentFor(const ScreenData& data);
  void ShowUtil(const ScreenData& data);
  void Switch(const ScreenData& data);

  Bound<Object> content{"content"};
  Bound<Image> background{"background"};
  Ref<TooltipContent> current;
};
