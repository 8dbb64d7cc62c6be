// The demo's play screen: a gull walks round a rock to its target, and a pause popup answers through a callback.

#include "core/ScreenManager.h"
#include "dev/demo/DemoPopup.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Widget.h"

namespace {

// One step towards a destination. A step that would end inside the round obstacle follows its edge instead.
Vec2 StepAround(Vec2 from, Vec2 to, float step, Vec2 obstacle, float radius) {
  const Vec2 way = to - from;
  if (way.Length() <= step) return to;
  const Vec2 straight = from + way * (step / way.Length());
  if ((straight - obstacle).Length() >= radius) return straight;
  const Vec2 out = from - obstacle, along = Vec2{-out.y, out.x} * (step / out.Length());
  return from + along * (along.x * way.x + along.y * way.y < 0 ? -1.0f : 1.0f);
}

}  // namespace

class DemoPlay : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Click("OnMoveButtonTap", &DemoPlay::OnMoveButtonTap).Click("OnPauseButtonTap", &DemoPlay::OnPauseButtonTap);
  }

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override {
    constexpr float kSpeed = 240, kBerth = 40;
    m_Agent->position = StepAround(m_Agent->position, m_Target->position, kSpeed * seconds,
                                   obstacle->GetObject().position, obstacle->size.x / 2 + kBerth);
  }

 private:
  void OnMoveButtonTap() { m_Target->position.y *= -1; }

  // The popup is kept between its openings, so the handler is put on when it opens and taken off when it closes.
  void OnPauseButtonTap() {
    ScreenManager::Instance()->PopUp(
        "DemoPopup", DemoPopupData{"Are you sure to quit?", DemoPopupType::YES_NO},
        [](ScreenController& popup) { static_cast<DemoPopup&>(popup).onYesButtonTap = OnYesButtonTap; },
        [](ScreenController& popup) { static_cast<DemoPopup&>(popup).onYesButtonTap = {}; });
  }
  // A root screen comes back with all that was added to it, unless that is taken away first.
  static void OnYesButtonTap() {
    ScreenManager::Instance()->RemoveLeftBehind("DemoScreen2");
    ScreenManager::Instance()->Screen("DemoScreen1");
  }

  Bound<Object> m_Agent{"m_Agent"}, m_Target{"m_Target"};
  Bound<Widget> obstacle{"obstacle"};
};
REGISTER_LAYOUT(DemoPlay);
