#include "ui/Backdrop.h"

#include <numbers>

#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/JsonNode.h"
#include "engine/LayoutBuilder.h"
#include "engine/Log.h"
#include "engine/Object.h"
#include "engine/Painter.h"
#include "engine/Texture.h"

namespace {

[[maybe_unused]] const bool isRegistered = (RegisterElement("Backdrop", [](const Element& element, Object& object) {
  auto& backdrop = object.Add<Backdrop>();
  backdrop.isTouchable = true;  // nothing below it is meant
  backdrop.lowered = element.Number("lowered");
  backdrop.Show(element.Has("picture") ? element.Text("picture") : element.Text("name"));
}), true);

float Swing(float time, float period) { return period > 0 ? std::sin(time / period * 2 * std::numbers::pi_v<float>) : 0; }

}  // namespace

void Backdrop::Show(std::string_view name) {
  if (name == shown) return;
  shown = name;
  layers.clear();
  const std::string folder = Files::Asset(fmt::format("backgrounds/{}/", name));
  const JsonNode scene = JsonNode::Parse(Files::Read(folder + "background.json").value_or(std::string()));
  if (!scene) LogWarning("there is no background '{}'", name);
  for (const JsonNode& node : scene["layers"].Items()) {
    const std::string fill = node["fill"].Text();
    layers.push_back({
        .picture = Texture::Load(folder + node["image"].Text()),
        .place = {node["x"].Float(), node["y"].Float()},
        .size = {node["w"].Float(), node["h"].Float()},
        .drift = {node["drift"][0].Float(), node["drift"][1].Float()},
        .sway = {node["sway"][0].Float(), node["sway"][1].Float()},
        .swayTime = node["sway"][2].Float(),
        .tilt = node["tilt"][0].Float(),
        .tiltTime = node["tilt"][1].Float(),
        .fill = fill == "up" ? Fill::Up : fill == "down" ? Fill::Down : fill == "both" ? Fill::Both : Fill::None,
    });
  }
  reach = 1e6f;
  for (const Layer& layer : layers) {
    const bool isWide = layer.size.x > 1000 && layer.drift.x == 0;
    if (isWide) reach = std::min(reach, layer.size.x - 2 * (std::abs(layer.place.x) + std::abs(layer.sway.x)));
  }
}

void Backdrop::DrawLayer(Painter& painter, const Layer& layer, float time) const {
  const Rect window = Place();
  // Clouds and birds stay nearer to the upper edge.
  const bool isInSky = layer.fill == Fill::None && layer.place.y > 200;
  const float down = lowered * (isInSky ? 0.3f : 1) * std::max(0.0f, window.Height() - 960) / 2;
  const Vec2 middle = layer.place + layer.sway * Swing(time, layer.swayTime) - Vec2{0, down};
  if (layer.tilt != 0) {
    const Transform outer = painter.transform;
    painter.transform = Transform::Make(middle, {1, 1}, layer.tilt * Swing(time, layer.tiltTime)).Then(outer);
    painter.Draw(*layer.picture, Rect::Around({}, layer.size), color);
    painter.transform = outer;
    return;
  }
  // A drifting layer repeats after its width.
  Rect place = Rect::Around(middle, layer.size);
  const bool repeats = layer.drift.x != 0 && layer.size.x > 0;
  if (repeats) {
    const float shift = std::fmod(layer.drift.x * time, layer.size.x);
    place.left += shift - (shift > 0 ? layer.size.x : 0);
    while (place.left > window.left) place.left -= layer.size.x;
  }
  for (bool isFirst = true; isFirst || (repeats && place.left < window.right); isFirst = false, place.left += layer.size.x) {
    place.right = place.left + layer.size.x;
    painter.Draw(*layer.picture, place, color);
    const float edge = 0.5f / static_cast<float>(std::max(1, layer.picture->height));
    if ((layer.fill == Fill::Up || layer.fill == Fill::Both) && place.top < window.top) {
      painter.Draw(*layer.picture, {place.left, place.top - 1, place.right, window.top}, color, {0, edge, 1, edge});
    }
    if ((layer.fill == Fill::Down || layer.fill == Fill::Both) && place.bottom > window.bottom) {
      painter.Draw(*layer.picture, {place.left, window.bottom, place.right, place.bottom + 1}, color, {0, 1 - edge, 1, 1 - edge});
    }
  }
}

void Backdrop::Draw(Painter& painter) {
  const auto time = static_cast<float>(std::fmod(Clock::Real(), 36000));
  if (layers.empty()) return;
  painter.PushClip(Place());
  // A window that is wider than the layers reach gets a larger picture.
  const Transform outer = painter.transform;
  const float scale = std::max(1.0f, size.x / reach);
  painter.transform = Transform::Make({}, {scale, scale}, 0).Then(outer);
  for (const Layer& layer : layers) DrawLayer(painter, layer, time);
  painter.transform = outer;
  painter.PopClip();
}
