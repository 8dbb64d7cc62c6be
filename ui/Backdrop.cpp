/*
 * Reads a described scene into layers once and draws them in each frame from the time alone, so no
 * movement has to be stored. Show turns the description in the folder of that name into layers,
 * and ReadPieces converts pixels into parts of the picture. Draw takes the layers in the order of
 * the description, so later ones cover earlier ones. DrawLayer places each against the current
 * window: tilted ones turn about their middle, narrow ones stand once, and wide ones repeat until
 * the window is filled.
 */
#include "ui/Backdrop.h"

#include <numbers>

#include "engine/Clock.h"
#include "engine/JsonNode.h"
#include "engine/Log.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"

namespace {

// Registers the element while the program's globals are set up. The comma makes the whole
// expression true.
[[maybe_unused]] const bool isRegistered =
    (RegisterElement("Backdrop",
                     [](const Element& element, Object& object) {
                       auto& backdrop = object.Add<Backdrop>();
                       backdrop.isTouchable = true;  // so that no touch reaches the screen below
                       backdrop.lowered = element.Number("lowered");
                       backdrop.Show(element.Has("picture") ? element.Text("picture") : element.Text("name"));
                     }),
     true);

// A layer of this width or more is scenery, and fills the window from side to side. A narrower one is a single figure.
constexpr float kSceneWidth = 1000;

float Swing(float time, float period) {
  // Between -1 and 1, and 0 without a period, which would divide by zero. With a period of 4
  // seconds it reaches 1 after one second.
  return period > 0 ? std::sin(time / period * 2 * std::numbers::pi_v<float>) : 0;
}

}  // namespace

void Backdrop::Show(std::string_view name) {
  if (name == shown) return;
  // Set before the description is read, so a name that failed is not read again until another has
  // been shown.
  shown = name;
  layers.clear();
  if (name.empty()) return;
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
        .hangs = node["hangs"].Float(),
        .fill = fill == "up"     ? Fill::Up
                : fill == "down" ? Fill::Down
                : fill == "both" ? Fill::Both
                                 : Fill::None,
    });
    // Comes after the push because the pieces need the size of the loaded picture.
    layers.back().pieces = ReadPieces(node, *layers.back().picture);
  }
}

// A piece is six numbers in pixels: x and y on the picture, width and height, then x and y in the
// whole layer.
std::vector<Backdrop::Piece> Backdrop::ReadPieces(const JsonNode& layer, const Texture& picture) {
  const Vec2 whole{layer["pixels"][0].Float(), layer["pixels"][1].Float()};
  const Vec2 page{static_cast<float>(picture.width), static_cast<float>(picture.height)};
  std::vector<Piece> pieces;
  for (const JsonNode& piece : layer["pieces"].Items()) {
    const auto partOf = [&](Vec2 all, float x, float y) {
      // Left, bottom, right, top, with y counted downwards. A piece of 50 by 20 at 100, 10 in a
      // layer of 200 by 100 gets 0.5, 0.3, 0.75, 0.1.
      return Rect{x / all.x, (y + piece[3].Float()) / all.y, (x + piece[2].Float()) / all.x, y / all.y};
    };
    pieces.push_back(
        {partOf(whole, piece[4].Float(), piece[5].Float()), partOf(page, piece[0].Float(), piece[1].Float())});
  }
  return pieces;
}

void Backdrop::DrawLayer(Painter& painter, const Layer& layer, float time) const {
  const Rect window = Place();
  // Clouds and birds stay nearer to the upper edge.
  const bool isInSky = layer.fill == Fill::None && layer.place.y > 200;
  const auto above = [&](float height) { return std::max(0.0f, window.Height() - height) / 2; };
  // Half of the window's extra height moves the layer: at 1200 units above(960) is 120. A layer
  // that hangs for 960 goes up by 120. Others go down by 120 times lowered, and in the sky by 0.3
  // of that, 36 when lowered is 1.
  const float down = layer.hangs > 0 ? -above(layer.hangs) : lowered * (isInSky ? 0.3f : 1) * above(960);
  const Vec2 middle = layer.place + layer.sway * Swing(time, layer.swayTime) - Vec2{0, down};
  if (layer.tilt != 0) {
    const Transform outer = painter.transform;
    // The picture is drawn around the origin and the transform carries it to its middle, so it
    // turns about itself. The outer transform has to come back for the layers that follow. Pieces,
    // filling and repeating do not apply to a tilted layer.
    painter.transform = Transform::Make(middle, {1, 1}, layer.tilt * Swing(time, layer.tiltTime)).Then(outer);
    painter.Draw(*layer.picture, Rect::Around({}, layer.size), color);
    painter.transform = outer;
    return;
  }
  const auto draw = [&](const Rect& place, float left, float right) {
    // With left and right swapped a piece is mirrored though its uv stays: a part of 0.2 lands at
    // 0.8, and the sides of its rectangle change places.
    const auto x = [&](float part) { return Mix(place.left, place.right, Mix(left, right, part)); };
    const auto y = [&](float part) { return Mix(place.top, place.bottom, part); };
    for (const auto& [at, uv] : layer.pieces) {
      painter.Draw(*layer.picture, {x(at.left), y(at.bottom), x(at.right), y(at.top)}, color, uv);
    }
    if (layer.pieces.empty()) painter.Draw(*layer.picture, place, color, {left, 1, right, 0});
    // Half a texel, so that the strips below sample the middle of the first or last row and
    // stretch its colours. They overlap the picture by one unit to leave no gap at the joint.
    const float edge = 0.5f / static_cast<float>(std::max(1, layer.picture->height));
    if ((layer.fill == Fill::Up || layer.fill == Fill::Both) && place.top < window.top) {
      painter.Draw(*layer.picture, {place.left, place.top - 1, place.right, window.top}, color,
                   {left, edge, right, edge});
    }
    if ((layer.fill == Fill::Down || layer.fill == Fill::Both) && place.bottom > window.bottom) {
      painter.Draw(*layer.picture, {place.left, window.bottom, place.right, place.bottom + 1}, color,
                   {left, 1 - edge, right, 1 - edge});
    }
  };
  Rect place = Rect::Around(middle, layer.size);
  if (layer.size.x < kSceneWidth) return draw(place, 0, 1);

  // What drifts repeats after its width; what stands is mirrored at its sides, where a wide window shows more.
  const bool drifts = layer.drift.x != 0;
  // The remainder keeps the shift below one width in either direction, so the loops below stay
  // short however late it is.
  if (drifts) place.left += std::fmod(layer.drift.x * time, layer.size.x);
  bool isMirrored = false;
  // Flips at each step to the left, so the copy at the layer's own place stays unmirrored. A
  // standing layer 1000 wide around 0, in a window from -1200 to 1200, is drawn from -1500
  // mirrored, from -500 plain and from 500 mirrored.
  while (place.left > window.left) {
    place.left -= layer.size.x;
    isMirrored = !drifts && !isMirrored;
  }
  for (; place.left < window.right; place.left += layer.size.x) {
    place.right = place.left + layer.size.x;
    if (place.right > window.left) draw(place, isMirrored ? 1 : 0, isMirrored ? 0 : 1);
    isMirrored = !drifts && !isMirrored;
  }
}

void Backdrop::Draw(Painter& painter) {
  // Wrapped before the cast, since a float that holds many seconds moves in coarse steps. Below
  // 36000 they are finer than 0.004 seconds.
  const auto time = static_cast<float>(std::fmod(Clock::Real(), 36000));
  painter.PushClip(Place());
  for (const Layer& layer : layers) DrawLayer(painter, layer, time);
  painter.PopClip();
}
