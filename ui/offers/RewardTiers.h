#pragma once
// What a contest pays for which rank.

#include <string>
#include <vector>

#include "engine/scene/Bound.h"
#include "engine/widgets/ScrollView.h"
#include "model/rivals/GiftLeagueItem.h"

class GiftStrip;
class Label;
class Medal;

// One tier, 584 by 96. As the row of a list: row="RankGiftsItem" rowHeight="100".
class RankGiftsItem : public Component {
 public:
  void SetData(const GiftLeagueItem& tier);
  // After SetData: another title than "Hạng 4-10", and a line below it. A player in the note is named by PlayerWords.
  void SetTitle(const std::string& title, const std::string& note = {});
  void SetOwn(bool isOwn);  // marks the tier that the player has reached

 private:
  Bound<Medal> medal{"medal"};
  Bound<Label> titleLb{"titleLb"}, noteLb{"noteLb"};
  Bound<GiftStrip> grid{"grid"};
  Bound<Object> own{"own"};
};

// A title above its tiers. It hangs down from its place.
class ListGiftLeagueItem : public Component {
 public:
  void SetData(const std::vector<GiftLeagueItem>& list, const std::string& title, int ownRank = 0);
  float Height() const { return height; }

 private:
  Bound<Label> titleLb{"titleLb"};
  Bound<Object> ribbon{"ribbon"}, grid{"grid"};
  float height = 0;
};

// Such blocks, one below the other, to scroll through. The rows fit themselves to its width.
//   <RewardTiers id="tiers" size="540,600"/>      tiers->Clear();  tiers->Add(Text("world_boss_4"), info.lists);
class RewardTiers : public ScrollView {
 public:
  void Clear();
  // An empty list adds nothing, and an empty title no ribbon. The blocks are named "block0", their rows "item_0".
  void Add(const std::string& title, const std::vector<GiftLeagueItem>& tiers, int ownRank = 0);
  void Add(const std::string& title, const std::vector<GiftItem>& gifts);  // the same for everybody
  bool IsEmpty() const { return length == 0; }

 private:
  float length = 0;
};
