// A race: what each rank wins, and who holds it now. Nothing is claimed here; the prizes come by letter.
// Events of a kind that the game doesn't know are shown here too.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/RecycleList.h"
#include "features/events/screens/EventScreen.h"
#include "resources/ShortCut.h"
#include "ui/offers/RewardTiers.h"

namespace {

// Values of "type_condition".
constexpr int kWithRanking[] = {5, 14, 32, 33};
// For this kind of race a rank is shown by a text of its own instead of its number.
constexpr int kRanksInWords = 34;

class DuaCapScene : public EventScreen {
 public:
  void Bind(Binder& b) override {
    // The base class binds its own clicks; without this call they would be lost.
    EventScreen::Bind(b);
    b.Click("BangXepHang", &DuaCapScene::BangXepHang);
  }

 private:
  void DisplayEvent() override;
  std::string RankText(int from, int to) const;
  std::string HolderText(int from, int to) const;
  void BangXepHang() { OpenFeature("XepHangScene", giftSimpleData); }

  Bound<RecycleList> wrapper{"wrapper"};
  Bound<Object> rankingButton{"rankingButton"};
};

void DuaCapScene::DisplayEvent() {
  // An event without a start date passes no end date either, so the banner gets no time to count
  // down to.
  banner->ShowTimeLeft(giftData.start_date ? giftData.end_date : std::nullopt);
  rankingButton->SetActive(std::ranges::count(kWithRanking, giftSimpleData.type_condition) > 0);
  wrapper->GetObject().SetActive(isLoaded);
  wrapper->Fill(giftData.ranks, [this](RankGiftsItem& row, const GiftLeagueItem& tier) {
    row.SetData(tier);
    // A tier may span several ranks, but the holder shown is the one at its first rank.
    row.SetTitle(RankText(tier.firstRank, tier.lastRank), HolderText(tier.firstRank, tier.lastRank));
  });
}

std::string DuaCapScene::RankText(int from, int to) const {
  // The event's own pattern goes before the built-in wording. Its "value_1" becomes the first
  // rank, or for kRanksInWords the text under a key such as "top_thang_cap_3". Other words get an
  // empty value.
  if (!giftData.line_title.empty()) {
    const std::string rank = std::to_string(from);
    const JsonNode value = giftSimpleData.type_condition == kRanksInWords ? Text("top_thang_cap_" + rank) : rank;
    return FillWords(giftData.line_title,
                     [&](std::string_view word) { return word == "value_1" ? value : JsonNode(); });
  }
  // A last rank of 0 means a single rank, as does one equal to the first. Ranks 4 to 10 give
  // "4-10" after the word for rank.
  if (to == 0 || to == from) return fmt::format("{} {}", Text("ui_hang"), from);
  return fmt::format("{} {}-{}", Text("ui_hang"), from, to);
}

// For a rank that nobody holds, the text ends before the name.
std::string DuaCapScene::HolderText(int from, int to) const {
  // No leaderboard at all gives no text, unlike a leaderboard that is too short for this rank.
  if (!giftData.top) return {};
  const std::string& pattern = giftData.line_desc;
  // Ranks count from 1 and the list from 0. With two leaders, rank 2 reads entry 1, and rank 3 is
  // held by nobody and gets an empty leader.
  const bool isHeld = from >= 1 && from <= std::ssize(*giftData.top);
  const EventLeader holder = isHeld ? (*giftData.top)[static_cast<size_t>(from - 1)] : EventLeader();
  const JsonNode values = {{"count", giftData.lists.size()},
                           {"team_name", PlayerWords(holder.team_name)},
                           {"score", holder.score},
                           {"value_1", from},
                           {"value_2", to}};
  // A pattern without "<team_name>" is kept whole, since find then returns npos and substr takes
  // everything.
  return FillWords(isHeld ? pattern : pattern.substr(0, pattern.find("<team_name>")),
                   [&](std::string_view word) { return values[word]; });
}

}  // namespace

REGISTER_LAYOUT(DuaCapScene);
