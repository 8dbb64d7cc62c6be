/*
 * Fills one card from a row of the recruit table and passes a tap on to RecruitUtil. UpdateData
 * may run many times on the same card; it keeps the row in rConfig, and ShowPromise, ShowTime and
 * the tap read it from there. The price is worked out again at the tap, so the draw is paid by the
 * state of that moment and not by what the button last showed.
 */
#include "features/progression/recruit/RecruitCard.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "features/progression/recruit/RecruitUtil.h"
#include "model/tables/ConfigRecruit.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/rewards/RewardRow.h"
#include "ui/widgets/Countdown.h"

REGISTER_LAYOUT(RecruitCard);

void RecruitCard::Bind(Binder& b) { b.Click("RecruitButtonCallback", &RecruitCard::RecruitButtonCallback); }

void RecruitCard::UpdateData(const ConfigRecruit& kind) {
  const int type = kind.type_recruit;
  // An empty sprite name marks the first call, so the swaying is started once and later updates
  // don't pile more tweens on it. The period grows with the type, 1.5 seconds for type 1 and 1.9
  // for type 3, so neighbouring cards don't move in step.
  if (lure->SpriteName().empty()) {
    lure->SetSprite(fmt::format("lure_{}", type));
    const float period = 1.3f + 0.2f * static_cast<float>(type);
    MoveBy(lure->GetObject(), {0, 8}, period).By(Ease::InOutSine).BackAndForth();
    RotateTo(lure->GetObject(), 5, period * 1.4f).By(Ease::InOutSine).BackAndForth();
  }
  rConfig = &kind;
  cardBackground->SetSprite(kind.bgString());
  cardTitle->SetText(kind.title());
  eventName->SetText(kind.gift.empty() ? "" : kind.name_event);
  eventDate->SetText(kind.gift.empty() ? "" : kind.start_date_event + " - " + kind.end_date_event);
  gridGift->Show(kind.gift);
  ShowPromise();
  ShowTime();

  const GiftItem price = RecruitUtil::PriceOf(kind);
  // A free draw has the empty price, which isn't gold, so it gets the same green, shining button
  // as a ticket.
  const bool costsGold = price.type == GiftItemType::Gold;
  recruitBtn->GetObject().name = fmt::format("RecruitBtn{}", type);
  recruitBtn->GetButton().SetSprite(costsGold ? "btn_gold" : "btn_green");
  recruitBtn->Show(price);
  SetShining(recruitBtn->GetObject(), !costsGold);
  // PriceOf never takes tickets for the special kind, so none are counted for it.
  const int owned = type == RecruitUtil::kSpecial ? 0 : RecruitUtil::Tickets(kind.items_id);
  tickets->SetText(owned > 0 ? Text("recruit_tickets", Grouped(owned)) : "");
}

void RecruitCard::ShowPromise() {
  constexpr const char* kQualities[] = {"ui_recruit_blue", "ui_recruit_purple", "ui_recruit_purple_hero"};
  const ConfigRecruit& kind = *rConfig;
  // Types count from 1, hence the index one lower.
  heroName->SetText(Text(kQualities[kind.type_recruit - 1]));
  heroName->color = Mix(CharColor(kind.type_recruit == RecruitUtil::kNormal ? 2 : 4, true), Color(), 0.35f);
  // A negative count means that this kind has no tally; the bar is hidden and a general promise
  // takes the place of the numbers.
  progress->GetObject().SetActive(kind.received >= 0);
  progress->SetShare(kind.received, kind.maxReceived);
  const char* promise = kind.type_recruit == RecruitUtil::kSpecial ? "ui_recruit_less_than_1" : "recruit_may_come";
  receivedLabel->SetText(kind.received < 0 ? Text(promise)
                                           : fmt::format("{}/{} {}", kind.received, kind.maxReceived, Text("ui_nhan")));
}

void RecruitCard::ShowTime() {
  if (!rConfig || rConfig->type_recruit == RecruitUtil::kSpecial) return;
  // 3725 seconds are written as 1, 2 and 5: hours, minutes, seconds.
  cardTime->writer = [](int left) {
    return left > 0 ? Text("ui_recruit_waiting_time", left / 3600, left / 60 % 60, left % 60) : "";
  };
  // While free draws are left the countdown gets 0, for which the writer gives no text, and their
  // number is written afterwards.
  cardTime->For(rConfig->free > 0 ? 0 : rConfig->time());
  if (rConfig->free > 0) cardTime->GetLabel().SetText("[6FFF41]" + Text("ui_recruit_free_time", rConfig->free) + "[-]");
}

void RecruitCard::RecruitButtonCallback() {
  if (rConfig) RecruitUtil::Instance().Draw(rConfig->type_recruit, RecruitUtil::PriceOf(*rConfig));
}
