#pragma once
// What window, painter, pictures and text share below their headers. Only the engine's own drawing code needs it.

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>

struct Pixels;
struct SDL_Renderer;
struct SDL_Texture;

namespace graphics {

class Coverage;

// Pixels on the graphics side.
class Surface {
 public:
  // From rows of red, green, blue, alpha, or to be updated later. None without a window, or when the graphics side
  // refuses.
  static std::unique_ptr<Surface> Make(int width, int height, const uint8_t* rgba);
  // Also keeps copies, each half as large as the one before, for what is drawn far below its size and would flicker.
  static std::unique_ptr<Surface> MakeWithCopies(std::span<const Pixels> sizes);
  ~Surface();
  Surface(const Surface&) = delete;
  Surface& operator=(const Surface&) = delete;

  void Update(int x, int y, int width, int height, const uint8_t* rgba);  // already in the form of Prepare
  bool IsLost() const;                                                    // its window was closed
  void SetWhite(float u, float v);
  // The copy that suits a picture of which so many pixels, at its full size, fall on one of the window.
  const Surface& For(float pixelsOnOne) const;
  bool WasDrawnSmall() const { return wasDrawnSmall; }
  bool WasDrawnLarge() const { return wasDrawnLarge; }  // so that one of twice its size would have suited

  SDL_Texture* const texture;
  const int width, height;
  float whiteU = -1, whiteV = -1;            // where a white spot lies, so that plain fills need no other texture
  std::shared_ptr<const Coverage> coverage;  // none for pixels that change

 private:
  Surface(SDL_Texture* made, int w, int h);
  const uint32_t session;
  std::unique_ptr<Surface> smaller;
  mutable bool wasDrawnSmall = false, wasDrawnLarge = false;
};

// Brings pixels into the form that blends without dark edges: colours multiplied by alpha, or, where the driver can't
// blend those, colours spread into the clear pixels beside them.
void Prepare(int width, int height, uint8_t* rgba, bool premultiplies);
// Half as wide and high. An odd last row or column is dropped.
void Halve(int width, int height, const uint8_t* rgba, uint8_t* to);

// The window's side.
void Expect(float scale);  // a window of that scale is about to open: pictures can be made ready for it
bool WillDraw();
void Start(SDL_Renderer* renderer);  // none: nothing is drawn, text is only measured
void Stop();
void FreeRetired();  // textures that had gone while a frame still named them
SDL_Renderer* Renderer();
bool HasCard();  // otherwise the processor draws
bool IsPremultiplied();
int LargestTexture();

// Pixels a design unit. A change makes all text anew, at the new size.
float Scale();
void SetScale(float scale);
uint32_t TextGeneration();
void RenewText();

}  // namespace graphics
