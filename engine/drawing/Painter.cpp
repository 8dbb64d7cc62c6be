/*
 * Gathers drawing into batches of triangles, one texture each, and hands them to SDL at the end.
 * Begin resets the frame; the drawing methods turn design units into window pixels, drop what lies
 * outside the clip, pick a batch and append to it; Send draws the batches in order. A piece may
 * join an earlier batch than the newest, as long as nothing that lies below it is drawn later.
 * When the processor draws, large rectangles are noted along the way and cut down to their visible
 * parts before sending. Batches keep their memory from frame to frame.
 */
#include "engine/drawing/Painter.h"

#include <SDL2/SDL.h>

#include <cstring>

#include "engine/drawing/Coverage.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Texture.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextStyle.h"

namespace {

using graphics::Box;
using graphics::Coverage;

// The clip when nothing can be seen: a point far outside the window, in place of an inverted box
// that later comparisons could misread.
constexpr Box kNowhere{-1e9f, -1e9f, -1e9f, -1e9f};

// What one call to SDL draws. whiteU is negative when the texture has no white spot, and then
// plain fills can't join.
struct Batch {
  SDL_Texture* texture = nullptr;
  std::shared_ptr<const Coverage> coverage;
  float whiteU = -1, whiteV = -1;
  std::vector<SDL_Vertex> vertices;  // as long as they ever were; `vertexCount` are in use
  std::vector<int> indices;
  int vertexCount = 0;
  int indexCount = 0;

  // Room for a convex polygon, as a fan of triangles.
  SDL_Vertex* Add(int corners) {
    const int triangles = corners - 2;
    // Doubling makes growth rare, and the added 256 is room for the first polygons. Growing moves
    // the vertices, so the returned pointer holds only until the next Add.
    if (vertexCount + corners > static_cast<int>(vertices.size())) vertices.resize(vertices.size() * 2 + 256);
    if (indexCount + triangles * 3 > static_cast<int>(indices.size())) indices.resize(indices.size() * 2 + 384);
    int* index = indices.data() + indexCount;
    // Triangles share the first corner: four corners from vertex 10 on give 10, 11, 12 and 10, 12,
    // 13.
    for (int i = 0; i < triangles; ++i, index += 3) {
      index[0] = vertexCount;
      index[1] = vertexCount + i + 1;
      index[2] = vertexCount + i + 2;
    }
    indexCount += triangles * 3;
    SDL_Vertex* added = vertices.data() + vertexCount;
    vertexCount += corners;
    return added;
  }

  // Clockwise from the upper left. LeaveOutUnseen relies on this order: the first and third index
  // of a rectangle name its opposite corners.
  void AddRectangle(const Box& p, const Box& uv, SDL_Color top, SDL_Color bottom) {
    SDL_Vertex* v = Add(4);
    v[0] = {{p.left, p.top}, top, {uv.left, uv.top}};
    v[1] = {{p.right, p.top}, top, {uv.right, uv.top}};
    v[2] = {{p.right, p.bottom}, bottom, {uv.right, uv.bottom}};
    v[3] = {{p.left, p.bottom}, bottom, {uv.left, uv.bottom}};
  }

