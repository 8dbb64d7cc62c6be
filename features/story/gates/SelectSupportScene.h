#pragma once
// The heroes that other players lend for a gate of the story. Opens with a std::shared_ptr<GateItem>.

#include <functional>
#include <vector>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/story/StoryService.h"

class GateGridItem;
class MyScrollViewControl;
class PageDots;
class Pedestal;

class SelectSupportScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnFocus(bool isFocus) override;

  // Gets the chosen hero, or none when nobody lends one, and says whether the battle is on its way.
  std::function<bool(const SupportHeroObject*)> callback;

 private:
  void Show(std::vector<SupportHeroObject> heroes);
  void Choose(const SupportHeroObject* hero);

  std::vector<SupportHeroObject> listSupportHero;
  Bound<GateGridItem> storyGateGridItem{"storyGateGridItem"};
  Bound<MyScrollViewControl> pages{"pages"};
  Bound<PageDots> gridPage{"gridPage"};
  Bound<Pedestal> opponent{"opponent"};
  Bound<Object> arrows{"arrows"}, nobodyLb{"nobodyLb"};
  bool hasChosen = false;
};
