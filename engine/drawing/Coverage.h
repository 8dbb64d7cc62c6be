#pragma once
// Finds the clear and the opaque parts of pictures, so that pixels which can't be seen aren't drawn. Without a graphics
// card a clear or covered pixel costs as much as any other, and backgrounds lie several layers deep.

#include <algorithm>
#include <cstdint>
#include <vector>

struct Pixels;

namespace graphics {

// In pixels of the window, y downwards; or in parts of a texture, from 0 to 1.
struct Box {
  float left, top, right, bottom;

  bool IsEmpty() const { return !(left < right && top < bottom); }
  bool Touches(const Box& o) const { return left < o.right && o.left < right && top < o.bottom && o.top < bottom; }
  bool Holds(const Box& o) const { return o.left >= left && o.right <= right && o.top >= top && o.bottom <= bottom; }
  Box And(const Box& o) const {
    return {std::max(left, o.left), std::max(top, o.top), std::min(right, o.right), std::min(bottom, o.bottom)};
  }
  // The part of a texture that this box shows, when the place `from` shows the part `to` of it.
  Box InTexture(const Box& from, const Box& to) const;
};

// Which tiles of a picture are wholly clear, and which wholly opaque.
class Coverage {
 public:
  enum Kind : uint8_t { Mixed = 0, Clear = 1, Opaque = 2 };
  struct Tiles {
    int first, last;
  };

  explicit Coverage(const Pixels& pixels);  // on any thread
  // The tiles that drawing reads between two places of the texture, given in any order.
  Tiles Columns(float u0, float u1) const { return Between(u0, u1, width); }
  Tiles Rows(float v0, float v1) const { return Between(v0, v1, height); }
  Kind Of(Tiles columns, Tiles rows) const;

 private:
  static Tiles Between(float from, float to, int pixels);
  int width, height, tilesARow;
  std::vector<uint8_t> kinds;
};

// Takes the large upright pieces of a frame from the front to the back, and tells what shows of each.
class Sieve {
 public:
  struct Piece {
    Box place, uv;
    const Coverage* coverage;  // none when all of it is of the kind `otherwise`
    Coverage::Kind otherwise;
    bool isSolid;  // drawn so that its opaque pixels hide what lies below
  };

  void Begin(const Box& window);
  const std::vector<Box>& Visible(const Piece& piece);  // good until the next call

 private:
  void AddRun(const Box& run);
  Box window{};
  int columns = 0;
  std::vector<uint8_t> covered;  // for each cell of the window
  std::vector<Coverage::Tiles> tileColumns;
  std::vector<Box> visible;
};

}  // namespace graphics
