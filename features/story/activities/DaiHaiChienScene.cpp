/*
 * Draws the sea battle as a column of slots, with the first ship at the bottom and the flagship on
 * top. `LoadData` compares the gates with the frontier, the index of the next ship to fight: slots
 * from there down are in sight, those above lie under clouds. `Arrange` places the slots, the
 * course line and the scroll length, and has to run before the scroll offset is set. A tap on an
 * unbeaten ship goes to the fight, a tap on a beaten one asks for its chest and then reloads.
 */
#include "features/story/activities/DaiHaiChienScene.h"

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "features/story/Course.h"
#include "features/story/Sheet.h"
#include "features/story/activities/ActivityService.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/TextureManager.h"
#include "ui/popups/GiftPopup.h"
#include "ui/widgets/UIStarGrid.h"

// A place on the sea: a cloud, or a ship with its captain and its chest.
class DHCGridItem : public Component {
 public:
  // Slots count from the top, where the flagship lies.
  void SetSlot(size_t slot) {
    // Slot 0 is the flagship; slots 3, 7, 11 and so on get the second kind of ship, the rest the
    // plain one.
    ship->SetSprite(slot == 0 ? "dhc_ship3" : slot % 4 == 3 ? "dhc_ship2" : "dhc_ship1");
    islet->SetSprite(fmt::format("chart_islet{}", slot % 3));
    // Delays of 0.5, 0.87 and 1.24 seconds keep neighbouring ships from bobbing in step.
    const float delay = 0.5f + 0.37f * static_cast<float>(slot % 3);
    MoveBy(ship->GetObject(), {0, 6}, 1).By(Ease::InOutQuad).Wait(delay).BackAndForth();
  }

  void MoveTo(Vec2 place, float isletAside) {
    GetObject().position = place;
    islet->GetObject().position.x = isletAside;
  }

  // Runs again on each reload, so a ship can also go back under its cloud when its star is lost. A
  // hidden slot stops early and keeps its old contents, which are refreshed before it is shown
  // again.
  void Show(const DHCGateItem& gate, bool isInSight) {
    cloud->SetActive(!isInSight);
    gateBtn->GetObject().SetActive(isInSight);
    if (!isInSight) return;
    const TextureManager& textures = TextureManager::Instance();
    if (const BaseCharacter* captain = gate.GetCaptainHero()) {
      textures.ShowImage(*heroIcon, textures.GateIconImgPath(captain->charID));
    }
    nameLb->SetText(gate.team_name);
    levelLb->SetText(std::to_string(gate.level));
    stars->SetStar(gate.star);
    stars->GetObject().SetActive(gate.star > 0);
    fightMark->SetActive(gate.star == 0);
    ship->GetObject().angle = gate.star > 0 ? 12 : 0;  // a beaten ship lists
    ship->color = gate.star > 0 ? Color{0.72f, 0.78f, 0.86f} : Color{};
    // The star is checked too, so that the chest is drawn closed on an unbeaten ship whatever
    // `recieve_gift` says.
    box->SetSprite(gate.star > 0 && gate.recieve_gift ? "dhc_ruong1_open" : "dhc_ruong1");
    fxObj->SetActive(gate.HasGiftToOpen());
  }

  Bound<Button> gateBtn{"gateBtn"};

 private:
  Bound<Object> cloud{"cloud"}, fxObj{"fxObj"}, fightMark{"fightMark"};
  Bound<Image> ship{"ShipSprite"}, box{"box"}, islet{"islet"};
  Bound<Picture> heroIcon{"heroIcon"};
  Bound<Label> nameLb{"nameLb"}, levelLb{"levelLb"};
  Bound<UIStarGrid> stars{"stars"};
};

REGISTER_LAYOUT(DHCGridItem);
REGISTER_LAYOUT(DaiHaiChienScene);

namespace {

constexpr float kSlotHeight = 300, kMargin = 40;

}  // namespace

void DaiHaiChienScene::Bind(Binder&) {
  sheet->resized.Add(this, [this] {
    Arrange();
    // The frontier is -1 until the first load, when there is no ship to centre on.
    if (frontier >= 0) sea->SetOffset(FrontierOffset());
  });
}

