// A tool for maps: replaces the points under each map's "List" by fresh copies of the point template, in their places.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Widget.h"

// A click goes through the maps one by one. In each, all copies are made before an old point is
// destroyed, because a copy takes its position and the size of its button from the point it
// replaces.
class TestMapScene : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("UpdateMapPoint", &TestMapScene::UpdateMapPoint); }

 private:
  void UpdateMapPoint() {
    for (const auto& map : maps->Children()) {
      Object* list = map->Child("List");
      if (!list) return;
      std::vector<Object*> points;
      // Collected first, since Copy adds children to the same list while the loop below runs.
      for (const auto& point : list->Children()) points.push_back(point.get());
      for (size_t i = 0; i < points.size(); ++i) Copy(*points[i], *list).name = fmt::format("MPoint{}", i + 1);
      for (Object* point : points) point->Destroy();
    }
  }

  Object& Copy(Object& point, Object& list) const {
    Object& copy = Layout::Create(mapPointTemplates, list);
    copy.position = point.position;
    Object &old = *point.Find("bigBtn"), &bigBtn = *copy.Find("bigBtn");
    bigBtn.position = old.position;
    bigBtn.Get<Widget>()->size = old.Get<Widget>()->size;
    // The size was written straight into the field, so the widget has to be told of it.
    bigBtn.Get<Widget>()->OnResize();
    return copy;
  }

  std::string mapPointTemplates = "TestMapPoint";
  Bound<Object> maps{"maps"};
};
REGISTER_LAYOUT(TestMapScene);
