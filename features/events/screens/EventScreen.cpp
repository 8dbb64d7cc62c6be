/*
 * Sets up what the event screens share: a banner whose bubble fits its text, and a body that is
 * drawn first from the list's record and again when the details arrive. OnSet draws at once, then
 * GetGiftList takes the details from the store or requests them, and the store's detailsChanged
 * brings it back to draw them. Drawing itself is left to DisplayEvent, which must therefore cope
 * with empty details.
 */
#include "features/events/screens/EventScreen.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "entry/sdk/VantorSDK.h"
#include "features/events/hub/SuKienButton.h"
#include "resources/Popups.h"
#include "ui/scroll/ScrollingText.h"
#include "ui/widgets/Countdown.h"

REGISTER_LAYOUT(EventBanner);

void EventBanner::Bind(Binder&) {
  descriptionLabel->moved.Add(this, [this] { FitBubble(); });  // also when its text or the window changes
}

// In a wide window the text has more room below, which the bubble takes only for a long one.
void EventBanner::FitBubble() {
  constexpr float kTop = 84, kLeast = 112, kRim = 10, kTimeBelow = 40;
  // Content of 200 in a label 300 high gives height 200: label at -16, bubble 220 high at -18,
  // time at -156. The label's own height is the upper bound, so it must not be below kLeast.
  const float height = std::clamp(descriptionLabel->ContentLength(), kLeast, descriptionLabel->size.y);
  descriptionLabel->GetObject().position.y = kTop - height / 2;
  bubble->size.y = height + 2 * kRim;
  bubble->GetObject().position.y = kTop - 2 - height / 2;
  time->position.y = kTop - height - kTimeBelow;
}

void EventBanner::ShowTimeLeft(std::optional<int64_t> endDate) {
  time->SetActive(endDate.has_value());
  timeLabel->Until(static_cast<double>(endDate.value_or(0)), [] { SuKienDataManager::Instance().needReload = true; });
}

void EventBanner::ShowPeriod(const std::string& period) {
  time->SetActive(!period.empty());
  timeLabel->Stop();
  timeLabel->GetLabel().SetText(period);
}

void EventScreen::OnSet(const ScreenData& data) {
  giftSimpleData = data.ValueOf<SuKienObject>();
  // Emptied before DisplayEvent, so nothing of an earlier event is drawn.
  giftData = {};
  isLoaded = false;
  titleLb->SetText(giftSimpleData.eventName.empty() ? Text("ui_su_kien") : giftSimpleData.eventName);
  ShowEventPicture(*banner->picture, giftSimpleData);
  banner->descriptionLabel->SetText("");
  DisplayEvent();
  if (data.IsNone()) return;
  Watch(*this, SuKienDataManager::Instance().detailsChanged, [this] { GetGiftList(); });
  GetGiftList();
}

// What is shown stays while it is read anew, and also when that fails.
void EventScreen::GetGiftList() {
  SuKienDataManager& store = SuKienDataManager::Instance();
  if (const EventDetails* details = store.Details(Key())) {
    giftData = *details;
    isLoaded = true;
    banner->descriptionLabel->SetText(giftData.desc);
    return DisplayEvent();
  }
  // No failure handler here: a failed refresh leaves the screen open.
  if (isLoaded) return store.LoadDetails(*this, Key());
  store.LoadDetails(*this, Key(), [this] {
    SuKienDataManager::Instance().needReload = true;  // it may be over
    CloseWithAlert(SceneName(), Text("events_cannot_open"));
  });
}

void TopUpFor(const std::string& key) {
  VantorSDK& sdk = VantorSDK::Instance();
  sdk.OnPaymentSuccessful = InSession([key](const std::string&) { SuKienDataManager::Instance().Forget(key); });
  sdk.ShowPayment();
}

std::string FillWords(std::string_view text, const std::function<JsonNode(std::string_view)>& valueOf) {
  std::string filled;
  for (size_t open = text.find('<'); open != text.npos; open = text.find('<')) {
    const size_t close = text.find('>', open);
    if (close == text.npos) break;
    filled += text.substr(0, open);
    // The fallback is the word with its brackets. Values go straight to `filled`, so brackets
    // inside a value are not filled again.
    filled += valueOf(text.substr(open + 1, close - open - 1)).Text(text.substr(open, close - open + 1));
    text.remove_prefix(close + 1);
  }
  return filled.append(text);
}
