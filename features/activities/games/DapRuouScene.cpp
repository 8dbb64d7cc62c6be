// Wine jars on shelves. Each takes one axe to smash, and one of them hides the great prize.

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ParticleView.h"
#include "features/activities/games/GameScreen.h"
#include "ui/cells/GiftCells.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/rewards/Chip.h"
#include "ui/rewards/Moment.h"
#include "ui/rewards/RewardRow.h"
#include "ui/scroll/ScrollingText.h"

namespace {

// Passed to both questions of this screen, the one about a missing axe and the one about the
// price.
constexpr float kQuestion = 290;  // the height of questions: the shelves are below the button that buys an axe
constexpr int kShelves = 3;
constexpr float kShelfWidth = 540, kShelfHeight = 168, kJarWidth = 150;

// The words around a prize depend on its type. Pieces of a hero have theirs behind the name, and
// the rest have them in front: one phrase for items, food and gold, another for whatever else
// there is.
std::string RewardText(const GiftItem& gift) {
  using enum GiftItemType;
  const std::string name = gift.type == HeroPiece ? Text("ui_manh", GiftName(gift)) : GiftName(gift);
  const std::string what = fmt::format("{} {}", Grouped(gift.number), name);
  if (gift.type == HeroPiece) return fmt::format("{} {}", what, Text("msg_mac_ket_duoi_day"));
  const bool wasDropped = gift.type == Item || gift.type == Food || gift.type == Gold;
  return fmt::format("{} {}", Text(wasDropped ? "msg_ai_danh_roi" : "msg_may_man_nhan_duoc"), what);
}

// One place on the shelves, which shows either the whole jar or its shards with what was in it.
// PlaceJars must set pressed before the jar can be tapped, since calling an empty std::function
// throws.
class DapRuouItem : public Component {
 public:
  void Bind(Binder& b) override {
    b.Handle("Smash", [this](Widget&) { pressed(); });
  }
  void Show(const GiftItem& jar) {
    const bool isIntact = JarGame::IsIntact(jar);
    buttonWine->SetActive(isIntact);
    shards->SetActive(!isIntact);
    item->GetObject().SetActive(!isIntact);
    if (!isIntact) item->SetItem(jar);
  }

  std::function<void()> pressed;
  Bound<Object> buttonWine{"buttonWine"}, shards{"shards"};
  Bound<SuKienGiftItem> item{"item"};
};

// Draws the jars from the record in GameService and sends the player's actions back there. A smash
// goes from OnClickBinhRuou to the service; its answer starts Strike, and Tell announces the prize
// once that show has ended or been skipped.
class DapRuouScene : public GameScreen {
 public:
  DapRuouScene() : GameScreen(Game::Jars, "dapruou") {}
  void Bind(Binder& b) override;

