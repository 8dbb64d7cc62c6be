/*
 * Shows what something costs and whether the player can pay, in cells, in rows of cells or on a
 * button. Everything rests on Owned and Missing, which ask the DataManager at each call. CostCell
 * and PriceButton refresh themselves when the player's amounts change, unless the caller gave them
 * a fixed amount to compare with. CanPay is the check for the moment of paying, because it also
 * tells the player what is lacking.
 */
#include "ui/growth/Costs.h"

#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/tables/DataManager.h"
#include "resources/ShortCut.h"
#include "resources/TextureManager.h"
#include "ui/DHelper.h"
#include "ui/cells/HeapCell.h"
#include "ui/offers/Points.h"
#include "ui/rewards/Chip.h"

REGISTER_LAYOUT(CostCell);
REGISTER_WIDGET(CostRow);

namespace {

// Filled before main begins, so the element is known by the time layouts are read. The Button is
// built first, as PriceButton::Read needs it on the same object.
[[maybe_unused]] const bool isRegistered = (RegisterElement<PriceButton>("PriceButton",
                                                                         [](const Element& element, Object& object) {
                                                                           (*FindElement("Button"))(element, object);
                                                                           object.Add<PriceButton>().Read(element);
                                                                         }),
                                            true);

std::string HowManyAreMissing(const GiftItem& cost) {
  return Text("ui_con_thieu", Grouped(Missing(cost)), DataManager::Instance().GetGiftInfo(cost).name);
}

bool IsMoney(GiftItemType type) {
  return type == GiftItemType::Silver || type == GiftItemType::Food || type == GiftItemType::Gold;
}

void FollowAmounts(Component& owner, std::function<void()> refresh) {
  // Either message may mean a new amount, so both lead to the same refresh.
  for (const std::string_view name : {NT::UPDATE_USERINFO, NT::UPDATE_HEART})
    NotificationCenter::AddObserver(&owner, name, [refresh](const Notification&) { refresh(); });
}

}  // namespace

int Owned(const GiftItem& thing) { return DataManager::Instance().GetItemQuantity(thing.itemId, thing.type); }

// Never negative: a cost of 500 with 320 owned gives 180, with 600 owned 0. Used as a test, it is
// true when something lacks.
int Missing(const GiftItem& cost) { return std::max(0, AddClamped(cost.number, -Owned(cost))); }

// Takes the first entry of that type and does not add up several; 0 when there is none.
int NumberIn(const std::vector<GiftItem>& costs, GiftItemType type) {
  const auto found = std::ranges::find(costs, type, &GiftItem::type);
  return found == costs.end() ? 0 : found->number;
}

std::string GreenOrRed(bool isGreen, std::string_view text) {
  return fmt::format("[{}]{}[-]", isGreen ? "2F9A58" : "C8402F", text);
}

// Opens a popup when it returns false, so it suits a press and not a badge. Only the first cost
// that lacks is named, even if others do too.
bool CanPay(const std::vector<GiftItem>& costs, const Complaint& complaint) {
  const auto lacking = std::ranges::find_if(costs, Missing);
  if (lacking == costs.end()) return true;
  if (lacking->type == GiftItemType::Gold) NapVangConfirm(lacking->number);
  else ShowNoticePopup((complaint ? complaint(*lacking) : HowManyAreMissing(*lacking)) + "\n" + WhereToGet(*lacking));
  return false;
}

void CostCell::Bind(Binder& b) { b.Click("Explain", &CostCell::Explain); }

void CostCell::OnCreate() {
  FollowAmounts(*this, [this] { Refresh(); });
}

void CostCell::Show(const GiftItem& cost) {
  // A cell that had a fixed amount goes back to the live one.
  counted.reset();
  GiftCell::Show(cost, {});
  Refresh();
}

void CostCell::Show(const GiftItem& cost, int owned) {
  Show(cost);
  // Has to follow Show, which clears it; the second Refresh then draws with the fixed amount.
  counted = owned;
  Refresh();
}

// The colons reach the free function, which this method hides.
int CostCell::Owned() const { return counted.value_or(::Owned(gift)); }

void CostCell::Refresh() {
  const bool isShort = Owned() < gift.number;
  // Money shows its price alone, other things what is owned before what is needed, such as "3/10".
  count->SetText((IsMoney(gift.type) ? "" : CountText(Owned()) + "/") + CountText(gift.number));
  count->color = Theme::GetColor(isShort ? "red_light" : "white");
  icon->color = isShort ? Color{0.6f, 0.6f, 0.6f, 1} : Color();
  plus->SetActive(isShort);
}

void CostCell::Explain() {
  // A handler from outside replaces the popup with the sources.
  if (pressed) return pressed(gift);
  OpenFeature("SourcesPopup", SourcesPopupData{gift, Owned()});
}

