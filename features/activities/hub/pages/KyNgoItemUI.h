#pragma once
// A gift of the roll-call or of a level, with the element of the hero whose pieces it is.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class SuKienGiftItem;
struct KyNgoItem;

class KyNgoItemUI : public Component {
 public:
  void SetContent(const KyNgoItem& data);
  Object& Seal() const { return *CheckUses; }

 private:
  Bound<SuKienGiftItem> ImageGiftItem{"ImageGiftItem"};
  Bound<Image> sNature{"sNature"};
  Bound<Object> CheckUses{"CheckUses"};
};
