/*
 * Reads a puppet's parts, pictures and animations out of an archive and plays them.
 * PuppetModel::Read turns the JSON into sorted lists, and the searches and drawing later count on
 * that order. A Puppet holds only a clock and a pointer into the shared model: Advance moves the
 * clock and tells events and endings through signals, while Sample works out from it how far each
 * part is from rest. Draw chains those poses from parent to child, then paints the pictures in an
 * order of their own. Handlers may change or destroy the puppet in mid-call, so Tell and Advance
 * check for it after each signal.
 */
#include "engine/drawing/Puppet.h"

#include "engine/Log.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Archive.h"
#include "engine/files/Files.h"

namespace {

constexpr float kBlend = 0.1f;  // seconds from one animation into the next
constexpr size_t kMostParts = 500;
constexpr Archive::Limits kLimits{.entries = 20, .entrySize = 64 << 20, .totalSize = 128 << 20};

enum class Channel : uint8_t { X, Y, Angle, ScaleX, ScaleY, Alpha };
// Read looks for each of these names under a moved part. A new channel also needs a field in Pose
// and a case in Sample.
constexpr std::pair<std::string_view, Channel> kChannels[] = {{"x", Channel::X},           {"y", Channel::Y},
                                                              {"angle", Channel::Angle},   {"scaleX", Channel::ScaleX},
                                                              {"scaleY", Channel::ScaleY}, {"alpha", Channel::Alpha}};

// How a value gets to a key from the one before.
using Way = float (*)(float);
// Each way maps 0..1, the share of time gone between two keys, to the share of the change.
// Halfway, "in" gives 0.25 and "out" 0.75. "step" holds the old value until the next key's time
// comes. A missing or unknown name gets the last one, which is slow at both ends: 0.25 gives about
// 0.16.
Way FindWay(std::string_view name) {
  if (name == "linear") return [](float t) { return t; };
  if (name == "in") return [](float t) { return t * t; };
  if (name == "out") return [](float t) { return 1 - (1 - t) * (1 - t); };
  if (name == "step") return [](float) { return 0.0f; };
  return [](float t) { return t * t * (3 - 2 * t); };
}

struct Key {
  float time, value;
  Way way;
};

}  // namespace

// A part without a sprite is a joint: it is never drawn, but its children move with it.
struct PuppetModel::Part {
  std::string name;
  int parent = -1;
  Vec2 place, pivot;
  float angle = 0, order = 0, alpha = 1;
  std::optional<Sprite> sprite;

  // The picture's rectangle around the pivot, which lies at the part's own 0,0. A size of 8 by 4
  // with the pivot at 4,0 gives -4, 0, 4, 4. Only for a part that has a sprite.
  Rect Place() const { return {-pivot.x, -pivot.y, sprite->size.x - pivot.x, sprite->size.y - pivot.y}; }
};

struct PuppetModel::Track {
  int part;
  Channel channel;
  std::vector<Key> keys;  // at least one, in the order of time

  // Before the first key its value holds, after the last key the last one's. Between two, the way
  // belongs to the key being approached: from 0 at 0 s to 4 at 0.5 s with "out", the time 0.25
  // gives 3.
  float At(float time) const {
    // The first key later than the time. Of keys that share a time the last one wins, which makes
    // a jump, and the division below never meets two equal times.
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    if (next == keys.begin()) return next->value;
    const Key& last = *(next - 1);
    if (next == keys.end()) return last.value;
    return Mix(last.value, next->value, next->way((time - last.time) / (next->time - last.time)));
  }
};

struct PuppetModel::Animation {
  std::string name;
  float length = 0;
  std::vector<Track> tracks;
  std::vector<Event> events;  // in the order of time
};

PuppetModel::PuppetModel() = default;
PuppetModel::~PuppetModel() = default;

// The map holds weak pointers, so a model goes with its last puppet and the next Load reads it
// anew. While it lives, a second call gets it as it is, whatever that call says of `fillsScreen`.
std::shared_ptr<const PuppetModel> PuppetModel::Load(const std::string& path, bool fillsScreen) {
  static std::map<std::string, std::weak_ptr<const PuppetModel>> known;
  std::weak_ptr<const PuppetModel>& place = known[path];
  if (std::shared_ptr<const PuppetModel> model = place.lock()) return model;
  std::optional<std::string> bytes = Files::Read(path, kLimits.totalSize);
  if (!bytes) {
    LogWarning("{}: no such puppet", path);
    return nullptr;
  }
  std::shared_ptr<const PuppetModel> model = FromBytes(std::move(*bytes), path, fillsScreen);
  place = model;
  return model;
}

