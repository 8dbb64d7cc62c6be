#pragma once
// One place of the battle team. It is locked, empty, or holds a hero, who can be dragged to another place.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Bound.h"
#include "engine/widgets/Widget.h"

class BaseCharacter;
class Image;
class ItemFrame;
class Label;
class StatList;
class TableView;
class UIHeroSlot;
class UIStarGrid;

enum class SlotView { Plain, Stats, Bonds };

class HeroTeamSlot : public Widget {
 public:
  void Bind(Binder& b) override;

  int GetSlotIndex() const;
  void SetData(const std::shared_ptr<BaseCharacter>& hero);  // Without a hero the place is empty or locked.
  const std::shared_ptr<BaseCharacter>& Item() const { return item; }
  bool IsLock() const { return !item && !CanOpenSlot(); }
  void SetCaptain(bool isCaptain);
  void SetView(SlotView newView);
  void SetMarked(bool isMarked);  // The mark shows a possible captain, or where a dragged hero would land.

  std::function<void(int slotIndex)> OnClick, OnBlankClick, OnLockClick;
  Signal<Vec2> dragged, dropped;  // Both give the position of the finger in world coordinates.

  bool TakesDrag(Vec2) const override { return item != nullptr; }
  void OnDrag(Vec2 world, Vec2) override { dragged(finger = world); }
  void OnDragEnd(Vec2) override { dropped(finger); }

 protected:
  void OnStart() override;
  virtual std::string_view BlankButtonName() const { return "HeroTeamSlotB"; }
  virtual int RequiredLevel() const;
  virtual bool CanOpenSlot() const { return HasLevel(); }
  virtual void ShowLock();
  bool HasLevel() const;

 private:
  void ShowHero();
  void ShowBonds(bool isNews);
  void AnnounceBond(const std::string& name);
  void ShowInfo();
  void ShowBondsCard();
  void Cheer();

  std::shared_ptr<BaseCharacter> item;
  SlotView view = SlotView::Plain;
  Vec2 finger;
  // What was shown last, so that only a change is celebrated.
  bool isDrawn = false;
  std::vector<bool> completeBonds;

  Bound<Object> face{"face"}, blank{"blank"}, lock{"lock"}, addBtn{"addBtn"}, mark{"mark"};
  Bound<Label> lockLb{"lockLb"}, nameLb{"nameLb"};
  Bound<Image> natureSprite{"natureSprite"};
  Bound<UIStarGrid> starGrid{"starGrid"};
  // A supporter's layout has only the portrait. A fighter's layout has all the others instead.
  Bound<ItemFrame> avatar{"avatar", kIfThere};
  Bound<UIHeroSlot> model{"model", kIfThere};
  Bound<Image> background{"background", kIfThere}, bondIcon{"bondIcon", kIfThere}, bondsCard{"bondsCard", kIfThere};
  Bound<TableView> bondLines{"bonds", kIfThere};
  Bound<Label> levelLb{"levelLb", kIfThere}, bondLb{"bondLb", kIfThere}, newBondLb{"newBondLb", kIfThere};
  Bound<StatList> stats{"stats", kIfThere};
  Bound<Object> captainSprite{"captainSprite", kIfThere}, statsCard{"statsCard", kIfThere};
  Bound<Object> duyenInfoBtn{"duyenInfoBtn", kIfThere}, bondTag{"bondTag", kIfThere}, newBond{"newBond", kIfThere};
};