  // The rectangle at the index `first` goes, and all that was added from the index `added` on takes its turn.
  void ReplaceRectangle(int first, int added) {
    constexpr int kIndices = 6;
    const auto all = indices.begin();
    // With R the old rectangle and N the new parts, R A B N becomes R N A B, and the copy then
    // moves all that follows over R. The drawing order within the batch is kept. Only indices
    // move, and R's vertices stay behind unused.
    std::rotate(all + first + kIndices, all + added, all + indexCount);
    std::copy(all + first + kIndices, all + indexCount, all + first);
    indexCount -= kIndices;
  }
};

// An upright rectangle of one colour that is large enough to ask what shows of it.
struct LargePiece {
  int batch, firstIndex;
};
constexpr float kLargePiece = 64 * 64;  // pixels
constexpr float kSmallPiece = 12 * 12;  // a smaller one is drawn sooner than it is looked at

// What was drawn into a cell of the window, and by which batch.
struct Mark {
  Box box;
  int batch;
};

constexpr float kCell = 64;
constexpr size_t kMostMarks = 48;

uint8_t ToByte(float part) { return static_cast<uint8_t>(std::clamp(part, 0.0f, 1.0f) * 255.0f + 0.5f); }

SDL_Color Mix(SDL_Color a, SDL_Color b, float k) {
  const auto part = [k](uint8_t from, uint8_t to) { return static_cast<uint8_t>(from + (to - from) * k + 0.5f); };
  return {part(a.r, b.r), part(a.g, b.g), part(a.b, b.b), part(a.a, b.a)};
}

SDL_Vertex Mix(const SDL_Vertex& a, const SDL_Vertex& b, float k) {
  const auto part = [k](float from, float to) { return from + (to - from) * k; };
  return {{part(a.position.x, b.position.x), part(a.position.y, b.position.y)},
          Mix(a.color, b.color, k),
          {part(a.tex_coord.x, b.tex_coord.x), part(a.tex_coord.y, b.tex_coord.y)}};
}

// Cuts a convex polygon at one side of the clip: keeps the corners whose distance to it isn't negative.
template <class Distance>
int CutSide(const SDL_Vertex* from, int count, SDL_Vertex* to, Distance distance) {
  int kept = 0;
  for (int i = 0; i < count; ++i) {
    const SDL_Vertex& here = from[i];
    const SDL_Vertex& next = from[(i + 1) % count];
    const float a = distance(here.position), b = distance(next.position);
    if (a >= 0) to[kept++] = here;
    // An edge that crosses the side gets a corner at the crossing: distances 3 and -1 put it three
    // quarters of the way. The signs differ, so the divisor is never zero.
    if ((a >= 0) != (b >= 0)) to[kept++] = Mix(here, next, a / (a - b));
  }
  return kept;
}

constexpr int kMostCorners = 4 + 4;  // each side of the clip adds at most one

void AddCut(Batch& batch, const Box& clip, const SDL_Vertex* corners, int count) {
  // Four cuts pass the polygon back and forth between the two arrays and end in `b`. Fewer than
  // three corners left means nothing shows.
  SDL_Vertex a[kMostCorners], b[kMostCorners];
  count = CutSide(corners, count, a, [&](SDL_FPoint p) { return p.x - clip.left; });
  count = CutSide(a, count, b, [&](SDL_FPoint p) { return clip.right - p.x; });
  count = CutSide(b, count, a, [&](SDL_FPoint p) { return p.y - clip.top; });
  count = CutSide(a, count, b, [&](SDL_FPoint p) { return clip.bottom - p.y; });
  if (count >= 3) std::copy_n(b, count, batch.Add(count));
}

float Zoom(const Transform& t) { return std::hypot(t.xx, t.xy); }

// The copy of a texture for a picture that takes that share of its width and so many pixels of the window.
const graphics::Surface* Suiting(const graphics::Surface& surface, float share, float pixels) {
  // Half of a texture 1024 wide shown on 128 pixels makes 4 of its pixels fall on one. The lower
  // bound avoids a division by zero.
  return &surface.For(std::abs(share) * static_cast<float>(surface.width) / std::max(std::abs(pixels), 0.01f));
}

// A part of a picture: where it lies in the widget's own units, and in the texture.
struct Piece {
  Rect place;
  float u0, vTop, u1, vBottom;
};

}  // namespace

struct Painter::State {
  bool isDropping = true;
  bool isPremultiplied = false;
  Box clip{};
  std::vector<Box> outerClips;
  Transform toPixels;
  std::vector<Batch> batches;
  // Batches from this index on are left from earlier frames and wait to be used again.
  size_t used = 0;
  std::vector<std::vector<Mark>> cells;
  int columns = 0, rows = 0;
  std::unique_ptr<graphics::Surface> white;
  Box window{};
  std::vector<LargePiece> largePieces;  // in the order of drawing
  graphics::Sieve sieve;

