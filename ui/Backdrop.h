#pragma once
// What lies behind a screen: layers of pictures that drift, sway and fill any window. <Backdrop name="home" .../>

#include <memory>
#include <string>
#include <vector>

#include "engine/widgets/Widget.h"

class JsonNode;
class Texture;

class Backdrop : public Widget {
 public:
  // Loads the pictures of a screen that will come soon.
  static void ReadAhead(std::string_view name) { Backdrop().Show(name); }
  void Show(std::string_view name);  // An empty name shows nothing.
  float lowered = 0;                 // how far its horizon follows the lower edge of a high window: 0 to 1
  void Draw(Painter& painter) override;

 private:
  enum class Fill { None, Up, Down, Both };
  struct Piece {
    Rect place, uv;  // in parts of the layer and of its picture, both from the top
  };
  struct Layer {
    std::shared_ptr<Texture> picture;
    Vec2 place, size;
    Vec2 drift;  // units a second
    Vec2 sway;   // around its place
    float swayTime = 0;
    float tilt = 0, tiltTime = 0;  // degrees
    // Of what hangs from above: for how high a view it was drawn. In a higher one it stays as near to the upper edge.
    float hangs = 0;
    Fill fill = Fill::None;
    std::vector<Piece> pieces = {};  // A mostly clear layer is drawn as these pieces only.
  };
  static std::vector<Piece> ReadPieces(const JsonNode& layer, const Texture& picture);
  void DrawLayer(Painter& painter, const Layer& layer, float time) const;
  std::string shown;
  std::vector<Layer> layers;
};
