// The chess board: a knight hops from prize to prize and stops on the one that was won; for ten, ten pawns fly.

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/Random.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/activities/games/GameScreen.h"
#include "features/events/shop/KyCuocDoiThuongScene.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "ui/cells/GiftCells.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/offers/Points.h"
#include "ui/popups/GiftPopup.h"

namespace {

// The knight makes this many random hops and then one more, onto its prize.
constexpr int kCells = 16, kPawns = 10, kLeastHops = 4;
constexpr int kNoCell = -1;  // the middle of the board
constexpr float kCellSide = 112, kHopSeconds = 0.3f;

// The cells go round the board, clockwise from its upper left corner.
Vec2 PlaceOf(int cell) {
  // The first corner is repeated at the end, so that the last side, cells 12 to 15, also has a
  // corner to run to. Cell 5 lies a quarter of the way from (2, 2) to (2, -2), at (2, 1), which is
  // (224, 112) after scaling.
  constexpr Vec2 kCorners[] = {{-2, 2}, {2, 2}, {2, -2}, {-2, -2}, {-2, 2}};
  if (cell == kNoCell) return {};
  const Vec2 from = kCorners[cell / 4], to = kCorners[cell / 4 + 1];
  return (from + (to - from) * (static_cast<float>(cell % 4) / 4)) * kCellSide;
}

// Pieces stand at the edge of a cell, so that its prize can still be seen.
Vec2 KnightOn(int cell) { return cell == kNoCell ? Vec2{} : PlaceOf(cell) + Vec2{-34, 34}; }
// Full size in the middle of the board, half size on a cell.
float KnightScale(int cell) { return cell == kNoCell ? 1 : 0.5f; }
// Two rows of five around the middle: pawn 0 stands at (-108, 34) and pawn 7 at (0, -34).
Vec2 PawnAtHome(int pawn) { return {static_cast<float>(pawn % 5 - 2) * 54, pawn < 5 ? 34.0f : -34.0f}; }

class KyCuocReward : public Component {
 public:
  Bound<SuKienGiftItem> giftItem{"giftItem"};
  Bound<Object> light{"light"};
};

// A tap on either play button ends in `Solve`, which turns the prizes of the answer into cell
// numbers. `HopTo` or `FlyTo` then plays the way there, and `Rest` alone decides where the pieces
// finally stand, so a skipped show ends like a full one. Cells and pawns are made once and used
// again for each record.
class KyCuocScene : public GameScreen {
 public:
  KyCuocScene() : GameScreen(Game::Chess, "kycuoc") {}
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  const ChessGame& Record() const override { return GameService::Instance().chess; }
  void ShowTerms() override;
  void ShowGame() override;
  // The price is the one that the button shows, so a free turn passes the check for gold with 0.
  void PhaGiai() { Solve(false, onceBtn->Price().number); }
  void PhaGiai10() { Solve(true, tenBtn->Price().number); }
  void Doi();
  void QuyTac() { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_quy_tac_ky_cuoc")); }

  void Solve(bool isTen, int price);
  std::vector<int> CellsOf(const std::vector<GiftItem>& prizes) const;
  Routine HopTo(int target);
  Routine Hop(int cell);
  Routine FlyTo(std::vector<int> targets);
  Vec2 PawnOn(const std::vector<int>& targets, int pawn) const;
  void Rest(bool isTen, const std::vector<int>& targets);
  void Light(const std::vector<int>& lit);

  std::vector<GiftItem> giftList;  // The gifts on the board.
  // A cell's place in this list, its index on the board and the index of its gift in `giftList`
  // must be the same number.
  std::vector<Ref<KyCuocReward>> cells;
  // Where the knight last landed, and so where its next hop begins.
  int currentPos = kNoCell;
  Bound<Object> board{"board"}, singlePiece{"singlePiece"}, tenPieceGrid{"tenPieceGrid"};
  Bound<PointsChip> scoreLabel{"scoreLabel"};
  Bound<Label> freeLabel{"freeLabel"};
  Bound<PriceButton> onceBtn{"onceBtn"}, tenBtn{"tenBtn"};
};

void KyCuocScene::Bind(Binder& b) {
  GameScreen::Bind(b);
  b.Click("PhaGiai", &KyCuocScene::PhaGiai).Click("PhaGiai10", &KyCuocScene::PhaGiai10);
  b.Click("Doi", &KyCuocScene::Doi).Click("QuyTac", &KyCuocScene::QuyTac);
}

// The board may have other prizes by now, or another player.
void KyCuocScene::OnSet(const ScreenData& data) {
  GameScreen::OnSet(data);
  // An earlier play for ten may have left the knight hidden and the pawns on show.
  singlePiece->SetActive(true);
  tenPieceGrid->SetActive(false);
  Rest(false, {kNoCell});
}

void KyCuocScene::ShowTerms() {
  const int freeTurn = Record().free_turn;
  scoreLabel->Show(Record().total_point);
  freeLabel->SetText(fmt::format("{} {}/{}", Text("free:"), freeTurn, Record().num_free));
  onceBtn->Show({GiftItemType::Gold, 0, freeTurn > 0 ? 0 : Record().gold_one_turn});
  tenBtn->Show({GiftItemType::Gold, 0, Record().gold_10_turn});
  SetShining(onceBtn->GetObject(), freeTurn > 0);
}

void KyCuocScene::ShowGame() {
  // This runs after each change of the record, so only what is still missing is created. Each cell
  // takes its number from the count before it is added.
  while (std::ssize(cells) < kCells) {
    Object& cell = Layout::Create("KyCuocReward", *board);
    cell.name = fmt::format("cell_{}", cells.size());
    cell.position = PlaceOf(static_cast<int>(cells.size()));
    cells.emplace_back(cell.Get<KyCuocReward>());
  }
  while (std::ssize(tenPieceGrid->Children()) < kPawns) Layout::Create("ChessPawn", *tenPieceGrid);
  giftList = Record().collection_gifts;
  // Gifts beyond the 16 cells are dropped. With fewer gifts, the remaining cells stay but show
  // none.
  giftList.resize(std::min(giftList.size(), cells.size()));
  for (size_t i = 0; i < cells.size(); ++i) {
    cells[i]->giftItem->GetObject().SetActive(i < giftList.size());
    if (i < giftList.size()) cells[i]->giftItem->SetItem(giftList[i]);
  }
}

void KyCuocScene::Doi() {
  const JsonNode data = {{"point", Record().total_point}, {"type_condition", KyCuocDoiThuongScene::kChess}};
  ScreenManager::Instance()->AddScreen(
      "KyCuocDoiThuongScene", data, {}, InSession([](ScreenController& exchange) {
        // The points are set first, so the label is right at once and doesn't wait for the record
        // to be loaded anew.
        GameService::Instance().SetChessPoints(static_cast<KyCuocDoiThuongScene&>(exchange).currentPoint);
        GameService::Instance().outdated();  // the answer to an exchange may have been lost
      }));
}

void KyCuocScene::Solve(bool isTen, int price) {
  if (InventoryUtil::Instance().isMaxBag()) return ShowAlertPopup("", Text("msg_tui_do_day"));
  if (BaseUser::Instance().coin < price) return ShowAlertPopup("", Text("msg_ban_ko_du_vang"));
  const auto won = [this, isTen](const std::vector<GiftItem>& prizes) {
    // Without a prize there is no cell to go to, and the lines below read the first target.
    if (prizes.empty()) return;
    const std::vector<int> targets = CellsOf(prizes);
    singlePiece->SetActive(!isTen);
    tenPieceGrid->SetActive(isTen);
    // The targets are copied, since the show may end long after this answer has been handled.
    const auto settle = [=, this] { Rest(isTen, targets); };
    PlayShow(isTen ? FlyTo(targets) : HopTo(targets[0]), settle, [prizes] { ShowGiftPopup(prizes); });
  };
  // An answer that comes after the screen is gone must not touch its pieces.
  GameService::Instance().Solve(isTen, IfAlive(this, won));
}

// Of two cells with the same thing, the one with the amount that was won is meant.
std::vector<int> KyCuocScene::CellsOf(const std::vector<GiftItem>& prizes) const {
  std::vector<int> targets;
  for (const GiftItem& prize : prizes) {
    // If a thing lies 1-fold on cell 3 and 5-fold on cell 9, a prize of 5 leads to cell 9. A prize
    // of 2 matches neither amount and leads to cell 3, the first of its kind.
    const auto isKind = [&](const GiftItem& gift) { return gift.type == prize.type && gift.itemId == prize.itemId; };
    auto cell = std::ranges::find_if(giftList,
                                     [&](const GiftItem& gift) { return isKind(gift) && gift.number == prize.number; });
    if (cell == giftList.end()) cell = std::ranges::find_if(giftList, isKind);
    // A prize that the board doesn't show sends the knight to the middle or leaves its pawn at
    // home.
    targets.push_back(cell == giftList.end() ? kNoCell : static_cast<int>(cell - giftList.begin()));
  }
  // `FlyTo` takes one pawn for each target, and there are only ten.
  targets.resize(std::min<size_t>(targets.size(), kPawns));
  return targets;
}

void KyCuocScene::Light(const std::vector<int>& lit) {
  for (const Ref<KyCuocReward>& cell : cells) {
    // An empty list puts out all the lights, and `kNoCell` matches no cell.
    cell->light->SetActive(std::ranges::count(lit, cell->GetObject().Index()) > 0);
  }
}

Routine KyCuocScene::HopTo(int target) {
  for (int hop = 0; hop < kLeastHops; ++hop) {
    // Starting from the current cell makes the search run at least once. No hop stays in place,
    // and none touches the target before the last one, which would give the prize away.
    int cell = currentPos;
    while (cell == currentPos || cell == target) cell = Random::ForShow().Range(0, kCells);
    co_await Hop(cell);
  }
  co_await Seconds(0.2);
  co_await Hop(target);
  // `kNoCell` is no valid index, so the burst is left out in the middle of the board.
  if (target != kNoCell) Burst(cells[static_cast<size_t>(target)]->GetObject());
  Audio::Play("star");
  co_await Seconds(0.6);
}

Routine KyCuocScene::Hop(int cell) {
  // The start is captured by value, because `currentPos` changes once the hop is over.
  Glide(kHopSeconds, [this, from = currentPos, cell](float part) {
    // The added term is 0 at both ends and 0.25 halfway, so the knight seems to come nearer as it
    // jumps: between two cells it grows from 0.5 to 0.75 and shrinks back.
    const float scale = std::lerp(KnightScale(from), KnightScale(cell), part) + part * (1 - part);
    singlePiece->position = OnArc(KnightOn(from), KnightOn(cell), 90, part);
    singlePiece->scale = {scale, scale};
  }).By(Ease::Linear);
  // The motion runs beside this routine, which therefore waits just as long before it counts the
  // cell as reached.
  co_await Seconds(kHopSeconds);
  currentPos = cell;
  Light({cell});
  Audio::Play("knock");
}

// Pawns that share a cell stand side by side on its upper edge.
Vec2 KyCuocScene::PawnOn(const std::vector<int>& targets, int pawn) const {
  if (pawn >= std::ssize(targets) || targets[static_cast<size_t>(pawn)] == kNoCell) return PawnAtHome(pawn);
  const int cell = targets[static_cast<size_t>(pawn)];
  // Counts the pawns before this one that have the same cell, which gives its place in the row.
  const auto before = static_cast<float>(std::count(targets.begin(), targets.begin() + pawn, cell));
  // Two pawns stand 26 apart, at -38 and -12. Ten have to share 90, so they stand 9 apart and the
  // last is at 43, still within the cell's half side of 56.
  const float step = std::min(26.0f, 90 / static_cast<float>(std::ranges::count(targets, cell)));
  return PlaceOf(cell) + Vec2{-38 + before * step, 40};
}

Routine KyCuocScene::FlyTo(std::vector<int> targets) {
  // Sends all pawns home and puts out the lights. The empty list is allowed only for ten, as
  // `Rest` otherwise reads the first target.
  Rest(true, {});
  co_await Seconds(0.3);
  std::vector<int> reached;
  for (int i = 0; i < std::ssize(targets); ++i) {
    Object& pawn = *tenPieceGrid->Children()[static_cast<size_t>(i)];
    // Each landing gets its own copy of the list so far, so a cell lights up only when its pawn
    // arrives.
    reached.push_back(targets[static_cast<size_t>(i)]);
    Glide(0.45f,
          [&pawn, from = pawn.position, to = PawnOn(targets, i)](float part) {
            pawn.position = OnArc(from, to, 120, part);
            pawn.angle = 360 * part;
          })
        .By(Ease::Linear)
        .Then([this, &pawn, reached] {
          Light(reached);
          Burst(pawn, {1, 0.85f, 0.4f, 1}, 70);
          Audio::Play("knock");
        });
    // Shorter than a flight of 0.45 seconds, so several pawns are in the air at once.
    co_await Seconds(0.12);
  }
  // The last pawn still needs about 0.33 seconds to land; the rest of the time lets the player
  // look.
  co_await Seconds(1);
}

void KyCuocScene::Rest(bool isTen, const std::vector<int>& targets) {
  Light(targets);
  // For a single play `targets` must hold at least one entry, if only `kNoCell`. After a play for
  // ten the knight starts from the middle again.
  currentPos = isTen ? kNoCell : targets[0];
  singlePiece->position = KnightOn(currentPos);
  singlePiece->scale = {KnightScale(currentPos), KnightScale(currentPos)};
  for (const auto& pawn : tenPieceGrid->Children()) {
    // Pawns without a target go home, so this also clears away what an earlier play or a
    // broken-off flight has left.
    pawn->position = PawnOn(targets, pawn->Index());
    pawn->angle = 0;
  }
}

}  // namespace

// `ShowGame` creates the cells by this name.
REGISTER_LAYOUT(KyCuocReward);
REGISTER_LAYOUT(KyCuocScene);
