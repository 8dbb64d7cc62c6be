/*
 * Paints the player's bar from the BaseUser singleton and keeps it current through notifications.
 * OnStart paints everything once, asks for the news and then subscribes. From then on a
 * notification reruns one of the painting methods, which read the model afresh and take nothing
 * from the notification itself. shownVip and shownForce remember what was painted last, so that a
 * repaint can tell a change from a first showing.
 */
#include "entry/home/UserInfoWidget.h"

#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/NumberText.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "model/heroes/BaseCharacter.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"
#include "resources/ShortCut.h"
#include "resources/TextureManager.h"
#include "ui/effects/Motion.h"
#include "ui/rewards/Moment.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/MovingText.h"

REGISTER_LAYOUT(UserInfoWidget);

namespace {

constexpr int kShownMostHearts = 150;
constexpr float kForceShown = 0.8f;  // seconds

}  // namespace

void UserInfoWidget::Bind(Binder& b) {
  b.Click("OnUserProfileClicked", &UserInfoWidget::OnUserProfileClicked)
      .Click("OnBuyCoinClicked", &UserInfoWidget::OnBuyCoinClicked);
}

// The hearts need no call of their own here because ShowData ends up in OnUpdateHeart; the team's
// force isn't part of ShowData and does need one.
void UserInfoWidget::OnStart() {
  ShowData();
  OnUpdateTeamForce();
  GetNews();
  const auto observe = [this](std::string_view name, void (UserInfoWidget::*method)()) {
    NotificationCenter::AddObserver(this, name, [this, method](const Notification&) { (this->*method)(); });
  };
  observe(NT::UPDATE_USERINFO, &UserInfoWidget::ShowData);
  observe(NT::UPDATE_SIRVER, &UserInfoWidget::ShowData);
  observe(NT::UPDATE_TEAMFORCE, &UserInfoWidget::OnUpdateTeamForce);
  observe(NT::UPDATE_HEART, &UserInfoWidget::OnUpdateHeart);
}

void UserInfoWidget::ShowData() {
  const BaseUser& user = BaseUser::Instance();
  nameLb->SetText(user.name);
  levelLb->SetText(std::to_string(user.level));
  ShowVip(user.vip);
  CountTo(*silverLb, user.silver);
  CountTo(*coinLb, user.coin);
  CountTo(*riceLb, user.rice);
  pkLb->SetText(std::to_string(user.arena_count));
  OnUpdateHeart();

  // The row of the next level holds the experience it takes. Without such a row the player is at
  // the top: the bar is full and the label says "Max". A row with 0 experience also counts as
  // full, which keeps the division from a zero.
  const ConfigLevel* next = BaseConfig::Instance().ExpOfUserLevel(user.level + 1);
  const float part = next && next->exp > 0 ? static_cast<float>(user.current_exp) / static_cast<float>(next->exp) : 1;
  expBar->Set(part);
  // Rounds down to one decimal, so that an unfinished level never reads as 100%: a part of 0.9996
  // gives 999.6, then 999, then "99.9%".
  expLb->SetText(next ? NumberText(std::floor(part * 1000) / 10) + "%" : "Max");

  const auto& team = user.myteam.items;
  // The avatar comes last because this return skips whatever follows. With a captain's place
  // outside the team, or no hero on it, the picture stays as it was.
  if (user.captain_pos < 0 || user.captain_pos >= static_cast<int>(team.size())) return;
  const auto captain = std::dynamic_pointer_cast<BaseCharacter>(team[static_cast<size_t>(user.captain_pos)]);
  if (captain) TextureManager::Instance().ShowHeroGridAvatar(*avIcon, captain->charID);
}

void UserInfoWidget::ShowVip(int vip) {
  vipLb->SetText(fmt::format("VIP {}", vip));
  // The exchange stores the new value and hands back the old one. On the first call there is none,
  // so vip is compared with itself and nothing happens. Painting 3, 4, 4 celebrates once, at the
  // first 4.
  if (vip > std::exchange(shownVip, vip).value_or(vip))
    Celebrate({.title = Text("home_vip_reached"), .big = vipLb->GetText(), .text = Text("home_vip_reached_text")});
}

void UserInfoWidget::OnUpdateHeart() {
  const BaseUser& user = BaseUser::Instance();
  const DataManager& data = DataManager::Instance();
  // A timeHeart of 0 or less is treated as full, so the division below can't meet a zero.
  // Otherwise the bar grows as the wait shrinks: 150 of 600 seconds left gives 0.75.
  const bool isFull = user.num_heart >= data.maxHeart || data.timeHeart <= 0;
  heartSlider->Set(isFull ? 1
                          : 1 - static_cast<float>(user.remain_time_num_heart) / static_cast<float>(data.timeHeart));
  heartSlider->GetObject().SetActive(!isFull);
  nextHeartLb->SetText(isFull ? ""
                              : Text("home_next_heart", Countdown::Write(std::max(0, user.remain_time_num_heart))));
  CountTo(*numHeartLb, user.num_heart, [](int hearts) { return fmt::format("{}/{}", hearts, kShownMostHearts); });
}

void UserInfoWidget::OnUpdateTeamForce() {
  const int force = BaseUser::Instance().teamForce;
  // Going from 0 to 1200 gives a difference equal to the force itself and shows nothing; from 1200
  // to 1350 shows +150 in green, and from 1350 to 1300 shows -50 in red.
  const int difference = AddClamped(force, -std::exchange(shownForce, force));
  CountTo(*teamForce, force);
  if (difference == 0 || difference == force) return;  // the first time there is nothing to compare with

  Object& number = teamForceHUD->GetObject();
  teamForceHUD->SetText((difference > 0 ? "+" : "") + Grouped(difference));
  teamForceHUD->color = Theme::GetColor(difference < 0 ? "red" : "green_light");
  // A second change within 0.8 seconds finds the last motion still running. It is stopped before
  // place and alpha are set back, or both would pull at the same label.
  StopTweens(number);
  number.position.y = 0;
  number.alpha = 1;
  number.SetActive(true);
  MoveYTo(number, -26, kForceShown);
  FadeTo(number, 0, kForceShown).By(Ease::InCubic).Then([&number] { number.SetActive(false); });
}

void UserInfoWidget::GetNews() {
  AskInBackground(this, "area.newsHandler.getNews", {}, [this](const JsonNode& reply) {
    for (const JsonNode& news : reply["news"].Items()) AddNews(news["news"].Text());
  });
}

void UserInfoWidget::AddNews(std::string_view news) { movingNewsText->AddNews(news); }
void UserInfoWidget::HideMoveText() { movingNewsText->HideView(); }
void UserInfoWidget::ShowMoveText() { movingNewsText->ShowView(); }
void UserInfoWidget::OnUserProfileClicked() { OpenFeature("SettingScene"); }
void UserInfoWidget::OnBuyCoinClicked() { OpenFeature("RechargeScene"); }