 private:
  // The narrower return type gives this class the fields of the jars, while GameScreen sees the
  // same record as a GameRecord.
  const JarGame& Record() const override { return GameService::Instance().jars; }
  void ShowTerms() override;
  void ShowGame() override;
  void PlaceJars(int count);
  void OnClickBinhRuou(int pos);
  void OnClickMuaBua();
  int Axes() const { return Record().free_turn; }
  bool HasNewAxes(int before) const;
  void OnClickLamMoi();
  void OnClickQuyTac() { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_quy_tac_dap_ruou")); }
  // The jar and the gift are taken by value, because the routine goes on after its caller has
  // returned and references could dangle.
  Routine Strike(Ref<DapRuouItem> jar, GiftItem gift);
  void Tell(const GiftItem& gift) const;

  GiftItem itemDes;  // the great prize
  std::vector<Ref<DapRuouItem>> jars;
  Bound<Object> grid{"grid"}, bua{"bua"}, splash{"splash"}, target{"target"};
  Bound<SuKienGiftItem> targetItem{"targetItem"};
  Bound<Label> labelCurrentBua{"labelCurrentBua"}, labelDes{"labelDes"};
  Bound<ScrollingText> labelHeroName{"labelHeroName"};
  Bound<PriceButton> buyBtn{"buyBtn"};
  Bound<Button> refreshBtn{"refreshBtn"};
};

void DapRuouScene::Bind(Binder& b) {
  // The base binds Skip, without which a press could not cut a show short.
  GameScreen::Bind(b);
  b.Click("OnClickMuaBua", &DapRuouScene::OnClickMuaBua);
  b.Click("OnClickLamMoi", &DapRuouScene::OnClickLamMoi).Click("OnClickQuyTac", &DapRuouScene::OnClickQuyTac);
}

// Refresh calls this even while a show runs, so the axes and the price are up to date before the
// shelves are.
void DapRuouScene::ShowTerms() {
  labelCurrentBua->SetText(Text("games_axes", Axes()));
  buyBtn->Show({GiftItemType::Gold, 0, Record().gold_next_turn});
}

void DapRuouScene::ShowGame() {
  const std::vector<GiftItem>& told = Record().collection_gifts;
  // Has to come before the loop: afterwards there are as many jars as gifts, and told[i] exists
  // for each.
  PlaceJars(static_cast<int>(told.size()));
  for (size_t i = 0; i < jars.size(); ++i) jars[i]->Show(told[i]);
  // New jars are offered once at least one is smashed. An empty list counts as all intact and
  // leaves the button disabled.
  refreshBtn->SetInteractable(!std::ranges::all_of(told, JarGame::IsIntact));

  // Kept as a copy because Tell compares the prize with it later.
  itemDes = Record().gift;
  target->SetActive(itemDes.itemId != 0);
  if (itemDes.itemId == 0) return;
  const std::string name = GiftName(itemDes);
  targetItem->SetItem(itemDes);
  labelDes->SetText(Text("ui_muc_tieu_manh", name));
  labelHeroName->SetText(fmt::format("{} {}", name, Record().desc));
}

// Where more jars stand on a shelf than it has room for, they are smaller.
void DapRuouScene::PlaceJars(int count) {
  // With the same count the objects stay, along with the references that a waiting answer or a
  // show holds to them.
  if (count == std::ssize(jars)) return;
  // Rounded up: 10 jars make 12 / 3 = 4 per shelf, a step of 135 and a scale of 135 / 150 = 0.9.
  // Up to 9 jars have a step of at least 180 and keep their full size. The minimum of 1 prevents a
  // division by zero when there are no jars.
  const int perShelf = std::max(1, (count + kShelves - 1) / kShelves);
  const float step = kShelfWidth / static_cast<float>(perShelf), scale = std::min(1.0f, step / kJarWidth);
  grid->DestroyChildren();
  jars.clear();
  for (int i = 0; i < count; ++i) {
    Object& jar = Layout::Create("DapRuouItem", *grid);
    jar.name = fmt::format("jar_{}", i);
    // Centres each jar in its share of the shelf: three per shelf stand at -180, 0 and 180.
    jar.position = {step * (static_cast<float>(i % perShelf) + 0.5f) - kShelfWidth / 2,
                    -kShelfHeight * static_cast<float>(i / perShelf)};
    jar.scale = {scale, scale};
    // The index is also the position that Smash sends, so jars must be made in the order of the
    // record's list.
    jars.emplace_back(jar.Get<DapRuouItem>())->pressed = [this, i] { OnClickBinhRuou(i); };
  }
}

void DapRuouScene::OnClickBinhRuou(int pos) {
  if (Axes() < 1) {
    // Axes are counted again when the player agrees, as some may have arrived while the question
    // stood.
    const auto buy = IfAlive(this, [this] {
      if (!HasNewAxes(0)) OnClickMuaBua();
    });
    return Confirm(Text("sukien_missing_axe"), buy, kQuestion);
  }
  const Ref<DapRuouItem> jar = jars[static_cast<size_t>(pos)];
  const auto won = [this, jar](const std::vector<GiftItem>& prizes) {
    // By the time of the answer the jar may have been replaced, or there may be no prize to show.
    if (prizes.empty() || !jar) return;
    const auto tell = [this, jar, gift = prizes[0]] {
      FlyToChips({gift}, jar->item->GetObject());
      Tell(gift);
    };
    // A skipped show can stop with the axe in mid-air, so settling hides it. The jar needs no such
    // step, because the Refresh after the show draws it from the record.
    PlayShow(
        Strike(jar, prizes[0]), [this] { bua->SetActive(false); }, tell);
  };
  GameService::Instance().Smash(pos, IfAlive(this, won));
}

Routine DapRuouScene::Strike(Ref<DapRuouItem> jar, GiftItem gift) {
  constexpr float kLifted = -55, kDown = 62;  // degrees
  // A jar's position is relative to the grid, so the grid's own is added. This fits bua and splash
  // as long as they share the grid's parent.
  const Vec2 foot = grid->position + jar->GetObject().position;
  bua->position = foot + Vec2{92, 76};
  bua->SetActive(true);
  Glide(0.35f, [this](float part) { bua->angle = kLifted * part; });
  co_await Seconds(0.4);
  Audio::Play("swipe");
  // Starts at the angle where the lift ended. The lift takes 0.35 of the 0.4 seconds, which leaves
  // the axe still for a moment.
  Glide(0.1f, [this](float part) { bua->angle = std::lerp(kLifted, kDown, part); }).By(Ease::InQuad);
  co_await Seconds(0.1);

  Audio::Play("smash");
  jar->buttonWine->SetActive(false);
  jar->shards->SetActive(true);
  splash->position = foot + Vec2{0, 70};
  for (const auto& particles : splash->Children()) particles->Get<ParticleView>()->Play();
  Shake(*grid->Parent(), {7, 5}, 0.25f);
  co_await Seconds(0.25);

  bua->SetActive(false);
  // The prize is set here by hand, since ShowGame doesn't run during a show.
  jar->item->SetItem(gift);
  jar->item->GetObject().SetActive(true);
  LandReward(jar->item->GetObject(), gift);
  co_await Seconds(0.45);
}

void DapRuouScene::Tell(const GiftItem& gift) const {
  // Type and id decide, and the number doesn't. EndShow tells the prize before it refreshes, so
  // itemDes is still the great prize that stood on the screen during the show.
  if (gift.type != itemDes.type || gift.itemId != itemDes.itemId) return ShowNoticePopup(RewardText(gift));
  Celebrate({.title = Text("events_grand_reward"),
             .gift = gift,
             .text = Text("msg_cuoi_cung_cung_tim_thay", GiftName(gift))});
}

void DapRuouScene::OnClickMuaBua() {
  const int price = buyBtn->Price().number;
  if (OffersGoldFor(price)) return;
  const auto bought = IfAlive(this, [this] {
    Audio::Play("coin");
    Burst(labelCurrentBua->GetObject());
  });
  ConfirmPrice(
      this, Text("sukien_buy_axe", price),
      [this] {
        // Read anew at each call, so that a change of the axes or the price can be noticed while
        // the question stands.
        return Price{Axes(), buyBtn->Price().number};
      },
      [bought] { GameService::Instance().BuyAxe(bought); },
      [this, axes = Axes()] {
        // axes is the count from when the question was opened. With 0 then and 1 now the player is
        // only told; otherwise the purchase starts over with the current price.
        if (!HasNewAxes(axes)) OnClickMuaBua();
      },
      kQuestion);
}

// A new day may have brought free axes while a question stood. Then the player is told, and buys nothing.
bool DapRuouScene::HasNewAxes(int before) const {
  if (Axes() <= before) return false;
  ShowNoticePopup(Text("games_axe_free_again"));
  return true;
}

void DapRuouScene::OnClickLamMoi() {
  GameService::Instance().RefreshJars(IfAlive(this, [this] {
    Audio::Play("open");
    // Each jar starts 0.04 later than the one before, so they pop up in a row.
    for (size_t i = 0; i < jars.size(); ++i) PopIn(jars[i]->GetObject(), 0.04f * static_cast<float>(i));
  }));
}

}  // namespace

REGISTER_LAYOUT(DapRuouItem);
REGISTER_LAYOUT(DapRuouScene);
