#pragma once
// What the screens of the four games share: they load their record, count down to the game's end, and play a show for
// each prize. A tap skips a show, and the player may also leave in the middle of it.

#include <functional>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Tween.h"
#include "features/activities/games/GameService.h"

class Countdown;
class Picture;

class GameScreen : public ScreenController {
 public:
  GameScreen(Game game, const char* pictureName) : game(game), pictureName(pictureName) {}

  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnHide() override;

 protected:
  virtual const GameRecord& Record() const = 0;
  // Both run after each change of the record. What could give a prize away waits for the end of its show.
  virtual void ShowTerms() = 0;  // Shows prices, free turns and points.
  virtual void ShowGame() = 0;

  // However the show ends, `settle` puts everything where it would have left it. `tell` names the prize then, unless
  // the player has left.
  void PlayShow(Routine show, std::function<void()> settle, std::function<void()> tell);
  // A motion that ends with the show. `part` goes from 0 to 1.
  Tween Glide(float seconds, std::function<void(float part)> step);
  static bool OffersGoldFor(int price);  // If the player hasn't as much gold, this offers to buy some and returns true.

 private:
  void Refresh();
  Routine RunShow(Routine show);
  void Skip();
  void EndShow();

  const Game game;
  const char* const pictureName;
  bool isLoaded = false;
  int showRoutine = 0;
  std::function<void()> settleShow, tellPrize;
  Bound<Object> content{"content"}, skipper{"skipper"}, clock{"clock"};
  Bound<Picture> picture{"picture"};
  Bound<Countdown> timeLabel{"timeLabel"};
};

Vec2 OnArc(Vec2 from, Vec2 to, float height, float part);
