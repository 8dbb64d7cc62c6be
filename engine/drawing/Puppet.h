#pragma once
// Heroes, beasts and effects: pictures on a skeleton, moved by named animations. Design units, feet at 0,0.

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "engine/Ref.h"
#include "engine/Signal.h"
#include "engine/drawing/Geometry.h"

class Painter;
class Texture;

// What all puppets of one hero share. Read from an archive with "puppet.json", "atlas.png" and "atlas.json".
class PuppetModel {
 public:
  // None, with a log line, for what is missing or damaged. A model in use isn't read again.
  // One that `fillsScreen`, as a map does, gets the pixels that suit the window at once, and keeps them.
  static std::shared_ptr<const PuppetModel> Load(const std::string& path, bool fillsScreen = false);
  static std::shared_ptr<const PuppetModel> FromBytes(std::string archive, std::string_view name,
                                                      bool fillsScreen = false);
  ~PuppetModel();

  struct Event {
    float time;
    std::string name, text;
  };
  std::span<const Event> Events(std::string_view animation) const;  // in the order of time

  bool Has(std::string_view animation) const;
  float Duration(std::string_view animation) const;  // seconds; 0 for an unknown one
  std::vector<std::string> Animations() const;       // sorted
  const Rect& Bounds() const { return bounds; }      // at rest
  const JsonNode& Config() const { return config; }  // what the fight needs to know of it
  const Texture& Atlas() const { return *texture; }

 private:
  friend class Puppet;
  struct Part;
  struct Track;
  struct Animation;
  PuppetModel();
  bool Read(const JsonNode& puppet, const JsonNode& atlas);
  void Measure();
  const Animation* Find(std::string_view animation) const;

  std::vector<Part> parts;  // parents before their children
  std::vector<int> order;   // of drawing
  std::vector<Animation> animations;
  std::shared_ptr<Texture> texture;
  Rect bounds;
  JsonNode config;
};

class Puppet : public Referable {
 public:
  explicit Puppet(std::shared_ptr<const PuppetModel> model);
  ~Puppet();

  // Replaces what plays, with a short blend. False for an unknown animation; then the old one goes on.
  bool Play(std::string_view animation, bool loop);
  bool Has(std::string_view animation) const { return model->Has(animation); }
  float Duration(std::string_view animation) const { return model->Duration(animation); }
  const std::string& Current() const;     // empty before the first
  bool IsOver() const { return isOver; }  // it played to its end and doesn't loop
  const PuppetModel& Model() const { return *model; }

  // Moves on by game time. Handlers may play another animation, or destroy the puppet.
  void Advance(float seconds);
  void Draw(Painter& painter) const;

  Signal<const std::string&> started;                    // an animation, by name
  Signal<const std::string&> completed;                  // at its end; of one that loops, each time
  Signal<const std::string&, const std::string&> event;  // name and text: "Hit", or "effect" with names of effects

  float alpha = 1;
  Color tint;

 private:
  struct Pose;
  void Sample(std::vector<Pose>& poses) const;
  bool Tell(float until);  // the events up to then; false when a handler changed what plays

  std::shared_ptr<const PuppetModel> model;
  const PuppetModel::Animation* playing = nullptr;
  bool isLooping = false, isOver = false;
  float time = 0;
  float told = -1;  // events up to this time were told
  uint32_t plays = 0;
  std::vector<Pose> before;  // where the parts were when the animation changed
  float sinceChange = 0;
};
