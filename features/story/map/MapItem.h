#pragma once
// One map of the story as a chart: its picture, its points, the course sailed so far, and the ship.

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

class Course;
class MapPointItem;
class Picture;
class PuppetModel;
class PuppetView;
class Sheet;
class StoryMapItem;
class StoryPointItem;

class MapItem : public Component {
 public:
  void Bind(Binder& b) override;

  void SetPicture(std::shared_ptr<const PuppetModel> model);
  void Arrange(const Sheet& sheet);
  // Again after each change: the ship sails on to what has opened since.
  void Show(const StoryMapItem& map);

  std::function<void(StoryPointItem&)> pointClicked, giftClicked;

 protected:
  void OnStart() override;

 private:
  void SailTo(float legs);
  void PlaceMarker();

  Ref<PuppetView> picture;
  Ref<Course> course;
  Ref<Object> List, ship, hull, mapLastPointUI, pin;
  Ref<Picture> commander;
  std::vector<Ref<MapPointItem>> slots;
  int frontier = -1;  // the last point that shows
  float sailed = 0;   // legs of the course; the first leads from the edge of the chart to the first point
};
