/*
 * Keeps the present level and experience in `now`, shows them as a bar with text, and works out
 * gains with the cost function given to Show. With turns added points into the level and rest they
 * lead to; Preview draws that result without touching `now`, while Gain moves `now` there in a
 * tween and sends the signals. A new preview or gain first finishes one still flowing, so it
 * starts from settled values.
 */
#include "ui/growth/ExpBar.h"

#include "core/DisplayTables.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Theme.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "ui/effects/Motion.h"

REGISTER_WIDGET(ExpBar);

void ExpBar::Read(const Element& element) {
  size = element.Pair("size");
  filled = element.Text("fill", filled);
  showsLevel = element.Flag("level", true);
  label = &GetObject().NewChild("Label").Add<Label>();
  label->SetStyle(Theme::GetText(size.y < 24 ? "small" : "number"));
  label->GetObject().SetActive(element.Flag("words", true));
  OnResize();
}

void ExpBar::OnResize() { label->size = {size.x - 16, size.y + 6}; }

void ExpBar::Show(int level, int exp, Needed neededAt) {
  // Must come first: Preview calls Skip, which would finish a gain still flowing and write its end
  // over the new values.
  StopTweens(*this);
  needed = std::move(neededAt);
  now = {level, exp};
  Preview(0);
}

ExpBar::Progress ExpBar::With(int added) const {
  Progress then{now.level, AddClamped(now.exp, added)};
  // Carries over as many levels as the points pay for. With steps of 100, 120 and 200 from level
  // 1, 90 points plus 150 make 240, then 140 at level 2, then 20 at level 3. A step of 0 marks the
  // highest level and ends the loop.
  for (int step = needed(then.level); step > 0 && then.exp >= step; step = needed(++then.level)) then.exp -= step;
  return then;
}

float ExpBar::PartOf(Progress progress) const {
  const int step = needed(progress.level);
  // The highest level has no step to divide by, and shows a full bar.
  return step > 0 ? static_cast<float>(progress.exp) / static_cast<float>(step) : 1;
}

void ExpBar::ShowText(Progress progress) {
  const int step = needed(progress.level);
  // A hero may wait for the captain with more than a level needs.
  std::string text = step > 0 ? Grouped(std::min(progress.exp, step)) + "/" + Grouped(step) : Text("ui_toi_da");
  if (preview && preview->level > now.level)
    text = fmt::format("[ffe04a]+{}[-]   {}", preview->level - now.level, text);
  label->SetText(showsLevel ? Text("ui_cap_ngan", now.level) + "   " + text : text);
}

void ExpBar::Preview(int added) {
  Skip();
  preview = added > 0 ? std::optional(With(added)) : std::nullopt;
  value = PartOf(now);
  ShowText(preview.value_or(now));
}

// Flows evenly by levels, not by points: a later level is many times as long as an early one.
void ExpBar::Gain(int added) {
  Preview(0);
  const Progress end = With(added);
  // Level and part in one number: level 3 at 50 of 100 is 3.5. A full bar counts as 0.999, since 1
  // would already read as the next level when cut to an int.
  const float from = static_cast<float>(now.level) + std::min(PartOf(now), 0.999f);
  const float to = static_cast<float>(end.level) + std::min(PartOf(end), 0.999f);
  const auto reach = [this](Progress progress) {
    const bool rises = progress.level > now.level;
    // Raises the level one at a time, so that `levelled` reports each one even when a single frame
    // passes several. The burst and the sound come once per call.
    now.exp = progress.exp;
    while (now.level < progress.level) levelled(++now.level);
    value = PartOf(now);
    ShowText(now);
    if (!rises) return;
    Burst(GetObject());
    Audio::Play("star");
  };
  flow = Animate(*this, from, to, std::clamp(to - from, 0.5f, 1.4f), [=, this](float at) {
    const int level = static_cast<int>(at);
    reach({level, static_cast<int>((at - static_cast<float>(level)) * static_cast<float>(needed(level)))});
  });
  flow.Then([=, this] {
    // The flow computes points from a rounded fraction, so the exact end is set before `gained` is
    // sent.
    reach(end);
    gained();
  });
}

void ExpBar::Skip() {
  if (flow.IsRunning()) flow.Finish();
}

void ExpBar::Draw(Painter& painter) {
  ProgressBar::Draw(painter);
  if (!preview) return;
  // The preview pulses in gold, and the bar of what there is now is drawn over it.
  ProgressBar part;
  part.size = size;
  part.back.clear();
  part.filled = "progress_gold";
  part.color.a = 0.7f + 0.25f * static_cast<float>(std::sin(Clock::Real() * 6));
  // A preview that reaches a later level fills the whole bar, as its own part belongs to that
  // other level.
  part.Set(preview->level > now.level ? 1 : PartOf(*preview));
  part.Draw(painter);
  part.filled = filled;
  part.color = color;
  part.Set(value);
  part.Draw(painter);
}
