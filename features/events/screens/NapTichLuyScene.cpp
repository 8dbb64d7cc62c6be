// The event of top-ups over several days: a chest that moves from day to day, and a grand reward.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "core/ServerTime.h"
#include "engine/MainQueue.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "features/events/screens/EventScreen.h"
#include "model/player/BaseUser.h"
#include "ui/cells/GiftCells.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Chest.h"
#include "ui/rewards/RewardRow.h"

namespace {

constexpr float kBarWidth = 512, kDayWidth = 73;  // more days make the bar longer than its window
// The number of days comes with the details, and UpdateProgressBar creates an object for each, so
// it is capped.
constexpr int kMostDays = 366;

// `flag` names the member to look at, so one function counts both the days that are earned and
// those that are claimed.
int CountDays(const EventDetails& details, bool EventLine::*flag) {
  return static_cast<int>(std::ranges::count(details.lists, true, flag));
}

// The day that the chest stands on, from 1. It may lie outside of the event's days.
int PosGift(const EventDetails& details) {
  if (!details.start_date) return 0;
  DateTime midnight = ServerTime::dateTimeFromUnixTime(*details.start_date);
  // Days change at midnight, whatever hour the event starts. With a start at 5h00 on the 28th,
  // currentDay is 0 for all of the 28th and 1 from 0h00 on the 29th.
  midnight.hour = midnight.minute = midnight.second = 0;
  const auto currentDay = static_cast<int>((ServerTime::TimeServer().UtcSeconds() - midnight.UtcSeconds()) / 86'400);
  const int received = CountDays(details, &EventLine::has_receive);
  // This and the next line also keep the index into `achieve` within its bounds.
  if (currentDay > std::ssize(details.achieve)) return details.num_day;
  if (currentDay < 1) return 1;
  if (!details.achieve[static_cast<size_t>(currentDay - 1)]) return received + 1;
  if (received >= details.num_day) return details.num_day;
  // With currentDay 3 and its entry set, one day earned and one claimed puts the chest on day 4.
  // With two earned and one claimed it stays on day 2, which still waits to be claimed.
  return received == CountDays(details, &EventLine::exchangeable) ? currentDay + 1 : received + 1;
}

std::string PeriodOf(const EventDetails& details) {
  // An empty period makes the banner hide its time.
  if (!details.start_date) return {};
  const auto write = [](int64_t date) {
    return ServerTime::TimeStringFromDateTime(ServerTime::dateTimeFromUnixTime(date));
  };
  return fmt::format("{} - {} GMT{:+}", write(*details.start_date), write(details.end_date.value_or(0)),
                     BaseUser::Instance().GMTTime);
}

Chest::State ChestOf(const EventDetails& details, int day) {
  // Once the event is dropped, no day counts as met, so its chest shows neither as ready nor as
  // emptied.
  const bool isMet = details.Day(day).exchangeable && !details.event_drop;
  return Chest::StateOf(isMet && details.Day(day).has_receive, isMet);
}

void ShowClaimButton(Button& button, bool isMet, bool isTaken) {
  button.SetText(Text(isMet && isTaken ? "ui_da_nhan" : "ui_nhan"));
  button.SetInteractable(isMet && !isTaken);
  SetShining(button.GetObject(), isMet && !isTaken);
}

// What the popup is opened with. The details are a copy, so it has something to show even when the
// store has dropped its own.
struct DayOfEvent {
  std::string key;
  int day = 1;
  EventDetails details;
};

class NapTichLuyPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void CheckTypeButton();
  void Nap();
  void AcceptGift();
  const EventLine& Day() const { return shown.details.Day(shown.day); }

  DayOfEvent shown;
  Bound<Label> titleLb{"titleLb"};
  Bound<Chest> chest{"chest"};
  Bound<RewardRow> giftGrid{"giftGrid"};
  Bound<Button> btnNhan{"btnNhan"};
  Bound<Object> btnNap{"btnNap"};
  Bound<Label> numberCoinLabel{"numberCoinLabel"}, messageLabel{"messageLabel"};
};

void NapTichLuyPopup::Bind(Binder& b) {
  b.Click("Nap", &NapTichLuyPopup::Nap);
  b.Click("AcceptGift", &NapTichLuyPopup::AcceptGift);
}

void NapTichLuyPopup::OnSet(const ScreenData& data) {
  shown = data.ValueOf<DayOfEvent>();
  titleLb->SetText(Text("events_gift_of_day", shown.day));
  giftGrid->Show(Day().gifts);
  // Title and gifts are set once, as they belong to the day. What a payment or a claim changes is
  // redone in CheckTypeButton.
  Watch(*this, SuKienDataManager::Instance().detailsChanged, [this] { CheckTypeButton(); });
  CheckTypeButton();
}

void NapTichLuyPopup::CheckTypeButton() {
  // When the store has no details at the moment, the last copy stays in use.
  if (const EventDetails* details = SuKienDataManager::Instance().Details(shown.key)) shown.details = *details;
  const bool isDropped = shown.details.event_drop, isMet = Day().exchangeable;
  // A payment opens the chest whose turn it is, and none that comes later.
  const bool isTooEarly = !isMet && shown.day > PosGift(shown.details);
  chest->Set(ChestOf(shown.details, shown.day));
  messageLabel->GetObject().SetActive(isDropped || isTooEarly);
  messageLabel->SetText(Text(isDropped ? "events_day_dropped" : "events_day_too_early"));
  // Exactly one of three is visible: the message for a dropped or too early day, this button for
  // an unpaid day whose turn has come, or the claim button for a day that is met.
  btnNap->SetActive(!isDropped && !isMet && !isTooEarly);
  numberCoinLabel->SetText(Text("events_top_up", Grouped(Day().need)));
  btnNhan->GetObject().SetActive(!isDropped && isMet);
  ShowClaimButton(*btnNhan, isMet, Day().has_receive);
}

void NapTichLuyPopup::Nap() {
  // The payment opens after the popup has closed, so the key is copied into the callback instead
  // of being read from the popup.
  ScreenManager::Instance()->CloseScene(SceneName(), false, InSession([key = shown.key] { TopUpFor(key); }));
}

void NapTichLuyPopup::AcceptGift() {
  // The alert covers this popup, so the chest opens when it has been read.
  const auto unpack = [popup = Ref<NapTichLuyPopup>(this)] {
    // The player may take any time to dismiss the alert, so the popup is checked again here.
    if (popup) popup->chest->Open([popup] { popup->giftGrid->Fly(); });
  };
  const auto received = [unpack](const std::vector<GiftItem>&) { ShowGoodNews(Text("mail_receive_all"), unpack); };
  SuKienDataManager::Instance().Claim(shown.key, Day().id_gift, IfAlive(this, received));
}

// A day on the bar. A press opens it.
class LineDay : public Component {
 public:
  void Bind(Binder& b) override {
    // `pressed` has to be set before the first press, since calling an empty function throws.
    // UpdateProgressBar does so right after creating the day.
    b.Handle("Open", [this](Widget&) { pressed(); });
  }
  void Show(int position, const EventLine& day) {
    disc->SetSprite(day.exchangeable ? "round_gold" : "round_night");
    number->SetText(std::to_string(position));
    tick->SetActive(day.has_receive);
    gift->GetObject().SetActive(!day.gifts.empty());
    // The first gift stands for all of the day's. The popup shows the whole list.
    if (!day.gifts.empty()) gift->SetContent(day.gifts[0]);
  }

