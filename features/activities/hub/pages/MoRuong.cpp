// The chests: bronze, silver and gold, each opened by a key of its own metal.

#include "engine/scene/Bound.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/activities/hub/pages/HubPage.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"
#include "ui/popups/GiftPopup.h"
#include "ui/rewards/Chest.h"
#include "ui/widgets/Countdown.h"

namespace {

// One metal: its chest, what the player has of it, and its two buttons.
class ChestData : public Component {
 public:
  // A free opening needs no key or chest in stock, so it enables the single button even at 0. It
  // also disables opening all until the free one has been used.
  void Show(const OpenCofferData::Stock& stock, bool isFree) {
    const bool canOpen = stock.Openable() > 0;
    lKey->SetText(std::to_string(stock.key.quantity));
    lChest->SetText(std::to_string(stock.coffer.quantity));
    btnOpen->SetText(Text(isFree ? "free" : "open"));
    btnOpen->SetInteractable(canOpen || isFree);
    btnOpenAll->SetInteractable(canOpen && !isFree);
    chest->Set(Chest::StateOf(false, canOpen || isFree));
    // Unlock is what shows the key, so at rest it is hidden.
    key->SetActive(false);
  }

  Bound<Chest> chest{"chest"};
  Bound<Object> key{"key"};
  Bound<Button> btnOpen{"btnOpen"}, btnOpenAll{"btnOpenAll"};

 private:
  Bound<Label> lKey{"lKey"}, lChest{"lChest"};
};
REGISTER_LAYOUT(ChestData);

// Three rows share one path: a press goes to Open, which asks the store, and the answer plays
// Unlock. Only bronze has a free opening, with a countdown to the next.
class MoRuong : public HubPage {
 public:
  void Bind(Binder& b) override {
    b.Handle("OnClickBuyScene", [](Widget&) { OpenFeature("ShopScene"); });
    for (const Coffer_type type : kTypes) {
      Row(type).btnOpen->clicked.Add(this, [this, type] { Open(type, false); });
      Row(type).btnOpenAll->clicked.Add(this, [this, type] { Open(type, true); });
    }
  }

  void OnShowItemOnScreen() override {
    // The chests are asked for once per page, when it first stands still with data read. The flag
    // is not touched before the data is there, so a later visit tries again.
    if (Hub().IsParseDataSuccess && !std::exchange(HasParseData, true)) Hub().UpdateChests();
  }

 private:
  static constexpr Coffer_type kTypes[] = {Coffer_type::bronze, Coffer_type::silver, Coffer_type::gold};

  ChestData& Row(Coffer_type type) const {
    return type == Coffer_type::bronze ? *bronze : type == Coffer_type::silver ? *silver : *gold;
  }
  static bool IsFree(Coffer_type type) {
    // Other metals stop at the first test, so the bronze timer has no say over them.
    return type == Coffer_type::bronze && Hub().cofferData.nextFreeBronze.IsOver();
  }

  void Refresh() override {
    const OpenCofferData& chests = Hub().cofferData;
    for (const Coffer_type type : kTypes) Row(type).Show(chests.Of(type), IsFree(type));
    const bool isFree = IsFree(Coffer_type::bronze);
    // The countdown runs only while the free chest is still to come.
    isFree ? lTimeCooldown->Stop() : lTimeCooldown->For(chests.nextFreeBronze.SecondsLeft());
    Say(Text(isFree ? "hub_chest_free" : chests.NotifyNumber() > 0 ? "hub_chest_ready" : "hub_chest_talk"));
  }

  void Open(Coffer_type type, bool all) {
    // Settled at the press and carried along, because the timer may have changed by the time the
    // answer arrives. Opening all never counts as free.
    const bool isFree = !all && IsFree(type);
    const auto show =
        IfShown([this, type, isFree](const std::vector<GiftItem>& gifts) { Play(Unlock(type, !isFree, gifts)); });
    isFree ? Hub().OpenFreeChest(show) : Hub().OpenChests(type, all, show);
  }

  Routine Unlock(Coffer_type type, bool withKey, std::vector<GiftItem> gifts) {
    Chest& chest = *Row(type).chest;
    Object& key = *Row(type).key;
    // Refresh may have drawn the chest as ready to open, so it is closed before the key comes.
    chest.Set(Chest::State::Closed);
    if (withKey) {
      key.SetActive(true);
      co_await Glide(0.4f, [&](float part) {
        // The key rises from (0, -130) to (0, 0) and swings out to -60 at half time, tilting up to
        // 138 degrees on its way.
        key.position = {-60 * Arc(part), -130 * (1 - Eased(Ease::OutCubic, part))};
        key.angle = 138 * part;
        key.turn = 0;
      });
      Audio::Play("equip");
      // Only now does the key turn in the lock, by half a turn; a free chest skips the key
      // altogether.
      co_await Glide(0.3f, [&](float part) { key.turn = 180 * part; });
      key.SetActive(false);
    }
    chest.Open();
    // This waits for the chest's own state, so the pace set by Hurry does not shorten it, unlike
    // the glides.
    co_await Until([&chest] { return chest.GetState() == Chest::State::Full; });
    Cheer();
    // With no step this is a mere pause, which leaves time to see the full chest before the popup
    // covers it.
    co_await Glide(0.5f);
    constexpr float kAboveTheButtons = 122;  // a finger that taps on after closing it opens no other chest
    ShowGiftPopupAt(kAboveTheButtons, gifts);
  }

  Bound<ChestData> bronze{"bronze"}, silver{"silver"}, gold{"gold"};
  Bound<Countdown> lTimeCooldown{"LMRTimeCooldown"};
  bool HasParseData = false;
};
REGISTER_LAYOUT(MoRuong);

}  // namespace
