// The dice board: the captain walks round a ring of prizes, and after each lap the board turns over.

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/activities/hub/pages/Cells.h"
#include "features/activities/hub/pages/HubPage.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "resources/TextureManager.h"
#include "ui/DHelper.h"
#include "ui/cells/GiftCells.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chip.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"

namespace {

using Cell = LuckydiceData::Cell;

// Clockwise from the upper left corner: six cells above and below, and five more on each side.
Vec2 PlaceOf(int cell) {
  constexpr int kHalfRing = LuckydiceData::kMostCells / 2, kAcross = 5;
  constexpr float kStep = 93;
  // The second half of the ring is the first one mirrored through the centre, so only the upper
  // row and the right side are worked out. Cell 0 is at (-232.5, 279), which puts cell kHalfRing
  // at (232.5, -279), the lower right corner.
  if (cell >= kHalfRing) return PlaceOf(cell - kHalfRing) * -1;
  const int right = std::min(cell, kAcross);
  // Up to cell 5 only x grows; after that x stays and y falls. Cell 7 has right = 5 and y = 3 - 2
  // = 1, which gives (232.5, 93).
  return Vec2{static_cast<float>(right) - 2.5f, static_cast<float>(3 - (cell - right))} * kStep;
}

std::string GetGiftName(const GiftItem& gift) { return DataManager::Instance().GetGiftInfo(gift).name; }

// A text that names the bonus of a round, if it has one.
std::string WithBonus(const char* key, const std::optional<GiftItem>& bonus) {
  return bonus ? Text(key, GetGiftName(*bonus), Grouped(bonus->number)) : Text("hub_dice_no_bonus");
}

// One cell of the ring, with its picture, its count and the text of its tooltip. The same cells
// are filled again for the next round, so FillCellData has to set everything that an earlier kind
// may have left behind.
class BoardBaseItem : public Component {
 public:
  void Bind(Binder& b) override { b.Click("OnClickCell", &BoardBaseItem::OnClickCell); }

  void FillCellData(const LuckydiceData& board, int round, int cell) {
    const Cell kind = board.KindAt(round, cell);
    const GiftItem& gift = board.GiftAt(round, cell);
    countLb->SetText(kind == Cell::Prize ? CountText(gift.number) : "");
    // Reset before the kind is looked at, since the cell may have held another prize in the round
    // before.
    icon->quality = Theme::GetColor("gold");
    icon->isPiece = false;
    if (kind == Cell::Prize) {
      icon->SetData(gift);
      const auto info = DataManager::Instance().GetGiftInfo(gift);
      about = {{}, info.name, info.desc};
    } else if (kind == Cell::Start) {
      TextureManager::Instance().ShowGlobalImg(*icon, "begin");
      about = {{}, Text("harbor_dice_start"), WithBonus("harbor_dice_done_more", board.GetBonusData(round))};
    } else if (kind == Cell::TripleNext) {
      TextureManager::Instance().ShowGlobalImg(*icon, "x3thuong");
      about = {{}, Text("harbor_dice_x3"), Text("harbor_dice_x3_later")};
    } else {
      icon->Show(Files::Asset("resources/themluot.png"));
      about = {{}, Text("harbor_dice_more"), Text("harbor_dice_one_more")};
    }
    // Read last, because each branch above gives the icon another picture and replaces `about` as
    // a whole.
    about.texture = icon->GetTexture();
  }

 private:
  void OnClickCell() { GiftItemDetailTooltip::DefaultTooltip(GetObject()).Show(about, GetObject()); }

  Bound<RecruitGiftItem> icon{"icon"};
  Bound<Label> countLb{"countLb"};
  SimpleTextTooltipData about;
};
REGISTER_LAYOUT(BoardBaseItem);

// The page of the dice board. Refresh draws the resting state from the hub's data, while Walk
// plays a throw from the board that came with it. current_index runs on through all laps; its
// remainder by nCellData is the cell on the ring.
class DoThan : public HubPage {
 public:
  void Bind(Binder& b) override {
    b.Click("OnRoll", &DoThan::OnRoll);
    b.Handle("OnOpenRule", [](Widget&) { ScreenManager::Instance()->PopUp("QuyTacScene", Text("harbor_dice_rule")); });
  }

 private:
  std::string WhyLocked() const override {
    constexpr auto kBooth = KyNgoEnterEnum::DoThan;
    // The level is checked first, so a player below it reads which level is needed and not that
    // data is missing. An empty text means that the page is open.
    if (!BaseKyNgo::IsOpen(kBooth)) return Text("bc_lock_dice", BaseKyNgo::LevelToOpen(kBooth));
    return Hub().luckydiceData.IsPlayable() ? "" : Text("error_download_data");
  }

