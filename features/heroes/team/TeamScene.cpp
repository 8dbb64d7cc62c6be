// The battle team on deck, and its supporters below. A press changes who stands in a place; a drag swaps two places.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/heroes/team/MyTeamWidget.h"
#include "features/heroes/team/SupportInfoWidget.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/UIHeroSlot.h"
#include "ui/effects/Motion.h"

class TeamScene : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("OnSelectCaptainClicked", [this](Widget&) { ChooseCaptain(true); });
    b.Handle("OnCaptainClicked", [this](Widget&) { ChooseCaptain(false); });
    b.Handle("OnShowChiSoClicked", [this](Widget&) { Toggle(SlotView::Stats); });
    b.Handle("OnShowDuyenClicked", [this](Widget&) { Toggle(SlotView::Bonds); });
    b.Handle("OnQuyTacClicked", [](Widget&) { OpenFeature("QuyTacScene", Text("msg_quy_tac_doi_ngu")); });
  }

  void OnSet(const ScreenData&) override {
    // This drops a captain choice left over from an earlier visit. It reloads the fighters alone,
    // so Refresh still has to follow for the supporters and the force.
    ChooseCaptain(false);
    Refresh();
    Watch(*this, CharacterUtil::Instance().changed, [this] { Refresh(); });
  }
  void OnShow() override { BaseUser::Instance().UpdateMyTeam(); }  // a treasure or a level may have changed the force
  void OnHide() override { BaseUser::Instance().UpdateMyTeam(); }

 protected:
  void OnCreate() override {
    // Fighters and supporters go into one list, so a hero can be dragged from either group to the
    // other.
    for (MyTeamWidget* team : {myteamWG.Get(), supportWG.Get()}) {
      for (HeroTeamSlot* slot : team->Slots()) {
        const Spot spot{slot, team->PlaceAt(slot->GetSlotIndex())};
        spots.push_back(spot);
        // The handlers hold their own copy of the spot. A reference into the vector would dangle
        // when a later push_back moves its elements.
        slot->dragged.Add(this, [this, spot](Vec2 finger) { Carry(spot, finger); });
        slot->dropped.Add(this, [this, spot](Vec2 finger) { Drop(spot, finger); });
      }
    }
  }

 private:
  struct Spot {
    HeroTeamSlot* slot;
    TeamPlace place;
  };

  void Refresh() {
    myteamWG->ReloadData();
    supportWG->ReloadData();
    supportInfo->UpdateData();
    ShowForce(BaseUser::Instance().teamForce);
  }

  void ShowForce(int force) {
    constexpr float kGainStays = 2.5f;
    CountTo(*forceLb, force);
    // The first call finds shownForce empty and falls back to the force itself, so the gain is 0
    // and no note appears. Later, going from 1200 to 1350 shows "+150", and going back shows
    // "-150".
    const int gain = AddClamped(force, -std::exchange(shownForce, force).value_or(force));
    if (gain == 0) return;
    forceGainLb->SetText((gain > 0 ? "+" : "-") + Grouped(std::abs(gain)));
    forceGainLb->color = Theme::GetColor(gain > 0 ? "green_light" : "red_light");
    forceGainLb->GetObject().SetActive(true);
    PopIn(forceGainLb->GetObject());
    const auto hide = [this] { forceGainLb->GetObject().SetActive(false); };
    // A second change in quick succession restarts the time, or the earlier timer would hide the
    // newer note too soon.
    Cancel("gain");
    After(kGainStays, hide, "gain");
  }

  void ChooseCaptain(bool isChoosing) {
    SelectCaptainWG->SetActive(!isChoosing);
    CaptainWG->SetActive(isChoosing);
    hintLb->SetText(Text(isChoosing ? "crew_hint_captain" : "crew_hint_move"));
    myteamWG->ChangeSelectCaptainUI(isChoosing);
  }

  void Toggle(SlotView pressed) {
    // Pressing the button of the view that is already on leads back to Plain; pressing the other
    // one switches straight over.
    view = view == pressed ? SlotView::Plain : pressed;
    statsBtn->SetStyle(view == SlotView::Stats ? "gold" : "night");
    bondsBtn->SetStyle(view == SlotView::Bonds ? "gold" : "night");
    myteamWG->SetView(view);
  }

  // Gives the place under the finger, or null over nothing, over the hero's own place or over a
  // locked one. An empty open place does count. Slots are compared by pointer because "from" is a
  // copy and has another address than its entry in spots.
  const Spot* TargetOf(const Spot& from, Vec2 finger) const {
    const auto found = std::ranges::find_if(spots, [&](const Spot& spot) { return spot.slot->IsAt(finger); });
    return found == spots.end() || found->slot == from.slot || found->slot->IsLock() ? nullptr : &*found;
  }

  void Carry(const Spot& from, Vec2 finger) {
    const auto& hero = from.slot->Item();
    // A refresh in the middle of a drag may have emptied the place, and then there is nobody to
    // carry.
    if (!hero) return;
    constexpr Vec2 kToFeet{0, -70};
    Object& figure = carried->GetObject();
    figure.SetActive(true);
    // The finger comes in world coordinates, while a position is relative to the parent, so it is
    // converted before the offset is added.
    figure.position = figure.Parent()->LocalPoint(finger) + kToFeet;
    carried->ShowHero(hero->charID, hero->star);
    from.slot->GetObject().alpha = 0.4f;
    const Spot* target = TargetOf(from, finger);
    // The target points into spots, so comparing addresses marks that one slot and clears the
    // rest. Without a target no slot stays marked.
    for (const Spot& spot : spots) spot.slot->SetMarked(&spot == target);
  }

  // Undoes all that Carry has changed, whether or not the finger is over a target. Refresh
  // replaces the landing mark with the captain marks, if a captain is being chosen, and just then
  // is the swap requested.
  void Drop(const Spot& from, Vec2 finger) {
    carried->GetObject().SetActive(false);
    from.slot->GetObject().alpha = 1;
    Refresh();
    if (const Spot* target = TargetOf(from, finger)) CrewService::Instance().Swap(from.place, target->place);
  }

  SlotView view = SlotView::Plain;
  std::optional<int> shownForce;
  std::vector<Spot> spots;
  Bound<MyTeamWidget> myteamWG{"myteamWG"}, supportWG{"supportWG"};
  Bound<SupportInfoWidget> supportInfo{"supportInfo"};
  Bound<Label> forceLb{"forceLb"}, forceGainLb{"forceGainLb"}, hintLb{"hintLb"};
  Bound<Object> SelectCaptainWG{"SelectCaptainWG"}, CaptainWG{"CaptainWG"};
  Bound<Button> statsBtn{"ChiSoBtn"}, bondsBtn{"DuyenBtn"};
  Bound<UIHeroSlot> carried{"carried"};
};
REGISTER_LAYOUT(TeamScene);