  Box BoundsOf(const Transform& place, const Rect& rect) const {
    const Rect bounds = place.Bounds(rect);  // whose "bottom" is the smaller y, here the upper edge
    return {bounds.left, bounds.bottom, bounds.right, bounds.top};
  }

  // The first batch of that texture that comes after all that lies below this box. So the labels of a hundred buttons
  // share one batch although each was drawn right after its button. Without a surface: any that has a white spot.
  Batch& Pick(const graphics::Surface* surface, Box box) {
    box = box.And(clip);
    const int firstColumn = std::clamp(static_cast<int>(box.left / kCell), 0, columns - 1);
    const int lastColumn = std::clamp(static_cast<int>(box.right / kCell), 0, columns - 1);
    const int firstRow = std::clamp(static_cast<int>(box.top / kCell), 0, rows - 1);
    const int lastRow = std::clamp(static_cast<int>(box.bottom / kCell), 0, rows - 1);
    // The latest batch among the marks that touch this box. The piece may join that batch itself,
    // as triangles within a batch are drawn in order, but none before it.
    int least = 0;
    for (int row = firstRow; row <= lastRow; ++row) {
      for (int column = firstColumn; column <= lastColumn; ++column) {
        for (const Mark& mark : cells[row * columns + column]) {
          if (mark.batch > least && mark.box.Touches(box)) least = mark.batch;
        }
      }
    }
    const int chosen = FindBatch(surface, least);
    for (int row = firstRow; row <= lastRow; ++row) {
      for (int column = firstColumn; column <= lastColumn; ++column) {
        auto& marks = cells[row * columns + column];
        const Box cell{column * kCell, row * kCell, (column + 1) * kCell, (row + 1) * kCell};
        // A box that covers the cell replaces its marks: whatever touches one of them within this
        // cell touches the box too, and what lies under the box has no later batch.
        if (box.Holds(cell)) {
          marks.clear();
        } else if (marks.size() == kMostMarks) {  // one for all of them is less exact, and enough
          int last = 0;
          for (const Mark& mark : marks) last = std::max(last, mark.batch);
          marks.assign(1, {cell, last});
        }
        marks.push_back({box, chosen});
      }
    }
    // The reference holds until the next Pick, which may add a batch and move them all.
    return batches[chosen];
  }

  int FindBatch(const graphics::Surface* surface, int least) {
    // With button, label, button, label side by side, the second label passes over the batch of
    // the buttons and joins that of the first label.
    for (size_t i = least; i < used; ++i) {
      if (surface ? batches[i].texture == surface->texture : batches[i].whiteU >= 0) return static_cast<int>(i);
    }
    if (used == batches.size()) batches.emplace_back();
    Batch& batch = batches[used];
    if (!surface) surface = white.get();
    batch.texture = surface->texture;
    batch.coverage = surface->coverage;
    batch.whiteU = surface->whiteU;
    batch.whiteV = surface->whiteV;
    batch.vertexCount = batch.indexCount = 0;
    return static_cast<int>(used++);
  }

