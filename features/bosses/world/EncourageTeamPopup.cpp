// Offers of cheering, those for gold above those for points. Its data is a list of BossWorld::ArrPromote. It only
// shows them: the server sells cheers by the hall's own button.

#include <array>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "model/rivals/BossWorld.h"

namespace {

constexpr int kPaidInGold = 1, kRaisesDamage = 1;

class PromoteItem : public Component {
 public:
  void SetData(const BossWorld::ArrPromote& offer) {
    labelResult->SetText(fmt::format("+{}{}", offer.result.value, offer.result.type == kRaisesDamage ? "%st" : "%bs"));
    labelFee->SetText(fmt::format("-{}", offer.fee.value));
  }

 private:
  Bound<Label> labelFee{"labelFee"}, labelResult{"labelResult"};
};

class EncourageTeamPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    std::vector<BossWorld::ArrPromote> listPromoteCoin, listPromotePoint;
    for (const auto& offer : data.ValueOf<std::vector<BossWorld::ArrPromote>>()) {
      (offer.fee.type == kPaidInGold ? listPromoteCoin : listPromotePoint).push_back(offer);
    }
    Fill(listCoin, listPromoteCoin);
    Fill(listPoint, listPromotePoint);
  }

 private:
  using Section = BoundRow<PromoteItem, 3>;

  static void Fill(const Section& cells, const std::vector<BossWorld::ArrPromote>& offers) {
    for (size_t i = 0; i < cells.size(); ++i) {
      cells[i]->GetObject().SetActive(i < offers.size());
      if (i < offers.size()) cells[i]->SetData(offers[i]);
    }
  }

  Section listCoin{"coin{}"}, listPoint{"point{}"};
};

}  // namespace

REGISTER_LAYOUT(PromoteItem);
REGISTER_LAYOUT(EncourageTeamPopup);
