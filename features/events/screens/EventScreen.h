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
#include "model/items/GiftItem.h"

class Countdown;
class Label;
class Picture;
class ScrollingText;

// The event's picture, what it is about, and how long it lasts.
class EventBanner : public Component {
 public:
  void ShowTimeLeft(const JsonNode& endDate);  // An empty node hides the time.
  void ShowPeriod(const std::string& period);

  Bound<Picture> picture{"picture"};
  Bound<ScrollingText> descriptionLabel{"descriptionLabel"};

 private:
  Bound<Countdown> timeLabel{"timeLabel"};
  Bound<Object> time{"time"};
};

class EventScreen : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 protected:
  virtual void DisplayEvent() = 0;  // `giftData` is empty while the details are on their way.
  std::string Key() const { return giftSimpleData["key_event"].Text(); }
  int TypeCondition() const { return giftSimpleData["type_condition"].Int(); }

  JsonNode giftSimpleData;  // The event's record in the store's lists.
  JsonNode giftData;        // The event's details.
  Bound<Label> titleLb{"titleLb"};
  Bound<EventBanner> banner{"banner"};

 private:
  void GetGiftList();
};

void TopUpFor(const std::string& key);  // Opens the publisher's payment. The event is read anew after it.

// Replaces the words in angle brackets by their values. A word for which `valueOf` has no value stays as it is.
std::string FillWords(std::string_view text, const std::function<JsonNode(std::string_view word)>& valueOf);
