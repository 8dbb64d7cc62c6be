// The investment: the player pays in once, and the payouts wait as a row of growing chests.

#include "core/DisplayTables.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "entry/sdk/VantorSDK.h"
#include "features/activities/games/GameScreen.h"
#include "ui/effects/Motion.h"
#include "ui/popups/GiftPopup.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/Moment.h"

namespace {

// A chest on a stack of cargo.
class DauCoButton : public Component {
 public:
  void Bind(Binder& b) override {
    b.Handle("AcceptGift", [this](Widget&) {
      // The chest's state decides, so a press on one that isn't ready asks the server for nothing.
      if (chest->GetState() == Chest::State::Ready) acceptDelegate();
    });
  }
  void SetData(const Payout& payout, float growth);  // from 0 for the first to 1 for the last

  std::function<void()> acceptDelegate;
  Bound<Chest> chest{"chest"};

 private:
  Bound<Object> top{"top"}, acceptedLabel{"acceptedLabel"};
  Bound<Widget> stack{"stack"};
  Bound<Label> levelLabel{"levelLabel"}, coinLabel{"coinLabel"};
  Bound<Button> buttonScript{"buttonScript"};
};

// growth sets the height of the stack and the kind and size of the chest. Four payouts have
// growths of 0, 0.333, 0.667 and 1, which make a bronze, a silver and two gold chests.
void DauCoButton::SetData(const Payout& payout, float growth) {
  constexpr float kFloor = -150;
  // Taken comes before due: a payout that is marked as both shows the label and no button.
  const bool isTaken = payout.has_receive, isDue = !isTaken && payout.exchangeable;
  stack->size.y = std::lerp(70.0f, 250.0f, growth);
  // The stack is placed by its centre, so half its height is added to keep its foot on the floor.
  // Its upper edge, where top goes, rises from -80 for the first chest to 100 for the last.
  stack->GetObject().position.y = kFloor + stack->size.y / 2;
  top->position.y = kFloor + stack->size.y;
  chest->kind = growth < 0.33f ? "bronze" : growth < 0.66f ? "silver" : "gold";
  chest->size = Vec2{80, 70} * std::lerp(0.95f, 1.5f, growth);
  chest->GetObject().position.y = chest->size.y * 0.42f;
  chest->Set(Chest::StateOf(isTaken, isDue));
  // The level is text. One that reads as a number above 0, such as "5", gets the word for level in
  // front, and other words are shown as they are.
  const bool isNumber = JsonNode(payout.level).Count() > 0;
  levelLabel->SetText(isNumber ? fmt::format("{} {}", Text("ui_cap"), payout.level) : payout.level);
  coinLabel->SetText(Grouped(payout.number));
  acceptedLabel->SetActive(isTaken);
  buttonScript->GetObject().SetActive(!isTaken);
  buttonScript->SetInteractable(isDue);
  SetShining(buttonScript->GetObject(), isDue);
}

// Draws the offer and the row of payouts from the investment in GameService. Joining and claiming
// go through the service, and a claimed chest opens as a show before its gifts are listed.
class DauCoScene : public GameScreen {
 public:
  DauCoScene() : GameScreen(Game::Investment, "dauco") {}
  void Bind(Binder& b) override;

 private:
  const Investment& Record() const override { return GameService::Instance().investment; }
  void ShowTerms() override;
  void ShowGame() override;
  void DauCo();
  void Nap() { VantorSDK::Instance().ShowPayment(); }
  void OnAcceptGift(Ref<Chest> chest, int idGift);
  static Routine Unpack(Ref<Chest> chest);

  Bound<RecycleList> buttonsList{"buttonsList"};
  Bound<Button> joinButton{"joinButton"};
  Bound<Object> light{"light"};
  Bound<Label> description1{"description1"}, description2{"description2"};
};

void DauCoScene::Bind(Binder& b) {
  // Called first for the Skip button, which ends the show of a chest early.
  GameScreen::Bind(b);
  b.Click("DauCo", &DauCoScene::DauCo).Click("Nap", &DauCoScene::Nap);
}

void DauCoScene::ShowTerms() {
  const int total = Record().Total();
  const bool hasJoined = Record().attendance;
  const std::string stake = Grouped(Record().num_gold);
  // Before joining, the button names the stake and the total of all payouts. Afterwards it only
  // says that the player has joined, and can't be pressed.
  joinButton->SetText(hasJoined ? Text("ui_da_tham_gia_dau_co") : Text("ui_von_loi", stake, Grouped(total)));
  joinButton->SetInteractable(!hasJoined);
  description1->SetText(Text("msg_Vip_duoc_quyen_dau_tu", Record().vip, stake));
  description2->SetText(Text("msg_va_co_the_nhan_lai", Grouped(total)));
}

void DauCoScene::ShowGame() {
  const std::vector<Payout>& payouts = Record().lists;
  const int count = static_cast<int>(payouts.size());
  // While all chests fit, nothing scrolls, and the light behind the first and the last may reach beyond the list.
  buttonsList->clips = static_cast<float>(count) * buttonsList->itemSize > buttonsList->size.x;
  // Light that reaches past the list would be cut off at its edge, so it is shown only while the
  // list doesn't clip.
  light->SetActive(!buttonsList->clips);  // It belongs to the last chests.
  // Although payouts is a reference, [=] copies the whole vector into the function. Rows that are
  // filled later therefore read the list that count was taken from, even if the record has changed
  // since.
  buttonsList->Fill(count, [=, this](Object& row, int index) {
    DauCoButton& button = *row.Get<DauCoButton>();
    const Payout& payout = payouts[static_cast<size_t>(index)];
    // Five payouts give 0, 0.25, 0.5, 0.75 and 1. With a single one the divisor is held at 1, so
    // its growth is 0 and not 0 / 0.
    button.SetData(payout, static_cast<float>(index) / static_cast<float>(std::max(1, count - 1)));
    // Set at each filling, so the press claims the payout that the row shows now. The id is kept,
    // not the index, because the server is asked by id.
    button.acceptDelegate = [this, chest = button.chest, id = payout.id_gift] { OnAcceptGift(chest, id); };
  });
}

void DauCoScene::DauCo() {
  // The total is put into words before the request goes out. The callback holds only that text and
  // not the screen, so unlike the one for a claim it needs no IfAlive.
  GameService::Instance().Invest([total = Grouped(Record().Total())] {
    Celebrate({.title = Text("ui_da_tham_gia_dau_co"), .big = total, .text = Text("games_invested")});
  });
}

void DauCoScene::OnAcceptGift(Ref<Chest> chest, int idGift) {
  const auto paid = [this, chest](const std::vector<GiftItem>& gifts) {
    // There is nothing to settle, as the Refresh after the show draws the chests from the record.
    // The gifts are listed when the show ends, at once if it is skipped, and an empty list opens
    // no popup.
    PlayShow(Unpack(chest), {}, [gifts] {
      if (!gifts.empty()) ShowGiftPopup(gifts);
    });
  };
  GameService::Instance().ClaimPayout(idGift, IfAlive(this, paid));
}

Routine DauCoScene::Unpack(Ref<Chest> chest) {
  // The chest may be gone when the answer arrives. The routine then merely waits out its 0.9
  // seconds, and the gifts are still listed.
  if (chest) chest->Open();
  co_await Seconds(0.9);
}

}  // namespace

REGISTER_LAYOUT(DauCoButton);
REGISTER_LAYOUT(DauCoScene);
