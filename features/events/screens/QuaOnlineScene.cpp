// An event whose rewards come in lines, each for a threshold of what the event counts.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/RecycleList.h"
#include "features/events/screens/EventScreen.h"
#include "features/events/store/SuKienDataManager.h"
#include "ui/offers/ClaimRow.h"
#include "ui/popups/GiftPopup.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/RewardRow.h"

namespace {

// Values of "type_condition": a line that can be claimed only while the counter stands on it, and those that count
// top-ups.
constexpr int kOnItsDay = 1;
constexpr int kTopUps[] = {11, 12, 16};

class QuaOnlineScene : public EventScreen {
 public:
  void Bind(Binder& b) override {
    EventScreen::Bind(b);
    b.Click("OpenChest", &QuaOnlineScene::OpenChest);
  }

 private:
  void DisplayEvent() override;
  void ShowLine(ClaimRow& row, const JsonNode& line);
  void ShowLastPrize(const JsonNode& lines);
  void OpenChest();
  ClaimState StateOf(const JsonNode& line) const;
  int CurrentNumber() const { return giftData["user_condition"]["number"].Int(); }

  Bound<RecycleList> wrapper{"wrapper"};
  Bound<Object> showcase{"showcase"};
  Bound<Chest> chest{"chest"};
  Bound<RewardRow> showcased{"showcased"};
};

void QuaOnlineScene::DisplayEvent() {
  const bool isTimed = !giftSimpleData.Has("disable_time") && giftData.Has("start_date");
  banner->ShowTimeLeft(isTimed ? giftData["end_date"] : JsonNode());
  const bool isFirst = !wrapper->GetObject().IsActive();
  wrapper->GetObject().SetActive(!giftData.IsNone());
  const JsonNode lines = giftData["lists"];
  wrapper->Fill(static_cast<int>(lines.Size()),
                [this, lines](Object& row, int index) { ShowLine(*row.Get<ClaimRow>(), lines[index]); });
  ShowLastPrize(lines);

  // It opens on the first line that is still to be had.
  const auto open = std::ranges::find_if(lines.Items(), [this](const JsonNode& line) {
    return StateOf(line) != ClaimState::Claimed && StateOf(line) != ClaimState::Expired;
  });
  if (isFirst && giftData) wrapper->ScrollToIndex(std::max(0, static_cast<int>(open - lines.Items().begin()) - 1));
}

// One or two lines leave room to show the last reward large.
void QuaOnlineScene::ShowLastPrize(const JsonNode& lines) {
  showcase->SetActive(lines.Size() == 1 || lines.Size() == 2);
  if (!showcase->IsActive()) return;
  const JsonNode& last = lines[lines.Size() - 1];
  chest->Set(Chest::StateOf(StateOf(last) == ClaimState::Claimed, StateOf(last) == ClaimState::Ready));
  showcased->Show(ParseList<GiftItem>(last["gifts"]));
}

void QuaOnlineScene::OpenChest() {
  const JsonNode lines = giftData["lists"], last = lines[lines.Size() - 1];
  if (StateOf(last) == ClaimState::Ready)
    SuKienDataManager::Instance().Claim(Key(), last["id_gift"].Int(), ShowGiftPopup);
}

ClaimState QuaOnlineScene::StateOf(const JsonNode& line) const {
  if (line["has_receive"].Bool()) return ClaimState::Claimed;
  if (TypeCondition() == kOnItsDay && CurrentNumber() > line["value_1"].Int()) return ClaimState::Expired;
  if (line["exchangeable"].Bool()) return ClaimState::Ready;
  return std::ranges::count(kTopUps, TypeCondition()) > 0 ? ClaimState::Way : ClaimState::Waiting;
}

void QuaOnlineScene::ShowLine(ClaimRow& row, const JsonNode& line) {
  const auto valueOf = [&](std::string_view word) -> JsonNode {
    if (line.Has(word)) return line[word];
    if (word == "number") return CurrentNumber();
    return word == "count" ? giftData["lists"].Size() : JsonNode();
  };
  const ClaimState state = StateOf(line);
  row.Show({.title = FillWords(giftData["line_desc"].Text(), valueOf),
            .gifts = ParseList<GiftItem>(line["gifts"]),
            .have = CurrentNumber(),
            .need = line["value_1"].Int(),
            .state = state,
            .caption = state == ClaimState::Way ? Text("ui_nap_vang") : ""},
           [state, key = Key(), id = line["id_gift"].Int()] {
             if (state == ClaimState::Way) return TopUpFor(key);
             SuKienDataManager::Instance().Claim(key, id, ShowGiftPopup);
           });
}

}  // namespace

REGISTER_LAYOUT(QuaOnlineScene);
