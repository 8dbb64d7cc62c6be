// Stars gather in the shadow of a hero (RecruitSuccessData), who steps out with one more.

#include <cmath>
#include <numbers>

#include "core/ScreenController.h"
#include "core/ScreenMotion.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "features/progression/recruit/RecruitChar.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/popups/RecruitSuccessData.h"

// OnSet starts the gathering, which ends in ShowResult after a fixed time. The skip button leads
// to the same ShowResult, so both ways leave the same picture.
class UpStarSuccess : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void Gather(int stars);
  void ShowResult();

  Bound<RecruitChar> recruitChar{"recruitChar"};
  Bound<Object> DoorScene{"DoorScene"}, whitePanel{"whitePanel"}, resultPanel{"resultPanel"}, skip{"SkipReveal"};
};
REGISTER_LAYOUT(UpStarSuccess);

void UpStarSuccess::Bind(Binder& b) {
  GetRootPanel()->Add<FadeMotion>();  // it fills the window
  b.Click("Skip", &UpStarSuccess::ShowResult);
}

void UpStarSuccess::OnSet(const ScreenData& data) {
  const auto* given = data.As<RecruitSuccessData>();
  // Anything but a single BaseCharacter gives null here. The screen then hides recruitChar and
  // goes to the result without the gathering.
  const auto* hero =
      given && given->collection.size() == 1 ? dynamic_cast<BaseCharacter*>(given->collection[0].get()) : nullptr;
  recruitChar->GetObject().SetActive(hero);
  if (!hero) return ShowResult();
  recruitChar->SetData(*hero);
  Gather(hero->star);
}

// They circle inwards.
void UpStarSuccess::Gather(int stars) {
  constexpr float kTime = 1.5f, kRadius = 300;
  for (int i = 0; i < stars; ++i) {
    Object& star = Layout::Create("GatheringStar", *DoorScene);
    // The stars are spread evenly over the circle: four of them stand at 0, 90, 180 and 270
    // degrees, the first at (0, 300). With no stars the loop does not run, so nothing is divided
    // by zero.
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(stars);
    const auto place = [&star, angle](float far) { star.position = Vec2{std::sin(angle), std::cos(angle)} * far; };
    place(kRadius);
    Animate(star, kRadius, 0, kTime, place).By(Ease::InCubic);
  }
  // Each star only moves straight to the centre. The one and a half turns of their parent bend
  // that into a spiral, and both take kTime so that they end together.
  RotateTo(*DoorScene, -540, kTime).By(Ease::InQuad);
  Audio::Play("star");
  After(kTime, [this] { ShowResult(); });
}

void UpStarSuccess::ShowResult() {
  // After a skip the timer of Gather is still running and would bring the result a second time.
  // This has to come before FadeTo, or it would stop that fade too.
  CancelAll();
  DoorScene->SetActive(false);
  skip->SetActive(false);
  resultPanel->SetActive(true);
  whitePanel->alpha = 1;
  FadeTo(*whitePanel, 0, 0.4f);
  recruitChar->Reveal();
}
