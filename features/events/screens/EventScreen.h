#pragma once
// What the screens of all events share. Each is opened with the event's record from the store's lists, shows its
// banner, and follows its details: from the store when they are there, else from the server.

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/ScreenController.h"
#include "engine/JsonNode.h"
#include "model/items/GiftItem.h"

class Countdown;
class Label;
class Picture;

// The event's picture, what it is about, and how long it lasts.
class EventBanner : public Component {
 public:
  void Bind(Binder& b) override;
  void ShowTimeLeft(const JsonNode& endDate);  // none hides it
  void ShowPeriod(const std::string& period);

  Ref<Picture> picture;
  Ref<Label> descriptionLabel;

 private:
  Ref<Countdown> timeLabel;
  Ref<Object> time;
};

class EventScreen : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 protected:
  virtual void DisplayEvent() = 0;  // `giftData` is none while the details are on their way
  std::string Key() const { return giftSimpleData["key_event"].Text(); }
  int TypeCondition() const { return giftSimpleData["type_condition"].Int(); }

  JsonNode giftSimpleData;  // the record
  JsonNode giftData;        // the details
  Ref<Label> titleLb;
  Ref<EventBanner> banner;

 private:
  void GetGiftList();
};

void TopUpFor(const std::string& key);  // the publisher's payment; after it the event is read anew

// Puts values in the places of words in angle brackets. A word for which `valueOf` has none stays as it is.
std::string FillWords(std::string_view text, const std::function<JsonNode(std::string_view word)>& valueOf);
