// The hall of the world's boss.

#include "combat/rules/records/RecModel.h"
#include "core/ConfirmPopupSceneData.h"
#include "core/Notice.h"
#include "core/NumberText.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/scene/Watch.h"
#include "engine/scene/World.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "features/bosses/world/BossStage.h"
#include "features/bosses/world/EncourageUI.h"
#include "features/bosses/world/RefirePopup.h"
#include "features/bosses/world/TopGlobalBoss.h"
#include "features/chat/ChatService.h"
#include "features/chat/ChatWorldUI.h"
#include "model/player/BaseUser.h"
#include "model/rivals/BossTGService.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/widgets/Countdown.h"

namespace {

using Phase = BossTGService::Phase;

constexpr int kFree = 0, kPaid = 1;  // the "type" of an attack
constexpr float kWideFrom = 1240;    // where the layout has room for the chat
constexpr float kRisingTime = 1.5f;  // seconds past the hour, by which the server's clock has surely reached it too

BossTGService& Service() { return BossTGService::Instance(); }
// Dividing as a double keeps the fraction: 1500 ms gives 1.5 s, not 1.
double Seconds(int64_t ms) { return static_cast<double>(ms) / 1000; }

// Load asks the service for the boss, then JoinChat opens the room or OfferRetry asks the player.
// After that the service's signals drive the drawing. Refresh settles the phase and redraws all of
// the hall, while blows and rankings have lighter paths of their own. An attack runs from the
// button through Attack and Fight to Return. Between BeginAttack and ReturnFromAttack the drawing
// methods hold still, so the outcome isn't given away early.
class BossTGScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData&) override;
  void OnHide() override;

 protected:
  void OnFrame(float) override;

 private:
  void Load();
  void OfferRetry();
  void JoinChat();
  void ToggleChat() { isChatOpen = !isChatOpen; }

  void Refresh();
  void ShowPhase(Phase now);
  void ShowCalm();
  void ShowHp();
  void ShowWait();
  void ShowTop();
  void ShowResult();
  void ShowCheer(const std::string& text);
  // Before the first Refresh the phase is empty, so then only the name of the last hitter counts.
  bool IsBeaten() const { return phase == Phase::Beaten || !Service().lastHitBy.empty(); }
  std::string WhyNoBoss() const;

  void OnAttackNormalBtnClicked();
  void Attack();
  void Fight();
  void Return();

  std::optional<Phase> phase;  // The phase that the hall shows.
  bool hasEscaped = false;     // The boss has left unbeaten while the player was here.
  // The health that was drawn last, by which ShowHp knows a blow. At 0 the next reading can't be
  // lower, so it passes without one.
  int shownHp = 0;
  // Empty until the boss's data has been read. It is kept so that OnHide leaves the room that was
  // joined, and so that a reload doesn't join it twice.
  std::optional<int> chatRoom;
  bool isChatOpen = false;

  Bound<BossStage> stage{"stage"};
  Bound<TopGlobalBoss> topGlobalBoss{"topGlobalBoss"};
  Bound<EncourageUI> encourageUI{"encourageUI"};
  Bound<ChatWorldUI> script{"script"};
  Bound<ProgressBar> hpSlider{"hpSlider"};
  Bound<Label> encourageHUD{"encourageHUD"}, hpLb{"hpLb"}, nameLb{"nameLb"}, calmLb{"calmLb"}, whyLb{"whyLb"};
  Bound<Label> nextLb{"nextLb"}, dealtLb{"dealtLb"}, rankLb{"rankLb"};
  Bound<Countdown> endsLb{"endsLb"}, coutdownTimeBosslb{"coutdownTimeBosslb"}, lCountdown{"lCountdown"};
  Bound<Button> attackBtn{"attackBtn"};
  Bound<PriceButton> refireBtn{"refireBtn"};
  Bound<Object> content{"content"}, health{"health"}, calm{"calm"}, result{"result"}, waitUI{"waitUI"};
  Bound<Object> chatWay{"chatWay"}, chatDot{"chatDot"}, chatShade{"chatShade"};
};

