#pragma once
// What the screens of all events share. Each is opened with the event's record from the store's lists, shows its
// banner, and follows its details: from the store when they are there, else from the server.

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/ScreenController.h"
#include "engine/JsonNode.h"
#include "engine/scene/Bound.h"
#include "features/events/store/SuKienDataManager.h"

class Countdown;
class Image;
class Label;
class Picture;
class ScrollingText;

// The event's picture, what it is about, and how long it lasts.
class EventBanner : public Component {
 public:
  void Bind(Binder& b) override;
  void ShowTimeLeft(std::optional<int64_t> endDate);  // Without a date it hides the time.
  void ShowPeriod(const std::string& period);

  Bound<Picture> picture{"picture"};
  Bound<ScrollingText> descriptionLabel{"descriptionLabel"};

 private:
  void FitBubble();

  Bound<Image> bubble{"bubble"};
  Bound<Countdown> timeLabel{"timeLabel"};
  Bound<Object> time{"time"};
};

class EventScreen : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 protected:
  virtual void DisplayEvent() = 0;
  const std::string& Key() const { return giftSimpleData.key_event; }

  SuKienObject giftSimpleData;  // The event as the store's lists have it.
  EventDetails giftData;
  bool isLoaded = false;  // Until then `giftData` is empty.
  Bound<Label> titleLb{"titleLb"};
  Bound<EventBanner> banner{"banner"};

 private:
  void GetGiftList();
};

void TopUpFor(const std::string& key);  // Opens the publisher's payment. The event is read anew after it.

// Replaces the words in angle brackets by their values. A word for which `valueOf` has no value stays as it is.
std::string FillWords(std::string_view text, const std::function<JsonNode(std::string_view word)>& valueOf);