  SDL_Color Pack(const Color& color, float alpha, bool isGlowing) const {
    alpha = std::clamp(color.a * alpha, 0.0f, 1.0f);
    if (!isPremultiplied) return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(alpha)};
    // Under premultiplied blending, alpha 0 leaves the target as it is and adds the colour:
    // half-clear red packs as 128, 0, 0, 128, or glowing as 128, 0, 0, 0. Without such blending,
    // glowing changes nothing.
    return {ToByte(color.r * alpha), ToByte(color.g * alpha), ToByte(color.b * alpha),
            isGlowing ? uint8_t{0} : ToByte(alpha)};
  }

  // As is the middle of a frame. A large piece is looked at in parts, once the frame is complete.
  static bool IsClear(const Batch& batch, float u0, float v0, float u1, float v1) {
    const Coverage* coverage = batch.coverage.get();
    return coverage && coverage->Of(coverage->Columns(u0, u1), coverage->Rows(v0, v1)) == Coverage::Clear;
  }

  // An upright rectangle, perhaps mirrored.
  void AddUpright(Batch& batch, Box p, float u0, float v0, float u1, float v1, SDL_Color top, SDL_Color bottom) {
    // The texture's sides change places along with the rectangle's, so the picture stays mirrored
    // while the box becomes regular for the clip.
    if (p.left > p.right) {
      std::swap(p.left, p.right);
      std::swap(u0, u1);
    }
    if (p.top > p.bottom) {
      std::swap(p.top, p.bottom);
      std::swap(v0, v1);
      std::swap(top, bottom);
    }
    if (!clip.Holds(p)) {
      const Box shown = p.And(clip);
      if (shown.IsEmpty()) return;
      // The texture is cut in the same proportion: of a box from 0 to 100 with u from 0 to 1, a
      // clip from 20 to 60 leaves 0.2 to 0.6. u1 comes first, because it is counted from the old
      // u0.
      const float du = (u1 - u0) / (p.right - p.left), dv = (v1 - v0) / (p.bottom - p.top);
      u1 = u0 + (shown.right - p.left) * du;
      u0 += (shown.left - p.left) * du;
      v1 = v0 + (shown.bottom - p.top) * dv;
      v0 += (shown.top - p.top) * dv;
      const SDL_Color first = top;
      top = Mix(first, bottom, (shown.top - p.top) / (p.bottom - p.top));
      bottom = Mix(first, bottom, (shown.bottom - p.top) / (p.bottom - p.top));
      p = shown;
    }
    const float area = (p.right - p.left) * (p.bottom - p.top);
    if (area >= kSmallPiece && area < kLargePiece && IsClear(batch, u0, v0, u1, v1)) return;
    // One colour is needed, since the parts that replace the piece are all given that of its first
    // corner. The index is noted before the rectangle is added and so points at it.
    if (area >= kLargePiece && std::memcmp(&top, &bottom, sizeof top) == 0) {
      largePieces.push_back({static_cast<int>(&batch - batches.data()), batch.indexCount});
    }
    batch.AddRectangle(p, {u0, v0, u1, v1}, top, bottom);
  }

  // Once the frame is complete, each large piece gives way to those of its parts that can be seen.
  void LeaveOutUnseen() {
    if (largePieces.empty()) return;
    sieve.Begin(window);
    // From the last drawn to the first, so what lies above reaches the sieve before what it
    // covers. It also keeps the noted indices valid: a replacement shifts only what comes after it
    // in its batch. The list ends empty, so a second call in the same frame does nothing.
    for (; !largePieces.empty(); largePieces.pop_back()) {
      Batch& batch = batches[largePieces.back().batch];
      const int first = largePieces.back().firstIndex;
      // Copies, because AddRectangle below may move the vertices.
      const SDL_Vertex a = batch.vertices[batch.indices[first]], c = batch.vertices[batch.indices[first + 2]];
      const Box place{a.position.x, a.position.y, c.position.x, c.position.y};
      const Box uv{a.tex_coord.x, a.tex_coord.y, c.tex_coord.x, c.tex_coord.y};
      // A plain fill shows just the white spot, so the coverage of the texture around it says
      // nothing about it.
      const bool isFill = uv.left == batch.whiteU && uv.right == batch.whiteU && uv.top == batch.whiteV;
      const int end = batch.indexCount;
      for (const Box& part : sieve.Visible({place, uv, isFill ? nullptr : batch.coverage.get(),
                                            isFill ? Coverage::Opaque : Coverage::Mixed, a.color.a == 255})) {
        batch.AddRectangle(part, part.InTexture(place, uv), a.color, a.color);
      }
      batch.ReplaceRectangle(first, end);
    }
  }

  void AddPiece(Batch& batch, const Transform& t, const Piece& piece, SDL_Color top, SDL_Color bottom) {
    const Vec2 a = t.Apply({piece.place.left, piece.place.top}), c = t.Apply({piece.place.right, piece.place.bottom});
    // Without rotation two opposite corners are enough, and a large piece can be noted for
    // LeaveOutUnseen. A turned one goes through AddPolygon and is drawn whole within the clip.
    if (t.xy == 0 && t.yx == 0) {
      return AddUpright(batch, {a.x, a.y, c.x, c.y}, piece.u0, piece.vTop, piece.u1, piece.vBottom, top, bottom);
    }
    const Vec2 b = t.Apply({piece.place.right, piece.place.top}), d = t.Apply({piece.place.left, piece.place.bottom});
    const SDL_Vertex corners[] = {{{a.x, a.y}, top, {piece.u0, piece.vTop}},
                                  {{b.x, b.y}, top, {piece.u1, piece.vTop}},
                                  {{c.x, c.y}, bottom, {piece.u1, piece.vBottom}},
                                  {{d.x, d.y}, bottom, {piece.u0, piece.vBottom}}};
    AddPolygon(batch, corners, 4);
  }

  void AddPolygon(Batch& batch, const SDL_Vertex* corners, int count) const {
    Box box{corners[0].position.x, corners[0].position.y, corners[0].position.x, corners[0].position.y};
    for (int i = 1; i < count; ++i) {
      const SDL_FPoint p = corners[i].position;
      box = {std::min(box.left, p.x), std::min(box.top, p.y), std::max(box.right, p.x), std::max(box.bottom, p.y)};
    }
    if (clip.Holds(box)) {
      std::copy_n(corners, count, batch.Add(count));
    } else if (clip.Touches(box)) {
      AddCut(batch, clip, corners, count);
    }
  }
};

