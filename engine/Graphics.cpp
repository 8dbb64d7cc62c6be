/*
 * Makes, updates and frees the textures behind Surface, and keeps the state they depend on: the
 * renderer, the way of blending, the size limit and the text scale. Start comes first, since
 * without a renderer Make returns none. Start and Stop both raise the session number, and a
 * Surface from an earlier session counts as lost: it leaves its texture alone. One that goes
 * during its session only retires the texture, for FreeRetired to destroy later.
 */
#include "engine/Graphics.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_opengl.h>

#include "engine/Log.h"

namespace graphics {
namespace {

SDL_Renderer* renderer = nullptr;
uint32_t session = 0;
bool isPremultiplied = false;
int largestTexture = 4096;
float scale = 1;
uint32_t textGeneration = 1;
std::vector<SDL_Texture*> retired;

// The source counts in full, because its colours already hold their alpha; what lies beneath is
// weakened by one minus alpha.
SDL_BlendMode PremultipliedBlend() {
  return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                    SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

SDL_Texture* NewTexture(int width, int height) {
  SDL_Texture* texture =
      SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, width, height);
  if (!texture) return nullptr;
  // Has to agree with Prepare, which shapes the pixels by the same flag.
  SDL_SetTextureBlendMode(texture, isPremultiplied ? PremultipliedBlend() : SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  return texture;
}

// SDL keeps one size of each texture, and a portrait drawn at a quarter of it would flicker. OpenGL can do better.
void KeepSmallerCopies(SDL_Texture* texture) {
  static constexpr GLenum kLevelBias = 0x8501;
  SDL_RendererInfo info;
  // The calls below speak to OpenGL directly, so with any other renderer the texture stays as it
  // is.
  if (SDL_GetRendererInfo(renderer, &info) != 0 || std::string_view(info.name) != "opengl") return;
  using GenerateMipmap = void(APIENTRY*)(GLenum);
  using TexParameteri = void(APIENTRY*)(GLenum, GLenum, GLint);
  using TexParameterf = void(APIENTRY*)(GLenum, GLenum, GLfloat);
  const auto generate = reinterpret_cast<GenerateMipmap>(SDL_GL_GetProcAddress("glGenerateMipmap"));
  const auto set = reinterpret_cast<TexParameteri>(SDL_GL_GetProcAddress("glTexParameteri"));
  const auto setReal = reinterpret_cast<TexParameterf>(SDL_GL_GetProcAddress("glTexParameterf"));
  float right = 0, bottom = 0;
  if (!generate || !set || !setReal || SDL_GL_BindTexture(texture, &right, &bottom) != 0) return;
  // Level 3 is the last, an eighth of the width and height.
  if (right == 1) {  // otherwise a rectangle texture, which has no levels
    set(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 3);
    set(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    // A negative bias favours the larger copy, for a sharper picture: the half-size one takes over
    // at about 0.54 of full size instead of 0.71.
    setReal(GL_TEXTURE_2D, kLevelBias, -0.4f);
    generate(GL_TEXTURE_2D);
  }
  SDL_GL_UnbindTexture(texture);
}

// Direct neighbours come before the corners, so their colour is preferred.
constexpr std::pair<int, int> kAround[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, -1}, {1, -1}, {-1, 1}, {1, 1}};

// Linear filtering mixes the colours of neighbouring pixels, even of clear ones. A clear pixel
// therefore takes the colour of a visible neighbour and keeps alpha 0: beside 0xff2040c0 it
// becomes 0x002040c0.
void SpreadColours(int width, int height, uint8_t* rgba) {
  auto* pixels = reinterpret_cast<uint32_t*>(rgba);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      uint32_t& pixel = pixels[static_cast<size_t>(y) * width + x];
      if (pixel >> 24) continue;
      // Stays so when no neighbour is visible.
      pixel = 0;
      for (const auto& [dx, dy] : kAround) {
        if (x + dx < 0 || x + dx >= width || y + dy < 0 || y + dy >= height) continue;
        const uint32_t other = pixels[static_cast<size_t>(y + dy) * width + x + dx];
        // Pixels filled a moment ago still have alpha 0 and are passed over, so colour spreads by
        // one pixel only.
        if (!(other >> 24)) continue;
        pixel = other & 0xffffff;
        break;
      }
    }
  }
}

}  // namespace

