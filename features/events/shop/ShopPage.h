#pragma once
// One page of the shop: the cells of one list of offers. A tall page shows three large cells in a row, a low one four.

#include <vector>

#include "engine/Signal.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class MyScrollViewControl;
class RecycleList;
struct ShopItemObject;
struct ShopTableObject;

// Names an offer by its ids and not by a pointer, because the lists may be read anew at any time.
struct OfferChoice {
  int keyEvent = 0, idGift = 0;
  bool operator==(const OfferChoice&) const = default;
};

class ShopPage : public Component {
 public:
  void Fill(MyScrollViewControl& view);  // Fits the page into the view, now and after each resize.
  void Show(const ShopTableObject& table, const std::vector<ShopItemObject>& listed, OfferChoice selected);

  Signal<OfferChoice> chosen;

 private:
  void Fit(float height);

  float cellScale = 1;
  Bound<Label> lineDesc{"lineDesc"};
  Bound<RecycleList> offers{"offers"};
};
