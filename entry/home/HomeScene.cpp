/*
 * Runs the home screen from the arrival after the login to the opening of other screens. OnSet
 * brings the story card to the middle, and OnStart goes on to Arrive, which sets up the observers,
 * announces the login and asks for news. The answers switch buttons on and off. Each return of the
 * focus reloads the team, and most clicks end in OpenFeature.
 */
#include "entry/home/HomeScene.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Grid.h"
#include "entry/home/Carousel.h"
#include "entry/home/MenuScene.h"
#include "entry/home/MyTeamSlide.h"
#include "entry/home/UserInfoWidget.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/player/BaseUser.h"
#include "model/player/ThanThuManager.h"
#include "model/tables/BaseConfig.h"
#include "resources/AssetBundleManager.h"
#include "resources/ShortCut.h"
#include "resources/Volume.h"
#include "ui/popups/HeroListPopupData.h"
#include "ui/widgets/WayLock.h"

REGISTER_LAYOUT(HomeScene);

namespace {
constexpr int kStoryCard = 2;  // activities lie before it, the arena after it
}

void HomeScene::Bind(Binder& b) {
  b.Click("SubBtnClicked", &HomeScene::SubBtnClicked)
      .Click("OpenEvent", &HomeScene::OpenEvent)
      .Click("OpenNewUser", &HomeScene::OpenNewUser)
      .Click("OpenTop", &HomeScene::OpenTop)
      .Click("Open7Days", &HomeScene::Open7Days)
      .Click("OpenNapLanDau", &HomeScene::OpenNapLanDau)
      .Click("OnCuopClicked", &HomeScene::OnCuopClicked)
      .Click("OnPKButtonClicked", &HomeScene::OnPKButtonClicked)
      .Click("OnSvSButtonClicked", &HomeScene::OnSvSButtonClicked)
      .Click("OnWorldBossButtonClicked", &HomeScene::OnWorldBossButtonClicked)
      .Click("OnThanThuButtonClicked", &HomeScene::OnThanThuButtonClicked)
      .Click("TeamBtnClicked", &HomeScene::TeamBtnClicked)
      .Click("OnUpgradeBtnClicked", &HomeScene::OnUpgradeBtnClicked);
}

void HomeScene::OnSet(const ScreenData&) {
  Audio::SetMusicVolume(Volume::MusicValue());
  menuScroll->ScrollToCard(kStoryCard, true);
  // The check holds its own copy of the binding instead of `this`. A screen without a crew counts
  // as loaded.
  FadeInScreen([crew = teamSlide] { return !crew || crew->IsLoaded(); });
}

void HomeScene::OnStart() {
  ScreenController::OnStart();
  Arrive();
}

void HomeScene::Arrive() {
  const int account = BaseUser::Instance().type_account;
  // Accounts 0 and 3 are never told, and account 1 only from level 2 on. Any other type, such as
  // 2, is told at every level.
  const bool isTold = account != 0 && account != 3 && !(account == 1 && BaseUser::Instance().level < 2);
  if (isTold) ScreenManager::Instance()->PopUp("TangVangPopup", account);
  CheckFeatures();
  HomeEntry::eventsKnown.Add(this, [this](const HomeEntry::Events& events) { OnSuKienDownloaded(events); });
  NotificationCenter::AddObserver(this, NT::ON_UPDATELEAGUE,
                                  [this](const Notification& told) { dtLight->SetActive(told.data["lamp"].Bool()); });
  // Whoever waits for the end of the login hears of it here.
  NotificationCenter::PostNotification(this, NT::ON_GAME_LOGIN);
  // Comes after the observers above, so that events made known during this call already find their
  // listener.
  HomeEntry::Arrive();
  ThanThuManager::Instance().UpdateData();
}

