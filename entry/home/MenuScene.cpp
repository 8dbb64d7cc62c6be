#include "entry/home/MenuScene.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/Clock.h"
#include "engine/files/Settings.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "entry/home/UserInfoWidget.h"
#include "entry/sdk/VantorSDK.h"
#include "model/guild/GuildUtil.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "net/GameClient.h"
#include "resources/ShortCut.h"
#include "ui/widgets/UIBadge.h"
#include "ui/widgets/WayLock.h"

REGISTER_LAYOUT(MenuScene);

namespace {

constexpr float kSlide = 0.5f;   // seconds
constexpr int kPagingLevel = 4;  // the guide's first lessons need the menu to stay where it is
constexpr float kPagingStrength = 20;
constexpr float kTop = 1, kBottom = -1;
constexpr float kButtonWidth = 95, kNarrowestButton = 90;

const Setting communityApp("community-app", "", "the https link that opens the operator's group in a phone's app");
const Setting communityPage("community-page", "", "the web page of that group");

// A phone that has the app leaves the game for it. If the call returns at once, there is no such app, and the web page
// opens.
void OpenCommunityPage() {
  const double before = Clock::Real();
  if (!communityApp().empty()) Application::OpenUrl(communityApp());
  const bool isBackAtOnce = Clock::Real() - before <= 1;
  if (isBackAtOnce && !communityPage().empty()) Application::OpenUrl(communityPage());
}

// A bar that is shown lies at its edge of the window, and a hidden one beyond it.
float PlaceOf(const Widget& bar, float edge, bool isShown) {
  return edge * (World::Size().y / 2 + (isShown ? 0 : bar.size.y + 6));
}

// A bar that leaves fades quickly, so that it doesn't cover the title of the next screen.
void Slide(Widget& bar, float edge, bool isShown, std::function<void()> arrived = {}) {
  constexpr float kFade = 0.07f;
  StopTweens(bar.GetObject());
  FadeTo(bar.GetObject(), isShown ? 1 : 0, kFade).InRealTime();
  MoveYTo(bar.GetObject(), PlaceOf(bar, edge, isShown), isShown ? kSlide : 2 * kFade).Then([=, &bar] {
    bar.GetObject().position.y = PlaceOf(bar, edge, isShown);  // the window may have another size by now
    if (arrived) arrived();
  });
}

}  // namespace

void MenuScene::Bind(Binder& b) {
  b.Click("BtnClicked", &MenuScene::BtnClicked)
      .Click("ScrollLeft", &MenuScene::ScrollLeft)
      .Click("ScrollRight", &MenuScene::ScrollRight);
}

void MenuScene::OnSet(const ScreenData&) {
  isShowTop = isShowBottom = false;
  topObj->GetObject().position.y = PlaceOf(*topObj, kTop, false);
  bottomObj->GetObject().position.y = PlaceOf(*bottomObj, kBottom, false);
  mainMenu->moved.Add(this, [this] { ShowArrows(); });
  NotificationCenter::AddObserver(this, NT::UPDATE_USERINFO, [this](const Notification&) { ShowArrows(); });
  CheckFeatures();
  EveryFrame();

  const BaseUser& user = BaseUser::Instance();
  VantorSDK::Instance().setServerID(GameClient::Instance().areaId, user.uid, user.name, std::to_string(user.level));
}

void MenuScene::CheckFeatures() {
  const ConfigFeatureGame& features = BaseConfig::Instance().configFeatureGame;
  kyNgoBtn->SetActive(IsFeatureOffered("KyNgoScene"));
  shopBtn->SetActive(IsFeatureOffered("ShopScene"));
  communityBtn->SetActive(features.communityOn != 0 && Application::IsPhone());
  recruitBtn->SetActive(IsFeatureOffered("RecruitScene"));
  ArrangeButtons();
  mainMenu->Reset();
}