// Nothing is checked on the way: a broken archive reads as empty entries, and these end up as a
// placeholder texture or a list without parts, which Read refuses. So there is one place that logs
// and returns null.
std::shared_ptr<const PuppetModel> PuppetModel::FromBytes(std::string bytes, std::string_view name, bool fillsScreen) {
  std::string error;
  const std::optional<Archive> archive = Archive::FromMemory(std::move(bytes), kLimits, &error);
  const auto read = [&](std::string_view entry) { return archive ? archive->Read(entry).value_or("") : std::string(); };
  const JsonNode puppet = JsonNode::Parse(read("puppet.json")), atlas = JsonNode::Parse(read("atlas.json"));
  std::shared_ptr<PuppetModel> model(new PuppetModel);
  const std::string picture = read("atlas.png");
  model->texture = Texture::FromBytes(std::as_bytes(std::span(picture)), name,
                                      fillsScreen ? Texture::Use::Scene : Texture::Use::Figure);
  if (model->Read(puppet, atlas)) return model;
  LogWarning("{}: a damaged puppet {}", name, error);
  return nullptr;
}

// Fills an empty model, in one go. False leaves it half filled, and FromBytes then throws it away.
// Only the picture and the skeleton can fail it; odd animations lose what can't be used.
bool PuppetModel::Read(const JsonNode& puppet, const JsonNode& atlas) {
  if (texture->isPlaceholder) return false;
  std::map<std::string, Sprite, std::less<>> sprites;
  for (Sprite& sprite : Sprites::ReadAtlas(atlas, texture)) sprites[sprite.name] = std::move(sprite);
  std::map<std::string, int, std::less<>> numbers;

  const std::span<const JsonNode> nodes = puppet["parts"].Items();
  if (nodes.empty() || nodes.size() > kMostParts) return false;
  for (const JsonNode& node : nodes) {
    Part part;
    part.name = node["name"].Text();
    const std::string parent = node["parent"].Text();
    // Only parts already read can be found, so a parent always has the lower index and no circle
    // can arise. Measure and Draw rely on this to place all parts in one pass. A parent named
    // later in the list, or nowhere, refuses the whole puppet.
    if (const auto found = numbers.find(parent); found != numbers.end()) {
      part.parent = found->second;
    } else if (!parent.empty()) {
      return false;
    }
    part.place = {node["x"].Float(), node["y"].Float()};
    part.pivot = {node["pivot"][0].Float(), node["pivot"][1].Float()};
    part.angle = node["angle"].Float();
    part.order = node["order"].Float();
    part.alpha = node["alpha"].Float(1);
    if (const auto found = sprites.find(node["sprite"].Text()); found != sprites.end()) {
      part.sprite = found->second;
      order.push_back(static_cast<int>(parts.size()));
    }
    numbers[part.name] = static_cast<int>(parts.size());
    parts.push_back(std::move(part));
  }
  // Stable, so parts of equal order are drawn as they are listed, the later ones on top.
  std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return parts[a].order < parts[b].order; });
  Measure();

  for (const JsonNode::Member& member : puppet["animations"].Members()) {
    Animation animation{member.key.Text(), std::clamp(member.value["length"].Float(), 0.0f, 600.0f), {}, {}};
    for (const JsonNode::Member& moved : member.value["tracks"].Members()) {
      const auto part = numbers.find(moved.key.Text());
      // A track for a part that the skeleton lacks is left out; the rest of the animation still
      // plays.
      if (part == numbers.end()) continue;
      for (const auto& [channelName, channel] : kChannels) {
        Track track{part->second, channel, {}};
        for (const JsonNode& key : moved.value[channelName].Items()) {
          track.keys.push_back({key[0].Float(), key[1].Float(), FindWay(key[2].Text())});
        }
        // Keeps the rule that a track has at least one key, without which At would read past the
        // end.
        if (track.keys.empty()) continue;
        std::stable_sort(track.keys.begin(), track.keys.end(),
                         [](const Key& a, const Key& b) { return a.time < b.time; });
        animation.tracks.push_back(std::move(track));
      }
    }
    for (const JsonNode& node : member.value["events"].Items()) {
      // An event beyond the end is moved to the end, or Advance would never reach it: one at 2 s
      // in an animation of 1 s is told at 1.
      animation.events.push_back({std::min(node[0].Float(), animation.length), node[1].Text(), node[2].Text()});
    }
    std::stable_sort(animation.events.begin(), animation.events.end(),
                     [](const auto& a, const auto& b) { return a.time < b.time; });
    animations.push_back(std::move(animation));
  }
  // Find searches by halves and needs this order. After Read the list doesn't change, so puppets
  // can keep pointers into it.
  std::sort(animations.begin(), animations.end(), [](const auto& a, const auto& b) { return a.name < b.name; });
  config = puppet["config"];
  return true;
}

