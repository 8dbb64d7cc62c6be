/*
 * Shows one offering on a card and hands a tap on its button to whoever filled it. Show sets
 * everything that depends on the offering, so a card can be filled again after each purchase. Bind
 * connects the button once, and the handler reads the action of the latest Show.
 */
#include "features/guild/widgets/OfferingCard.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "ui/growth/Costs.h"

REGISTER_LAYOUT(OfferingCard);

namespace {

std::string PictureOf(const Offering& offering) {
  using enum GiftItemType;
  const GiftItemType type = offering.pictured;
  if (type == Food) return "offering_rice_0";
  const char* kind = type == Gold ? "gold" : type == Heart ? "energy" : "silver";
  // Pictures grow up to the third place and stay there: gold in place 1 gives "offering_gold_1",
  // in place 4 "offering_gold_2".
  return fmt::format("offering_{}_{}", kind, std::min(offering.place, 2));
}

}  // namespace

void OfferingCard::Bind(Binder& b) {
  b.Handle("OnClick", [this](Widget& button) {
    Touch::Rest(button);                   // it pays without a question
    if (const auto call = action) call();  // a copy, since it may fill this card anew
  });
}

void OfferingCard::Show(const Offering& offering, std::function<void()> pressed) {
  action = std::move(pressed);
  // A closed offering changes its colours here; the button keeps its action.
  ground->SetSprite(offering.isOpen ? "row" : "row_read");
  picture->SetSprite(PictureOf(offering));
  titleLb->SetText(offering.title);
  noteLb->SetText(offering.note);
  btn->GetButton().SetStyle(offering.isOpen ? "green" : "grey");
  btn->Show(offering.price);
}
