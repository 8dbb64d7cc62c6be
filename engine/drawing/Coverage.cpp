/*
 * Sorts the tiles of pictures into clear, opaque and mixed, and uses that to cut the pieces of a
 * frame down to the boxes that show. A Coverage is built once from the pixels. A Sieve starts with
 * Begin and then has to be given pieces from front to back, since solid opaque ones mark cells of
 * the window as covered for those that follow. What is left of each row of cells is gathered into
 * runs, which become boxes.
 */
#include "engine/drawing/Coverage.h"

#include "engine/drawing/Geometry.h"
#include "engine/drawing/PackedPicture.h"

namespace graphics {
namespace {

constexpr int kTile = 8;     // pixels of a picture
constexpr float kCell = 16;  // pixels of the window

int CellOf(float place) { return static_cast<int>(place / kCell); }
int CellsUpTo(float place) { return static_cast<int>(std::ceil(place / kCell)); }

}  // namespace

Box Box::InTexture(const Box& from, const Box& to) const {
  const auto x = [&](float at) { return Mix(to.left, to.right, (at - from.left) / (from.right - from.left)); };
  const auto y = [&](float at) { return Mix(to.top, to.bottom, (at - from.top) / (from.bottom - from.top)); };
  // The renderer refuses a whole batch for one place outside its texture, which rounding could make.
  const auto inside = [](float part) { return std::clamp(part, 0.0f, 1.0f); };
  return {inside(x(left)), inside(y(top)), inside(x(right)), inside(y(bottom))};
}

Coverage::Coverage(const Pixels& pixels)
    : width(pixels.width),
      height(pixels.height),
      tilesARow((width + kTile - 1) / kTile),
      kinds(static_cast<size_t>(tilesARow) * ((height + kTile - 1) / kTile), Clear | Opaque) {
  for (int y = 0; y < height; ++y) {
    const uint8_t* row = pixels.rgba.get() + static_cast<size_t>(y) * width * 4;
    uint8_t* kind = &kinds[static_cast<size_t>(y / kTile) * tilesARow];
    for (int left = 0; left < width; left += kTile, ++kind) {
      // Each tile starts as both clear and opaque, and its rows of pixels can only take bits away.
      // A row with alpha 255 throughout leaves Opaque; a later row of zeros then leaves neither,
      // which is Mixed. From there on the pixels of that tile are skipped, and the untouched start
      // values keep it Mixed.
      uint8_t any = 0, all = 255;
      for (int x = left; *kind != Mixed && x < std::min(left + kTile, width); ++x) {
        any |= row[x * 4 + 3];
        all &= row[x * 4 + 3];
      }
      *kind &= (any == 0 ? Clear : Mixed) | (all == 255 ? Opaque : Mixed);
    }
  }
}

// Smoothing also reads the pixel beside.
Coverage::Tiles Coverage::Between(float from, float to, int pixels) {
  // For 64 pixels, the parts 0.25 to 0.5 are pixels 16 to 32, widened to 15 and 33, so tiles 1 to
  // 4. The clamp keeps the ends inside the picture.
  const auto tile = [pixels](float part, int beside) {
    return std::clamp(static_cast<int>(part * static_cast<float>(pixels)) + beside, 0, pixels - 1) / kTile;
  };
  return {tile(std::min(from, to), -1), tile(std::max(from, to), 1)};
}

Coverage::Kind Coverage::Of(Tiles columns, Tiles rows) const {
  // A single tile that differs makes the whole area Mixed, which is the careful answer: it is
  // drawn and hides nothing.
  uint8_t kind = Clear | Opaque;
  for (int row = rows.first; row <= rows.last; ++row) {
    for (int column = columns.first; column <= columns.last; ++column) kind &= kinds[row * tilesARow + column];
  }
  return static_cast<Kind>(kind);
}

void Sieve::Begin(const Box& newWindow) {
  window = newWindow;
  columns = CellsUpTo(window.right);
  covered.assign(static_cast<size_t>(columns) * CellsUpTo(window.bottom), false);
}

const std::vector<Box>& Sieve::Visible(const Piece& piece) {
  const Box& place = piece.place;
  const auto cellAt = [this](int column, int row) {
    // Cells at the edge are cut to the window. In one 20 pixels wide the second cell is 16 to 20,
    // so a piece that ends with the window can still cover it.
    return Box{column * kCell, row * kCell, (column + 1) * kCell, (row + 1) * kCell}.And(window);
  };
  const Box shown = place.And(window);
  const int firstColumn = CellOf(shown.left), endColumn = CellsUpTo(shown.right);
  // The columns read the same tiles in each row of cells, so they are looked up once per piece.
  tileColumns.clear();
  for (int column = firstColumn; piece.coverage && column < endColumn; ++column) {
    const Box uv = cellAt(column, 0).And(place).InTexture(place, piece.uv);
    tileColumns.push_back(piece.coverage->Columns(uv.left, uv.right));
  }

  visible.clear();
  for (int row = CellOf(shown.top); row < CellsUpTo(shown.bottom); ++row) {
    Box run = cellAt(firstColumn, row).And(place);
    // The run starts empty at the left edge of the piece and grows cell by cell; its height alone
    // decides which rows of tiles are read.
    run.right = run.left;
    const Box uv = run.InTexture(place, piece.uv);
    const auto tileRows = piece.coverage ? piece.coverage->Rows(uv.top, uv.bottom) : Coverage::Tiles{};
    for (int column = firstColumn; column < endColumn; ++column) {
      uint8_t& isCovered = covered[row * columns + column];
      const Box cell = cellAt(column, row);
      const Coverage::Kind kind = isCovered        ? Coverage::Clear
                                  : piece.coverage ? piece.coverage->Of(tileColumns[column - firstColumn], tileRows)
                                                   : piece.otherwise;
      // A clear or covered cell ends the run, and the next starts behind it. With a piece from 0
      // to 48 and the middle cell covered, the boxes are 0 to 16 and 32 to 48.
      if (kind == Coverage::Clear) {
        AddRun(run);
        run.left = cell.right;
      }
      run.right = std::min(cell.right, place.right);
      // Only a cell that lies wholly within the piece is marked; otherwise what shows beside the
      // piece's edge would be left out for the pieces below.
      if (kind == Coverage::Opaque && piece.isSolid && place.Holds(cell)) isCovered = true;
    }
    AddRun(run);
  }
  return visible;
}

// One that continues a box of the row above lengthens it: few large triangles are drawn faster than many thin ones.
void Sieve::AddRun(const Box& run) {
  // Clear cells next to each other, or at the end of a row, leave runs without width.
  if (run.IsEmpty()) return;
  const auto above = std::find_if(visible.rbegin(), visible.rend(), [&](const Box& box) {
    return box.bottom == run.top && box.left == run.left && box.right == run.right;
  });
  if (above != visible.rend()) above->bottom = run.bottom;
  else visible.push_back(run);
}

}  // namespace graphics