// Goes through the parts as Draw does, but at rest and without an outer transform. Pictures with
// no alpha at rest don't count.
void PuppetModel::Measure() {
  std::vector<Transform> places;
  for (const Part& part : parts) {
    const Transform own = Transform::Make(part.place, {1, 1}, part.angle);
    places.push_back(part.parent < 0 ? own : own.Then(places[part.parent]));
    if (!part.sprite || part.alpha <= 0) continue;
    const Rect shown = places.back().Bounds(part.Place());
    // The first picture sets the bounds. Starting from the empty rectangle would always draw 0,0
    // into them.
    bounds = bounds == Rect{} ? shown : bounds;
    bounds.Include(shown);
  }
}

const PuppetModel::Animation* PuppetModel::Find(std::string_view animation) const {
  const auto found = std::lower_bound(animations.begin(), animations.end(), animation,
                                      [](const Animation& a, std::string_view name) { return a.name < name; });
  return found != animations.end() && found->name == animation ? &*found : nullptr;
}

bool PuppetModel::Has(std::string_view animation) const { return Find(animation); }

std::span<const PuppetModel::Event> PuppetModel::Events(std::string_view animation) const {
  const Animation* found = Find(animation);
  return found ? std::span(found->events) : std::span<const Event>();
}

float PuppetModel::Duration(std::string_view animation) const {
  const Animation* found = Find(animation);
  return found ? found->length : 0;
}

std::vector<std::string> PuppetModel::Animations() const {
  std::vector<std::string> names;
  for (const Animation& animation : animations) names.push_back(animation.name);
  return names;
}

// How far a part is from rest.
struct Puppet::Pose {
  float x = 0, y = 0, angle = 0, scaleX = 1, scaleY = 1;
  float alpha = 1;  // in place of the part's own
};

// The model must not be null, though Load and FromBytes can return that: nearly all methods use it
// unasked.
Puppet::Puppet(std::shared_ptr<const PuppetModel> newModel) : model(std::move(newModel)) {}
Puppet::~Puppet() { EndLife(); }

const std::string& Puppet::Current() const {
  static const std::string none;
  return playing ? playing->name : none;
}

// The current pose is taken before anything changes, as the start of the blend. If a blend is
// still running, the pose is the mixed one, so quick changes don't jump. The first animation has
// nothing to blend from.
bool Puppet::Play(std::string_view animation, bool loop) {
  const PuppetModel::Animation* found = model->Find(animation);
  if (!found) return false;
  if (playing) {
    // Sampled into a list of its own, since Sample reads `before` while it fills its argument.
    std::vector<Pose> poses;
    Sample(poses);
    before = std::move(poses);
  }
  sinceChange = 0;
  playing = found;
  isLooping = loop;
  isOver = false;
  time = 0;
  // Below zero, so that an event at time 0 is still ahead.
  told = -1;
  // Counts every start. Comparing `playing` wouldn't show that a handler started the same
  // animation again.
  ++plays;
  // Comes last, when all fields are set: the handler may play something else or destroy the
  // puppet, and no field is read after it.
  started(playing->name);
  return true;
}

// Tells events later than `told` and no later than `until`, so steps that meet at an event's time
// tell it once.
bool Puppet::Tell(float until) {
  const Referable::Life life(this);
  const uint32_t play = plays;
  for (const auto& next : playing->events) {
    if (next.time <= told || next.time > until) continue;
    event(next.name, next.text);
    // Whether the puppet still lives is asked first; `plays` can't be read once it is gone.
    if (life.IsOver() || play != plays) return false;
  }
  told = until;
  return true;
}