  std::function<void()> pressed;

 private:
  Bound<Image> disc{"disc"};
  Bound<Label> number{"number"};
  Bound<Object> tick{"tick"};
  Bound<GiftGridItemKN> gift{"gift"};
};

// The screen itself. EventScreen calls DisplayEvent once before the details are there and again
// whenever they change, and everything is redrawn from giftData each time. Only `shownPos`
// outlives a redraw, to tell whether the chest has moved.
class NapTichLuyScence : public EventScreen {
 public:
  void Bind(Binder& b) override;

 private:
  void DisplayEvent() override;
  void UpdateProgressBar(int days);
  void ShowHint();
  void ShowListGift(int day) const;
  void OnAcceptGift();
  void OnBtnGuideTapped();

  // `shownPos` starts at -1, a place the chest doesn't take even without a start date, where it is
  // 0. The first display therefore sets the scroll position.
  int posGift = 0, shownPos = -1;
  Bound<ScrollView> road{"road"};
  Bound<Object> content{"content"}, lineDayGrid{"lineDayGrid"}, pointer{"pointer"}, hint{"hint"};
  Bound<Object> hintTail{"hintTail"};
  Bound<Label> currentLabel{"currentLabel"}, numberDayLabel{"numberDayLabel"}, hintLb{"hintLb"};
  Bound<ProgressBar> progressBar{"progressBar"};
  Bound<Chest> bgGift{"bgGift"};
  Bound<RewardRow> giftGrid{"giftGrid"};
  Bound<Button> btnOk{"btnOk"};
};

void NapTichLuyScence::Bind(Binder& b) {
  EventScreen::Bind(b);
  // posGift is read at the press, so the chest opens the day it stands on then.
  b.Handle("ShowListGift", [this](Widget&) { ShowListGift(posGift); });
  b.Click("OnAcceptGift", &NapTichLuyScence::OnAcceptGift);
  b.Click("OnBtnGuideTapped", &NapTichLuyScence::OnBtnGuideTapped);
}

void NapTichLuyScence::DisplayEvent() {
  content->SetActive(isLoaded);
  banner->ShowPeriod(PeriodOf(giftData));
  giftGrid->Show(giftData.cumulate);
  ShowClaimButton(*btnOk, giftData.cumulate_achieve, giftData.cumulate_received);

  // Without a start date no day can be placed, so the event counts as having none, whatever number
  // it names.
  const int days = giftData.start_date ? std::clamp(giftData.num_day, 0, kMostDays) : 0;
  numberDayLabel->SetText(days > 0 ? fmt::format("{} {}", days, Text("ui_ngay_day")) : Text("events_no_days"));
  currentLabel->SetText(days > 0 ? fmt::format("{}/{}", CountDays(giftData, &EventLine::exchangeable), days) : "");
  // Has to come before UpdateProgressBar, which places the pointer and the hint by it.
  posGift = PosGift(giftData);
  bgGift->Set(ChestOf(giftData, posGift));
  UpdateProgressBar(days);
}

void NapTichLuyScence::UpdateProgressBar(int days) {
  // Seven days share the bar at about 73.1 each. Thirty would get only 17, so they take 73 each
  // and the bar grows to 2190. The inner max avoids a division by zero without days.
  const float step = std::max(kDayWidth, kBarWidth / static_cast<float>(std::max(1, days)));
  const float width = days > 0 ? step * static_cast<float>(days) : kBarWidth;
  progressBar->size.x = width;
  progressBar->GetObject().position.x = width / 2;
  // The days are built anew on each display, so nothing may hold on to one of them.
  lineDayGrid->DestroyChildren();
  for (int day = 1; day <= days; ++day) {
    Object& tick = Layout::Create("LineDay", *lineDayGrid);
    tick.position.x = step * static_cast<float>(day);
    tick.Get<LineDay>()->Show(day, giftData.Day(day));
    tick.Get<LineDay>()->pressed = [this, day] { ShowListGift(day); };
  }
  // The chest may stand beyond the last day, and then the bar is simply full. Day 3 of 7 gives 3/7
  // of 512, about 219, which is just where that day's mark lies.
  const float part = days > 0 ? std::min(1.0f, static_cast<float>(posGift) / static_cast<float>(days)) : 0;
  progressBar->Set(part);
  pointer->position.x = days > 0 ? part * width : width / 2;
  // The content outgrows the view by as much as the bar outgrows kBarWidth: by 1678 for thirty
  // days, by nothing for seven.
  road->SetContentLength(width + road->size.x - kBarWidth);
  road->clips = road->Range() > 0;  // else the light behind the chest may reach beyond it
  // Scrolls only when the chest has moved, so that a refresh doesn't pull the bar away from where
  // the player has dragged it.
  if (std::exchange(shownPos, posGift) != posGift) {
    road->SetOffset(std::clamp(pointer->position.x - road->size.x / 2, 0.0f, road->Range()));
  }
  // Comes last, because it depends on the pointer's place and on the scroll offset set above.
  ShowHint();
}

// What the chest waits for, on the side that has more room.
void NapTichLuyScence::ShowHint() {
  const EventLine& day = giftData.Day(posGift);
  hint->SetActive(giftData.HasDay(posGift) && !day.has_receive && !giftData.event_drop);
  hintLb->SetText(day.exchangeable ? Text("events_day_ready", posGift)
                                   : Text("events_day_waits", Grouped(day.need), posGift));
  const bool isOnRight = pointer->position.x - road->Offset() < road->size.x / 2;
  // Only the sign changes, so the distances from the chest stay as the layout has them. The tail
  // sits on the side opposite to the hint and is turned to match.
  hint->position.x = std::copysign(hint->position.x, isOnRight ? 1.0f : -1.0f);
  hintTail->position.x = std::copysign(hintTail->position.x, isOnRight ? -1.0f : 1.0f);
  hintTail->angle = isOnRight ? -90 : 90;
}

void NapTichLuyScence::ShowListGift(int day) const {
  // The chest may stand on a day that the event doesn't have, for instance 0 without a start date.
  // A press then does nothing.
  if (!giftData.HasDay(day)) return;
  ScreenManager::Instance()->PopUp("NapTichLuyPopup", DayOfEvent{Key(), day, giftData});
}

void NapTichLuyScence::OnAcceptGift() {
  // The answer may come after the screen has closed, so the celebration is tied to its being
  // alive.
  SuKienDataManager::Instance().ClaimGrandReward(Key(), giftData.uid, IfAlive(this, [this] {
                                                   ShowNoticePopup(Text("mail_receive_all"));
                                                   Burst(giftGrid->GetObject(), {1, 0.85f, 0.4f, 1}, 260);
                                                   giftGrid->Fly();
                                                 }));
}

void NapTichLuyScence::OnBtnGuideTapped() {
  ScreenManager::Instance()->PopUp("QuyTacScene",
                                   Text("ui_quy_tac_nap_tich_luy") + " " + Text("msg_quy_tac_nap_tich_luy"));
}

}  // namespace

REGISTER_LAYOUT(NapTichLuyScence);
REGISTER_LAYOUT(NapTichLuyPopup);
REGISTER_LAYOUT(LineDay);
