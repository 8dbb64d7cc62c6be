#pragma once
// The player's bar: name and level, the currencies, and the operator's news.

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

  Ref<Picture> avIcon;
  Ref<Label> nameLb, levelLb, vipLb, silverLb, coinLb, riceLb, pkLb, teamForce, numHeartLb, nextHeartLb, expLb,
      teamForceHUD;
  Ref<ProgressBar> heartSlider, expBar;
  Ref<MovingText> movingNewsText;
  int shownForce = 0;
  std::optional<int> shownVip;
};
