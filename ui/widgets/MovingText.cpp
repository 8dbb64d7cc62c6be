/*
 * Runs a queue of texts through one label that is made at the first need. ShowNext starts a
 * motion, and the end of that motion calls ShowNext again, so the chain goes on until the queue is
 * empty or HideView stops it. `moving` ensures that only one motion is under way.
 */
#include "ui/widgets/MovingText.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Label.h"

namespace {

constexpr float kStart = 500, kSlideIn = 0.3f, kRest = 2, kSpeed = 60, kBeyond = 50;

}  // namespace

REGISTER_WIDGET(MovingText);

void MovingText::AddNews(std::string_view n) {
  std::string text(n);
  // Each text goes by as a single line.
  std::ranges::replace(text, '\n', ' ');
  newsList.push_back(std::move(text));
  if (!moving) ShowNext();
}

void MovingText::HideView() {
  moving = false;
  shouldEnd = true;
  if (!label) return;
  StopTweens(label->GetObject());
  label->GetObject().SetActive(false);
}

void MovingText::ShowView() {
  shouldEnd = false;
  ShowNext();
}

std::string MovingText::Shown() const { return label && moving ? label->GetText() : std::string(); }

void MovingText::ShowNext() {
  if (newsList.empty() || moving) return;
  if (!label) {
    label = &GetObject().NewChild("label").Add<Label>();
    label->SetStyle(Theme::GetText("news"));
    label->fit = TextFit::Free;
    // With the pivot at the left edge, position.x is where the text begins.
    label->pivot = {0, 0.5f};
  }
  moving = true;
  shouldEnd = false;
  // The text goes to the back before it is shown, which makes the news go round: A, B, C becomes
  // B, C, A, and A is on its way.
  newsList.push_back(std::move(newsList.front()));
  newsList.pop_front();
  label->SetText(newsList.back());

  Object& object = label->GetObject();
  const float left = Place().left;
  object.position = {left + std::max(kStart, size.x), 0};
  object.SetActive(true);
  // The way out is the text and 50 more, so that all of it passes the left edge. A text 250 wide
  // needs 300 / 60 = 5 seconds, 7.3 with the slide and the rest.
  const float start = object.position.x, way = label->PrintedSize().x + kBeyond;
  const float seconds = kSlideIn + kRest + way / kSpeed;
  // All of it is one long motion, since short ones keep the game awake.
  const auto move = [&object, start, left](float time) {
    object.position.x = time < kSlideIn ? Mix(start, left, Eased(Ease::OutQuad, time / kSlideIn))
                                        : left - std::max(0.0f, time - kSlideIn - kRest) * kSpeed;
  };
  Animate(object, 0, seconds, seconds, move).By(Ease::Linear).Then([this] {
    // Cleared first, or ShowNext would return at once.
    moving = false;
    if (!shouldEnd) ShowNext();
  });
}
