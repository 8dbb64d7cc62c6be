#pragma once
// One place of the battle team: locked, empty, or with a hero, who can be dragged to another.

#include <functional>
#include <memory>
#include <string>
#include <vector>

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
  void SetData(const std::shared_ptr<BaseCharacter>& hero);  // none: empty, or locked
  const std::shared_ptr<BaseCharacter>& Item() const { return item; }
  bool IsLock() const { return !item && !CanOpenSlot(); }
  void SetCaptain(bool isCaptain);
  void SetView(SlotView newView);
  void SetMarked(bool isMarked);  // as a choice, or as where a dragged hero would land

  std::function<void(int slotIndex)> OnClick, OnBlankClick, OnLockClick;
  Signal<Vec2> dragged, dropped;  // where the finger is, in the world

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

  Ref<Object> face, blank, lock, addBtn, mark;
  Ref<Label> lockLb, nameLb;
  Ref<Image> natureSprite;
  Ref<UIStarGrid> starGrid;
  // A supporter has a portrait, a fighter all the rest.
  Ref<ItemFrame> avatar;
  Ref<UIHeroSlot> model;
  Ref<Image> background, bondIcon, bondsCard;
  Ref<TableView> bondLines;
  Ref<Label> levelLb, bondLb, newBondLb;
  Ref<StatList> stats;
  Ref<Object> captainSprite, statsCard, duyenInfoBtn, bondTag, newBond;
};

// A supporter's place: after its level it has to be bought.
class SupportTeamSlot : public HeroTeamSlot {
 public:
  void Bind(Binder& b) override;

 protected:
  std::string_view BlankButtonName() const override { return "SupportTeamSlotB"; }
  int RequiredLevel() const override;
  bool CanOpenSlot() const override;
  void ShowLock() override;

 private:
  Ref<Object> price, offer;
  Ref<Label> priceLb;
};
