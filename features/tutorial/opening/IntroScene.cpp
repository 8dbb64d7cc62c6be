/*
 * Shows a row of pictures, each with a caption that types itself, and then leaves for the intro's
 * battle. Present walks through the children of Canh in their order and fades each panel in over
 * the one before. A tap doesn't steer this loop directly: it completes the caption or sets
 * isHurried, and the waits in Present notice it. The end of the loop and the skip button both
 * leave through FinishIntro.
 */
#include "features/tutorial/opening/IntroScene.h"

#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "ui/Backdrop.h"
#include "ui/UIHeroSlot.h"

namespace {

constexpr float kFade = 0.7f, kReadingTime = 2.4f, kLettersPerSecond = 34;

// A part of a panel that appears later than the rest. It slides in from `from` when the panel has shown for `delay`
// seconds.
class IntroAutoHide : public Component {
 public:
  void Read(const Element& element) override {
    delay = element.Number("delay");
    from = {element.Number("fromX"), element.Number("fromY")};
    sound = element.Text("sound");
  }

 protected:
  void OnCreate() override { GetObject().alpha = 0; }
  void OnStart() override {
    After(delay, [this] {
      // The jump by `from` and the move by its opposite cancel out, so the part ends at its place
      // in the layout. With a `from` of (-40, 0) it starts 40 to the left and slides right.
      GetObject().position += from;
      MoveBy(GetObject(), from * -1, 0.5f).By(Ease::OutBack);
      FadeTo(GetObject(), 1, 0.2f);
      if (!sound.empty()) Audio::Play(sound);
    });
  }

 private:
  float delay = 0;
  Vec2 from;
  std::string sound;
};

class IntroHero : public UIHeroSlot {
 public:
  void Read(const Element& element) override { id = static_cast<int>(element.Number("hero")); }

 protected:
  void OnStart() override { ShowHero(id, 1); }

 private:
  int id = 0;
};

// The panel's name is also the name of its backdrop, so renaming a panel in the layout changes
// which picture is asked for.
void ReadBackground(Object& panel) { panel.GetBelow<Backdrop>()->Show(panel.name); }

void PutAway(Object& panel) {
  panel.SetActive(false);
  panel.GetBelow<Backdrop>()->Show({});
  Texture::DropLarge();
}

}  // namespace

REGISTER_WIDGET(IntroAutoHide);
REGISTER_WIDGET(IntroHero);
REGISTER_LAYOUT(IntroScene);

void IntroScene::Bind(Binder& b) {
  b.Click("OnTapped", &IntroScene::OnTapped).Click("FinishIntro", &IntroScene::FinishIntro);
}

void IntroScene::OnShow() { Run(Present()); }

Routine IntroScene::Present() {
  const auto& panels = Canh->Children();
  ReadBackground(*panels.front());
  co_await Linger(1);
  Object* before = nullptr;
  for (const auto& panel : panels) {
    ReadBackground(*panel);  // the last fade would have read it, but the player may have been quicker
    panel->SetActive(true);
    panel->alpha = 0;
    Object* next = panel == panels.back() ? nullptr : panels[panel->Index() + 1].get();
    // Both pointers are captured by value, because `before` moves on while the fade may still be
    // running. When the second of three panels has faded in, the first is put away and the third
    // is read, so pictures don't pile up.
    FadeTo(*panel, 1, kFade).Then([before, next] {
      if (before) PutAway(*before);
      if (next) ReadBackground(*next);
    });
    ScaleTo(*panel, 1.08f, 8).By(Ease::Linear);
    before = panel.get();

    captionLb->SetText(Text(fmt::format("intro_panel_{}", panel->Index() + 1)));
    captionLb->Type(kLettersPerSecond);
    co_await Until([this] { return !captionLb->IsTyping(); });
    co_await Linger(kReadingTime);
  }
  FinishIntro();
}

Routine IntroScene::Linger(float seconds) {
  // Cleared at the start of each wait, so that a tap left over from earlier doesn't cut this one
  // short.
  isHurried = false;
  const double end = Clock::Game() + seconds;
  co_await Until([this, end] { return isHurried || Clock::Game() >= end; });
}

void IntroScene::OnTapped() {
  // A panel can thus take two taps: one to complete the caption, another to end the reading time.
  if (captionLb->IsTyping()) captionLb->ShowAll();
  else isHurried = true;
}

void IntroScene::FinishIntro() {
  constexpr float kLeaving = 0.5f;
  // Present goes on running after the skip button is tapped and may get here itself during the
  // last fade. The named timer shows that leaving has begun, so the screen is changed once.
  if (IsWaiting("leave")) return;
  FadeTo(*Canh, 0, kLeaving).InRealTime();
  const auto leave = [] { ScreenManager::Instance()->Screen("IntroCombatScene"); };
  AfterReal(kLeaving, leave, "leave");
}