// Index 0 is the topmost ship. With ten ships and two beaten, `open` is 7: slots 7 to 9 are in
// sight and the label says 3 of 10.
void DaiHaiChienScene::LoadData() {
  const int open = GetLastOpenGate(items), count = static_cast<int>(items.size());
  for (size_t i = 0; i < items.size(); ++i) {
    const auto gate = std::static_pointer_cast<DHCGateItem>(items[i]);
    // Slots are made once and keep their gate in the click handler. This works because the service
    // updates gates in place instead of replacing them.
    if (i == slots.size()) AddSlot(gate);
    slots[i]->Show(*gate, static_cast<int>(i) >= open);
  }
  progressLb->SetText(Text("story_ship_of", count - open, count));
  course->reach = static_cast<float>(count - open);

  const int before = std::exchange(frontier, open);
  // An unchanged frontier leaves the sea where the player scrolled it. The first load jumps to the
  // frontier, later changes glide there.
  if (before == open) return;
  Arrange();
  if (before < 0) sea->SetOffset(FrontierOffset());
  else sea->ScrollTo(FrontierOffset(), 8);
}

// For frontier 7 in a view 1000 high: 40 + 300 * 7.5 - 500 = 1790, then clamped to the scroll
// range.
float DaiHaiChienScene::FrontierOffset() const {
  const float middle = kMargin + kSlotHeight * (static_cast<float>(frontier) + 0.5f) - sea->size.y / 2;
  return std::clamp(middle, 0.0f, sea->Range());
}

void DaiHaiChienScene::AddSlot(const std::shared_ptr<DHCGateItem>& gate) {
  DHCGridItem& slot = *Layout::Create("DHCGridItem", *listObj).Get<DHCGridItem>();
  slot.SetSlot(slots.size());
  // Names count from the bottom: of ten ships, slot 0 becomes `DHCGateBtn10` and slot 9
  // `DHCGateBtn1`. The slot must not be in `slots` yet, or the number would be one too low.
  slot.gateBtn->GetObject().name = fmt::format("DHCGateBtn{}", items.size() - slots.size());
  slot.gateBtn->clicked.Add(this, [this, gate] { OnGateClicked(gate); });
  slots.emplace_back(&slot);
}

void DaiHaiChienScene::Arrange() {
  // In a tall window the second ship, too, lies in the middle, and not under the button of the first one's gifts.
  const float below = std::max(kMargin, sheet->size.y / 2 - 1.5f * kSlotHeight);
  const float length = kMargin + kSlotHeight * static_cast<float>(slots.size()) + below;
  const float middle = sheet->size.x / 2, swing = sheet->IsWide() ? 320 : 120;
  // The course starts in the middle below the last slot and then runs from the lowest ship
  // upwards. Place 3 is therefore the third ship, which matches how `reach` counts.
  course->places = {{middle, -length - kSlotHeight / 2}};
  for (size_t i = slots.size(); i-- > 0;) {
    const float side = i % 2 ? -1 : 1;
    const Vec2 place = {middle + side * swing, -kMargin - kSlotHeight * (static_cast<float>(i) + 0.5f)};
    // The islet lies across from its ship: with a swing of 320 the ship is at +320 and the islet
    // at 320 - 928 = -608 from the middle.
    slots[i]->MoveTo(place, -side * 2.9f * swing);
    course->places.push_back(place);
  }
  sea->SetContentLength(length);
}

void DaiHaiChienScene::OnGateClicked(const std::shared_ptr<DHCGateItem>& gate) {
  if (gate->star < 1) return OnGateItemClicked(gate);
  // A chest already taken, or a gate without gifts, sends no request.
  if (!gate->HasGiftToOpen() || gate->gifts.empty()) return;
  ActivityService::Instance().ReceiveSeaGift(gate, IfAlive(this, [this](const std::vector<GiftItem>& gifts) {
                                               // Redraws first, so that the chest is open behind
                                               // the popup.
                                               LoadData();
                                               ShowGiftPopup(gifts);
                                             }));
}