Painter::Painter() : state(std::make_unique<State>()) {}
Painter::~Painter() = default;

void Painter::Begin(Vec2 pixels) {
  State& s = *state;
  transform = {};
  alpha = 1;
  isGlowing = false;
  leavesOutUnseen = !graphics::HasCard();
  s.isDropping = !graphics::Renderer();
  s.isPremultiplied = graphics::IsPremultiplied();
  s.clip = s.window = {0, 0, pixels.x, pixels.y};
  s.largePieces.clear();
  s.outerClips.clear();
  const float scale = graphics::Scale();
  // Puts the origin in the middle and turns y over: at scale 2 in a window of 1280 by 1920, the
  // point (0, 100) lands on (640, 760).
  s.toPixels = {scale, 0, 0, -scale, pixels * 0.5f};
  s.used = 0;
  if (s.isDropping) return;
  s.columns = static_cast<int>(pixels.x / kCell) + 1;
  s.rows = static_cast<int>(pixels.y / kCell) + 1;
  s.cells.resize(static_cast<size_t>(s.columns) * s.rows);
  for (auto& marks : s.cells) marks.clear();
  if (!s.white || s.white->IsLost()) {
    // Bytes of 255 are white in either form of Prepare. The spot in the middle has white on all
    // sides, so smoothing can't bring in anything else.
    const std::vector<uint8_t> pixel(4 * 4 * 4, 255);
    s.white = graphics::Surface::Make(4, 4, pixel.data());
    if (s.white) s.white->SetWhite(0.5f, 0.5f);
    s.isDropping = !s.white;
  }
}

