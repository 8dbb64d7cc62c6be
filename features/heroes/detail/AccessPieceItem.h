#pragma once
// A hero's place for a treasure.

#include <optional>

#include "engine/scene/Component.h"

class AccessoryItem;
class ItemFrame;
class Label;

class AccessPieceItem : public Component {
 public:
  void Bind(Binder& b) override;
  // `requiredStar` is none where the hero has no such place.
  void SetData(const AccessoryItem* treasure, int heroStar, std::optional<int> requiredStar);
  void SetOffered(bool hasSpare);  // an open, empty place then asks to be filled

  const char* refusal = nullptr;  // key of why the place can't be used
  std::function<void()> pressed;

 private:
  Ref<ItemFrame> pieceImage;
  Ref<Label> levelTxt, levelOpened;
  Ref<Object> StarRequirement, lockedObject, baovatLabel, canWear;
};
