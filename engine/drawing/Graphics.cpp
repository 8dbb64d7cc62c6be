/*
 * Holds the one renderer and what depends on it: which blending it accepts, its largest texture,
 * the scale and the generation of text. Start and Stop raise the session number, and a Surface
 * made under an older number counts as lost and leaves its texture alone. Textures of surfaces
 * that go while the renderer lives are collected in `retired` until FreeRetired, since a frame may
 * still name them. Apart from the largest texture, this state isn't guarded against use by several
 * threads.
 */
#include "engine/drawing/Graphics.h"

#include <SDL2/SDL.h>

#include <atomic>

#include "engine/Log.h"
#include "engine/drawing/PackedPicture.h"
#include "engine/drawing/TextureMemory.h"

namespace graphics {
namespace {

SDL_Renderer* renderer = nullptr;
uint32_t session = 0;
bool willDraw = false;
bool hasCard = false;
bool isPremultiplied = true;             // nearly every driver can
std::atomic<int> largestTexture = 4096;  // also asked for by the thread that reads pictures
float scale = 1;
uint32_t textGeneration = 1;
std::vector<SDL_Texture*> retired;

// The result is the source plus what the target keeps, so a source with colour but alpha 0 only
// adds light. Painter draws glowing things that way.
SDL_BlendMode PremultipliedBlend() {
  return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                    SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

SDL_Texture* NewTexture(int width, int height) {
  SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, width, height);
  if (!texture) return nullptr;
  SDL_SetTextureBlendMode(texture, isPremultiplied ? PremultipliedBlend() : SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  return texture;
}

// Neighbours at a side come before those at a corner, and the first that isn't clear wins.
constexpr std::pair<int, int> kAround[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, -1}, {1, -1}, {-1, 1}, {1, 1}};

void SpreadColours(int width, int height, uint8_t* rgba) {
  auto* pixels = reinterpret_cast<uint32_t*>(rgba);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      uint32_t& pixel = pixels[static_cast<size_t>(y) * width + x];
      if (pixel >> 24) continue;
      pixel = 0;
      for (const auto& [dx, dy] : kAround) {
        if (x + dx < 0 || x + dx >= width || y + dy < 0 || y + dy >= height) continue;
        const uint32_t other = pixels[static_cast<size_t>(y + dy) * width + x + dx];
        if (!(other >> 24)) continue;
        // Only the colour is taken and alpha stays 0, so a pixel filled here is no source for the
        // next one and colours spread by one pixel.
        pixel = other & 0xffffff;
        break;
      }
    }
  }
}

}  // namespace

std::unique_ptr<Surface> Surface::Make(int width, int height, const uint8_t* rgba) {
  if (!renderer) return nullptr;
  SDL_Texture* texture = NewTexture(width, height);
  if (!texture) {
    LogError("no texture of {} by {} pixels: {}", width, height, SDL_GetError());
    return nullptr;
  }
  if (rgba) SDL_UpdateTexture(texture, nullptr, rgba, width * 4);
  return std::unique_ptr<Surface>(new Surface(texture, width, height));
}

std::unique_ptr<Surface> Surface::MakeWithCopies(std::span<const Pixels> sizes) {
  const Pixels& pixels = sizes[0];
  std::unique_ptr<Surface> surface;
  {
    // Ends with this block, before the smaller copies make their own offers.
    const TextureMemory::Offer offer(pixels.memory.get());
    surface = Make(pixels.width, pixels.height, pixels.rgba.get());
  }
  if (surface) surface->coverage = pixels.coverage;
  if (surface && sizes.size() > 1) surface->smaller = MakeWithCopies(sizes.subspan(1));
  return surface;
}

Surface::Surface(SDL_Texture* made, int w, int h) : texture(made), width(w), height(h), session(graphics::session) {}

Surface::~Surface() {
  // A lost texture went with its renderer and must not be destroyed again.
  if (!IsLost()) retired.push_back(texture);
}

void Surface::Update(int x, int y, int width, int height, const uint8_t* rgba) {
  if (IsLost()) return;
  const SDL_Rect place{x, y, width, height};
  SDL_UpdateTexture(texture, &place, rgba, width * 4);
}

