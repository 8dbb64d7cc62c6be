// What the contests share, with sample data. One of the captains has typed a name that tries to break the screen.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/RecycleList.h"
#include "ui/offers/ClaimRow.h"
#include "ui/offers/Offers.h"
#include "ui/offers/RewardTiers.h"
#include "ui/rivals/PKRankInfo.h"
#include "ui/rivals/PlayerCard.h"
#include "ui/rivals/Ranking.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TabBar.h"

namespace {

// Takes the number before the id, the other way round than GiftItem's own fields, so that
// currencies can leave the id out. Gift(HeroPiece, 5, 24) is 5 pieces with the id 24.
GiftItem Gift(GiftItemType type, int number, int id = 0) { return {type, id, number}; }
const GiftItem kGold = Gift(GiftItemType::Gold, 500), kSilver = Gift(GiftItemType::Silver, 125'000),
               kPieces = Gift(GiftItemType::HeroPiece, 5, 24), kRice = Gift(GiftItemType::Food, 300);

// Fills the captain through ParseFriendTeam instead of setting fields, so the sample passes the
// same parser as a team given as JSON. The rank must be 1 or more, as it is a divisor and picks
// the name. Rank 3 gives the third name, level 57, a force of 83333 and guild id 1; even ranks get
// guild id 0.
PKRankItem Captain(int rank) {
  // The fifth name falls to ranks 5, 10 and 15. It opens a bracketed tag without closing it, then
  // adds 150 line breaks and 6000 letters.
  const std::string names[] = {"Hải Âu Đỏ", "Râu Bạc", "Sóng Thần Phương Nam", "Cá Kiếm",
                               "[FF0000]Kẻ" + std::string(150, '\n') + std::string(6000, 'x')};
  JsonNode team = JsonNode::NewList();
  // Four members whose ids follow from the rank: 7 to 10 for rank 3, 9 to 12 for rank 4, so
  // neighbours share two.
  for (int place = 1; place <= 4; ++place)
    team.Add({{"char_id", rank * 2 + place}, {"team_pos", place}, {"star", place}});
  PKRankItem captain;
  captain.ParseFriendTeam({{"uid", 900 + rank},
                           {"team_name", names[(rank - 1) % 5]},
                           {"level", 60 - rank},
                           {"rank_pk", rank},
                           {"vip", rank % 7},
                           {"team_force", 250'000 / rank},
                           {"captain_pos", 1},
                           {"collection_team", team},
                           {"uguild_id", rank % 2},
                           {"name", "Hạm Đội Bình Minh"},
                           {"icon", 3}});
  return captain;
}

class GalleryContests : public ScreenController {
 public:
  void OnSet(const ScreenData&) override {
    tabs->ShowPages({"Xếp hạng", "Đối thủ", "Thưởng", "Đổi điểm"}, *pages);
    ShowRanking();
    ShowPlayers();
    ShowGiftPopup();
    // The 1200 at the end equals the price of the second line and is below that of the third, so
    // both sides of the limit are on show, next to a line that is sold out and one with a vip
    // level.
    shop->Show({{.gifts = {kPieces}, .price = 400, .left = 3},
                {.gifts = {kGold}, .price = 1200},
                {.gifts = {kSilver, kRice}, .price = 2500, .left = 1},
                {.gifts = {kRice}, .price = 90, .left = 0, .isSoldOut = true},
                {.gifts = {kPieces}, .price = 800, .vip = 15}},
               1200);
  }

 private:
  void ShowRanking() {
    std::vector<RankLine> lines;
    for (int rank = 1; rank <= 12; ++rank) lines.push_back(RankLine::Of(Captain(rank)));
    // Two lines out of the ordinary: rank 2 carries gifts and rank 4 has no hero.
    lines[1].gifts = {kGold, kSilver, kPieces};
    lines[3].heroId = 0;
    // A copy, so the twelfth line in the list keeps its rank and isn't marked as the player's own.
    RankLine own = lines.back();
    own.rank = 1254;
    own.isOwn = true;
    ranking->Show(lines, own);
  }

  void ShowPlayers() {
    slots[0]->SetData(Captain(3));
    slots[1]->SetData(Captain(1));
    // Rank 15 brings the oversized name into a slot, as rank 5 does for the panel below.
    slots[2]->SetData(Captain(15));
    card->Show(Captain(3));
    team->Show(Captain(3));
    emblem->ShowNone();
    panel->Show(Captain(5));
  }

  void ShowGiftPopup() {
    // Each Add appends a group, so without this a second OnSet would show the groups twice.
    tiers->Clear();
    // The 3 at the end lies in the second tier, which spans ranks 2 to 3.
    tiers->Add("Theo thứ hạng", {{1, 1, {kGold, kSilver, kPieces}}, {2, 3, {kGold, kSilver}}, {4, 10, {kSilver}}}, 3);
    tiers->Add("Cho mọi người", std::vector{kSilver, kRice});
    // One line for each case a row has to draw: 12 of 10 is ready, 12 of 30 is not yet, and the
    // others show a way to go, an exchange with costs and no title, a claimed and an expired gift.
    const std::vector<ClaimLine> lines = {
        {.title = "Thắng 10 trận", .gifts = {kGold, kPieces}, .have = 12, .need = 10, .state = ClaimState::Ready},
        {.title = "Thắng 30 trận", .gifts = {kGold, kSilver, kPieces, kRice}, .have = 12, .need = 30},
        {.title = "Nạp lần đầu", .gifts = {kPieces}, .state = ClaimState::Way, .caption = "Nạp"},
        {.gifts = {kGold}, .costs = {kPieces, kSilver}, .caption = "Đổi"},
        {.title = "Thắng 3 trận", .gifts = {kRice}, .state = ClaimState::Claimed},
        {.title = "Ngày đầu tiên", .gifts = {kSilver}, .state = ClaimState::Expired}};
    claims->Fill(lines, [](ClaimRow& row, const ClaimLine& line) { row.Show(line, {}); });
    timeLb->For(95);
    chip->Show(3400);
  }

  Bound<TabBar> tabs{"tabs"};
  Bound<Object> pages{"pages"};
  Bound<Ranking> ranking{"ranking"};
  BoundRow<PKRankInfo, 3> slots{"slot{}"};
  Bound<PlayerCard> card{"card"};
  Bound<GuildEmblem> emblem{"emblem"};
  Bound<TeamRow> team{"team"};
  Bound<PKTeamPanel> panel{"panel"};
  Bound<RewardTiers> tiers{"tiers"};
  Bound<RecycleList> claims{"claims"};
  Bound<Countdown> timeLb{"timeLb"};
  Bound<PointsChip> chip{"chip"};
  Bound<PointShop> shop{"shop"};
};
REGISTER_LAYOUT(GalleryContests);

}  // namespace