  void Refresh() override {
    const LuckydiceData& board = Hub().luckydiceData;
    const bool canPlay = board.CanPlayMoreTurn(), isFree = board.free_turn > 0;
    UpdateContent(board, board.RoundAt(board.current_index));
    // The board may have been left partly turned by a lap change, and the die away from its
    // resting place; both are put back here.
    Turn(0);
    SetCharPos(board.current_index % board.nCellData);
    transDice->position = {};
    lTurnCount->SetText(fmt::format("x {}", board.free_turn));
    tripled->SetActive(board.x3_next_dice);
    // All rounds are done: no prize, no rolls, and a button that only says so.
    finishedLb->SetActive(!canPlay);
    // This has to follow UpdateContent, which shows the bonus again whenever the round has one.
    if (!canPlay) goBonusGift->SetActive(false);
    roundLb->GetObject().SetActive(canPlay);
    turns->SetActive(canPlay);
    btnRoll->SetStyle(canPlay ? "green" : "grey");
    // "Buy" appears only when a roll is possible but none is free. OnRoll takes the same decision
    // when the button is pressed.
    btnRoll->SetText(Text(isFree || !canPlay ? "hub_dice_roll" : "hub_dice_buy"));
    SetShining(btnRoll->GetObject(), isFree && canPlay);
    Say(Text(!canPlay ? "bc_dice_endturn" : isFree ? "hub_dice_talk" : "hub_dice_spent"));
  }

  void UpdateContent(const LuckydiceData& board, int round) {
    // FillCells creates cells that are still lacking and hides those beyond nCellData.
    FillCells(*trRound, static_cast<size_t>(board.nCellData), "BoardBaseItem", [&](Object& cell, size_t i) {
      cell.position = PlaceOf(static_cast<int>(i));
      cell.Get<BoardBaseItem>()->FillCellData(board, round, static_cast<int>(i));
    });
    roundLb->SetText(Text("hub_dice_round", round + 1, board.collection_gifts.size()));
    const std::optional<GiftItem> bonus = board.GetBonusData(round);
    goBonusGift->SetActive(bonus.has_value());
    if (!bonus) return;
    bonusGift->SetItem(*bonus);
    bonusLb->SetText(fmt::format("{} x{}", GetGiftName(*bonus), Grouped(bonus->number)));
  }

  void SetCharPos(int cell) {
    transChar->position = PlaceOf(cell);
    figure->position = {};
    // It looks along its row, and from the sides into the board.
    const Vec2 place = transChar->position, ahead = PlaceOf((cell + 1) % LuckydiceData::kMostCells) - place;
    // Along the rows the sign of the step decides. On the sides ahead.x is 0, so the sign of
    // -place.x is taken: -1 on the right side, 1 on the left. The height goes back to 1 as well,
    // which ends any squash from Hop.
    figure->scale = {std::copysign(1.0f, ahead.x != 0 ? ahead.x : -place.x), 1};
  }

  void Turn(float degrees) {
    for (const auto& cell : trRound->Children()) cell->turn = degrees;
    goBonusGift->turn = degrees;
  }

  // That the rounds are over is checked first, so that nobody buys a roll that can't be used.
  void OnRoll() {
    const LuckydiceData& board = Hub().luckydiceData;
    if (!board.CanPlayMoreTurn()) return ShowAlertPopup("", Text("bc_dice_endturn"));
    if (board.free_turn < 1) return AskBuyMoreTurn(board);
    Hub().Roll(IfShown([this](const DiceThrow& thrown) { Play(Walk(thrown)); }));
  }

  void AskBuyMoreTurn(const LuckydiceData& board) {
    const int price = board.GoldBuyNextTurn();
    // The daily limit comes before the coins, so a player who can buy no more is not told to find
    // gold first.
    if (!board.CanBuyMoreTurn()) return ShowAlertPopup("", Text("bc_dice_maxbuy"));
    if (BaseUser::Instance().coin < price) return ShowAlertPopup("", Text("bc_dice_failbuyturn"));
    const auto bought = IfShown([this] {
      Audio::Play("coin");
      Burst(lTurnCount->GetObject());
    });
    const auto present = [] {
      // Read anew on each call, as the free rolls and the price can change while the question is
      // open.
      const LuckydiceData& now = Hub().luckydiceData;
      return Price{now.free_turn, now.GoldBuyNextTurn()};
    };
    ConfirmPrice(
        this, Text("bc_dice_askbuyturn", price), present, [bought] { Hub().BuyRoll(bought); },
        [this] {
          const LuckydiceData& now = Hub().luckydiceData;
          // Works on the present data instead of the captured board: if there is a free roll by
          // now, the player is told so, otherwise the question comes again with the current price.
          now.free_turn > 0 ? ShowNoticePopup(Text("hub_dice_free_again")) : AskBuyMoreTurn(now);
        });
  }

  Routine Walk(DiceThrow thrown) {
    const LuckydiceData& board = thrown.board;
    // The target is counted without wrapping at the end of a lap. With 22 cells, a start at 20 and
    // 4 steps, it is 24: the token hops to cells 21, 0, 1 and 2, and ResetAll runs at position 22,
    // before the last two hops.
    const int target = board.current_index + thrown.steps;
    controlsEnabled(false);
    // The board in `thrown` is from before the move, so the roll being played is taken off here; a
    // count of zero stays zero.
    lTurnCount->SetText(fmt::format("x {}", std::max(0, board.free_turn - 1)));
    co_await Tumble(thrown.steps);
    for (int position = board.current_index + 1; position <= target; ++position) {
      co_await Hop(position % board.nCellData);
      if (position % board.nCellData == 0) co_await ResetAll(board, position);
    }
    Land(board, target);
    co_await Glide(0.6f);
  }

