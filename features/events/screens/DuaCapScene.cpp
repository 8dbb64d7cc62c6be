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
constexpr int kRanksInWords = 34;

class DuaCapScene : public EventScreen {
 public:
  void Bind(Binder& b) override {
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
  banner->ShowTimeLeft(giftData.Has("start_date") ? giftData["end_date"] : JsonNode());
  rankingButton->SetActive(std::ranges::count(kWithRanking, TypeCondition()) > 0);
  wrapper->GetObject().SetActive(!giftData.IsNone());
  wrapper->Fill(ParseList<GiftLeagueItem>(giftData["lists"]), [this](RankGiftsItem& row, const GiftLeagueItem& tier) {
    row.SetData(tier);
    row.SetTitle(RankText(tier.firstRank, tier.lastRank), HolderText(tier.firstRank, tier.lastRank));
  });
}

std::string DuaCapScene::RankText(int from, int to) const {
  if (const std::string pattern = giftData["line_title"].Text(); !pattern.empty()) {
    const std::string rank = std::to_string(from);
    const JsonNode value = TypeCondition() == kRanksInWords ? Text("top_thang_cap_" + rank) : rank;
    return FillWords(pattern, [&](std::string_view word) { return word == "value_1" ? value : JsonNode(); });
  }
  if (to == 0 || to == from) return fmt::format("{} {}", Text("ui_hang"), from);
  return fmt::format("{} {}-{}", Text("ui_hang"), from, to);
}

// For a rank that nobody holds, the text ends before the name.
std::string DuaCapScene::HolderText(int from, int to) const {
  if (!giftData.Has("top")) return {};
  const JsonNode& holder = giftData["top"][from - 1];
  const std::string pattern = giftData["line_desc"].Text();
  const JsonNode values = {{"count", giftData["lists"].Size()},
                           {"team_name", PlayerWords(holder["team_name"].Text())},
                           {"score", holder["score"].Text()},
                           {"value_1", from},
                           {"value_2", to}};
  return FillWords(holder ? pattern : pattern.substr(0, pattern.find("<team_name>")),
                   [&](std::string_view word) { return values[word]; });
}

}  // namespace

REGISTER_LAYOUT(DuaCapScene);
