#pragma once
// Widgets that show pictures: a named sprite of the theme, or one read at run time.

#include <memory>
#include <string>

#include "engine/widgets/Widget.h"

class Texture;
struct Sprite;

// A sprite by name. Without a name it shows nothing, and still catches touches if it is touchable.
class Image : public Widget {
 public:
  void SetSprite(std::string_view name, bool naturalSize = false);
  const std::string& SpriteName() const { return spriteName; }
  void SetNaturalSize();

  Vec2 fill{1, 1};  // the part that shows, from the left and from the bottom

  void Draw(Painter& painter) override;

 private:
  std::string spriteName;
  const Sprite* sprite = nullptr;
};

// Sprites of one prefix, one after the other.
class FrameAnimation : public Component {
 public:
  void Play(std::string_view prefix, float framesPerSecond, bool loop = true);
  void Stop();
  Signal<> ended;

 protected:
  void OnFrame(float seconds) override;

 private:
  std::vector<std::string> names;
  float rate = 8, time = 0;
  bool isLooping = true;
};

// A picture that is read at run time.
class Picture : public Widget {
 public:
  void SetTexture(std::shared_ptr<Texture> texture, bool naturalSize = false);
  void Show(const std::string& path, bool naturalSize = false);
  void Clear() { texture = nullptr; }
  const std::shared_ptr<Texture>& GetTexture() const { return texture; }

  Rect uv{0, 1, 1, 0};
  float corner = 0;  // rounded off by so many units; half the size makes a disc
  enum class Fit : uint8_t { Stretch, Cover, Inside } fit = Fit::Stretch;

  void Draw(Painter& painter) override;

 private:
  std::shared_ptr<Texture> texture;
};
