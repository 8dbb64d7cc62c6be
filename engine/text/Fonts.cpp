#include "engine/text/Fonts.h"

#include <SDL2/SDL_ttf.h>
#include <utf8proc.h>

#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/text/Utf8.h"

namespace fonts {
namespace {

constexpr int kMeasured = 1000;  // pixels at which letters are measured: as fine as the font's own units

struct CloseFont {
  void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
};
using FontPtr = std::unique_ptr<TTF_Font, CloseFont>;

struct Face {
  std::string path, file;  // all three fonts read from the file's bytes as they go
  float scale;             // of this font's letters, so that they fit into a line
  FontPtr measured, filled, outlined;
  int filledSize = 0, outlinedSize = 0, outline = 0;
  std::array<float, 0x2000> advances;  // of the letters that are common here; not a number until asked for
  std::unordered_map<char32_t, float> otherAdvances;
  std::unordered_map<uint64_t, float> kernings;
  float capitalHeight = 0.62f;
  bool isDamaged = false;

  explicit Face(const std::string& name, float scale = 1)
      : path(Files::Asset(fmt::format("fonts/{}.ttf", name))), scale(scale) {
    advances.fill(std::numeric_limits<float>::quiet_NaN());
    std::optional<std::string> bytes = Files::Read(path);
    if (!bytes) {
      LogError("{}: no such font", path);
      return;
    }
    file = std::move(*bytes);
    measured = Open(kMeasured);
    filled = Open(16);
    outlined = Open(16);
    if (!measured || !filled || !outlined) {
      LogError("{}: no font: {}", path, TTF_GetError());
      measured = nullptr;
      return;
    }
    int bottom = 0, top = 0;
    if (TTF_GlyphMetrics32(measured.get(), 'H', nullptr, nullptr, &bottom, &top, nullptr) == 0 && top > 0) {
      capitalHeight = static_cast<float>(top) / kMeasured;
    }
  }

  FontPtr Open(int pixels) const {
    FontPtr font(TTF_OpenFontRW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1, pixels));
    if (font) TTF_SetFontHinting(font.get(), TTF_HINTING_NONE);
    return font;
  }

  bool Has(char32_t letter) const { return measured && TTF_GlyphIsProvided32(measured.get(), letter); }
};

Face& Of(int weight) {
  static const bool isReady = TTF_Init() == 0;
  static std::array<std::unique_ptr<Face>, 3> faces;
  auto& face = faces[std::clamp((weight - 600 + 50) / 100, 0, 2)];
  if (!face) {
    if (!isReady) LogError("no text: {}", TTF_GetError());
    face = std::make_unique<Face>(fmt::format("Baloo2-{}", std::clamp((weight + 50) / 100 * 100, 600, 800)));
  }
  return *face;
}

// Players also type emoji and Chinese, which have fonts of their own. These are read when they are first needed.
Face& For(int weight, char32_t letter) {
  Face& face = Of(weight);
  if (letter < 0x2000 || face.Has(letter)) return face;
  static Face emoji("NotoEmoji", 0.95f);
  if (emoji.Has(letter)) return emoji;
  static Face chinese("ZCOOLKuaiLe");
  return chinese.Has(letter) ? chinese : face;
}

constexpr float kBoxWidth = 0.6f;

float MeasureAdvance(const Face& face, char32_t letter) {
  if (!IsVisible(letter)) return 0;
  int advance = 0;
  if (!face.Has(letter) ||
      TTF_GlyphMetrics32(face.measured.get(), letter, nullptr, nullptr, nullptr, nullptr, &advance) != 0) {
    return kBoxWidth;
  }
  return static_cast<float>(advance) / kMeasured * face.scale;
}

// The font keeps its kerning where only shaped text shows it: the difference between a pair with and without.
float MeasureKerning(const Face& face, char32_t letter, char32_t next) {
  if (!face.Has(letter) || !face.Has(next)) return 0;
  std::string pair;
  AppendCodePoint(pair, letter);
  AppendCodePoint(pair, next);
  int with = 0, without = 0;
  TTF_SetFontKerning(face.measured.get(), 1);
  TTF_SizeUTF8(face.measured.get(), pair.c_str(), &with, nullptr);
  TTF_SetFontKerning(face.measured.get(), 0);
  TTF_SizeUTF8(face.measured.get(), pair.c_str(), &without, nullptr);
  return static_cast<float>(with - without) / kMeasured;
}

// What stands for a letter that the font doesn't have.
Picture Box(int pixels, int outline) {
  Picture picture;
  const int width = static_cast<int>(pixels * 0.46f), height = static_cast<int>(pixels * 0.62f);
  const int line = std::max(pixels / 14, 1), around = line + outline;
  picture.width = width + 2 * outline;
  picture.height = height + 2 * outline;
  picture.left = static_cast<int>(pixels * 0.07f) - outline;
  picture.top = height + outline;
  for (int y = 0; y < picture.height; ++y) {
    for (int x = 0; x < picture.width; ++x) {
      const int toEdge = std::min({x, y, picture.width - 1 - x, picture.height - 1 - y});
      picture.opacity.push_back(toEdge < around + outline ? 255 : 0);
    }
  }
  return picture;
}

// What SDL_ttf draws has some empty room around the letter: cut down to the letter itself.
Picture Crop(const SDL_Surface& drawn) {
  const auto opacity = [&](int x, int y) {
    return static_cast<const uint8_t*>(drawn.pixels)[static_cast<size_t>(y) * drawn.pitch + x * 4 + 3];
  };
  int left = drawn.w, top = drawn.h, right = 0, bottom = 0;
  for (int y = 0; y < drawn.h; ++y) {
    for (int x = 0; x < drawn.w; ++x) {
      if (!opacity(x, y)) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      top = std::min(top, y), bottom = std::max(bottom, y + 1);
    }
  }
  Picture picture;
  if (left >= right) return picture;
  picture.width = right - left;
  picture.height = bottom - top;
  picture.opacity.reserve(static_cast<size_t>(picture.width) * picture.height);
  for (int y = top; y < bottom; ++y) {
    for (int x = left; x < right; ++x) picture.opacity.push_back(opacity(x, y));
  }
  return picture;
}

}  // namespace

