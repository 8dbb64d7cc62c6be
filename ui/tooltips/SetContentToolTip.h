#pragma once
// The sheet of a thing: what it is, what it is for; of a hero's pieces also the hero's skill and stats. It grows with
// its texts: `height` is what it needs.
//   <SetContentToolTip id="sheet"/>      sheet->SetContentGift(gift);

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

struct GiftItem;
class BaseCharacter;
class Grid;
class Label;
class RecruitGiftItem;

class SetContentToolTip : public Component {
 public:
  void SetContentGift(const GiftItem& gift);
  void SetContentToolTipChoDen(const GiftItem& gift);  // For a gift that is announced, and can't be taken yet.
  float height = 0;

 private:
  void ShowHeroPiece(const BaseCharacter& hero);
  void Stack();

  Bound<RecruitGiftItem> giftImage{"giftImage"};
  Bound<Label> Name{"Name"}, Uses{"Uses"}, Info{"Info"}, Ulti{"Ulti"};
  Bound<Grid> InfoHeroPiece{"InfoHeroPiece"};
};