void Painter::Send() const {
  // Letters must be in their textures before the batches that show them are drawn.
  GlyphAtlas::Upload();
  if (leavesOutUnseen) state->LeaveOutUnseen();
  for (size_t i = 0; i < state->used; ++i) {
    const Batch& batch = state->batches[i];
    // A batch can be picked and then get nothing, when all its pieces were cut away or clear.
    if (!batch.indexCount) continue;
    SDL_RenderGeometry(graphics::Renderer(), batch.texture, batch.vertices.data(), batch.vertexCount,
                       batch.indices.data(), batch.indexCount);
  }
}

Painter::Counts Painter::Count() const {
  // Changes the batches just as Send does, so the counts match what is sent; whichever runs second
  // finds the work done.
  if (leavesOutUnseen) state->LeaveOutUnseen();
  Counts counts;
  for (size_t i = 0; i < state->used; ++i) {
    counts.batches += state->batches[i].indexCount > 0;
    const Batch& batch = state->batches[i];
    counts.triangles += batch.indexCount / 3;
    for (int first = 0; first < batch.indexCount; first += 3) {
      const auto corner = [&](int number) { return batch.vertices[batch.indices[first + number]].position; };
      const SDL_FPoint a = corner(0), b = corner(1), c = corner(2);
      // Half the cross product of two sides is the triangle's area: a rectangle of 40 by 20 counts
      // 400 twice.
      counts.pixels += std::abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x)) / 2;
    }
  }
  return counts;
}

void Painter::Draw(const Sprite& sprite, const Rect& place, Color color, float fillX, float fillY) {
  State& s = *state;
  if (s.isDropping || color.a * alpha <= 0) return;
  const graphics::Surface* surface = sprite.texture ? sprite.texture->OnGraphicsSide() : nullptr;
  if (!surface) return;
  const Transform t = transform.Then(s.toPixels);
  // A partly filled sprite keeps its left and lower edge and is cut, not squeezed.
  const Rect shown{place.left, place.bottom, Mix(place.left, place.right, std::clamp(fillX, 0.0f, 1.0f)),
                   Mix(place.bottom, place.top, std::clamp(fillY, 0.0f, 1.0f))};
  const Box bounds = s.BoundsOf(t, shown);
  if (!bounds.Touches(s.clip)) return;
  // Borders of a sliced sprite keep their size, so its own width, not that of the place, tells how
  // densely its pixels fall.
  const float naturalWidth = sprite.IsSliced() ? sprite.size.x : place.Width();
  Batch& batch = s.Pick(Suiting(*surface, sprite.u1 - sprite.u0, naturalWidth * Zoom(t)), bounds);
  const SDL_Color packed = s.Pack(color, alpha, isGlowing);

  const auto add = [&](Piece piece) {
    Rect& p = piece.place;
    if (p.left >= shown.right || p.bottom >= shown.top || p.left >= p.right || p.bottom >= p.top) return;
    if (p.right > shown.right) {
      piece.u1 = Mix(piece.u0, piece.u1, (shown.right - p.left) / p.Width());
      p.right = shown.right;
    }
    if (p.top > shown.top) {
      piece.vTop = Mix(piece.vBottom, piece.vTop, (shown.top - p.bottom) / p.Height());
      p.top = shown.top;
    }
    s.AddPiece(batch, t, piece, packed, packed);
  };
  if (!sprite.IsSliced()) return add({place, sprite.u0, sprite.v0, sprite.u1, sprite.v1});

  // Borders keep their size; in a place that is too small for them they shrink, all by the same factor.
  const float fit = std::min({1.0f, place.Width() / std::max(sprite.left + sprite.right, 0.01f),
                              place.Height() / std::max(sprite.top + sprite.bottom, 0.01f)});
  const float unitU = (sprite.u1 - sprite.u0) / sprite.size.x, unitV = (sprite.v1 - sprite.v0) / sprite.size.y;
  // With borders of 30 each in a place 40 wide, fit is 2/3 and each border gets 20. The texture
  // coordinates below stay unshrunk, so the whole border is still shown.
  const float x[] = {place.left, place.left + sprite.left * fit, place.right - sprite.right * fit, place.right};
  const float y[] = {place.top, place.top - sprite.top * fit, place.bottom + sprite.bottom * fit, place.bottom};
  const float u[] = {sprite.u0, sprite.u0 + sprite.left * unitU, sprite.u1 - sprite.right * unitU, sprite.u1};
  const float v[] = {sprite.v0, sprite.v0 + sprite.top * unitV, sprite.v1 - sprite.bottom * unitV, sprite.v1};
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      add({{x[column], y[row + 1], x[column + 1], y[row]}, u[column], v[row], u[column + 1], v[row + 1]});
    }
  }
}

