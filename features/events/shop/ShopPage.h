#pragma once
// The shelves of one list of offers. They fill the view that they lie in: a high one shows fewer and larger cells.

#include <vector>

#include "engine/Signal.h"
#include "engine/scene/Component.h"

class Label;
class MyScrollViewControl;
class RecycleList;
struct ShopItemObject;
struct ShopTableObject;

// An offer by its ids: the lists may be read anew at any time.
struct OfferChoice {
  int keyEvent = 0, idGift = 0;
  bool operator==(const OfferChoice&) const = default;
};

class ShopPage : public Component {
 public:
  void Bind(Binder& b) override;
  void Fill(MyScrollViewControl& view);  // now, and whenever it changes its size
  void Show(const ShopTableObject& table, const std::vector<ShopItemObject>& listed, OfferChoice selected);

  Signal<OfferChoice> chosen;

 private:
  void Fit(float view);  // its height

  float cellScale = 1;
  Ref<Label> lineDesc;
  Ref<RecycleList> offers;
};
