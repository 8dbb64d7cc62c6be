/*
 * Runs what the game screens share: loading a record, drawing it again as it changes, and playing
 * shows over it. OnSet hides the content until the record is read; later changes lead to Refresh,
 * which leaves the game undrawn while skipper is active. PlayShow activates skipper, and both the
 * show's own end and a press on Skip lead to EndShow.
 */
#include "features/activities/games/GameScreen.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "features/events/store/SuKienDataManager.h"
#include "model/player/BaseUser.h"
#include "resources/Popups.h"
#include "resources/TextureManager.h"
#include "ui/widgets/Countdown.h"

void GameScreen::Bind(Binder& b) { b.Click("Skip", &GameScreen::Skip); }

void GameScreen::OnSet(const ScreenData&) {
  const TextureManager& textures = TextureManager::Instance();
  textures.ShowEventImg(*picture, textures.EventImgPathType(pictureName));
  isLoaded = false;
  content->SetActive(false);
  GameService& games = GameService::Instance();
  Watch(*this, games.changed, [this] { Refresh(); });
  Watch(*this, games.outdated, [this] { GameService::Instance().Load(*this, game); });
  games.Load(*this, game, [this](bool isRead) {
    isLoaded = isRead && Record().isKnown;
    if (isLoaded) return;
    SuKienDataManager::Instance().needReload = true;  // it may be over
    CloseWithAlert(SceneName(), Text("events_cannot_open"));
  });
}

void GameScreen::OnHide() {
  // Dropped before Skip, so that a hidden screen settles its show but announces no prize.
  tellPrize = {};
  Skip();
}

void GameScreen::Refresh() {
  if (!isLoaded) return;
  content->SetActive(true);
  clock->SetActive(Record().end_date.has_value());
  timeLabel->Until(Record().end_date.value_or(0), [] { SuKienDataManager::Instance().needReload = true; });
  ShowTerms();
  if (!skipper->IsActive()) ShowGame();
}

void GameScreen::PlayShow(Routine show, std::function<void()> settle, std::function<void()> tell) {
  if (!GetObject().IsShown()) return;  // the answer came after the player had been sent away
  // Ends a show that still runs, and so tells its prize before its callbacks are replaced.
  Skip();
  settleShow = std::move(settle);
  tellPrize = std::move(tell);
  skipper->SetActive(true);
  showRoutine = Run(RunShow(std::move(show)));
}

Routine GameScreen::RunShow(Routine show) {
  co_await show;
  EndShow();
}

void GameScreen::Skip() {
  if (!skipper->IsActive()) return;
  // Stopped first, or the routine would go on and end the show a second time.
  Stop(showRoutine);
  EndShow();
}

void GameScreen::EndShow() {
  StopTweens(*skipper);
  skipper->SetActive(false);
  Touch::Uncovered();
  // Each callback is taken out before it is called, so it runs once even if it leads back here.
  // Settling comes before telling, and the redraw comes last.
  if (settleShow) std::exchange(settleShow, {})();
  if (tellPrize) std::exchange(tellPrize, {})();
  Refresh();
}

Tween GameScreen::Glide(float seconds, std::function<void(float)> step) {
  // Tied to skipper, so that EndShow stops all glides at once.
  return Animate(*skipper, 0, 1, seconds, std::move(step));
}

bool GameScreen::OffersGoldFor(int price) {
  if (BaseUser::Instance().coin >= price) return false;
  OfferRecharge(Text("msg_missing_coin"));
  return true;
}

Vec2 OnArc(Vec2 from, Vec2 to, float height, float part) {
  // The rise is 0 at both ends and the full height halfway: 4 * 0.5 * 0.5 = 1.
  return from + (to - from) * part + Vec2{0, 4 * height * part * (1 - part)};
}
