#pragma once
// One map of the story as a chart: its picture, its points, the course sailed so far, and the ship.

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Bound.h"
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
  // Call it again after each change: the ship then sails on to the point that has opened since.
  void Show(const StoryMapItem& map);

  std::function<void(StoryPointItem&)> pointClicked, giftClicked;

 protected:
  void OnStart() override;

 private:
  void SailTo(float legs);
  void PlaceMarker();

  Bound<PuppetView> picture{"picture"};
  Bound<Course> course{"course"};
  Bound<Object> List{"List"}, ship{"ship"}, hull{"hull"}, mapLastPointUI{"mapLastPointUI"}, pin{"pin"};
  Bound<Picture> commander{"commander"};
  std::vector<Ref<MapPointItem>> slots;
  int frontier = -1;  // The index of the last point that the player has reached.
  // Where the ship is, in legs of the course. The first leg leads from the chart's edge to the first point.
  float sailed = 0;
};