void Surface::SetWhite(float u, float v) {
  whiteU = u;
  whiteV = v;
  if (smaller) smaller->SetWhite(u, v);
}

// Each step down halves the number: at 4 pixels on one, 4 and 2 are above 1.7, and the copy of a
// quarter of the size is returned with 1. At 0.85 or less, a surface twice as large would still
// fit, which wasDrawnLarge notes.
const Surface& Surface::For(float pixelsOnOne) const {
  constexpr float kMostOnOne = 1.7f;
  if (pixelsOnOne <= kMostOnOne / 2) wasDrawnLarge = true;
  if (pixelsOnOne <= kMostOnOne) return *this;
  wasDrawnSmall = true;
  return smaller ? smaller->For(pixelsOnOne / 2) : *this;
}

bool Surface::IsLost() const { return session != graphics::session || !renderer; }

void Prepare(int width, int height, uint8_t* rgba, bool premultiplies) {
  if (!premultiplies) return SpreadColours(width, height, rgba);
  const size_t count = static_cast<size_t>(width) * height;
  for (uint8_t* p = rgba; p != rgba + count * 4; p += 4) {
    const uint32_t alpha = p[3];
    if (alpha == 255) continue;
    // Adding 127 rounds to the nearest: 201 at alpha 128 is 100.9 and becomes 101.
    for (int i = 0; i < 3; ++i) p[i] = static_cast<uint8_t>((p[i] * alpha + 127) / 255);
  }
}

// `to` takes (width / 2) * (height / 2) pixels. Adding 2 before the division rounds the mean of
// four.
void Halve(int width, int height, const uint8_t* rgba, uint8_t* to) {
  const size_t row = static_cast<size_t>(width) * 4;
  for (int y = 0; y + 1 < height; y += 2) {
    const uint8_t* from = rgba + y * row;
    for (int x = 0; x + 1 < width; x += 2, from += 8) {
      for (int i = 0; i < 4; ++i) {
        *to++ = static_cast<uint8_t>((from[i] + from[i + 4] + from[row + i] + from[row + i + 4] + 2) / 4);
      }
    }
  }
}

void Expect(float newScale) {
  willDraw = true;
  SetScale(newScale);
}

bool WillDraw() { return willDraw; }

void Start(SDL_Renderer* newRenderer) {
  renderer = newRenderer;
  willDraw = renderer != nullptr;
  ++session;
  ++textGeneration;
  if (!renderer) return;
  SDL_RendererInfo info{};
  if (SDL_GetRendererInfo(renderer, &info) == 0 && info.max_texture_width > 0) {
    largestTexture = std::min(info.max_texture_width, info.max_texture_height);
  }
  SDL_Texture* probe = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, 1, 1);
  // Asked with a texture of one pixel, before NewTexture runs below and chooses its blending by
  // the answer.
  isPremultiplied = probe && SDL_SetTextureBlendMode(probe, PremultipliedBlend()) == 0;
  if (probe) SDL_DestroyTexture(probe);
  const bool isInMemory =
      TextureMemory::Try([](int width, int height) { SDL_DestroyTexture(NewTexture(width, height)); });
  hasCard = !isInMemory && !(info.flags & SDL_RENDERER_SOFTWARE);
}

void Stop() {
  // Retired textures still belong to the renderer, so they are freed before it is let go.
  FreeRetired();
  renderer = nullptr;  // which takes its textures with it
  willDraw = false;
  ++session;
  ++textGeneration;
}

void FreeRetired() {
  for (SDL_Texture* texture : retired) SDL_DestroyTexture(texture);
  retired.clear();
}

SDL_Renderer* Renderer() { return renderer; }
bool HasCard() { return hasCard; }
bool IsPremultiplied() { return isPremultiplied; }
int LargestTexture() { return largestTexture; }
float Scale() { return scale; }

void SetScale(float newScale) {
  // An unchanged scale must not renew the text.
  if (newScale == scale) return;
  scale = newScale;
  ++textGeneration;
}

uint32_t TextGeneration() { return textGeneration; }
void RenewText() { ++textGeneration; }

}  // namespace graphics
