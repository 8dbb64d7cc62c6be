/*
 * Lets each unit of a drop fall as an object of its own, and later sends it to a place or removes
 * it. The list `lying` ties objects to their drop by its address, so Collect and Remove need the
 * very DropItem that was given to DoDrop; an equal copy would match nothing.
 */
#include "combat/stage/DropLand.h"

#include "combat/rules/records/HitItem.h"
#include "engine/Random.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"

REGISTER_WIDGET(DropLand);

namespace {
constexpr const char* kTemplates[] = {"SilverDropItem", "FoodDropItem", "ManaDropItem", "HeartDropItem"};
constexpr float kSeconds = 1;  // of the fall
}  // namespace

void DropLand::DoDrop(const DropItem& drop, Vec2 feet) {
  const auto kind = static_cast<size_t>(drop.type);
  // Types without a template drop nothing. A negative one becomes huge in the cast and is caught
  // here too.
  if (kind >= std::size(kTemplates)) return;
  Random& random = Random::ForShow();
  const float edge = World::Size().x / 2 - 20;
  for (int unit = 0; unit < drop.count; ++unit) {
    Object& object = Layout::Create(kTemplates[kind], GetObject());
    object.position = feet + Vec2{0, 80};
    const float aside = random.Range(20.0f, 90.0f) * (random.Range(0, 2) ? 1 : -1);
    // The clamp keeps pieces within the window, 20 units from its sides, even when the fighter
    // stands close to one.
    MoveXTo(object, std::clamp(feet.x + aside, -edge, edge), kSeconds).By(Ease::OutCubic);
    MoveYTo(object, feet.y + random.Range(-9.0f, 9.0f), kSeconds).By(Ease::OutBounce);
    lying.push_back({&drop, &object});
  }
}

// Takes the units off the list as it returns them, so a second call for the same drop finds none.
std::vector<Ref<Object>> DropLand::Take(const DropItem& drop) {
  std::vector<Ref<Object>> units;
  std::erase_if(lying, [&](const BaseDropItem& unit) {
    if (unit.item == &drop) units.push_back(unit.object);
    return unit.item == &drop;
  });
  return units;
}

void DropLand::Collect(const DropItem& drop, Vec2 place, float seconds) {
  for (const Ref<Object>& unit : Take(drop)) {
    // A piece may still be falling, and its old tweens would pull against the flight.
    StopTweens(*unit);
    // Each piece flies in an arc of its own, and some start later, so that they don't look like one.
    const Vec2 from = unit->position,
               bow{Random::ForShow().Range(-50.0f, 50.0f), Random::ForShow().Range(50.0f, 130.0f)};
    const float wait = Random::ForShow().Range(0.0f, 0.3f);
    // A late start shortens the flight, so all arrive together: of 0.8 seconds, a wait of 0.3
    // leaves 0.5. `seconds` must therefore be above 0.3. The bow is zero at both ends and full
    // halfway.
    Animate(*unit, 0, 1, seconds - wait,
            [=](float part) { unit->position = Mix(from, place, part) + bow * (4 * part * (1 - part)); })
        .By(Ease::InOutQuad)
        .Wait(wait)
        .Then([unit] { unit->Destroy(); });
  }
}

void DropLand::Remove(const DropItem& drop) {
  for (const Ref<Object>& unit : Take(drop)) unit->Destroy();
}
