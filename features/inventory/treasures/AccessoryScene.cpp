// The player's treasures, below the team that wears them.

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/inventory/treasures/AccessRowItem.h"
#include "model/heroes/BaseCharacter.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/GiftItem.h"
#include "model/player/BaseUser.h"
#include "ui/UIHeroSlot.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/effects/Motion.h"
#include "ui/widgets/TabBar.h"

// A hero of the team above its places for treasures: worn, free or locked.
class TreasureWearer : public Component {
 public:
  void Bind(Binder& b) override {
    b.Handle("Press", [this](Widget&) { TreasureService::Instance().ChooseTreasure(shown); });
  }

  // Wearer must not be null, as it is dereferenced at once.
  void Show(const std::shared_ptr<BaseCharacter>& wearer) {
    const BaseCharacter& hero = *wearer;
    const auto worn = AccessoryUtil::GetAccessoryByUCharId(hero.uCharID);
    // The exchange stores the new wearer and returns the former one. The burst plays only when the
    // same hero is shown again with more treasures, as from 1 to 2, and not when another hero
    // takes this place or a treasure is taken off. For this, wornCount must still hold the number
    // of the last call, so it is updated afterwards.
    if (std::exchange(shown, wearer) == wearer && worn.size() > wornCount) Burst(*places);
    wornCount = worn.size();
    figure->ShowHero(hero.charID, hero.star, true);
    places->DestroyChildren();
    for (const TreasurePtr& treasure : worn) {
      Layout::Create("WornPlace", *places)
          .GetBelow<RecruitGiftItem>()
          ->SetData({GiftItemType::Accessory, treasure->accesID});
    }
    // The rest of the places follow the worn ones. With 2 worn, 4 requirements and 3 open places,
    // index 2 becomes a FreePlace and index 3 a LockedPlace.
    for (auto i = std::ssize(worn); i < std::ssize(hero.accessoryStarReqs); ++i) {
      Layout::Create(i < TreasureService::OpenPlaces(hero) ? "FreePlace" : "LockedPlace", *places);
    }
  }

 private:
  std::shared_ptr<BaseCharacter> shown;
  size_t wornCount = 0;
  Bound<UIHeroSlot> figure{"figure"};
  Bound<Object> places{"places"};
};
REGISTER_LAYOUT(TreasureWearer);

constexpr size_t kFewRows = 2;  // So short a list leaves room to say where more are found.

class Accessory : public ScreenController {
 public:
  void Bind(Binder&) override {
    // The force has a notification of its own, so ForceReload doesn't touch its label.
    NotificationCenter::AddObserver(this, NT::UPDATE_TEAMFORCE, [this](const Notification&) { ShowForce(); });
    tabs->changed.Add(this, [this](int) {
      ForceReload();
      wrapList->Reset();
    });
  }

  void OnSet(const ScreenData&) override {
    Watch(*this, AccessoryUtil::Instance().changed, [this] { ForceReload(); });
    tabs->Show({Text("ui_tat_ca"), Text("treasure_unworn")});
    // New wearers remember no hero, so treasures put on while the screen was closed cause no burst
    // when it opens.
    team->DestroyChildren();
    ForceReload();
    ShowForce();
  }

 private:
  void ShowForce() { CountTo(*forceLb, BaseUser::Instance().teamForce); }

  void ForceReload() {
    AccessoryUtil& store = AccessoryUtil::Instance();
    const CollectionModel& listed = tabs->Index() == 0 ? store.GetAccessOrdered() : store.GetAccessUnUse();
    wrapList->Fill(listed.ConvertType<AccessoryItem>(),
                   [](AccessRowItem& row, const TreasurePtr& one) { row.SetData(one); });
    whereLb->SetActive(listed.items.size() <= kFewRows);

    const auto heroes = BaseUser::Instance().myteam.GetItemNotNull();
    // The wearers are kept as long as the number of heroes stays the same. Show needs this, as it
    // compares with what the same object showed last. Clearing them on each reload would end the
    // bursts.
    if (team->Children().size() != heroes.size()) team->DestroyChildren();
    for (size_t i = 0; i < heroes.size(); ++i) {
      // After a clearing, the index meets the number of children at each step, so one is added
      // just before it is used.
      if (i == team->Children().size()) Layout::Create("TreasureWearer", *team);
      team->Children()[i]->Get<TreasureWearer>()->Show(heroes[i]);
    }
  }

  Bound<Object> team{"team"}, whereLb{"whereLb"};
  Bound<Label> forceLb{"forceLb"};
  Bound<TabBar> tabs{"tabs"};
  Bound<RecycleList> wrapList{"wrapList"};
};
REGISTER_LAYOUT(Accessory);
