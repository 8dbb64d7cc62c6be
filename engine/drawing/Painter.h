#pragma once
// The draw list of one frame. Widgets draw themselves into it, in their own units; it batches by texture and cuts
// what lies outside the clip.

#include <memory>
#include <span>

#include "engine/drawing/Geometry.h"

class Texture;
struct Sprite;
struct TextBlock;

struct Vertex {
  Vec2 position;
  Color color;
  float u = 0, v = 0;
};

class Painter {
 public:
  Painter();
  ~Painter();

  // The place of the object being drawn, and what its parents leave of its opacity. Set by the scene for each widget.
  Transform transform;
  float alpha = 1;
  bool isGlowing = false;  // adds light to what lies below instead of covering it

  // Sliced if it has borders. `fillX` and `fillY` below 1 show only that part, from the left and from the bottom.
  void Draw(const Sprite& sprite, const Rect& place, Color color = {}, float fillX = 1, float fillY = 1);
  void Draw(const Texture& texture, const Rect& place, Color color = {}, Rect uv = {0, 1, 1, 0});
  void Draw(const TextBlock& text, Vec2 topLeft, Color color = {}, int letters = -1);  // the first so many; -1 for all
  void Fill(const Rect& place, Color color);
  void Fill(const Rect& place, Color top, Color bottom);
  void Triangles(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices);

  // Until the matching pop, nothing shows outside of it. Upright rectangles only; nested ones cut each other.
  void PushClip(const Rect& place);
  void PopClip();
  bool IsVisible(const Rect& place) const;  // whether any of it would show

  // The window's side: an empty list for a window of that many pixels, and the way of a full one to the screen.
  void Begin(Vec2 pixels);
  void Send() const;
  // Whether what is clear or covered isn't drawn: in each frame anew, as it pays without a graphics card only.
  bool leavesOutUnseen = true;

  struct Counts {
    int batches = 0, triangles = 0;
    float pixels = 0;  // that the triangles fill
  };
  Counts Count() const;  // of this frame

 private:
  struct State;
  std::unique_ptr<State> state;
};
