/*
 * Connects the game client, the player's data and the screens. When the first scene loads, it
 * installs handlers for pushes, notifications and the timers; from then on the pushes change
 * BaseUser or DataManager first, and notifications then tell the screens. Being refused, logged
 * out or thrown out leads into WayOut, which clears the player's data. A timer looks after data
 * that could not be written, and the frame update drives the clock, the reachability check and the
 * client, after the base class.
 */
#include "app/SceneManager.h"

#include "combat/screens/BattleNews.h"
#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "core/TimeManager.h"
#include "engine/Background.h"
#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Saving.h"
#include "engine/scene/Application.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "entry/settings/MiniMusicWidget.h"
#include "entry/settings/RechargeScene.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/InventoryUtil.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"
#include "net/GameClient.h"
#include "net/ServerPush.h"
#include "net/SkeletonInternetReachability.h"
#include "resources/Popups.h"
#include "resources/WayOut.h"

namespace {

constexpr float kSavingPeriod = 5, kSoundPeriod = 5;  // seconds

void ReadPlayerAnew() {
  BaseUser& user = BaseUser::Instance();
  if (user.uid.empty()) return;  // the player hasn't been read for the first time yet
  // The callbacks below hold this by value, since a reply can come after the function has returned
  // and its locals are gone.
  const auto refused = [](const JsonNode&) { Confirm(Text("net_outdated"), WayOut::ClearData); };
  const auto read = [&user, refused](const JsonNode& reply) {
    const JsonNode& record = reply["user_info"];
    // A reply without a level counts as a refusal, so an incomplete record never overwrites the
    // player.
    if (!record.Has("level")) return refused(reply);
    // A level whose reply was lost announces its features too.
    BattleNews::Instance().RaisePlayer(record["level"].Count(), record["current_exp"].Int());
    // This follows the news of the level, so BattleNews is told while the user still holds the old
    // record.
    user.LoadUserInfo(record);
  };
  Ask(&user, "area.userHandler.getUserInfo", {}, {.inBackground = true, .persists = true, .refused = refused}, read);
  user.GetUserGuild();
}

}  // namespace

void SceneManager::AddScreen(std::string sceneName, ScreenData data, ScreenCallBackDelegate onActive,
                             ScreenCallBackDelegate onDeactive) {
  RemoveLeftBehind(sceneName);
  // The name is moved only here, because RemoveLeftBehind had to read it first.
  ScreenManager::AddScreen(std::move(sceneName), std::move(data), std::move(onActive), std::move(onDeactive));
}

void SceneManager::PlayBGM(const std::string& name) {
  const MiniMusicWidget* player = MiniMusicWidget::Instance();
  // If the mini player stands in for this tune, nothing is started here and its song goes on.
  // Without a mini player the named tune plays.
  if (!player || !player->StandsInFor(name)) Audio::PlayMusic(name);
}

void SceneManager::StopBGM() { Audio::StopMusic(); }

void SceneManager::OnFirstSceneLoad() {
  // These texts serve until the start screen has loaded the downloaded ones.
  const auto texts = Files::Read(Files::Asset("VI.csv"));
  if (!texts || !TextTable::Load(*texts)) LogError("VI.csv is missing or damaged: keys show in place of texts");
  InstallNotices();
  GameClient& client = GameClient::Instance();
  // Deltas take the same way into the model as the onsync push.
  client.onDeltas = [](const JsonNode& body) { DataManager::Instance().SyncAS(body); };
  client.logOut = [](std::string why) {
    // The reason is stored before the data is cleared.
    WayOut::kickMsg = std::move(why);
    WayOut::ClearData();
  };
  ReadAnew(this, ReadPlayerAnew);
  Application::quitting.Add(this, [] { GameClient::Instance().disconnect(); });
  SubscribePushes();
  Every(1, kSavingPeriod, [this] { WatchSaving(); });
  Every(kSoundPeriod, kSoundPeriod, Audio::Retry);
  ReloadLists();
  // The base class comes last, so that handlers, observers and timers are in place before it does
  // its part.
  ScreenManager::OnFirstSceneLoad();
}

void SceneManager::OnFrame(float seconds) {
  ScreenManager::OnFrame(seconds);
  TimeManager::Instance().Update();
  SkeletonInternetReachability::Instance().Update();
  GameClient::Instance().Update();
}

