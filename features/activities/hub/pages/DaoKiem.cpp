// The sea fight: the player bets on the ship of the blade or on that of the sword, and watches them.

#include "engine/Random.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ParticleView.h"
#include "features/activities/hub/pages/HubPage.h"
#include "features/activities/hub/pages/WarShip.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chip.h"
#include "ui/widgets/Countdown.h"

namespace {

constexpr const char* kWinnerKey = "ShipWinId";
constexpr float kOutcomeSeconds = 5;

// The winner of the last fight that this device has shown, or a random one before the first fight.
ShipSide LastWinner() {
  const int kept = Preferences::GetInt(kWinnerKey);
  // Anything but 1 or 2 counts as no winner. The random pick is stored at once, so that Refresh,
  // which asks once per ship, gets the same answer both times.
  if (kept != 1 && kept != 2) Preferences::SetInt(kWinnerKey, Random::ForShow().Range(1, 3));
  return static_cast<ShipSide>(Preferences::GetInt(kWinnerKey));
}

// One explosion, which is gone after its last frame.
void CannonEffect2D(Object& parent, Vec2 place, float size) {
  Object& blast = parent.NewChild("Explosion");
  blast.position = place;
  blast.angle = Random::ForShow().Range(0.0f, 360.0f);
  blast.Add<Image>().size = {size, size};
  auto& frames = blast.Add<FrameAnimation>();
  frames.Play("explosion", 16, false);
  frames.After(0.5f, [&blast] { blast.Destroy(); });
}

// The page of the sea fight. Refresh shows the resting state, a tap on a ship goes through DoGuess
// to the hub, and the answer starts RollAnim, which ends in FinishTurn. The timer named "outcome"
// ties these together: while it is pending, Refresh leaves the result panel alone.
class DaoKiem : public HubPage {
 public:
  void Bind(Binder&) override {
    for (const ShipSide side : {ShipSide::Blade, ShipSide::Sword}) Ship(side).pressed = [this, side] { DoGuess(side); };
  }

 private:
  WarShip& Ship(ShipSide side) const { return side == ShipSide::Blade ? *blade : *sword; }

  void OnDisable() override {
    HubPage::OnDisable();
    // Without this the timer and the panel of an old fight would outlive the visit to the page.
    Cancel("outcome");
    goResult->SetActive(false);
  }

  void Refresh() override {
    const KnifeAndSwordData& turns = Hub().knifeAndSwordData;
    const bool canBet = turns.HasTurn(), isOver = turns.HasMaxTurn();
    for (const ShipSide side : {ShipSide::Blade, ShipSide::Sword}) {
      // Reset gets true only for the loser of the last fight, and only while no bet can be placed.
      // If the sword won and the next turn is not ready, that is the blade; once a bet is
      // possible, both ships get false.
      Ship(side).Reset(!canBet && side != LastWinner());
      Ship(side).Offer(canBet);
    }
    ball->SetActive(false);
    Content->angle = 0;
    if (canBet && !IsWaiting("outcome")) goResult->SetActive(false);
    Say(Text(canBet ? "bc_ship_talkbegin" : isOver ? "bc_ship_talkendday" : "bc_ship_talkend"));
    lPrompt->SetText(canBet ? Text("bc_ship_beginchoose") : isOver ? Text("bc_ship_endday") : "");
    // The clock runs only between fights: it has nothing to count when a bet is possible now or
    // when the day's turns are used up.
    canBet || isOver ? lCountdown->Stop() : lCountdown->For(turns.nextTurn.SecondsLeft());
    lFights->SetText(Text("hub_fights", turns.total_fight_in_day, KnifeAndSwordData::MaxTurn()));
  }

  void DoGuess(ShipSide guess) {
    Hub().Bet(guess, [show = IfShown([this](const SeaFight& fight) { Play(RollAnim(fight)); })](const SeaFight& fight) {
      // Stored outside the IfShown wrapper and before it is called, so that the winner is kept
      // whatever becomes of the animation.
      Preferences::SetInt(kWinnerKey, static_cast<int>(fight.winner));
      show(fight);
    });
  }