void Painter::Draw(const Texture& texture, const Rect& place, Color color, Rect uv) {
  State& s = *state;
  if (s.isDropping || color.a * alpha <= 0) return;
  const graphics::Surface* surface = texture.OnGraphicsSide();
  const Transform t = transform.Then(s.toPixels);
  const Box bounds = s.BoundsOf(t, place);
  if (!surface || !bounds.Touches(s.clip)) return;
  const auto inside = [](float part) { return std::clamp(part, 0.0f, 1.0f); };
  const SDL_Color packed = s.Pack(color, alpha, isGlowing);
  // The copy is chosen before Pick, because each copy has a texture of its own and so its own
  // batches.
  surface = Suiting(*surface, uv.right - uv.left, place.Width() * Zoom(t));
  s.AddPiece(s.Pick(surface, bounds), t, {place, inside(uv.left), inside(uv.top), inside(uv.right), inside(uv.bottom)},
             packed, packed);
}

void Painter::Fill(const Rect& place, Color color) { Fill(place, color, color); }

void Painter::Fill(const Rect& place, Color top, Color bottom) {
  State& s = *state;
  if (s.isDropping || std::max(top.a, bottom.a) * alpha <= 0) return;
  const Transform t = transform.Then(s.toPixels);
  const Box bounds = s.BoundsOf(t, place);
  if (!bounds.Touches(s.clip)) return;
  // The batch may be that of any texture with a white spot, so the coordinates are taken from it
  // after picking.
  Batch& batch = s.Pick(nullptr, bounds);
  s.AddPiece(batch, t, {place, batch.whiteU, batch.whiteV, batch.whiteU, batch.whiteV}, s.Pack(top, alpha, isGlowing),
             s.Pack(bottom, alpha, isGlowing));
}

void Painter::Draw(const TextBlock& text, Vec2 topLeft, Color color, int letters) {
  State& s = *state;
  if (s.isDropping || text.glyphs.empty() || color.a * alpha <= 0 || !text.IsCurrent()) return;
  Transform t = transform.Then(s.toPixels);
  t.origin = t.Apply(topLeft);
  // Letters that show in their own size were made for whole pixels; between them they would blur.
  const bool isUpright = t.xy == 0 && t.yx == 0;
  if (isUpright && std::abs(t.xx - text.scale) < 1e-3f && std::abs(t.yy + text.scale) < 1e-3f) {
    t.origin = {std::round(t.origin.x), std::round(t.origin.y)};
  }
  const Box bounds = s.BoundsOf(t, text.ink);
  if (!bounds.Touches(s.clip)) return;

  const auto tinted = [&](uint32_t rgba) {
    const auto part = [rgba](int shift) { return static_cast<float>(rgba >> shift & 0xff) * (1 / 255.0f); };
    return s.Pack(Color{part(24), part(16), part(8), part(0)} * color, alpha, isGlowing);
  };
  uint32_t lastTop = text.glyphs[0].top, lastBottom = text.glyphs[0].bottom;
  SDL_Color top = tinted(lastTop), bottom = tinted(lastBottom);

  int page = -1;
  Batch* batch = nullptr;
  for (const TextBlock::Glyph& glyph : text.glyphs) {
    // Skips instead of ending the loop, so glyphs needn't be sorted by letter. A negative count
    // shows them all.
    if (letters >= 0 && glyph.letter >= letters) continue;
    if (glyph.page != page) {
      page = glyph.page;
      const graphics::Surface* surface = GlyphAtlas::Page(page);
      if (!surface) return;
      // Picked by the bounds of the whole text, once for each change of page rather than for each
      // letter.
      batch = &s.Pick(surface, bounds);
    }
    if (glyph.top != lastTop) top = tinted(lastTop = glyph.top);
    if (glyph.bottom != lastBottom) bottom = tinted(lastBottom = glyph.bottom);
    const Rect& p = glyph.place;
    if (isUpright) {
      s.AddUpright(*batch,
                   {t.origin.x + p.left * t.xx, t.origin.y + p.top * t.yy, t.origin.x + p.right * t.xx,
                    t.origin.y + p.bottom * t.yy},
                   glyph.u0, glyph.v0, glyph.u1, glyph.v1, top, bottom);
    } else {
      s.AddPiece(*batch, t, {p, glyph.u0, glyph.v0, glyph.u1, glyph.v1}, top, bottom);
    }
  }
}

