#pragma once
// Pictures: atlases of named sprites that the game brings along, and single pictures read at run time.

#include <cstddef>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Geometry.h"

class JsonNode;
class PackedPicture;
namespace graphics {
class Surface;
}

// Pixels on the graphics side. A file that is asked for twice is read once.
//
// To "name" a picture is to load it, ask for one of its sprites, or call Unpack. Its size is known at once. Its pixels
// are unpacked on other threads from then on, and uploaded in a frame that has time for them; until then, nothing of it
// is drawn. So the pictures of a screen are on their way as soon as it has been built. The pixels are freed when no
// open screen uses them, and the packed file stays in memory.
class Texture : public std::enable_shared_from_this<Texture> {
 public:
  // Sprites are mostly drawn at their own size, for which a small window needs only half of their pixels.
  enum class Use {
    Picture,  // always whole
    Atlas,    // halved for a small window, and not unpacked before one of its sprites is named
    Figure,   // halved for a small window, until it is drawn larger
    Scene,    // a figure that fills the screen, as a map does: halved for a small window, and never read twice
  };

  // What is named or drawn until the end of the block belongs to that screen.
  class Scope {
   public:
    explicit Scope(std::string_view screen);
    ~Scope();
    Scope(const Scope&) = delete;

   private:
    const std::string* before;
  };

  ~Texture();
  // A picture that is missing or damaged is a placeholder of the theme, with a log line. Never none.
  static std::shared_ptr<Texture> Load(const std::string& path);
  static std::shared_ptr<Texture> FromBytes(std::span<const std::byte> pngOrJpeg, std::string_view name,
                                            Use use = Use::Picture);
  static std::shared_ptr<Texture> FromPixels(int width, int height, std::span<const std::byte> rgba);
  static std::shared_ptr<Texture> Placeholder();
  // Drops the pictures that only the cache still holds.
  static void DropUnused();
  // Drops only the large ones among them, such as backgrounds.
  static void DropLarge();
  // Runs `name`. The result tells whether the pictures that it has named can be drawn by now without a long frame.
  static std::function<bool()> Follow(const std::function<void()>& name);
  // Unpacks again the pictures of that screen whose pixels were freed.
  static void Wake(std::string_view screen);
  // Returns when all pictures of that screen have been uploaded.
  static void Await(std::string_view screen);
  // Frees the pixels that no open screen uses, the oldest first, but for a few that may soon be wanted again.
  static void ReleaseUnused(const std::function<bool(const std::string& screen)>& isOpen);
  static size_t BytesHeld();   // by the pixels of all pictures
  static bool IsAnyAwaited();  // the frame on the screen lacks a picture that wasn't ready
  // Uploads some pictures that are unpacked but haven't been drawn yet. Called once a frame, after its drawing.
  static void UploadAhead();
  // Turns the bytes of a file into those of a picture, for files that are stored in a form of their own.
  using Opener = std::string (*)(std::string bytes, const std::string& path);
  static void SetOpener(Opener opener);

  int width = 0, height = 0;  // pixels
  float scale = 2;            // pixels a design unit
  bool isPlaceholder = false;
  Vec2 NaturalSize() const { return {width / scale, height / scale}; }

  // Begins to unpack the pixels, unless they are there or on their way.
  void Unpack() const;
  // Whether it can be drawn now without stalling the frame. What consists of several pictures asks this, and waits.
  bool IsReady() const;

  const graphics::Surface* OnGraphicsSide() const;  // the painter's side; none until it is ready
  void SetWhite(Vec2 uv);                           // where a plain white spot lies: fills then need no other texture

 private:
  friend class Sprites;
  struct Form;
  struct Unpacking;
  Texture() = default;
  static std::shared_ptr<Texture> Make(PackedPicture packed, Use use);
  static std::shared_ptr<Texture> LoadAtlas(const std::string& path, float scale);
  Form WantedForm() const;
  void NoteUse() const;
  void Upload() const;
  bool IsUnpacking() const;
  bool IsOnItsWay() const;  // to the graphics side
  bool BelongsTo(std::string_view screen) const;
  bool IsOnlyCached() const;
  size_t Bytes() const;

  std::shared_ptr<const PackedPicture> packed;  // to unpack it again for another window
  std::string cachedAs;                         // its path, if it came through Load
  std::string wholePath;  // of an atlas whose half is what `packed` holds: read only for a large window
  Use use = Use::Picture;
  Vec2 white{-1, -1};
  mutable bool needsCopies = false, needsAllPixels = false;
  mutable std::shared_ptr<Unpacking> unpacking;  // the latest; its pixels have gone to the surface, or will
  mutable std::unique_ptr<graphics::Surface> surface;
  mutable int64_t lastUse = -1;                     // the frame in which it was last named or drawn
  mutable std::vector<const std::string*> screens;  // to which it belongs, the latest last
};

// A part of a texture, with the borders that keep their size when it is stretched. Sprites live as long as the game.
struct Sprite {
  std::string name;
  std::shared_ptr<Texture> texture;
  float u0 = 0, v0 = 0, u1 = 1, v1 = 1;            // v from the top
  float left = 0, top = 0, right = 0, bottom = 0;  // borders in design units
  Vec2 size;                                       // natural size in design units
  Rect inset;                                      // what outline and shadow take on each side
  bool IsSliced() const { return left + top + right + bottom > 0; }
  // What is left for a text or an icon when the sprite is drawn in that place.
  Rect Inside(const Rect& place) const {
    return {place.left + inset.left, place.bottom + inset.bottom, place.right - inset.right, place.top - inset.top};
  }
};

// Named sprites of all loaded atlases.
class Sprites {
 public:
  static bool LoadAtlas(
      const std::string& jsonPath);  // the .png beside it; a later atlas replaces names of an earlier one
  static const Sprite* Find(std::string_view name);                // none for an unknown name
  static const Sprite& Get(std::string_view name);                 // to draw; the placeholder for an unknown name
  static std::vector<std::string> Names(std::string_view prefix);  // sorted
  static void Clear();
  // The sprites of an atlas of its own, as a puppet brings one along.
  static std::vector<Sprite> ReadAtlas(const JsonNode& atlas, const std::shared_ptr<Texture>& texture);
};