// Tells the player once when the disk takes no more data, and once when it does again.
void SceneManager::WatchSaving() {
  const bool isBehind = Saving::IsBehind();
  // This stands before the early return below, so saving is tried again in each period, also after
  // the player has been told.
  if (isBehind) Background::Run(Saving::Retry);
  // The exchange stores the new state and yields the old one. From false to true raises the alert,
  // true to true returns here, and true to false shows the notice. Since the member starts as
  // false, a disk that works from the beginning says nothing.
  if (std::exchange(wasSavingBehind, isBehind) == isBehind) return;
  if (!isBehind) return ShowNoticePopup(Text("app_saved_again"));
  ShowAlertPopup("", Saving::HasSpared() ? Text("app_cannot_read", Files::Own("")) : Text("app_cannot_save"));
}

// This is needed only once, because the client keeps its handlers for all later connections.
void SceneManager::SubscribePushes() {
  GameClient& client = GameClient::Instance();
  client.on("onpurchase", this, [this](JsonNode body) { OnPurchase(body); });
  client.on("onsync", this, [](JsonNode body) { DataManager::Instance().SyncAS(body); });
  client.on("onkickout", this, [this](JsonNode body) { OnKickOut(body); });
  client.on("onauth", this, [this](JsonNode body) { OnAuth(body); });
  // Each push is registered under its own address and not under this, so several features can
  // listen to one route.
  for (const ServerPush* push : ServerPush::All()) client.on(push->route, push, push->handler);
}

void SceneManager::OnPurchase(const JsonNode& body) {
  if (body["result"].Int() != 1) return;
  BaseUser& user = BaseUser::Instance();
  // No message appears while the recharge screen is active and buying on the device. VIP and coins
  // are updated in both cases.
  if (const auto* shop = GetActive<RechargeScene>("RechargeScene"); !shop || !shop->isBuyingOnDevice) {
    ShowGoodNews(Text("payment_recharge_coin", Grouped(body["purchase_coin"].Int())));
  }
  user.ParseVip(body["vip"]);
  user.SetCoin(body["total_coin"].Int());
  // Both notifications follow the changes above, so observers that read BaseUser find the new
  // total.
  NotificationCenter::PostNotification(this, NT::UPDATE_USERINFO);
  NotificationCenter::PostNotification(this, NT::ON_PURCHASE, {{"data", body}});
}

void SceneManager::OnAuth(const JsonNode& body) {
  BaseUser& user = BaseUser::Instance();
  user.type_account = body["type_user"].Int();
  user.SetCoin(body["coin"].Int());
  NotificationCenter::PostNotificationOnMT(nullptr, NT::UPDATE_USERINFO);
  // Types 0 and 3 get no popup. Type 2, for example, opens it and passes the 2 along.
  if (user.type_account != 0 && user.type_account != 3) PopUp("TangVangPopup", user.type_account);
}

void SceneManager::OnKickOut(const JsonNode& body) {
  WayOut::kickMsg = body["msg"].Text();
  // Unlike ClearData, this keeps the stored login token, so being thrown out does not forget the
  // login.
  WayOut::ClearDataOnly();
}

// A notification that a list is out of date goes to the list's store, which tells the screens that watch it.
void SceneManager::ReloadLists() {
  const auto observe = [this](std::string_view name, std::function<void()> action) {
    // The wrapper drops the notification's content, because these actions only need to know that
    // something changed.
    NotificationCenter::AddObserver(this, name, [action = std::move(action)](const Notification&) { action(); });
  };
  const auto reloadBag = [] { InventoryUtil::Instance().SetNeedOrder(); };
  observe(NT::UPDATE_BAG_UI, reloadBag);
  observe(NT::RELOAD_BAG, reloadBag);
  const auto reloadHeroes = [] { CharacterUtil::Instance().changed(); };
  observe(NT::RELOAD_CHARACTER, reloadHeroes);
  observe(NT::UPDATE_CHARACTER_DETAIL_UI, reloadHeroes);
  observe(NT::RELOAD_CHARACTER_PIECE, [] {
    // The order is marked as outdated before the badge is updated.
    CharacterUtil::Instance().SetNeedOrderPiece();
    CharacterUtil::Instance().UpdateBadge();
  });
  observe(NT::RELOAD_ACCESSORY, [] { AccessoryUtil::Instance().changed(); });
}