void Puppet::Advance(float seconds) {
  // Written this way round, the test also turns away a time that isn't a number.
  if (!playing || isOver || !(seconds >= 0)) return;
  const Referable::Life life(this);
  const auto kept = model;  // whose names the handlers are given
  sinceChange += seconds;
  // Each round goes to the end of the animation at most, and time left over goes into the next.
  // With a loop of 0.5 s, a step of 0.9 uses 0.5, tells the end, starts again and uses the other
  // 0.4. If a handler changes the animation, the rest of the step is dropped.
  for (;;) {
    const float until = std::min(time + seconds, playing->length);
    if (!Tell(until)) return;
    seconds -= until - time;
    time = until;
    if (time < playing->length) return;
    // Set before the signal, so that handlers already see IsOver; a Play among them clears it
    // again.
    isOver = !isLooping;
    const uint32_t play = plays;
    completed(playing->name);
    if (life.IsOver() || play != plays || isOver) return;
    time = 0;
    told = -1;
    // With no time left, events at 0 wait for the next call. A loop of no length ends once a call
    // instead of going round forever.
    if (seconds <= 0 || playing->length <= 0) return;
  }
}

// Poses have the same indices as the model's parts. Parts without a track stay at rest, with their
// own alpha.
void Puppet::Sample(std::vector<Pose>& poses) const {
  poses.clear();
  for (const PuppetModel::Part& part : model->parts) poses.emplace_back().alpha = part.alpha;
  if (!playing) return;
  for (const PuppetModel::Track& track : playing->tracks) {
    Pose& pose = poses[track.part];
    const float value = track.At(time);
    switch (track.channel) {
      case Channel::X:
        pose.x = value;
        break;
      case Channel::Y:
        pose.y = value;
        break;
      case Channel::Angle:
        pose.angle = value;
        break;
      case Channel::ScaleX:
        pose.scaleX = value;
        break;
      case Channel::ScaleY:
        pose.scaleY = value;
        break;
      case Channel::Alpha:
        pose.alpha = value;
        break;
    }
  }
  if (before.empty() || sinceChange >= kBlend) return;
  // Alpha isn't blended: of two faces that take turns, neither would cover what is behind.
  const float share = sinceChange / kBlend;
  for (size_t i = 0; i < poses.size(); ++i) {
    const Pose& from = before[i];
    Pose& to = poses[i];
    to.x = Mix(from.x, to.x, share);
    to.y = Mix(from.y, to.y, share);
    // Turns the shorter way. From 350 to 10 degrees the remainder is 20, so a quarter into the
    // blend the angle is 10 - 15 = -5, the same as 355.
    to.angle -= std::remainder(to.angle - from.angle, 360.0f) * (1 - share);
    to.scaleX = Mix(from.scaleX, to.scaleX, share);
    to.scaleY = Mix(from.scaleY, to.scaleY, share);
  }
}

void Puppet::Draw(Painter& painter) const {
  // Asking IsReady also sets the texture to unpacking, so a puppet that isn't shown yet appears
  // some frames later by being drawn again.
  if (alpha <= 0 || !model->Atlas().IsReady()) return;
  // Kept from puppet to puppet for their room.
  static std::vector<Pose> poses;
  static std::vector<Transform> places;
  Sample(poses);
  places.clear();
  const Transform outer = painter.transform;
  const float outerAlpha = painter.alpha;
  // All parts are placed first, hidden ones too, for their children hang on them. The drawing
  // order can put a child before its parent, so it needs a loop of its own.
  for (size_t i = 0; i < poses.size(); ++i) {
    const PuppetModel::Part& part = model->parts[i];
    const Pose& pose = poses[i];
    const Transform own =
        Transform::Make(part.place + Vec2{pose.x, pose.y}, {pose.scaleX, pose.scaleY}, part.angle + pose.angle);
    places.push_back(own.Then(part.parent < 0 ? outer : places[part.parent]));
  }
  for (const int i : model->order) {
    const PuppetModel::Part& part = model->parts[i];
    if (poses[i].alpha <= 0) continue;
    painter.transform = places[i];
    // A part's alpha doesn't pass to its children; only the puppet's and the painter's reach all
    // parts.
    painter.alpha = outerAlpha * alpha * std::min(poses[i].alpha, 1.0f);
    painter.Draw(*part.sprite, part.Place(), tint);
  }
  painter.transform = outer;
  painter.alpha = outerAlpha;
}
