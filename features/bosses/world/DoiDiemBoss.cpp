// Where the points of the world's boss are spent.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "model/rivals/BossTGService.h"
#include "ui/offers/Offers.h"
#include "ui/popups/GiftPopup.h"
#include "ui/rivals/Ranking.h"
#include "ui/widgets/AvatarItem.h"

class DoiDiemBoss : public ScreenController {
 public:
  void OnSet(const ScreenData&) override;

 private:
  void DisplayGifts();

  Bound<AvatarItem> avatar{"avatar"};
  Bound<Label> nameLabel{"nameLabel"};
  Bound<PointsChip> scoreLabel{"scoreLabel"};
  Bound<RecycleList> wrapper{"wrapper"};
};

REGISTER_LAYOUT(DoiDiemBoss);

// The watch is set before the offers are asked for, so their arrival can't be missed. The last
// call draws what the service already holds, without waiting for the answer.
void DoiDiemBoss::OnSet(const ScreenData&) {
  const RankLine own = RankLine::Own(0);
  avatar->SetData({own.heroId, own.armorial, own.vip});
  nameLabel->SetText(own.name);
  BossTGService& service = BossTGService::Instance();
  Watch(*this, service.changed, [this] { DisplayGifts(); });
  service.GetOffers();
  DisplayGifts();
}

void DoiDiemBoss::DisplayGifts() {
  const BossTGService& service = BossTGService::Instance();
  const int points = service.bossInfo.user.point;
  // The points are shown even while there are no offers yet; only the list has to wait for them.
  scoreLabel->Show(points);
  if (!service.BossTheGioiDoiDiemData) return;
  std::vector<PointOffer> offers;
  // An offer counts as sold out when exactly 0 are left.
  for (const BossOffer& offer : *service.BossTheGioiDoiDiemData) {
    offers.push_back({.id_gift = offer.id_gift,
                      .gifts = offer.gifts,
                      .price = offer.boss_ticket,
                      .left = offer.Left(),
                      .isSoldOut = offer.Left() == 0});
  }
  // The handler keeps its own copy of the offers. The local list is gone by the time of a tap, and
  // the copy still matches the rows on screen if the service has taken in a new list since.
  ShowOffers(*wrapper, offers, Points::Boss, points,
             [offers](size_t index) { BossTGService::Instance().Exchange(offers[index].id_gift, ShowGiftPopup); });
}
