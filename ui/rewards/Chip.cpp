/*
 * Sends coins from a place on the screen to the icons where money is counted. FlyToChips goes
 * through kMoney and starts up to seven coins for each kind among the gifts; Fly moves one coin
 * and makes the icon jump on arrival. A Chip names its icon after its kind, and ChipFor searches
 * for that name. The coins hang on the world's root, so they don't depend on the object they
 * started from.
 */
#include "ui/rewards/Chip.h"

#include "core/ScreenManager.h"
#include "engine/Random.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Image.h"

namespace {

struct Money {
  GiftItemType type;
  std::string_view name, sprite;
};
// `name` is both the type written in a layout and the end of the icon's object name, so a change
// here affects both.
constexpr Money kMoney[] = {{GiftItemType::Silver, "Silver", "cur_silver"},
                            {GiftItemType::Gold, "Coin", "cur_gold"},
                            {GiftItemType::Food, "Rice", "cur_rice"},
                            {GiftItemType::Heart, "Heart", "cur_heart"}};

class Chip : public Component {
 public:
  void Read(const Element& element) override {
    const auto money = std::ranges::find(kMoney, element.Text("type"), &Money::name);
    if (money == std::end(kMoney)) return;
    icon->SetSprite(money->sprite);
    icon->GetObject().name = fmt::format("chip{}", money->name);
  }

 private:
  Bound<Image> icon{"icon"};
};
REGISTER_LAYOUT(Chip);

// Prefers a chip on the same screen. The search of the whole window also finds the menu's chips while its bar is
// hidden.
Object* ChipFor(const Money& money, const Object& from) {
  const std::string name = fmt::format("chip{}", money.name);
  // The nearest ancestor with a layer other than 0 is taken as the screen.
  Object* screen = from.Parent();
  while (screen && !screen->layer) screen = screen->Parent();
  Object* own = screen ? screen->Find(name) : nullptr;
  return own && own->IsShown() ? own : World::Find(name);
}

// Sends one coin to its chip, on a curve by a random point beside the start.
void Fly(const Money& money, const Object& from, int turn) {
  const Vec2 start = from.WorldPoint();
  Object& coin = World::Root().NewChild("FlyingCoin");
  coin.layer = ScreenManager::kFrontLayer;
  coin.position = start;
  // Starts at no size, so a coin waiting for its turn can't be seen.
  coin.scale = {};
  coin.Add<Image>().SetSprite(money.sprite, true);

  Random& random = Random::ForShow();
  const Vec2 bend = start + Vec2{random.Range(-170.0f, 170.0f), random.Range(-150.0f, 40.0f)};
  const Ref<Object> chip = ChipFor(money, from);
  // Used without a chip, also when the chip vanishes during the flight: straight above the start,
  // 30 beyond the upper edge.
  const Vec2 above{start.x, World::Size().y / 2 + 30};
  const auto move = [=, &coin](float part) {
    // Mixing two mixes gives a curve that begins at `start`, leans towards `bend` and ends at the
    // target. The chip's place is read at each step, so the coin follows a chip that moves.
    coin.position = Mix(Mix(start, bend, part), Mix(bend, chip ? chip->WorldPoint() : above, part), part);
    // Grows quickly, to 0.6 at a part of 0.05, then shrinks slowly to 0.7 at the end.
    coin.scale = Vec2{1, 1} * std::min(part * 12, 1.1f - 0.4f * part);
  };
  Animate(coin, 0, 1, 0.6f, move)
      .By(Ease::InSine)
      .Wait(0.045f * static_cast<float>(turn))
      .InRealTime()
      .Then([=, &coin] {
        // Of seven coins the first, fourth and seventh sound.
        if (turn % 3 == 0) Audio::Play("coin", nullptr, 0.6f);
        if (chip) {
          // Coins arrive faster than the icon shrinks back, so the previous shrinking must stop
          // before the icon is enlarged again.
          StopTweens(*chip);
          chip->scale = {1.35f, 1.35f};
          ScaleTo(*chip, 1, 0.15f).InRealTime();
        }
        coin.Destroy();
      });
}

}  // namespace

std::string_view MoneySprite(GiftItemType type) {
  const auto money = std::ranges::find(kMoney, type, &Money::type);
  return money == std::end(kMoney) ? std::string_view() : money->sprite;
}

void FlyToChips(const std::vector<GiftItem>& gifts, const Object& from) {
  constexpr int kMostCoins = 7;
  for (const Money& money : kMoney) {
    const auto gift = std::ranges::find(gifts, money.type, &GiftItem::type);
    if (gift == gifts.end()) continue;
    // The first gift of a kind decides: 3 silver send 3 coins, 60 send 7, and 0 sends none.
    for (int i = 0; i < std::min(gift->number, kMostCoins); ++i) Fly(money, from, i);
  }
}