// Buttons that almost fit move closer together, which spares the player a second page.
void MenuScene::ArrangeButtons() {
  arrangedWidth = mainMenu->size.x;
  const auto count = std::ranges::count_if(itemsGrid->GetObject().Children(), &Object::IsActive);
  const float fitting = std::floor(arrangedWidth / static_cast<float>(count));
  itemsGrid->cell.x = fitting >= kNarrowestButton ? std::min(fitting, kButtonWidth) : kButtonWidth;
  itemsGrid->Reposition();
  mainMenu->SetContentLength(itemsGrid->Width());
  ShowArrows();
}

void MenuScene::OnFrame(float) {
  if (mainMenu->size.x != arrangedWidth) ArrangeButtons();
  ShowDots();
}

// An arrow carries a dot while a button with a badge is out of sight on its side.
void MenuScene::ShowDots() {
  bool isLeft = false, isRight = false;
  for (const auto& holder : itemsGrid->GetObject().Children()) {
    if (!holder->IsActive() || holder->GetBelow<UIBadge>()->IsHidden()) continue;
    const float x = mainMenu->GetObject().LocalPoint(holder->WorldPoint()).x;
    isLeft |= x < mainMenu->Place().left;
    isRight |= x > mainMenu->Place().right;
  }
  leftDot->SetActive(isLeft && CanPage());
  rightDot->SetActive(isRight && CanPage());
}

void MenuScene::ShowTop() {
  if (std::exchange(isShowTop, true)) return;
  Slide(*topObj, kTop, true);
  infoWidget->ShowMoveText();
}
void MenuScene::HideTop() {
  if (!std::exchange(isShowTop, false)) return;
  Slide(*topObj, kTop, false);
  infoWidget->HideMoveText();
}
void MenuScene::ShowBottom() {
  if (std::exchange(isShowBottom, true)) return;
  Slide(*bottomObj, kBottom, true, [this] { menuShown(); });
}
void MenuScene::HideBottom() {
  if (!std::exchange(isShowBottom, false)) return;
  Slide(*bottomObj, kBottom, false);
}

void MenuScene::ScrollToMenuBtn(int btnIndex) {
  if (btnIndex == 0) mainMenu->Reset();
}

bool MenuScene::CanPage() const { return BaseUser::Instance().level >= kPagingLevel; }

void MenuScene::ScrollLeft() {
  if (CanPage()) mainMenu->ScrollTo(std::max(mainMenu->Offset() - mainMenu->size.x, 0.0f), kPagingStrength);
}
void MenuScene::ScrollRight() {
  if (CanPage())
    mainMenu->ScrollTo(std::min(mainMenu->Offset() + mainMenu->size.x, mainMenu->Range()), kPagingStrength);
}

void MenuScene::ShowArrows() {
  const bool isLonger = mainMenu->Range() > 0;
  itemsGrid->GetObject().position.x = std::max(0.0f, mainMenu->size.x - itemsGrid->Width()) / 2;
  btnLeft->GetObject().SetActive(isLonger);
  btnRight->GetObject().SetActive(isLonger);
  btnLeft->SetInteractable(CanPage() && mainMenu->Offset() > 1);
  btnRight->SetInteractable(CanPage() && mainMenu->Offset() < mainMenu->Range() - 1);
}

// Most buttons open the `way` that their layout names.
void MenuScene::BtnClicked(Widget& button) {
  const Object& holder = *button.GetObject().Parent();
  if (holder.name == "BangBtn") return OpenFeature(GuildUtil::isJoinGuild() ? "BangHoiHome" : "JoinGuild");
  if (holder.name == "CommunityBtn") return OpenCommunityPage();
  if (holder.name == "HMenuBtn") {
    const auto& heroes = CharacterUtil::Instance().GetCharOrdered().items;
    if (auto hero = heroes.empty() ? nullptr : std::dynamic_pointer_cast<BaseCharacter>(heroes.front()))
      OpenFeature("CharacterDetail", hero);
    return;
  }
  holder.GetBelow<WayLock>()->OpenWay();
}
