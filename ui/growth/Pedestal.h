#pragma once
// A hero or a beast on a lit pedestal, its feet on the element's place; 220 wide, 200 above it and 60 below at scale 1.
// From the second star on, a hero stands before a wheel of its stars. A tap makes it show off.
//   <Pedestal id="model" at="0,120" scale="1.5"/>

#include "engine/Signal.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class BaseCharacter;
class Image;
class UIHeroSlot;

class Pedestal : public Component {
 public:
  void Bind(Binder& b) override;

  void ShowHero(int heroId, int star = 1);
  void ShowHero(const BaseCharacter& hero);  // in the light of its quality
  void ShowBeast(int beastId, int star = 1);
  void Clear();
  void SetLight(Color color);                    // the colour of a quality, say
  void SetShadowed(bool isShadowed);             // a silhouette, for what the player doesn't have
  void Play(std::string_view animation);         // Plays it once, and then stands again.
  void Glow(Color color = {1, 0.85f, 0.4f, 1});  // Celebrates growth with a flash, rays and a cheer.

  Signal<> tapped;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  void ShowAura(int star);
  void Tap();

  Bound<UIHeroSlot> model{"figure"};
  Bound<Image> beam{"beam"}, halo{"halo"}, auraLight{"auraLight"}, auraRing{"auraRing"};
  Bound<Object> rays{"rays"}, heart{"heart"}, aura{"aura"}, auraStars{"auraStars"};
  Color tint;
  size_t taps = 0;
};