  // The die bounces over the felt, lower and slower each time, and comes to rest on what the server has thrown.
  Routine Tumble(int value) {
    constexpr int kBounces = 5;
    const std::vector<std::string> frames = Sprites::Names("Dice");
    for (int bounce = 0; bounce < kBounces; ++bounce) {
      // `left` falls from 0.8 to 0 over the five bounces. The first goes to (104, 32) in 0.52
      // seconds, the second to the other side at x = -78, and the last ends at the origin in 0.2
      // seconds, which is where Refresh puts the die too.
      const float left = static_cast<float>(kBounces - bounce - 1) / kBounces;
      const Vec2 from = transDice->position, to = {(bounce % 2 ? -130 : 130) * left, 40 * left};
      if (bounce % 2 == 0) Audio::Play("dice");
      co_await Glide(0.2f + 0.4f * left, [&](float part) {
        transDice->position = Mix(from, to, part) + Vec2{0, (20 + 170 * left) * Arc(part)};
        // Seven pictures go by per bounce. Counting on from the bounce number keeps the spin from
        // starting over each time.
        const auto frame = static_cast<size_t>(7 * (static_cast<float>(bounce) + part));
        diceSprite->SetSprite(frames[frame % frames.size()]);
      });
    }
    diceSprite->SetSprite(fmt::format("face{}_large", value <= 6 ? value : 1));
    Audio::Play("star");
    Burst(*transDice);
    co_await Glide(0.5f);
  }

  Routine Hop(int cell) {
    const Vec2 from = transChar->position;
    co_await Glide(0.24f, [&](float part) {
      // The way along the board moves transChar, while the jump lifts only the figure inside it.
      // SetCharPos then clears the lift and sets the exact place.
      transChar->position = Mix(from, PlaceOf(cell), part);
      figure->position.y = 36 * Arc(part);
    });
    SetCharPos(cell);
    Audio::Play("select");
    co_await Glide(0.14f, [this](float part) { figure->scale.y = 1 - 0.14f * Arc(part); });
  }

  // The token has reached the start: the round that it leaves pays its bonus, and the next one comes up.
  Routine ResetAll(const LuckydiceData& board, int position) {
    // `position` is already the first cell of the next lap, so the finished round is found one
    // step back: 22 belongs to the new round, 21 to the old one.
    const std::optional<GiftItem> bonus = board.GetBonusData(board.RoundAt(position - 1));
    ShowNoticePopup(WithBonus("bc_dice_finishround", bonus));
    if (bonus) FlyToChips(std::vector<GiftItem>(1, *bonus), *goBonusGift);
    Audio::Play("levelup");
    Burst(*goBonusGift, {1, 0.85f, 0.4f, 1}, 240);
    Cheer();
    co_await Glide(0.8f);
    // The cells are swapped at 90 degrees, when the board is edge-on and the change can't be seen.
    // The first half speeds up (22.5 degrees at its midpoint), and the second runs from 90 back to
    // 0 and slows down.
    co_await Glide(0.6f, [this](float part) { Turn(90 * part * part); });
    UpdateContent(board, board.RoundAt(position));
    co_await Glide(0.6f, [this](float part) { Turn(90 * (1 - Eased(Ease::OutQuad, part))); });
  }

  void Land(const LuckydiceData& board, int position) {
    const int round = board.RoundAt(position), cell = position % board.nCellData;
    const Cell kind = board.KindAt(round, cell);
    // Nothing to pay here: a walk that ends on the start has already been through ResetAll, which
    // gave the bonus of the round.
    if (kind == Cell::Start) return;
    Audio::Play("claim");
    Burst(*transChar);
    if (kind != Cell::Prize)
      return ShowNoticePopup(Text(kind == Cell::TripleNext ? "bc_dice_x3" : "bc_dice_addoneturn"));
    GiftItem prize = board.GiftAt(round, cell);
    // The flag is the one from before this throw, so it triples the prize reached now: 200 becomes
    // 600. Landing on a TripleNext cell only shows a notice, as that branch has returned above.
    if (board.x3_next_dice) prize.number = TimesClamped(prize.number, 3);
    ShowNoticePopup(Text("bc_dice_finishrun", GiftName(prize), Grouped(prize.number)));
    FlyToChips({prize}, *transChar);
  }

  Bound<Object> trRound{"trRound"}, transChar{"transChar"}, figure{"figure"}, transDice{"transDice"};
  Bound<Object> goBonusGift{"goBonusGift"}, tripled{"tripled"}, turns{"turns"}, finishedLb{"finishedLb"};
  Bound<Image> diceSprite{"diceSprite"};
  Bound<SuKienGiftItem> bonusGift{"bonusGift"};
  Bound<Label> bonusLb{"bonusLb"}, roundLb{"roundLb"}, lTurnCount{"LTurnCount"};
  Bound<Button> btnRoll{"BtnPlay"};
};
REGISTER_LAYOUT(DoThan);

}  // namespace