void HomeScene::CheckFeatures() {
  const ConfigFeatureGame& features = BaseConfig::Instance().configFeatureGame;
  robBtn->SetActive(IsFeatureOffered("PirateScene"));
  svsBtn->SetActive(IsFeatureOffered("ListSVScene"));
  bossBtn->SetActive(IsFeatureOffered("BossTGScene"));
  // This button follows the switch itself, while the three above ask IsFeatureOffered.
  eventsBtn->SetActive(features.eventOn == 1);
  rightButtonsGrid->Reposition();
}

void HomeScene::OnSuKienDownloaded(const HomeEntry::Events& events) {
  // OpenNapLanDau calls this without a check, and calling an empty std::function throws
  // std::bad_function_call. That is why the next line ties the button to it.
  openFirstTopUp = events.openFirstTopUp;
  napLanDauBtn->SetActive(openFirstTopUp != nullptr);
  newUserBtn->SetActive(events.forNewcomers);
  topBtn->SetActive(events.races);
  sevenDayBtn->SetActive(events.sevenDays);
}

void HomeScene::OnShow() {
  CharacterUtil::Instance().UpdateBadge();
  // std::exchange gives back the old value, so the first show passes and every later one ends
  // here, with only the badge updated.
  if (std::exchange(hasArrived, true)) return;
  // The screens of the login and of the guided battle are over, so their pictures can go.
  AssetBundleManager::Instance().ClearHeroCache();
  AssetBundleManager::Instance().combatBackground = nullptr;
  ScreenManager::Instance()->DestroyInactiveScenes({"MenuScene"});
  // The order matters: the cache, the background and the old scenes let go of their pictures
  // first, the textures left without a user are dropped in the next frame, and the memory is
  // returned a second after that first show.
  MainQueue::PostNextFrame(this, Texture::DropUnused);
  After(1, &Application::ReturnMemory);
}

void HomeScene::OnFocus(bool isFocus) {
  if (!isFocus) return;
  teamSlide->ReloadData();
  HomeEntry::focused();
  // The key is emptied as it is handed over. Otherwise the event scene would open again each time
  // the focus comes back.
  if (!HomeEntry::eventKey.empty()) OpenFeature("SuKienScene", std::exchange(HomeEntry::eventKey, {}));
}

void HomeScene::ScrollToBtn(int btnIndex) {
  // 0 leads to card 1, 2 leads to card 3, and any other number to the story card, 2.
  const int way = btnIndex == 0 ? -1 : btnIndex == 2 ? 1 : 0;
  menuScroll->ScrollToCard(kStoryCard + way, true);
}

// A button bound to this handler needs a WayLock below it, as the result is used without a check.
void HomeScene::SubBtnClicked(Widget& button) { button.GetObject().GetBelow<WayLock>()->OpenWay(); }
void HomeScene::OpenEventScene(const char* key) { OpenFeature("SuKienScene", key); }
void HomeScene::OpenNapLanDau() { openFirstTopUp(); }
void HomeScene::OnCuopClicked() { OpenFeature("PirateScene"); }
void HomeScene::OnPKButtonClicked() { OpenFeature("ListDauTruongScene"); }
void HomeScene::OnSvSButtonClicked() { OpenFeature("ListSVScene"); }
void HomeScene::OnWorldBossButtonClicked() { OpenFeature("BossTGScene"); }
void HomeScene::OnThanThuButtonClicked() { OpenFeature("ThanThuScene"); }
void HomeScene::TeamBtnClicked() { OpenFeature("Characters"); }
void HomeScene::OnUpgradeBtnClicked() {
  HeroListPopupData heroes;
  heroes.items = CharacterUtil::Instance().GetCharOrdered().items;
  // Captures nothing, so it doesn't depend on this screen still being there when a hero is chosen.
  // An item that is no BaseCharacter is passed on as a null pointer.
  heroes.callback = [](int, const ItemPtr& hero) {
    OpenFeature("UpLevelCharacter", std::dynamic_pointer_cast<BaseCharacter>(hero));
  };
  OpenFeature("HeroListPopup", std::move(heroes));
}
