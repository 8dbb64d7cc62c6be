// Treasure cards: one or ten are dealt from the fan and turn over.

#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/activities/games/GameScreen.h"
#include "ui/cells/GiftCells.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/popups/GiftPopup.h"
#include "ui/rewards/RewardRow.h"

namespace {

// InFan has its middle worked out for ten cards and OnTable for two rows of five, so a change of
// kCards touches both.
constexpr size_t kCards = 10, kShowcased = 5;
constexpr int kFreeDraws = 5;

struct Pose {
  Vec2 place;
  float angle = 0, scale = 1;

  // A part of 0 gives this pose and 1 gives the other; half-way from scale 0.9 to 1.9 is 1.4.
  Pose Towards(const Pose& other, float part) const {
    return {place + (other.place - place) * part, std::lerp(angle, other.angle, part),
            std::lerp(scale, other.scale, part)};
  }
};
constexpr Pose kDeck = {{0, -20}, 0, 0.9f};

// The cards lean from 31.5 to -31.5 degrees in steps of 7 around the middle of 4.5. Card 0 sits at
// about (-157, -24), and card 9 mirrors it.
Pose InFan(size_t card) {
  constexpr float kRadius = 300, kRadians = 3.14159f / 180;
  const float angle = (4.5f - static_cast<float>(card)) * 7;
  return {{-kRadius * std::sin(angle * kRadians), kRadius * (std::cos(angle * kRadians) - 1) + 20}, angle, 1.25f};
}

// A single card is shown large in the middle. Otherwise card 0 goes to (-226, 88) and card 7, the
// middle of the second row, to (0, -88).
Pose OnTable(size_t card, size_t count) {
  if (count == 1) return {{}, 0, 1.9f};
  return {{(static_cast<float>(card % 5) - 2) * 113, card < 5 ? 88.0f : -88.0f}};
}

class TreasureCard : public Component {
 public:
  // Reading scale.x is enough, because Put sets both axes alike.
  Pose GetPose() const { return {GetObject().position, GetObject().angle, GetObject().scale.x}; }
  void Put(const Pose& pose) {
    GetObject().position = pose.place;
    GetObject().angle = pose.angle;
    GetObject().scale = {pose.scale, pose.scale};
  }
  void Hold(const GiftItem& prize) {
    gift->SetItem(prize);
    nameLb->SetText(GiftName(prize));
  }
  void Turn(float part) {  // 0 shows its back, 1 its face
    // The width runs 1, 0, 1 as part runs 0, 0.5, 1, so back and face change places while the leaf
    // has no width. The leaf is scaled, not the card, which leaves the pose to Put.
    leaf->scale.x = std::abs(1 - 2 * part);
    back->SetActive(part < 0.5f);
    face->SetActive(part >= 0.5f);
  }

 private:
  Bound<Object> leaf{"leaf"}, back{"back"}, face{"face"};
  Bound<SuKienGiftItem> gift{"gift"};
  Bound<Label> nameLb{"nameLb"};
};

class RutTheScene : public GameScreen {
 public:
  RutTheScene() : GameScreen(Game::Cards, "rutthe") {}
  void Bind(Binder& b) override;

 private:
  const CardGame& Record() const override { return GameService::Instance().cards; }
  void ShowTerms() override;
  void ShowGame() override;
  void Dao1Lan();
  void Dao10Lan();
  void BaoVat() { ScreenManager::Instance()->PopUp("BaoVatScene", Record().collection_gifts); }
  void Draw(bool isTen);
  Routine Deal(std::vector<GiftItem> prizes);
  void Move(TreasureCard& card, Pose to, float seconds);
  void LayOut(const std::vector<GiftItem>& prizes);