void Painter::Triangles(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) {
  State& s = *state;
  if (s.isDropping || vertices.empty() || alpha <= 0) return;
  const graphics::Surface* surface = texture ? texture->OnGraphicsSide() : nullptr;
  if (texture && !surface) return;
  const Transform t = transform.Then(s.toPixels);
  Rect local{vertices[0].position.x, vertices[0].position.y, vertices[0].position.x, vertices[0].position.y};
  for (const Vertex& v : vertices) local.Include({v.position.x, v.position.y, v.position.x, v.position.y});
  const Box bounds = s.BoundsOf(t, local);
  if (!bounds.Touches(s.clip)) return;
  if (surface) {
    // The first edge stands for the scale of the whole mesh. With a single vertex both are the
    // same one.
    const Vertex &a = vertices[0], &b = vertices[std::min<size_t>(1, vertices.size() - 1)];
    surface = Suiting(*surface, std::hypot(b.u - a.u, b.v - a.v), (b.position - a.position).Length() * Zoom(t));
  }
  Batch& batch = s.Pick(surface, bounds);
  const auto corner = [&](int index) {
    const Vertex& v = vertices[index];
    const Vec2 p = t.Apply(v.position);
    const SDL_FPoint uv = texture ? SDL_FPoint{std::clamp(v.u, 0.0f, 1.0f), std::clamp(v.v, 0.0f, 1.0f)}
                                  : SDL_FPoint{batch.whiteU, batch.whiteV};
    return SDL_Vertex{{p.x, p.y}, s.Pack(v.color, alpha, isGlowing), uv};
  };
  // Indices left over after the last full three are ignored. The others must lie within
  // `vertices`.
  for (size_t i = 0; i + 2 < indices.size(); i += 3) {
    const SDL_Vertex corners[] = {corner(indices[i]), corner(indices[i + 1]), corner(indices[i + 2])};
    s.AddPolygon(batch, corners, 3);
  }
}

void Painter::PushClip(const Rect& place) {
  State& s = *state;
  s.outerClips.push_back(s.clip);
  // A turned place clips by its upright bounds. Inner clips can only narrow the outer one.
  s.clip = s.clip.And(s.BoundsOf(transform.Then(s.toPixels), place));
  if (s.clip.IsEmpty()) s.clip = kNowhere;
}

void Painter::PopClip() {
  if (state->outerClips.empty()) return;
  state->clip = state->outerClips.back();
  state->outerClips.pop_back();
}

bool Painter::IsVisible(const Rect& place) const {
  const Box bounds = state->BoundsOf(transform.Then(state->toPixels), place);
  // Edges count, so a place without width or height can be visible too.
  return !state->clip.IsEmpty() && bounds.left <= state->clip.right && state->clip.left <= bounds.right &&
         bounds.top <= state->clip.bottom && state->clip.top <= bounds.bottom;
}
