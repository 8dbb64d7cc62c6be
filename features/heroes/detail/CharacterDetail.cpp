// A hero's page. Its data is one of the player's heroes, a template, or nothing for the first of the crew.

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/heroes/detail/CharDetailFull.h"
#include "features/heroes/detail/CharDetailSimple.h"
#include "features/heroes/detail/HeroSheet.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/Growth.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Chances.h"
#include "ui/growth/ListCharacters.h"
#include "ui/growth/Pedestal.h"
#include "ui/widgets/UIStarGrid.h"

namespace {

// The cap itself refuses: with a cap of 50, level 49 passes and level 50 gets the notice.
const char* WhyNoLevel(const BaseCharacter& hero) {
  return hero.level < HeroLevelCap() ? nullptr : "ui_msg_thang_cap_thuyen_vien";
}
const char* WhyNoStar(const BaseCharacter& hero) {
  return HasTopStar(hero) ? "ui_msg_tang_cap_sao_thuyen_vien" : nullptr;
}

// Ties a button of the menu to the scene it opens. `isPossible` only decides about the dot, while
// `whyNot` also stops a press. Without a `whyNot`, a press opens the scene even when nothing can
// be raised yet.
struct Raising {
  const char *button, *scene;
  bool (*isPossible)(const BaseCharacter&);
  const char* (*whyNot)(const BaseCharacter&) = nullptr;  // Gives the key of a notice that refuses, or null.
};
constexpr Raising kRaisings[] = {
    {"ThangCapBtn", "UpLevelCharacter", CanLevelUp, WhyNoLevel},
    {"UpStarBtn", "UpStar", CanStarUp, WhyNoStar},
    {"BoiDuongBtn", "UpdateCharacter", CanCultivate},
    {"DotPhaBtn", "UpgradeLevelCharacter", CanBreakThrough},
    {"KyNangBtn", "UpSkillCharacter", CanSkillUp},
};

}  // namespace

