/*
 * Draws a chart and keeps its points, course, ship and marker in step with the player's progress.
 * SetPicture creates the slots from the places in the model, Arrange lays slots and course out for
 * the shape of the sheet, and Show fills the slots from the map and moves the ship. The first time
 * they must run in that order, because Show reads positions that Arrange has put into the course.
 * The frontier and the distance sailed are kept between calls, so that a resize or new data goes
 * on from where the ship is.
 */
#include "features/story/map/MapItem.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/PuppetView.h"
#include "features/story/Course.h"
#include "features/story/Sheet.h"
#include "features/story/map/MapPointItem.h"
#include "model/story/StoryMapItem.h"
#include "resources/TextureManager.h"

REGISTER_LAYOUT(MapItem);

namespace {

constexpr float kTallFrom = 1180;                      // units of the sheet's height
constexpr float kDrawnWidth = 1240, kLargest = 1.22f;  // of a chart in a wide window
constexpr float kAnchorage = 0.48f;                    // how far along its leg the ship lies
constexpr float kMarkerAbove = 70, kMarkerBob = 12;

// Where the course enters the chart: from the left of a wide one, else from its lower edge.
Vec2 WayIn(Vec2 firstPlace, const Sheet& sheet) {
  // On a narrow sheet the entry lies across the centre from the first point: x = 100 on a sheet
  // 1000 high gives (-120, -500).
  return sheet.IsWide() ? firstPlace + Vec2{-330, 30} : Vec2{-1.2f * firstPlace.x, -sheet.size.y / 2};
}

// Where no ship passes.
Vec2 GiftBeside(Vec2 place, bool isWide) {
  if (isWide && place.y > 0) return {128, 10};
  return {place.x < 0 && !isWide ? -118.0f : 118.0f, -48};
}

}  // namespace

void MapItem::Bind(Binder& b) {
  // Once Show has run, the marker is hidden while no point is reached, so the frontier isn't -1
  // when it is used as an index here.
  b.Handle("OnMarkerClicked", [this](Widget&) { slots[static_cast<size_t>(frontier)]->OnPointClicked(); });
}

void MapItem::OnStart() {
  MoveBy(*pin, {0, kMarkerBob}, 0.5f).BackAndForth();
  RotateTo(*hull, -hull->angle, 1.6f).By(Ease::InOutSine).BackAndForth();
}

void MapItem::SetPicture(std::shared_ptr<const PuppetModel> model) {
  // The "Stand" list sets the number of slots. Arrange reads that many entries for whichever shape
  // it picks, so the other shapes need at least as many places. The callbacks are copied into the
  // slots here and must be set before this call.
  for (size_t i = 0; i < model->Config()["places"]["Stand"].Size(); ++i) {
    slots.emplace_back(Layout::Create("MapPointItem", *List).Get<MapPointItem>());
    slots.back()->pointClicked = pointClicked;
    slots.back()->giftClicked = giftClicked;
  }
  picture->Show(std::move(model));
}

void MapItem::Arrange(const Sheet& sheet) {
  const char* shape = sheet.IsWide() ? "Wide" : sheet.size.y >= kTallFrom ? "Tall" : "Stand";
  // A sheet 1364 wide is drawn at 1.1; one 1600 wide would come to 1.29 and is held at 1.22.
  const float scale = sheet.IsWide() ? std::min(kLargest, sheet.size.x / kDrawnWidth) : 1;
  GetObject().scale = {scale, scale};
  Puppet& puppet = *picture->GetPuppet();
  puppet.Play(shape, true);
  puppet.Advance(1);  // past the blend from the shape before

  const JsonNode& places = puppet.Model().Config()["places"][shape];
  course->places.clear();
  for (size_t i = 0; i < slots.size(); ++i) {
    const Vec2 place = {places[i][0].Float(), places[i][1].Float()};
    // The way in takes entry 0 of the course, so point i lies at entry i + 1. PlaceMarker and
    // SailTo count on this shift.
    if (i == 0) course->places.push_back(WayIn(place, sheet));
    course->places.push_back(place);
    slots[i]->MoveTo(place, GiftBeside(place, sheet.IsWide()));
  }
  // The places have changed under the ship, so its position is worked out again from the same
  // number of legs, even in the middle of a voyage.
  SailTo(sailed);
  PlaceMarker();
}

void MapItem::Show(const StoryMapItem& map) {
  // A `before` of -1 marks the first Show, in which clouds and ship take their places without
  // animation. The frontier is capped at the last slot, as the map may name a point for which the
  // picture has no place.
  const int before = std::exchange(frontier, std::min(map.LastOpenPoint(), static_cast<int>(slots.size()) - 1));
  for (size_t i = 0; i < slots.size(); ++i) {
    slots[i]->GetObject().SetActive(i < map.points.size());
    if (i >= map.points.size()) continue;
    slots[i]->SetData(*map.points[i], static_cast<int>(i));
    slots[i]->SetKnown(static_cast<int>(i) <= frontier, before < 0);
  }

  const StoryPointItem* point = frontier < 0 ? nullptr : map.points[static_cast<size_t>(frontier)].get();
  mapLastPointUI->SetActive(point && !point->finished);
  ship->SetActive(point);
  if (!point) return;
  if (!point->items.empty()) {
    const TextureManager& textures = TextureManager::Instance();
    textures.ShowImage(*commander, textures.GateIconImgPath(point->items.front()->boss_id));
  }
  PlaceMarker();

  // With frontier 2 the ship stops at 2.48, not quite halfway to point 2, while SailTo sets the
  // reach to 2.48 + 1 - 0.48 = 3, the entry of that point.
  const float anchorage = static_cast<float>(frontier) + kAnchorage;
  if (before < 0) return SailTo(anchorage);
  // Show also runs for changes that open no point, and a voyage under way then simply goes on.
  if (before == frontier) return;
  Audio::Play("gull");
  Animate(*this, sailed, anchorage, 1.8f, [this](float legs) { SailTo(legs); }).By(Ease::InOutSine);
}

void MapItem::SailTo(float legs) {
  sailed = legs;
  course->reach = legs + 1 - kAnchorage;
  ship->position = course->At(legs);
  const float leg = std::floor(legs);
  hull->scale.x = course->At(leg + 1).x < course->At(leg).x ? -1 : 1;
}

void MapItem::PlaceMarker() {
  if (frontier >= 0) mapLastPointUI->position = course->At(static_cast<float>(frontier + 1)) + Vec2{0, kMarkerAbove};
}