  // They fire in turns, and who misses is a matter of chance: only the last shot tells the winner.
  Routine RollAnim(SeaFight fight) {
    // `fight` is a copy because the routine is suspended many times and outlives the callback that
    // handed it over. Even shots come from the blade and odd ones from the sword, three each; the
    // seventh, after the loop, is the winner's and always hits.
    constexpr int kShots = 6;
    WarShip &winner = Ship(fight.winner), &loser = &winner == &*blade ? *sword : *blade;
    for (WarShip* ship : {&winner, &loser}) ship->Offer(false);
    // The timer of an earlier fight could otherwise fire in the middle of this one.
    Cancel("outcome");
    goResult->SetActive(false);
    Ship(fight.guess).MarkChosen();
    lPrompt->SetText(Text("hub_fire"));
    Say(Text("hub_fight_talk"));
    co_await Glide(0.8f);
    for (int shot = 0; shot < kShots; ++shot) {
      const bool hits = Random::ForShow().Range(0, 3) > 0;
      co_await Fire(shot % 2 ? sword : blade, shot % 2 ? blade : sword, hits);
    }
    co_await Fire(&winner, &loser, true);
    Audio::Play("crit");
    for (const Vec2 spot : {Vec2{0, 150}, {-70, 60}, {60, 50}}) CannonEffect2D(*effects, loser.Point(spot), 190);
    loser.MakeDie();
    co_await Glide(0.9f, [&](float part) {
      loser.sunk = Eased(Ease::InOutSine, part);
      // The swing fades with 1 - part: up to 1.5 at the start, 0.75 halfway and exactly 0 at the
      // end, so the scene comes to rest level.
      Content->angle = 1.5f * (1 - part) * std::sin(part * 40);
    });
    FinishTurn(fight);
  }

  Routine Fire(Ref<WarShip> from, Ref<WarShip> at, bool hits) {
    Random& chance = Random::ForShow();
    const Vec2 muzzle = from->Point({70, 40});
    // Both points are relative to the ship under fire. A hit lands on a random spot of its body, a
    // miss at one fixed spot beside it, where the splash is played.
    const Vec2 target = at->Point(hits ? Vec2{chance.Range(-70.0f, 50.0f), chance.Range(40.0f, 150.0f)} : Vec2{120, 0});
    Audio::Play("cannon");
    CannonEffect2D(*effects, muzzle, 70);
    from->push = 12;
    ball->SetActive(true);
    co_await Glide(0.4f, [&](float part) { ball->position = Mix(muzzle, target, part) + Vec2{0, 110 * Arc(part)}; });
    ball->SetActive(false);
    Audio::Play(hits ? "hit2" : "sfx_water1");
    if (hits) {
      CannonEffect2D(*effects, target, 130);
      at->push = 22;
    } else {
      splash->GetObject().position = target;
      splash->Play();
    }
  }

  void FinishTurn(const SeaFight& fight) {
    const bool isGuessRight = fight.guess == fight.winner;
    lNotify->SetText(Text(isGuessRight ? "bc_ship_guessright" : "bc_ship_guesswrong"));
    // The gold of the fight is shown and sent flying for a wrong guess too; only the burst and the
    // cheer further down are kept for a right one.
    lGold->SetText(fmt::format("{} +{}", Text("msg_vang"), fight.gold));
    goResult->SetActive(true);
    PopIn(*goResult);
    // The next fight may be ready already. The outcome stands for a while all the same.
    const auto makeRoom = [this] {
      // If no turn is ready after the five seconds, the panel stays until a later Refresh finds
      // one.
      if (Hub().knifeAndSwordData.HasTurn()) goResult->SetActive(false);
    };
    After(kOutcomeSeconds, makeRoom, "outcome");
    FlyToChips({{.type = GiftItemType::Gold, .number = fight.gold}}, *goResult);
    Audio::Play(isGuessRight ? "levelup" : "coin");
    if (!isGuessRight) return;
    Burst(*goResult, {1, 0.85f, 0.4f, 1}, 220);
    Cheer();
  }

  Bound<WarShip> blade{"LDao"}, sword{"LKiem"};
  Bound<Object> Content{"Content"}, effects{"CanonEffect"}, ball{"ball"}, goResult{"GoResult"};
  Bound<ParticleView> splash{"splash"};
  Bound<Label> lPrompt{"lPrompt"}, lFights{"lFights"}, lNotify{"lNotify"}, lGold{"lGold"};
  Bound<Countdown> lCountdown{"lCountdown"};
};
REGISTER_LAYOUT(DaoKiem);

}  // namespace
