#pragma once
// What window, painter, pictures and text share below their headers. Only the engine's own drawing code needs it.

#include <cstddef>
#include <cstdint>
#include <memory>

struct SDL_Renderer;
struct SDL_Texture;

namespace graphics {

enum class Filter { Linear, Small };  // Small: also keeps smaller copies, for pictures drawn far below their size

// Pixels on the graphics side.
class Surface {
 public:
  // From rows of red, green, blue, alpha; none without a window, or when the graphics side refuses.
  static std::unique_ptr<Surface> Make(int width, int height, const uint8_t* rgba, Filter filter);
  ~Surface();
  Surface(const Surface&) = delete;
  Surface& operator=(const Surface&) = delete;

  void Update(int x, int y, int width, int height, const uint8_t* rgba);  // already in the form of Prepare
  bool IsLost() const;  // its window was closed

  SDL_Texture* const texture;
  float whiteU = -1, whiteV = -1;  // where a white spot lies, so that plain fills need no other texture
  // Where the painter last put something with these pixels.
  int batch = -1;
  uint64_t frame = 0;

 private:
  explicit Surface(SDL_Texture* made);
  const uint32_t session;
};

// Brings pixels into the form that blends without dark edges: colours multiplied by alpha, or, where the driver can't
// blend those, colours spread into the clear pixels beside them.
void Prepare(int width, int height, uint8_t* rgba);

// The window's side.
void Start(SDL_Renderer* renderer);  // none: nothing is drawn, text is only measured
void Stop();
void FreeRetired();  // textures that had gone while a frame still named them
SDL_Renderer* Renderer();
bool IsPremultiplied();
int LargestTexture();

// Pixels a design unit. A change makes all text anew, at the new size.
float Scale();
void SetScale(float scale);
uint32_t TextGeneration();
void RenewText();

}  // namespace graphics