float Advance(int weight, char32_t letter) {
  Face& face = For(weight, letter);
  float& known = letter < face.advances.size()
                     ? face.advances[letter]
                     : face.otherAdvances.try_emplace(letter, std::numeric_limits<float>::quiet_NaN()).first->second;
  if (std::isnan(known)) known = MeasureAdvance(face, letter);
  return known;
}

float Kerning(int weight, char32_t letter, char32_t next) {
  Face& face = Of(weight);
  const auto [known, isNew] = face.kernings.try_emplace(static_cast<uint64_t>(letter) << 32 | next, 0.0f);
  if (isNew) known->second = MeasureKerning(face, letter, next);
  return known->second;
}

float CapitalHeight(int weight) { return Of(weight).capitalHeight; }

bool IsVisible(char32_t letter) {
  if (letter < 0x7f) return letter >= ' ';
  if (letter >= 0x1f3fb && letter <= 0x1f3ff) return false;  // These colour the skin of the emoji before them.
  switch (utf8proc_category(static_cast<utf8proc_int32_t>(letter))) {
    case UTF8PROC_CATEGORY_CC:
    case UTF8PROC_CATEGORY_CF:
    case UTF8PROC_CATEGORY_MN:
    case UTF8PROC_CATEGORY_ME:
    case UTF8PROC_CATEGORY_ZL:
    case UTF8PROC_CATEGORY_ZP:
      return false;
    default:
      return true;
  }
}

Picture Rasterise(int weight, int pixels, int outline, char32_t letter) {
  Face& face = For(weight, letter);
  if (!face.Has(letter)) return Box(pixels, outline);
  pixels = static_cast<int>(std::lround(static_cast<float>(pixels) * face.scale));
  // Each change of size or outline makes a font forget what it has drawn.
  TTF_Font* font = (outline ? face.outlined : face.filled).get();
  int& size = outline ? face.outlinedSize : face.filledSize;
  if (outline && face.outline != outline) TTF_SetFontOutline(font, face.outline = outline);
  if (size != pixels) TTF_SetFontSize(font, size = pixels);
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
      TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255}), SDL_FreeSurface);
  Picture picture = surface ? Crop(*surface) : Picture();
  // A font that was cut short still opens, and draws nothing for what it has lost.
  if (picture.opacity.empty() && utf8proc_category(static_cast<utf8proc_int32_t>(letter)) != UTF8PROC_CATEGORY_ZS) {
    if (!std::exchange(face.isDamaged, true)) LogError("{}: the font is damaged", face.path);
    return Box(pixels, outline);
  }
  int left = 0, top = 0;
  TTF_GlyphMetrics32(face.measured.get(), letter, &left, nullptr, nullptr, &top, nullptr);
  picture.left = static_cast<int>(std::floor(static_cast<float>(left) * pixels / kMeasured)) - outline;
  picture.top = static_cast<int>(std::ceil(static_cast<float>(top) * pixels / kMeasured)) + outline;
  return picture;
}

}  // namespace fonts
