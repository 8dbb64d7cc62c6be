/*
 * Shows the gate and its opponent, fetches the lent heroes and reports the choice through
 * callback. OnSet starts the request, Show lays out the answer in pages, and Choose calls back
 * until a battle is accepted. With no heroes Show chooses nullptr itself, so the player goes on
 * without a support.
 */
#include "features/story/gates/SelectSupportScene.h"

#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "features/story/gates/GateGridItem.h"
#include "features/tutorial/TutoManager.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/growth/Pedestal.h"
#include "ui/scroll/MyScrollViewControl.h"
#include "ui/scroll/PageDots.h"
#include "ui/widgets/UIStarGrid.h"

namespace {

constexpr size_t kPerPage = 6;

// One lent hero as a cell. Layout fills it, while the button is public so that the screen can
// attach its own click handler.
class SupportHero : public Component {
 public:
  void Layout(const SupportHeroObject& hero) {
    labelName->SetText(hero.supportHeroName);
    labelLevel->SetText(fmt::format("{} {}", Text("ui_cap"), hero.level));
    labelPoint->SetText(Grouped(hero.force));
    natureIcon->SetSprite(GetNatureIcon(hero.nature));
    starGrid->SetStar(hero.star);
    const TextureManager& textures = TextureManager::Instance();
    textures.ShowImage(*texAvatar, textures.HeroControlImgPath(hero.charId));
    // The lookup may give null for an unknown charId; the frame's quality is then left alone.
    if (const BaseCharacter* known = CharacterUtil::GetCharInfoWithID(hero.charId))
      texAvatar->quality = known->charColor();
  }

  Bound<Button> btnSelectSupport{"btnSelectSupport"};

 private:
  Bound<Label> labelLevel{"labelLevel"}, labelName{"labelName"}, labelPoint{"labelPoint"};
  Bound<UIStarGrid> starGrid{"starGrid"};
  Bound<Image> natureIcon{"natureIcon"};
  Bound<ItemFrame> texAvatar{"texAvatar"};
};

}  // namespace

REGISTER_LAYOUT(SupportHero);
REGISTER_LAYOUT(SelectSupportScene);

void SelectSupportScene::Bind(Binder& b) {
  b.Handle("OnClickHome", [](Widget&) { ScreenManager::Instance()->GoHome(); });
}

void SelectSupportScene::OnSet(const ScreenData& data) {
  const auto* gate = data.As<std::shared_ptr<GateItem>>();
  // Without a gate the row is hidden and no opponent is set, but the heroes are still requested.
  storyGateGridItem->GetObject().SetActive(gate);
  if (gate) {
    storyGateGridItem->SetData(*gate);
    opponent->ShowHero((*gate)->boss_id);
  }
  storyGateGridItem->LayoutSelectSupport();
  StoryService::Instance().GetSupportCombat(
      IfAlive(this, [this](std::vector<SupportHeroObject> heroes) { Show(std::move(heroes)); }));
}

// Coming back to this screen allows a new choice, as the earlier one no longer counts.
void SelectSupportScene::OnFocus(bool isFocus) {
  if (isFocus) hasChosen = false;
}

void SelectSupportScene::Show(std::vector<SupportHeroObject> heroes) {
  // The click handlers below keep indexes into this list, and Choose gets a pointer into it, so it
  // must stay unchanged while the cells exist.
  listSupportHero = std::move(heroes);
  nobodyLb->SetActive(listSupportHero.empty());
  TutoManager::Instance().OnUpdateAction(SceneName());
  if (listSupportHero.empty()) return Choose(nullptr);

  Object* page = nullptr;
  for (size_t i = 0; i < listSupportHero.size(); ++i) {
    // A new page starts at indexes 0, 6, 12 and so on: 13 heroes make 3 pages, the last with one
    // cell. Index 0 also ensures that page is set before its first use.
    if (i % kPerPage == 0) page = &pages->AddItemPrefab("SupportPage").GetBelow<Grid>()->GetObject();
    auto& cell = *Layout::Create("SupportHero", *page).Get<SupportHero>();
    cell.Layout(listSupportHero[i]);
    cell.btnSelectSupport->GetObject().name = fmt::format("SupportHero{}", i);
    cell.btnSelectSupport->clicked.Add(this, [this, i] { Choose(&listSupportHero[i]); });
  }
  gridPage->Follow(*pages);
  arrows->SetActive(pages->Count() > 1);
}

// Once a call returns true, further taps are ignored, so a double tap can't start two battles.
// After false the player can try again.
void SelectSupportScene::Choose(const SupportHeroObject* hero) {
  if (callback && !hasChosen) hasChosen = callback(hero);
}
