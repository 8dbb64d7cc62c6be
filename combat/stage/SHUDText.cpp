/*
 * Shows short-lived numbers and words on a ring of labels. Each new text goes through Show, which
 * takes the next line, resets its entry and lays everything out. After that OnFrame ages the
 * entries, and Arrange derives size, opacity and the critical word from those ages alone.
 */
#include "combat/stage/SHUDText.h"

#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(SHUDText);

namespace {

constexpr float kWordStay = 0.2f, kCriticalSize = 1.14f;

// With a stay of 0.2 a text is opaque until 0.8 s and gone at 1.05 s.
const Curve alphaCurve{{0.6f, 1}, {0.85f, 0}};                 // after the stay
const Curve scaleCurve{{0, 0.6f}, {0.07f, 1.12f}, {0.2f, 1}};  // from the start

}  // namespace

void SHUDText::Bind(Binder&) {
  for (size_t line = 0; line < lines.size(); ++line) entries[line].label = lines[line];
}

SHUDText::SEntry& SHUDText::Show(std::string_view text, Color tint, float stayDuration) {
  // Once all lines are free, the next text starts at the lowest again. Otherwise a fourth text
  // overwrites the oldest line.
  if (std::ranges::none_of(entries, [](const SEntry& entry) { return entry.label->IsActive(); })) offsetIndex = 0;
  SEntry& entry = entries[offsetIndex];
  offsetIndex = (offsetIndex + 1) % entries.size();
  entry = {.label = entry.label, .stay = stayDuration};
  entry.label->SetText(text);
  entry.label->color = tint;
  entry.label->GetObject().SetActive(true);
  Arrange();
  return entry;
}

void SHUDText::Add(int number, Color tint, float stayDuration) { Show(std::to_string(number), tint, stayDuration); }
void SHUDText::AddMiss() { Show(Text("battle_miss"), Theme::GetColor("metal"), kWordStay); }

void SHUDText::AddCritical(int number) {
  Show(std::to_string(number), Theme::GetColor("critical"), kWordStay).isCritical = true;
  // Show arranged the line while it still counted as plain. This second pass gives it its size and
  // word at once.
  Arrange();
}

void SHUDText::Clear() {
  for (SEntry& entry : entries) entry.label->GetObject().SetActive(false);
  Arrange();
}

void SHUDText::OnFrame(float) {
  for (SEntry& entry : entries) entry.age += Clock::RealFrameTime();
  Arrange();
}

// The word of a critical blow lies just above the highest line that shows.
void SHUDText::Arrange() {
  const Object* critical = nullptr;
  for (const SEntry& entry : entries) {
    Object& line = entry.label->GetObject();
    if (entry.age - entry.stay > alphaCurve.Length()) line.SetActive(false);
    if (!line.IsActive()) continue;
    line.scale = Vec2{1, 1} * scaleCurve.At(entry.age) * (entry.isCritical ? kCriticalSize : 1);
    line.alpha = alphaCurve.At(entry.age - entry.stay);
    critWord->position.y = line.position.y;
    // Of several critical lines the most opaque sets the word's opacity.
    if (entry.isCritical && (!critical || line.alpha > critical->alpha)) critical = &line;
  }
  critWord->SetActive(critical != nullptr);
  if (critical) critWord->alpha = critical->alpha;
}
