// The battle team in person, in the room that a tall or a wide window leaves beside the list of heroes.

#include <algorithm>

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Watch.h"
#include "engine/widgets/Widget.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "ui/growth/Pedestal.h"

class CrewOnDeck : public Widget {
 public:
  void OnResize() override { Arrange(); }

 protected:
  void OnEnable() override {
    Watch(*this, CharacterUtil::Instance().changed, [this] { Arrange(); });
    Arrange();
  }

 private:
  // Those of the back row stand between those of the front row.
  void Arrange() {
    constexpr Vec2 kStand{230, 250};  // of one hero at scale 1
    constexpr float kLeastScale = 0.45f, kBelowFeet = 60, kRowRise = 130;
    const auto team = BaseUser::Instance().myteam.GetItemNotNull();
    const auto count = static_cast<float>(team.size());
    const bool hasTwoRows = size.y > kStand.y + kRowRise;
    const float step = hasTwoRows ? kStand.x / 2 : kStand.x;
    const float scale = std::min({size.x / (step * (count - 1) + kStand.x), size.y / kStand.y, 1.0f});
    const size_t shown = scale < kLeastScale ? 0 : team.size();
    if (GetObject().Children().size() != shown) GetObject().DestroyChildren();
    while (GetObject().Children().size() < shown) Layout::Create("Pedestal", GetObject());

    for (size_t i = 0; i < shown; ++i) {
      const bool isBehind = i % 2 == 1;
      Object& stand = *GetObject().Children()[i / 2 + (isBehind ? 0 : shown / 2)];  // the back row is drawn first
      const float rise = hasTwoRows && isBehind ? kRowRise : 0;
      stand.position = Vec2{(static_cast<float>(i) - (count - 1) / 2) * step, kBelowFeet + rise} * scale;
      stand.position.y += Place().bottom;
      stand.scale = {scale, scale};
      stand.Get<Pedestal>()->ShowHero(*team[i]);
    }
  }
};
REGISTER_WIDGET(CrewOnDeck);
