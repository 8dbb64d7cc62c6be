#include "engine/text/GlyphAtlas.h"

#include "engine/Clock.h"
#include "engine/drawing/Graphics.h"
#include "engine/text/Fonts.h"

namespace {

constexpr int kSide = 1024;
constexpr size_t kMostPages = 12;
// Making one takes about a twentieth of a millisecond.
constexpr int kLettersAFrame = 40;
constexpr double kSeldom = 0.3;  // seconds between two frames: who draws as seldom, as a robot does, has time for all
constexpr int kSpot = 4;         // the white spot in each page's corner

struct HashKey {
  size_t operator()(const GlyphAtlas::Key& k) const {
    const uint64_t all = static_cast<uint64_t>(k.letter) << 36 ^ static_cast<uint64_t>(k.size) << 20 ^
                         static_cast<uint64_t>(k.outline) << 10 ^ static_cast<uint64_t>(k.step) << 8 ^ k.weight;
    return all * 0x9e3779b97f4a7c15ULL >> 16;
  }
};

// Letters stand in rows; each row is as high as its first letter was, and takes those that are a little lower.
struct Row {
  int top, height, used;
};

struct Patch {
  int x, y, width, height;
  std::vector<uint8_t> rgba;
};

struct GlyphPage {
  std::unique_ptr<graphics::Surface> surface;
  std::vector<Patch> patches;  // that the surface doesn't have yet
  std::vector<Row> rows;
  int used = kSpot + 1;

  bool Place(int width, int height, int& x, int& y) {
    for (Row& row : rows) {
      if (height > row.height || height * 4 < row.height * 3 || row.used + width > kSide) continue;
      x = row.used;
      y = row.top;
      row.used += width;
      return true;
    }
    if (used + height > kSide || width > kSide) return false;
    x = 0;
    y = used;
    rows.push_back({used, height, width});
    used += height;
    return true;
  }
};

std::vector<GlyphPage> pages;
std::unordered_map<GlyphAtlas::Key, GlyphAtlas::Entry, HashKey> entries;
uint32_t generation = 0;
int lettersMade = 0;  // since the last upload
double lastUpload = 0;

bool AddPage() {
  GlyphPage page;
  page.patches.push_back({0, 0, kSpot, kSpot, std::vector<uint8_t>(kSpot * kSpot * 4, 255)});
  page.surface = graphics::Surface::Make(kSide, kSide, nullptr);
  if (!page.surface) return false;
  page.surface->SetWhite(kSpot / 2.0f / kSide, kSpot / 2.0f / kSide);
  pages.push_back(std::move(page));
  return true;
}

void BeginAnew() {
  pages.clear();
  entries.clear();
  generation = graphics::TextGeneration();
}

// From quarter pixels to pixels, with a clear border that keeps the neighbours out.
std::vector<uint8_t> Shrink(const fonts::Picture& large, int shiftX, int shiftY, int width, int height) {
  constexpr int kParts = GlyphAtlas::kParts;
  std::vector<uint16_t> sums(static_cast<size_t>(width) * height);
  for (int y = 0; y < large.height; ++y) {
    uint16_t* row = &sums[static_cast<size_t>((y + shiftY) / kParts + 1) * width + 1];
    const uint8_t* from = &large.opacity[static_cast<size_t>(y) * large.width];
    for (int x = 0; x < large.width; ++x) row[(x + shiftX) / kParts] += from[x];
  }
  const bool isPremultiplied = graphics::IsPremultiplied();
  std::vector<uint8_t> rgba;
  rgba.reserve(sums.size() * 4);
  for (const uint16_t sum : sums) {
    const auto opacity = static_cast<uint8_t>(sum / (kParts * kParts));
    const uint8_t white = isPremultiplied ? opacity : 255;
    rgba.insert(rgba.end(), {white, white, white, opacity});
  }
  return rgba;
}

int FloorToPixel(int parts) {
  constexpr int kParts = GlyphAtlas::kParts;
  return parts >= 0 ? parts / kParts : -((-parts + kParts - 1) / kParts);
}

// Room on the first page that has it, or on a new one. False when the atlas is full.
bool FindRoom(int width, int height, size_t& page, int& x, int& y) {
  for (page = 0; page < pages.size(); ++page) {
    if (pages[page].Place(width, height, x, y)) return true;
  }
  if (pages.size() == kMostPages) {
    graphics::RenewText();
    return false;
  }
  return AddPage() && pages[page].Place(width, height, x, y);
}

GlyphAtlas::Entry Add(const fonts::Picture& large, int step) {
  constexpr int kParts = GlyphAtlas::kParts;
  const int left = large.left + step * kParts / GlyphAtlas::kSteps, top = -large.top;
  const int shiftX = left - FloorToPixel(left) * kParts, shiftY = top - FloorToPixel(top) * kParts;
  const int width = (shiftX + large.width + kParts - 1) / kParts + 2;
  const int height = (shiftY + large.height + kParts - 1) / kParts + 2;
  GlyphAtlas::Entry entry;
  size_t page = 0;
  int x = 0, y = 0;
  if (!FindRoom(width, height, page, x, y)) return entry;
  pages[page].patches.push_back({x, y, width, height, Shrink(large, shiftX, shiftY, width, height)});
  entry.left = static_cast<int16_t>(FloorToPixel(left) - 1);
  entry.top = static_cast<int16_t>(FloorToPixel(top) - 1);
  entry.width = static_cast<int16_t>(width);
  entry.height = static_cast<int16_t>(height);
  entry.page = static_cast<uint8_t>(page);
  entry.u0 = static_cast<float>(x) / kSide;
  entry.v0 = static_cast<float>(y) / kSide;
  entry.u1 = static_cast<float>(x + width) / kSide;
  entry.v1 = static_cast<float>(y + height) / kSide;
  return entry;
}

}  // namespace

const GlyphAtlas::Entry* GlyphAtlas::Find(const Key& key) {
  if (generation != graphics::TextGeneration()) BeginAnew();
  auto known = entries.find(key);
  if (known == entries.end()) {
    // For all steps at once: a text soon needs the others, and drawing the large picture is what takes time.
    const fonts::Picture large = fonts::Rasterise(key.weight * 100, key.size, key.outline, key.letter);
    ++lettersMade;
    Key each = key;
    for (each.step = 0; each.step < kSteps; ++each.step) entries[each] = large.width ? Add(large, each.step) : Entry{};
    known = entries.find(key);
  }
  return known->second.width ? &known->second : nullptr;
}

bool GlyphAtlas::HasTime() { return lettersMade < kLettersAFrame || Clock::Real() - lastUpload > kSeldom; }

void GlyphAtlas::Upload() {
  lettersMade = 0;
  lastUpload = Clock::Real();
  for (GlyphPage& page : pages) {
    for (const Patch& patch : std::exchange(page.patches, {})) {
      page.surface->Update(patch.x, patch.y, patch.width, patch.height, patch.rgba.data());
    }
  }
}

const graphics::Surface* GlyphAtlas::Page(int page) {
  return page >= 0 && page < static_cast<int>(pages.size()) ? pages[page].surface.get() : nullptr;
}