std::unique_ptr<Surface> Surface::Make(int width, int height, const uint8_t* rgba, Filter filter) {
  if (!renderer) return nullptr;
  SDL_Texture* texture = NewTexture(width, height);
  if (!texture) {
    LogError("no texture of {} by {} pixels: {}", width, height, SDL_GetError());
    return nullptr;
  }
  if (rgba) SDL_UpdateTexture(texture, nullptr, rgba, width * 4);
  if (filter == Filter::Small) KeepSmallerCopies(texture);
  return std::unique_ptr<Surface>(new Surface(texture));
}

Surface::Surface(SDL_Texture* made) : texture(made), session(graphics::session) {}

Surface::~Surface() {
  // A lost texture went with its renderer, and destroying it again would touch freed memory.
  if (!IsLost()) retired.push_back(texture);
}

void Surface::Update(int x, int y, int width, int height, const uint8_t* rgba) {
  if (IsLost()) return;
  const SDL_Rect place{x, y, width, height};
  SDL_UpdateTexture(texture, &place, rgba, width * 4);
}

bool Surface::IsLost() const { return session != graphics::session || !renderer; }

void Prepare(int width, int height, uint8_t* rgba) {
  if (!renderer) return;
  if (!isPremultiplied) return SpreadColours(width, height, rgba);
  const size_t count = static_cast<size_t>(width) * height;
  for (uint8_t* p = rgba; p != rgba + count * 4; p += 4) {
    const uint32_t alpha = p[3];
    if (alpha == 255) continue;
    // Adding 127 rounds to the nearest value: 201 at alpha 128 is 100.9 and becomes 101.
    for (int i = 0; i < 3; ++i) p[i] = static_cast<uint8_t>((p[i] * alpha + 127) / 255);
  }
}

void Start(SDL_Renderer* newRenderer) {
  renderer = newRenderer;
  // Surfaces made with an earlier renderer are lost from here on.
  ++session;
  ++textGeneration;
  if (!renderer) return;
  SDL_RendererInfo info;
  if (SDL_GetRendererInfo(renderer, &info) == 0 && info.max_texture_width > 0) {
    largestTexture = std::min(info.max_texture_width, info.max_texture_height);
  }
  // Not every driver takes a custom blend mode, so a texture of one pixel tries it. The answer
  // must be known before the first Prepare or Make, as both go by it.
  SDL_Texture* probe = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, 1, 1);
  isPremultiplied = probe && SDL_SetTextureBlendMode(probe, PremultipliedBlend()) == 0;
  if (probe) SDL_DestroyTexture(probe);
}

void Stop() {
  // Retired textures have to go while their renderer still exists; the emptied list also keeps a
  // later call from destroying them twice.
  FreeRetired();
  renderer = nullptr;  // which takes its textures with it
  ++session;
  ++textGeneration;
}

void FreeRetired() {
  for (SDL_Texture* texture : retired) SDL_DestroyTexture(texture);
  retired.clear();
}

SDL_Renderer* Renderer() { return renderer; }
bool IsPremultiplied() { return isPremultiplied; }
int LargestTexture() { return largestTexture; }
float Scale() { return scale; }

void SetScale(float newScale) {
  // Setting the same scale again must not cause all text to be made anew.
  if (newScale == scale) return;
  scale = newScale;
  ++textGeneration;
}

uint32_t TextGeneration() { return textGeneration; }
void RenewText() { ++textGeneration; }

}  // namespace graphics