void CostRow::Show(const std::vector<GiftItem>& list) {
  costs = list;
  // Costs of nothing get no cell and do not count in IsMet.
  std::erase_if(costs, [](const GiftItem& cost) { return cost.number <= 0; });
  GetObject().DestroyChildren();
  const RowFit fit(costs.size(), size, {.cell = {108, 108}, .smallest = 0.59f, .picture = 13});
  for (size_t i = 0; i < fit.shown; ++i) {
    Object& cell = Layout::Create("CostCell", GetObject());
    fit.Put(cell, i);
    cell.name = fmt::format("cost{}", i);
    cell.Get<CostCell>()->pressed = costPressed;
    cell.Get<CostCell>()->Show(costs[i]);
  }
  // When not all costs fit, the last cell gets the whole list and the fit, and stands for the
  // rest.
  if (fit.hasHeap) Layout::Create("HeapCell", GetObject()).Get<HeapCell>()->Show(costs, fit, true);
}

// An empty row counts as met. Asks for live amounts, whatever the cells were told to show.
bool CostRow::IsMet() const { return std::ranges::none_of(costs, Missing); }

// Runs once, before any Show: the other methods use the caption, icon, coin and amount made here
// without a check.
void PriceButton::Read(const Element&) {
  Button& button = GetButton();
  const std::string text = button.GetText();
  button.SetText(" ");  // a button has no label until it is given a text
  button.SetText(text);
  caption = GetObject().Child("Label")->Get<Label>();
  icon = &GetObject().NewChild("priceIcon").Add<Picture>();
  icon->fit = Picture::Fit::Inside;
  coin = &icon->GetObject().NewChild().Add<Image>();
  amount = &GetObject().NewChild("price").Add<Label>();
  amount->SetStyle(caption->GetStyle());
}

void PriceButton::OnCreate() {
  FollowAmounts(*this, [this] {
    if (price.type != GiftItemType::None) Refresh();
  });
}

Button& PriceButton::GetButton() const { return *Get<Button>(); }

void PriceButton::SetText(std::string_view text) {
  caption->SetText(text);
  Refresh();
}

void PriceButton::Show(const GiftItem& newPrice) {
  price = newPrice;
  // Back to live amounts, after a price in points.
  ownedPoints.reset();
  coin->SetSprite(MoneySprite(price.type));
  // Money has a sprite for the coin, and the icon behind it is cleared of an earlier picture.
  // Other things have none, and draw their picture in the icon itself.
  if (!coin->SpriteName().empty()) icon->Clear();
  else if (price.number > 0) TextureManager::Instance().ShowItemImage(*icon, price);
  Refresh();
}

void PriceButton::Show(Points kind, int points, int owned) {
  price = {.number = points};
  // Points are compared with this number, which stays as it is until the next Show.
  ownedPoints = owned;
  coin->SetSprite(PointsSprite(kind));
  icon->Clear();
  Refresh();
}

// Caption, icon and amount stand in one line; texts shrink together when the button is too narrow for them.
void PriceButton::Refresh() {
  // A price of 0 or less reads as free and has no icon.
  const bool isFree = price.number <= 0;
  amount->SetText(isFree ? Text("ui_mien_phi") : CountText(price.number));
  const bool isShort = ownedPoints ? *ownedPoints < price.number : Missing(price) > 0;
  amount->color = Theme::GetColor(isShort ? "red_light" : "white");
  icon->GetObject().SetActive(!isFree);

  const Vec2 room = GetButton().size - Vec2{24, 12};
  const auto width = [](const Label& label) {
    return LayOutText(label.GetText(), label.GetStyle(), {}, TextFit::Free, TextAlign::Left, true).size.x;
  };
  // The icon keeps its size when space is short, and without a caption there is no gap before it.
  const float side = isFree ? 0 : std::min(34.0f, room.y), gap = caption->GetText().empty() ? 0 : 8;
  // In a button 200 wide the room is 176. Less 34 for the icon and 8 for the gap, 134 are left;
  // texts of 160 shrink to 0.84 of their width.
  const float texts = width(*caption) + width(*amount), shrink = std::min(1.0f, (room.x - side - gap) / texts);
  // Half the line to the left of the middle, so that the whole stands centred.
  float x = -(texts * shrink + side + gap) / 2;
  const float y = caption->GetObject().position.y;
  // Positions are those of middles, so each part moves by half its width, and x then goes on by
  // the whole.
  const auto put = [&](Widget& widget, Vec2 size) {
    widget.size = size;
    widget.GetObject().position = {x + size.x / 2, y};
    widget.OnResize();
    x += size.x;
  };
  put(*caption, {width(*caption) * shrink + 1, room.y});
  x += gap;
  put(*icon, {side, side});
  // Follows the icon's new size, so it has to come after it is put.
  coin->size = icon->size * 0.85f;
  put(*amount, {width(*amount) * shrink + 1, room.y});
}