// A new choice of hero enters through OnSelectedChar, and a change of the data through
// OnUpdateCharacter, which finds the hero again and redraws the page. A `uCharID` above 0 marks an
// owned hero, and any other id a template, which gets the simple foot instead of the full part and
// the menu.
class CharacterDetail : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Click("upgradeBtnClicked", &CharacterDetail::upgradeBtnClicked).Click("Raise", &CharacterDetail::Raise);
    b.Click("hidePopup", &CharacterDetail::hidePopup);
    // The button belongs to the menu, so the page takes the click and closes the menu before it
    // passes the click on.
    b.Handle("KhamClicked", [this](Widget&) {
      hidePopup();
      charFull->KhamClicked();
    });
  }

  void OnSet(const ScreenData& data) override {
    listChars->callback = [this](const HeroPtr& hero) { OnSelectedChar(hero); };
    // No owned hero has the id 0, so the next ShowOwned is sure to fill the chooser.
    listed = 0;
    OnSelectedChar(data.ValueOf<HeroPtr>());
    Watch(*this, CharacterUtil::Instance().changed, [this] { OnUpdateCharacter(); });
  }

  // The watch in OnSet reports only what CharacterUtil signals. Drawing again on return also picks
  // up the player's level and the gems in the bag, which the menu depends on.
  void OnFocus(bool isFocus) override {
    if (!isFocus) return;
    CharacterUtil::Instance().ClearCount();
    OnUpdateCharacter();
  }
  void OnHide() override { hidePopup(); }

 private:
  // `characterItem` must be set before the update reads it, and the model must show the hero
  // before it plays. A mere refresh skips this method, so it doesn't start the animation again.
  void OnSelectedChar(const HeroPtr& hero) {
    hidePopup();
    sheet->ScrollToStart();
    characterItem = hero;
    OnUpdateCharacter();
    model->Play("Win");
  }

  // The hero may have been read anew, or fed to another, while a screen above this one was open.
  void FindHero() {
    // A template isn't in the crew. The search below would lose it and put the first hero in its
    // place.
    if (characterItem && characterItem->uCharID < 1) return;
    const CollectionModel& crew = CharacterUtil::Instance().GetCharOrdered();
    if (characterItem) characterItem = crew.GetItemWithUId<BaseCharacter>(characterItem->uCharID);
    // Serves both a page opened without a hero and a hero that is gone. If this gives null too,
    // OnUpdateCharacter hides the page.
    if (!characterItem) characterItem = std::dynamic_pointer_cast<BaseCharacter>(crew.GetItemAtIndex(0));
  }

  void OnUpdateCharacter() {
    FindHero();
    page->SetActive(characterItem != nullptr);
    if (!characterItem) return titleLb->SetText(Text("ui_thuyen_vien"));
    const BaseCharacter& hero = *characterItem;
    titleLb->SetText(hero.fullName());
    background->color = hero.bgColor();
    model->ShowHero(hero);
    natureSprite->SetSprite(GetNatureIcon(hero.nature));
    sheet->SetData(characterItem);

    const bool isOwned = hero.uCharID > 0;
    for (Object* part : {&charFull->GetObject(), &listChars->GetObject(), &InfoStars->GetObject(),
                         &LevelLabel->GetObject(), UpgradeBtn.Get()})
      part->SetActive(isOwned);
    charSimple->GetObject().SetActive(!isOwned);
    maxStarLb->SetText(isOwned ? "" : Text("crew_up_to_stars", hero.maxStar));
    isOwned ? ShowOwned(hero) : charSimple->SetData(hero);
  }

  void ShowOwned(const BaseCharacter& hero) {
    LevelLabel->SetText(fmt::format("{} {}", Text("ui_cap"), hero.level));
    InfoStars->SetStar(hero.star, hero.maxStar);
    // Must come before UpdateMenu, whose call of CanSetGem reads the hero stored here.
    charFull->SetData(characterItem);
    // Stores the new id and compares the old one in a single step. Going from 0 to hero 7 fills
    // the chooser, and a refresh of hero 7 leaves it alone.
    if (std::exchange(listed, hero.uCharID) != hero.uCharID) listChars->SetData(characterItem);
    UpdateMenu();
  }

  void UpdateMenu() {
    bool isAnyPossible = false;
    // If a button needs level 15 and the player has 12, it can't be pressed, is faded, shows the
    // 15 and gets no dot, whatever `isPossible` says.
    const auto show = [&](const char* name, int level, bool isPossible) {
      Object& button = *UpgradePopup->Find(name);
      const bool isOpen = BaseUser::Instance().level >= level;
      button.Get<Button>()->SetInteractable(isOpen);
      button.alpha = isOpen ? 1 : 0.75f;
      Object& mark = *button.Find("levelMark");
      mark.SetActive(!isOpen);
      mark.GetBelow<Label>()->SetText(fmt::format("{} {}", Text("ui_cap"), level));
      button.Find("dot")->SetActive(isOpen && isPossible);
      isAnyPossible |= isOpen && isPossible;
    };
    // A reason to refuse also takes the dot away, so no dot invites a press that Raise would
    // answer with a notice.
    for (const Raising& way : kRaisings) {
      show(way.button, FeatureLevel(way.scene),
           way.isPossible(*characterItem) && !(way.whyNot && way.whyNot(*characterItem)));
    }
    // Gems have no row in kRaisings, since their button opens the equipment screen through
    // charFull and not through Raise.
    show("KhamBtn", BaseConfig::Instance().LevelFeatureByKey("GEMS"), charFull->CanSetGem());
    UpgradeBtn->Find("dot")->SetActive(isAnyPossible);
    SetShining(*UpgradeBtn, isAnyPossible);
  }

  void upgradeBtnClicked() {
    UpgradePopup->SetActive(!UpgradePopup->IsActive());
    if (UpgradePopup->IsActive()) PopIn(*UpgradePopup->Child("menu"));
  }

  void Raise(Widget& pressed) {
    hidePopup();
    // The name of the pressed object is the key. The result is used without a check for the end,
    // so each button bound to "Raise" needs a row in kRaisings.
    const Raising& way = *std::ranges::find(kRaisings, pressed.GetObject().name, &Raising::button);
    if (const char* notice = way.whyNot ? way.whyNot(*characterItem) : nullptr) return ShowNoticePopup(Text(notice));
    OpenFeature(way.scene, characterItem);
  }

  void hidePopup() {
    UpgradePopup->SetActive(false);
    sheet->HidePopup();
  }

  HeroPtr characterItem;
  int listed = 0;  // The hero that the chooser was last given. Giving it one again would fold its grid.
  Bound<Object> page{"page"}, UpgradeBtn{"UpgradeBtn"}, UpgradePopup{"UpgradePopup"};
  Bound<Label> titleLb{"titleLb"}, LevelLabel{"LevelLabel"}, maxStarLb{"maxStarLb"};
  Bound<Image> background{"background"}, natureSprite{"natureSprite"};
  Bound<Pedestal> model{"model"};
  Bound<UIStarGrid> InfoStars{"InfoStars"};
  Bound<HeroSheet> sheet{"sheet"};
  Bound<CharDetailFull> charFull{"FullScene"};
  Bound<CharDetailSimple> charSimple{"SimpleScene"};
  Bound<ListCharacters> listChars{"listChars"};
};
REGISTER_LAYOUT(CharacterDetail);
