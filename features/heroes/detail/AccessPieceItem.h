#pragma once
// One of the places for treasures on a hero's page. It is locked, waits for more stars, is empty or holds a treasure.

#include <optional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class AccessoryItem;
class ItemFrame;
class Label;

class AccessPieceItem : public Component {
 public:
  void Bind(Binder& b) override;
  // Without a `requiredStar` the hero can never open this place.
  void SetData(const AccessoryItem* treasure, int heroStar, std::optional<int> requiredStar);
  void SetOffered(bool hasSpare);  // An open, empty place shows a plus while there is a spare treasure.

  const char* refusal = nullptr;  // The key of the text that says why the place can't be used; null when it can.
  std::function<void()> pressed;

 private:
  Bound<ItemFrame> pieceImage{"pieceImage"};
  Bound<Label> levelTxt{"levelTxt"}, levelOpened{"levelOpened"};
  Bound<Object> StarRequirement{"StarRequirement"}, lockedObject{"lockedObject"}, baovatLabel{"baovatLabel"};
  Bound<Object> canWear{"canWear"};
};