void BossTGScene::Bind(Binder& b) {
  b.Click("OnAttackNormalBtnClicked", &BossTGScene::OnAttackNormalBtnClicked);
  encourageUI->cheer.Add(this, [this](const std::string& text) { ShowCheer(text); });
  b.Click("ToggleChat", &BossTGScene::ToggleChat);
  b.Handle("OnBtnGuideTapped",
           [](Widget&) { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_huong_dan_bosstg")); });
  b.Handle("ShowListGift",
           [](Widget&) { ScreenManager::Instance()->PopUp("BossTGGiftsPopup", Service().bossInfo.info); });
  b.Handle("ShowPopupTopGlobalBoss", [](Widget&) { ScreenManager::Instance()->PopUp("TopGlobalBossPopup"); });
  b.Handle("ShowItemsExchange", [](Widget&) { ScreenManager::Instance()->PopUp("DoiDiemBoss"); });
}

void BossTGScene::OnSet(const ScreenData&) {
  BossTGService& service = Service();
  Watch(*this, service.changed, [this] { Refresh(); });
  Watch(*this, service.hpChanged, [this] {
    // The news of the last blow may come after the boss's time is up.
    const bool isStillUp = phase == Phase::Up && Service().Now() == Phase::Up;
    // With the boss still up, a blow needs only the health bar. Otherwise the phase has to change
    // too, and that is the work of Refresh.
    isStillUp ? ShowHp() : Refresh();
  });
  Watch(*this, service.topChanged, [this] { ShowTop(); });
  Watch(*this, service.attackEnded, [this] { ShowResult(); });
  // The first press of back closes a chat that covers the hall; with none open it leaves the
  // screen.
  script->back = [this] { isChatOpen ? ToggleChat() : OnCloseBtnTapped(); };
  EveryFrame();
  Load();
}

// When the game ends, the stores may be gone before the screens.
void BossTGScene::OnHide() {
  if (chatRoom && ChatService::Exists()) ChatService::Instance().LeaveRoom(*chatRoom, TypeGroup::BOSSWORLD);
  if (BossTGService::Exists()) Service().Clear();
  // With the room forgotten, the next Load joins it anew.
  chatRoom.reset();
}

// A wide window has the chat at its side; in any other it slides over the hall at a press.
void BossTGScene::OnFrame(float) {
  const bool isWide = World::Size().x >= kWideFrom;
  // A chat that slid open is closed when the window grows wide, so it doesn't cover the hall when
  // the window narrows again.
  isChatOpen = isChatOpen && !isWide;
  chatWay->SetActive(!isWide);
  chatShade->SetActive(isChatOpen);
  script->GetObject().SetActive(isWide || isChatOpen);
  script->ShowBack(!isWide);
  // This runs each frame, so a message that comes while the chat is in view leaves no dot behind.
  if (isWide || isChatOpen) chatDot->SetActive(false);
}

void BossTGScene::Load() {
  // The answer may come after the screen is gone, hence the check of self before either way on.
  Service().GetInfo([self = Ref(this)](bool isRead) {
    if (self) isRead ? self->JoinChat() : self->OfferRetry();
  });
}

void BossTGScene::OfferRetry() {
  const auto answered = [self = Ref(this)](bool yes) {
    if (self) yes ? self->Load() : self->OnCloseBtnTapped();
  };
  ScreenManager::Instance()->PopUp("ConfirmPopupScene", ConfirmPopupSceneData{
                                                            .msg = Text("msg_ko_tim_thay_thong_tin_boss"),
                                                            .callback = answered,
                                                            .acceptTitle = Text("ui_thu_lai"),
                                                            .cancelTitle = Text("ui_dong"),
                                                        });
}

void BossTGScene::JoinChat() {
  const int room = Service().bossInfo.info.chat_room_id;
  // Load runs again after a retry or at a new rise. If it brings the room already held, it stops
  // here, or the room would be joined and its messages watched a second time.
  if (std::exchange(chatRoom, room) == room) return;
  ChatService& chat = ChatService::Instance();
  chat.JoinRoom(room, TypeGroup::BOSSWORLD, [self = Ref(this), room](bool) {
    if (self) self->script->SetData(room, TypeGroup::BOSSWORLD);
  });
  Watch(*this, chat.onMessage, [this, &chat, heard = 0.0]() mutable {
    const auto& lines = chat.manager.Group(TypeGroup::BOSSWORLD).list;
    // The dot needs a line newer than the last one heard. With heard at 0 and a last line at 50, 0
    // < 50 lights it; the same line signalled again gives 50 < 50 and does nothing.
    if (!lines.empty() && std::exchange(heard, lines.back().message.time) < lines.back().message.time)
      chatDot->SetActive(true);
  });
}

// While the player's own attack is created and watched, the hall stays as it was.
void BossTGScene::Refresh() {
  if (!Service().isLoaded || Service().IsAttacking()) return;
  content->SetActive(true);
  // The phase comes first, because ShowHp and ShowWait read the field that ShowPhase sets.
  ShowPhase(Service().Now());
  ShowHp();
  ShowWait();
  ShowTop();
  encourageUI->Refresh();
}

void BossTGScene::ShowPhase(Phase now) {
  const BossWorld::Info& info = Service().bossInfo.info;
  const std::optional<Phase> before = std::exchange(phase, now);
  health->SetActive(now == Phase::Up);
  calm->SetActive(now != Phase::Up);
  if (now == Phase::Up) {
    // This holds on the first drawing as well as at a rise, since an empty phase differs from Up.
    // Later refreshes of the same fight skip it and keep the result and the health that was shown.
    if (before != now) {
      hasEscaped = false;
      shownHp = 0;
      result->SetActive(false);
    }
    stage->Raise(info.boss.uuid);
    nameLb->SetText(info.boss.name);
    // The end of the fight is noticed by this countdown even if no news comes from the server.
    endsLb->Until(Seconds(info.EndMs()), [this] { Refresh(); });
    return;
  }
  // Only a player who saw the boss up gets its departure. One who enters a calm hall has no phase
  // before, so nothing sinks and no notice appears. Health left over means that the boss escaped:
  // 500 left gives Sink(false), 0 gives Sink(true).
  if (before == Phase::Up) {
    hasEscaped = info.boss.curr_hp > 0;
    stage->Sink(!hasEscaped);
    PopIn(*calm, 1.2f);
    ScreenManager& screens = *ScreenManager::Instance();
    // The notice is for a player who has another screen on top; in the hall itself the calm panel
    // says the same. The question about paying is closed, as there is no boss left to pay for.
    if (screens.TopScene() != SceneName()) ShowNoticePopup(WhyNoBoss());
    if (screens.IsSceneActive("RefirePopup")) screens.CloseScene("RefirePopup");
  }
  ShowCalm();
}

// Outdated data outranks the rest: the hall then says that the boss is rising, names no last
// hitter and stops the countdown. Otherwise the reason is the last hitter if known, then an
// escape, then the word about prizes.
void BossTGScene::ShowCalm() {
  const BossTGService& service = Service();
  const int64_t next = service.bossInfo.info.NextStartMs();
  const bool isRising = service.IsOutdated();
  calmLb->SetText(Text(IsBeaten() && !isRising ? "boss_beaten" : "boss_calm"));
  if (isRising) whyLb->SetText("");
  else if (!service.lastHitBy.empty()) whyLb->SetText(Text("boss_last_hit", PlayerWords(service.lastHitBy)));
  else whyLb->SetText(Text(hasEscaped ? "boss_left" : "boss_prizes_by_mail"));
  nextLb->SetText(Text(isRising ? "boss_rising" : next > 0 ? "boss_comes_in" : "boss_no_hours"));

  // A next start of 0 stands for no known hour, and there is nothing to count down to.
  if (isRising || next == 0) coutdownTimeBosslb->Stop();
  else coutdownTimeBosslb->Until(Seconds(next), [this] { Refresh(); });
  // ShowCalm may run several times before the delay is over. The name "rising" keeps it to one
  // waiting Load.
  if (isRising && !IsWaiting("rising")) {
    AfterReal(
        kRisingTime, [this] { Load(); }, "rising");
  }
}

void BossTGScene::ShowHp() {
  // The signal of a blow calls this without Refresh, so it needs its own check for an attack in
  // progress.
  if (phase != Phase::Up || Service().IsAttacking()) return;
  const BossWorld::Boss& boss = Service().bossInfo.info.boss;
  const float left = std::clamp(boss.currentHPPercent(), 0.0f, 1.0f);
  // Health below zero counts as 0, so the last blow isn't overstated: from 800 to -50 strikes for
  // 800. The first reading, from 0 to 1000, strikes for nothing.
  const int before = std::exchange(shownHp, std::max(boss.curr_hp, 0));
  hpLb->SetText(NumberText(left * 100) + "%");
  // A second blow may come within the 0.3 seconds. The old movement is stopped and the new one
  // starts from where the bar stands.
  StopTweens(*hpSlider);
  Animate(*hpSlider, hpSlider->Get(), left, 0.3f, [this](float now) { hpSlider->Set(now); });
  if (before > shownHp) stage->Strike(before - shownHp);
}

// The paid button takes the place of the free one only while the boss is up and the wait still
// runs. With no boss the free one stays, in grey, and a press on it leads to Attack, which says
// why there is no fight.
void BossTGScene::ShowWait() {
  const BossWorld::BossWolrdModel& model = Service().bossInfo;
  const bool isUp = phase == Phase::Up, isWaiting = isUp && model.timeForNextMatch() > 0;
  attackBtn->GetObject().SetActive(!isWaiting);
  attackBtn->SetStyle(isUp ? "red" : "grey");
  SetShining(attackBtn->GetObject(), isUp);
  refireBtn->GetObject().SetActive(isWaiting);
  refireBtn->Show({.type = GiftItemType::Gold, .number = model.info.coin_continue_turn});
  waitUI->SetActive(isWaiting);
  // When the wait is over this runs again and swaps the buttons back.
  lCountdown->Until(Seconds(model.freeAtMs), [this] { ShowWait(); });
}

void BossTGScene::ShowTop() {
  // The ranking has its own signal and could otherwise change the player's place during the fight.
  if (Service().IsAttacking()) return;
  const int rank = Service().currentUser.pos;
  rankLb->SetText(rank > 0 ? std::to_string(rank) : "-");
  topGlobalBoss->ShowContent();
}

void BossTGScene::ShowResult() {
  result->SetActive(true);
  PopIn(*result);
  CountUp(*dealtLb, 0, Service().lastAttack.damage);
  Burst(*result);
}

// Rises in front of the boss.
void BossTGScene::ShowCheer(const std::string& text) {
  Object& floating = encourageHUD->GetObject();
  encourageHUD->SetText(text);
  // Without this, the rise of an earlier cheer would go on moving the label and hide the new text
  // too soon.
  StopTweens(floating);
  floating.SetActive(true);
  floating.position = {};
  MoveBy(floating, {0, 90}, 0.8f).Then([&floating] { floating.SetActive(false); });
}

std::string BossTGScene::WhyNoBoss() const {
  return Text(IsBeaten() ? "make_wb_3" : hasEscaped ? "boss_left" : "make_wb_4");
}

// The question is asked only if the boss is up, the wait still runs and the player hasn't turned
// the question off. In the other cases Attack decides alone: it explains, fights for free, or pays
// without asking.
void BossTGScene::OnAttackNormalBtnClicked() {
  const BossWorld::BossWolrdModel& model = Service().bossInfo;
  if (model.info.boss.id < 1) return ShowAlertPopup({}, Text("msg_chua_co_thong_tin_boss"));
  if (Service().Now() != Phase::Up || model.timeForNextMatch() == 0 || !RefirePopup::IsWanted()) return Attack();
  // The price is remembered as it was when the player was asked. If it was 10 and is 20 at the
  // answer, a notice appears and no gold is spent.
  const auto answered = [self = Ref(this), price = model.info.coin_continue_turn](ScreenController& popup) {
    if (!self || !static_cast<RefirePopup&>(popup).isRefire) return;
    if (Service().bossInfo.info.coin_continue_turn != price) return ShowNoticePopup(Text("price_changed"));
    self->Attack();
  };
  ScreenManager::Instance()->PopUp("RefirePopup", ScreenData(), {}, answered);
}

// The boss and the wait may both have ended while the player was asked.
void BossTGScene::Attack() {
  const BossWorld::BossWolrdModel& model = Service().bossInfo;
  if (Service().Now() != Phase::Up) return ShowNoticePopup(WhyNoBoss());
  // Free or paid is decided here and not at the press: a wait that ran out while the question was
  // open makes the attack free.
  const bool isPaid = model.timeForNextMatch() > 0;
  if (isPaid && BaseUser::Instance().coin < model.info.coin_continue_turn)
    return ShowNoticePopup(Text("msg_khong_du_vang"));

  const JsonNode request = {{"boss_id", model.info.boss.id}, {"type", isPaid ? kPaid : kFree}};
  // This must come before the popup opens, since from here on refreshes are held back. A refusal
  // and the end of a fight both go through Return, which lifts the hold.
  Service().BeginAttack();
  ScreenManager::Instance()->PopUp("MakeBossTGCombatScene", request, {}, [self = Ref(this)](ScreenController&) {
    if (!self) return;
    // A match in RecModel is taken as the sign that the attack was created.
    if (RecModel::Instance().PKMatch()) self->Fight();
    else self->Return();  // a refusal means that the hall is out of date
  });
}

void BossTGScene::Fight() {
  // The result of the attack before would otherwise stand in the hall until the new one is shown.
  result->SetActive(false);
  ScreenManager::Instance()->AddScreen("BossTGCombatScene", {}, {}, [self = Ref(this)](ScreenController&) {
    // Leaving the hall clears the service, so the fight may end with no loaded data to return to.
    if (self && BossTGService::Exists() && Service().isLoaded) self->Return();
  });
}

void BossTGScene::Return() {
  shownHp = 0;  // what the boss has lost meanwhile is no blow
  // The hold has to be lifted before Refresh, which does nothing during an attack. The hall is
  // drawn at once from what is known, and GetInfo then asks for newer data.
  Service().ReturnFromAttack();
  Refresh();
  Service().GetInfo();
}

}  // namespace

REGISTER_LAYOUT(BossTGScene);