  std::vector<Ref<TreasureCard>> cards;
  Bound<Object> table{"table"};
  Bound<RewardRow> showcase{"showcase"};
  Bound<Label> labelFreeTurn{"labelFreeTurn"};
  Bound<PriceButton> onceBtn{"onceBtn"}, tenBtn{"tenBtn"};
};

void RutTheScene::Bind(Binder& b) {
  GameScreen::Bind(b);
  b.Click("Dao1Lan", &RutTheScene::Dao1Lan).Click("Dao10Lan", &RutTheScene::Dao10Lan);
  b.Click("BaoVat", &RutTheScene::BaoVat);
}

void RutTheScene::ShowTerms() {
  const int freeTurn = Record().free_turn;
  labelFreeTurn->SetText(freeTurn > 0 ? fmt::format("{} {}/{}", Text("free:"), freeTurn, kFreeDraws) : "");
  // Dao1Lan passes the number on this button to OffersGoldFor, so a free draw has to stand here as
  // 0.
  onceBtn->Show({GiftItemType::Gold, 0, freeTurn > 0 ? 0 : Record().gold_one_turn});
  tenBtn->Show({GiftItemType::Gold, 0, Record().gold_10_turn});
  SetShining(onceBtn->GetObject(), freeTurn > 0);
}

void RutTheScene::ShowGame() {
  std::vector<GiftItem> first = Record().collection_gifts;
  // Without the min, resize would pad a short list with empty gifts: 3 stay 3, and 12 become 5.
  first.resize(std::min(first.size(), kShowcased));
  showcase->Show(first);

  // Counting on from cards.size() makes a second call add nothing and leave the cards where they
  // lie.
  for (size_t i = cards.size(); i < kCards; ++i) {
    Object& card = Layout::Create("TreasureCard", *table);
    card.name = fmt::format("card_{}", i);
    cards.emplace_back(card.Get<TreasureCard>())->Put(InFan(i));
    PopIn(card, 0.03f * static_cast<float>(i));
  }
}

void RutTheScene::Dao1Lan() {
  if (!OffersGoldFor(onceBtn->Price().number)) Draw(false);
}

void RutTheScene::Dao10Lan() {
  if (!OffersGoldFor(tenBtn->Price().number)) Draw(true);
}

void RutTheScene::Draw(bool isTen) {
  // The callbacks hold copies of the prizes, since the reference ends with this call while the
  // show goes on. An empty list starts no show and leaves the cards on their backs.
  const auto won = [this](const std::vector<GiftItem>& prizes) {
    if (prizes.empty()) return;
    PlayShow(
        Deal(prizes), [this, prizes] { LayOut(prizes); }, [prizes] { ShowGiftPopup(prizes); });
  };
  // If the answer is lost, the last prizes must not pass for the new ones.
  for (const Ref<TreasureCard>& card : cards) card->Turn(0);
  GameService::Instance().DrawCards(isTen, IfAlive(this, won));
}

void RutTheScene::Move(TreasureCard& card, Pose to, float seconds) {
  // The starting pose is taken once, at the call. Read at each step, it would already contain the
  // steps before.
  Glide(seconds, [&card, from = card.GetPose(), to](float part) { card.Put(from.Towards(to, part)); });
}

// The prizes come by value because the coroutine still needs them after its first wait, when a
// caller's list may be gone.
Routine RutTheScene::Deal(std::vector<GiftItem> prizes) {
  const size_t count = std::min(prizes.size(), kCards);
  Audio::Play("swipe");
  for (const Ref<TreasureCard>& card : cards) {
    card->GetObject().SetActive(true);
    Move(*card, kDeck, 0.25f);
  }
  // Nothing awaits the glides themselves. Waiting longer than their 0.25 seconds keeps two of them
  // from pulling at one card.
  co_await Seconds(0.35);
  for (size_t i = 0; i < kCards; ++i) {
    cards[i]->GetObject().SetActive(i < count);
    if (i >= count) continue;
    Audio::Play("card");
    Move(*cards[i], OnTable(i, count), 0.25f);
    co_await Seconds(0.07);
  }
  co_await Seconds(0.35);
  for (size_t i = 0; i < count; ++i) {
    TreasureCard& card = *cards[i];
    const bool isRare = QualityColor(prizes[i]) != Color();
    // The face is still hidden here, so the prize is in place before the turn uncovers it.
    card.Hold(prizes[i]);
    Glide(0.3f, [&card](float part) { card.Turn(part); }).By(Ease::InOutSine);
    // This is half of the turn, so the burst comes just as the face appears.
    co_await Seconds(0.15);
    Burst(card.GetObject(), isRare ? QualityColor(prizes[i]) : Color{1, 0.85f, 0.4f, 1}, isRare ? 150 : 80);
    Audio::Play(isRare ? "star" : "coin");
    if (isRare) co_await Seconds(0.25);
  }
  co_await Seconds(0.7);
}

// Sets visibility, prize, pose and side of each card, so the result is the same wherever Deal
// stopped. ShowGame must have made the ten cards before.
void RutTheScene::LayOut(const std::vector<GiftItem>& prizes) {
  for (size_t i = 0; i < kCards; ++i) {
    cards[i]->GetObject().SetActive(i < prizes.size());
    if (i >= prizes.size()) continue;
    cards[i]->Hold(prizes[i]);
    cards[i]->Put(OnTable(i, prizes.size()));
    cards[i]->Turn(1);
  }
}

}  // namespace

REGISTER_LAYOUT(TreasureCard);
REGISTER_LAYOUT(RutTheScene);
