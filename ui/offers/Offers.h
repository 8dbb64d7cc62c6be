#pragma once
// Things that can be had for the points of a feature.

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Bound.h"
#include "model/items/GiftItem.h"
#include "ui/offers/Points.h"

class GiftStrip;
class PriceButton;
class RecycleList;

struct PointOffer {
  int id_gift = 0;
  std::vector<GiftItem> gifts;
  int price = 0;
  std::optional<int> vip;   // the level that it needs, if it is one for VIPs
  std::optional<int> left;  // today; none without a limit
  bool isSoldOut = false;
  std::string lockedBy;       // any other condition that isn't met, in words: "Bang cấp 3"
  std::string note;           // below the name, in place of the turns that are left
  bool explainsLack = false;  // it can be pressed without the points, and its owner says where to get them

  // Reads "id_gift", "gifts", "point" or "boss_ticket", "vip", and the counts of the day.
  void ParseData(const JsonNode& row);
  void CountTaken();  // It has been taken once more today.
};

// One offer, 184 by 236: row="OfferCell" perLine="3" rowHeight="244". Its button is off while it can't be had.
class OfferCell : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const PointOffer& offer, Points kind, int owned, std::function<void()> pressed);

 private:
  std::function<void()> action;
  Bound<Image> ground{"ground"}, glow{"glow"};
  Bound<GiftStrip> giftItem{"giftItem"};
  Bound<Label> nameLabel{"nameLabel"}, timesLabel{"timesLabel"}, lockLabel{"lockLabel"}, takenLabel{"takenLabel"};
  Bound<PriceButton> buyButton{"buyButton"};
  Bound<Object> taken{"taken"}, locked{"locked"};
};

// Fills a list of such cells; `chosen` gets the index of the offer.
void ShowOffers(RecycleList& list, const std::vector<PointOffer>& offers, Points kind, int owned,
                const std::function<void(size_t index)>& chosen);

// The whole content of a titled screen: a stall with the offers ("cells") and the player's points ("pointLabel").
//   <PointShop id="shop" kind="arena"/>      shop->Show(offers, points, [this](size_t index) { Exchange(index); });
class PointShop : public Component {
 public:
  void Read(const Element& element) override { SetKind(ReadPoints(element)); }
  void SetKind(Points newKind);
  void Show(const std::vector<PointOffer>& offers, int owned, const std::function<void(size_t index)>& chosen = {});
  void Clear(int owned);  // while the offers are on their way

 private:
  Points kind = Points::Event;
  Bound<RecycleList> cells{"cells"};
  Bound<Image> icon{"icon"};
  Bound<Label> nameLabel{"pointsName"}, pointLabel{"pointLabel"};
};
