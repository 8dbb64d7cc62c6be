/*
 * Shows offers that cost points, from the server's JSON to the cell with its button. ParseData and
 * CountTaken keep the turns left and isSoldOut in step, and OfferCell turns an offer, the points
 * owned and any lock into what can be seen and pressed. ShowOffers fills a list with such cells,
 * and PointShop puts the kind and the amount of points around it.
 */
#include "ui/offers/Offers.h"

#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "model/player/BaseUser.h"
#include "ui/cells/GiftCells.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/offers/GiftStrip.h"

REGISTER_LAYOUT(OfferCell);
REGISTER_LAYOUT(PointShop);

namespace {

std::string NameOf(const std::vector<GiftItem>& gifts) {
  if (gifts.size() > 1) return Text("offer_bundle");
  return gifts.empty() ? "" : GiftName(gifts.front());
}

// Whether the limit of the day holds for an offer to VIPs is for the server to say.
bool HasRunOut(const PointOffer& offer) { return !offer.vip && offer.left == 0; }

// An optional without a value compares as less than any number, so an offer without a VIP level
// falls through to lockedBy. With vip 5 and a player at 3, the VIP text wins, even if lockedBy is
// set too.
std::string LockOf(const PointOffer& offer) {
  return offer.vip > BaseUser::Instance().vip ? Text("offer_needs_vip", *offer.vip) : offer.lockedBy;
}

}  // namespace

void PointOffer::ParseData(const JsonNode& row) {
  id_gift = row["id_gift"].Int();
  gifts = ParseList<GiftItem>(row["gifts"]);
  price = row["point"].Int(row["boss_ticket"].Int());
  if (row.Has("vip")) vip = row["vip"].Count();
  // Without a daily count `left` stays as it was, by default without a value, which means no limit
  // rather than none left.
  if (!row.Has("number_in_day")) return;
  const int taken = row["number_receive_in_day"].Int(row["number_received"].Int());
  // Never below zero: 5 a day with 7 taken leaves 0.
  left = std::max(0, AddClamped(row["number_in_day"].Int(), -taken));
  isSoldOut = HasRunOut(*this);
}

void PointOffer::CountTaken() {
  // This asks whether there is a limit, not whether turns remain; at 0 the count stays 0.
  if (left) left = std::max(0, *left - 1);
  isSoldOut = HasRunOut(*this);
}

void OfferCell::Bind(Binder& b) {
  b.Handle("Exchange", [this](Widget&) {
    if (const auto call = action) call();  // a copy, since it may fill this cell anew
  });
}

void OfferCell::Show(const PointOffer& offer, Points kind, int owned, std::function<void()> pressed) {
  const std::string lock = LockOf(offer);
  action = std::move(pressed);
  ground->SetSprite(offer.isSoldOut ? "row_read" : "row");
  glow->GetObject().SetActive(!offer.isSoldOut);
  giftItem->Show(offer.gifts);
  nameLabel->SetText(NameOf(offer.gifts));
  timesLabel->SetText(offer.note.empty() && offer.left ? Text("ui_con_luot", *offer.left) : offer.note);
  timesLabel->GetObject().SetActive(lock.empty());
  locked->SetActive(!lock.empty());
  lockLabel->SetText(lock);
  taken->SetActive(offer.isSoldOut);
  // An offer without a limit can still be sold out when its owner sets isSoldOut, and then it
  // reads as taken.
  takenLabel->SetText(Text(offer.left ? "ui_da_het" : "offer_taken"));
  buyButton->GetObject().SetActive(!offer.isSoldOut);
  // Colour and press are decided apart: with 80 points for a price of 100 the button is grey, yet
  // explainsLack keeps it pressable unless there is a lock.
  buyButton->GetButton().SetStyle(owned >= offer.price ? "small_green" : "small_grey");
  buyButton->GetButton().SetInteractable(lock.empty() && (owned >= offer.price || offer.explainsLack));
  buyButton->Show(kind, offer.price, owned);
}

void ShowOffers(RecycleList& list, const std::vector<PointOffer>& offers, Points kind, int owned,
                const std::function<void(size_t)>& chosen) {
  // The capture copies the offers and the handler, so rows can be filled later without the
  // caller's vector.
  list.Fill(static_cast<int>(offers.size()), [=](Object& cell, int row) {
    const auto index = static_cast<size_t>(row);
    cell.Get<OfferCell>()->Show(offers[index], kind, owned, [chosen, index] {
      if (chosen) chosen(index);
    });
  });
}

void PointShop::SetKind(Points newKind) {
  kind = newKind;
  icon->SetSprite(fmt::format("{}_large", PointsSprite(kind)));
  nameLabel->SetText(PointsName(kind));
}

void PointShop::Show(const std::vector<PointOffer>& offers, int owned, const std::function<void(size_t)>& chosen) {
  CountTo(*pointLabel, owned);
  cells->GetObject().SetActive(true);
  ShowOffers(*cells, offers, kind, owned, chosen);
}

void PointShop::Clear(int owned) {
  // Counting from the amount to itself shows it without a climb.
  CountUp(*pointLabel, owned, owned);
  ShowOffers(*cells, {}, kind, owned, {});
  cells->Reset();
  cells->GetObject().SetActive(false);
}
