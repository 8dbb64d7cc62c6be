/*
 * Declares a component whose labels, bars and picture are bound by name, with private handlers to
 * repaint them; besides the binding, its public methods deal with the moving news.
 */
#pragma once
// The player's bar: name and level, the currencies, and the operator's news.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Label;
class MovingText;
class Picture;
class ProgressBar;

class UserInfoWidget : public Component {
 public:
  void Bind(Binder& b) override;

  void GetNews();
  void AddNews(std::string_view news);
  void HideMoveText();
  void ShowMoveText();

 protected:
  void OnStart() override;

 private:
  void ShowData();
  void ShowVip(int vip);
  void OnUpdateHeart();
  void OnUpdateTeamForce();
  void OnUserProfileClicked();
  void OnBuyCoinClicked();

  Bound<Picture> avIcon{"avIcon"};
  Bound<Label> nameLb{"nameLb"}, levelLb{"levelLb"}, vipLb{"vipLb"}, silverLb{"silverLb"}, coinLb{"coinLb"};
  Bound<Label> riceLb{"riceLb"}, pkLb{"pkLb"}, teamForce{"teamForce"}, numHeartLb{"numHeartLb"};
  Bound<Label> nextHeartLb{"nextHeartLb"}, expLb{"expLb"}, teamForceHUD{"teamForceHUD"};
  Bound<ProgressBar> heartSlider{"heartSlider"}, expBar{"expBar"};
  Bound<MovingText> movingNewsText{"movingNewsText"};
  // The force painted last. 0 also stands for nothing painted yet, so a rise from 0 shows no
  // difference.
  int shownForce = 0;
  // Empty until the first painting, which lets 0 count as a real level: going from 0 to 1 is
  // celebrated.
  std::optional<int> shownVip;
};
