// An event whose rewards come in lines, each for a threshold of what the event counts.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/RecycleList.h"
#include "features/events/screens/EventScreen.h"
#include "ui/offers/ClaimRow.h"
#include "ui/popups/GiftPopup.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/RewardRow.h"

namespace {

// Values of "type_condition": a line that can be claimed only while the counter stands on it, and those that count
// top-ups.
constexpr int kOnItsDay = 1;
// An unclaimed line of these kinds gets the state Way in StateOf, and pressing its row leads to
// the top-up instead of sending a claim.
constexpr int kTopUps[] = {11, 12, 16};

class QuaOnlineScene : public EventScreen {
 public:
  void Bind(Binder& b) override {
    EventScreen::Bind(b);
    b.Click("OpenChest", &QuaOnlineScene::OpenChest);
  }

 private:
  void DisplayEvent() override;
  void ShowLine(ClaimRow& row, const EventLine& line);
  void ShowLastPrize();
  void OpenChest();
  ClaimState StateOf(const EventLine& line) const;

  Bound<RecycleList> wrapper{"wrapper"};
  Bound<Object> showcase{"showcase"};
  Bound<Chest> chest{"chest"};
  Bound<RewardRow> showcased{"showcased"};
};

// Runs for a first answer and for later ones alike, so it rebuilds the rows from giftData and
// keeps the scroll position unless the list was hidden until now.
void QuaOnlineScene::DisplayEvent() {
  const bool isTimed = !giftSimpleData.disable_time && giftData.start_date;
  banner->ShowTimeLeft(isTimed ? giftData.end_date : std::nullopt);
  // Read before SetActive below, which would make the list count as shown already.
  const bool isFirst = !wrapper->GetObject().IsActive();
  wrapper->GetObject().SetActive(isLoaded);
  wrapper->Fill(giftData.lists, [this](ClaimRow& row, const EventLine& line) { ShowLine(row, line); });
  ShowLastPrize();

  // It opens on the first line that is still to be had.
  const auto open = std::ranges::find_if(giftData.lists, [this](const EventLine& line) {
    return StateOf(line) != ClaimState::Claimed && StateOf(line) != ClaimState::Expired;
  });
  if (isFirst && isLoaded) wrapper->ScrollToIndex(std::max(0, static_cast<int>(open - giftData.lists.begin()) - 1));
}

// One or two lines leave room to show the last reward large.
void QuaOnlineScene::ShowLastPrize() {
  showcase->SetActive(giftData.lists.size() == 1 || giftData.lists.size() == 2);
  // Besides saving work, this return keeps back() away from a list without lines.
  if (!showcase->IsActive()) return;
  const EventLine& last = giftData.lists.back();
  chest->Set(Chest::StateOf(StateOf(last) == ClaimState::Claimed, StateOf(last) == ClaimState::Ready));
  showcased->Show(last.gifts);
}

void QuaOnlineScene::OpenChest() {
  // The chest stands for the last line, so a tap claims that line, and only while it is Ready.
  if (giftData.lists.empty() || StateOf(giftData.lists.back()) != ClaimState::Ready) return;
  SuKienDataManager::Instance().Claim(Key(), giftData.lists.back().id_gift, ShowGiftPopup);
}

// The order of the checks decides. A claimed line stays Claimed even when its day is over. For
// kind 1, a counter of 5 and a need of 3 give Expired even if the line is exchangeable. A line of
// kind 11 that isn't exchangeable yet is Way, while the same line of a kind outside kTopUps is
// Waiting.
ClaimState QuaOnlineScene::StateOf(const EventLine& line) const {
  const int kind = giftSimpleData.type_condition;
  if (line.has_receive) return ClaimState::Claimed;
  if (kind == kOnItsDay && giftData.number > line.need) return ClaimState::Expired;
  if (line.exchangeable) return ClaimState::Ready;
  return std::ranges::count(kTopUps, kind) > 0 ? ClaimState::Way : ClaimState::Waiting;
}

void QuaOnlineScene::ShowLine(ClaimRow& row, const EventLine& line) {
  const auto valueOf = [&](std::string_view word) -> JsonNode {
    // The line's own words come first, so they can override "number" and "count". An unknown word
    // gives an empty node.
    if (line.words.Has(word)) return line.words[word];
    if (word == "number") return giftData.number;
    return word == "count" ? giftData.lists.size() : JsonNode();
  };
  const ClaimState state = StateOf(line);
  row.Show({.title = FillWords(giftData.line_desc, valueOf),
            .gifts = line.gifts,
            .have = giftData.number,
            .need = line.need,
            .state = state,
            .caption = state == ClaimState::Way ? Text("ui_nap_vang") : ""},
           [state, key = Key(), id = line.id_gift] {
             if (state == ClaimState::Way) return TopUpFor(key);
             SuKienDataManager::Instance().Claim(key, id, ShowGiftPopup);
           });
}

}  // namespace

REGISTER_LAYOUT(QuaOnlineScene);
