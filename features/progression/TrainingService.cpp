/*
 * Raises a hero's level, stars, breakthrough, skill and cultivation. What costs something is
 * checked here first, and a hero at the limit or a lack of materials ends in a notice without a
 * request. Once the server agrees, the same change is made to the local hero, for the most part
 * through Grow, which also brings force, team and listeners up to date. Cultivation takes two
 * steps: Cultivate leaves its result in `outcome`, one slot shared by all heroes, and
 * SaveCultivation adds it to the hero.
 */
#include "features/progression/TrainingService.h"

#include <algorithm>

#include "core/Confirm.h"
#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/text/TextTable.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/missions/MissionService.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "net/Ask.h"
#include "ui/growth/Costs.h"

namespace {

JsonNode About(const BaseCharacter& hero) { return {{"uid", BaseUser::Instance().uid}, {"uchar_id", hero.uCharID}}; }

std::string NameOf(const GiftItem& thing) { return DataManager::Instance().GetNameOfItem(thing); }

// Applies `step` to the hero and brings along what depends on it. The copy must be taken before
// the step, since the team's share and the force are both worked out against the old hero, and
// `done` gets it to show the difference.
void Grow(BaseCharacter& hero, const std::function<void(BaseCharacter&)>& step, const TrainingService::Done& done) {
  const BaseCharacter before = hero;
  step(hero);
  GrowTeamShare(hero, before);
  hero.UpdateForce(before);
  CharacterUtil::Instance().SetNeedOrder();
  NotificationCenter::PostNotification(nullptr, NT::UPDATE_USERINFO);
  if (hero.teamPos >= 0) BaseUser::Instance().UpdateMyTeam();  // the server has the last word on what the team adds
  if (done) done(before);
}

// The reply's totals may have removed these heroes already.
void RemoveEaten(const std::vector<HeroPtr>& food) {
  BaseUser& user = BaseUser::Instance();
  for (const HeroPtr& eaten : food) {
    CharacterUtil::RemoveCharInCollection(user.characters, *eaten);
    CharacterUtil::RemoveCharInCollection(user.characterUnUse, *eaten);
  }
}

}  // namespace

void TrainingService::UpLevel(const HeroPtr& hero, const std::vector<HeroPtr>& food, Done done) {
  if (food.empty()) return ShowNoticePopup(Text("msg_can_chon_thuyen_vien_nguyen_lieu_truoc"));
  // The price depends on the experience the chosen heroes are worth, so it is worked out for this
  // very selection.
  if (!CanPay({RiceFor(*hero, ExpAsFood(food))}, [](const GiftItem&) { return Text("msg_thieu_thit"); })) return;

  // A reply without a result only says "max_level".
  constexpr int kLevelled = 1, kOnlyExp = 2;
  static constexpr const char* kTop = "msg_thuyen_vien_da_dat_cap_cao_nhat";
  // kOnlyExp counts as a success too: the food was eaten and experience gained, but not enough for
  // a level. Only kLevelled adds to the mission's score below.
  const Asking how = {.result = "up_level",
                      .alsoSuccess = kOnlyExp,
                      .refusals = {{0, kTop}, {3, "msg_thieu_thit"}, {4, "msg_ko_tim_thay_tv_thang_cap"}, {5, kTop}}};
  const auto read = [hero, food, done](const JsonNode& reply) {
    if (reply["max_level"].Bool()) return ShowNoticePopup(Text(kTop));
    if (reply["up_level"].Int() == kLevelled) MissionService::Instance().AddScore(MissionType::THANGCAPTHUYENVIEN, 1);
    // A reply without "rice" leaves the amount as it is, because the present value is the
    // fallback.
    BaseUser::Instance().SetFood(reply["rice"].Int(BaseUser::Instance().rice));
    RemoveEaten(food);
    const auto feed = [&reply](BaseCharacter& fed) {
      fed.currentExp = reply["current_exp"].Int();
      RaiseLevel(fed, reply["level_current"].Count(fed.level));
    };
    Grow(*hero, feed, done);
  };
  Ask(this, "area.pageUpLevelCharacterHandler.pageUpLevelChar", About(*hero).Set("arr_uchar_id", UidsOf(food)), how,
      read);
}

// The limit is checked before the costs, so a hero at the top gets that message and not one about
// missing materials.
void TrainingService::UpStar(const HeroPtr& hero, Done done) {
  static constexpr const char *kTop = "msg_tv_da_dat_so_sao_cao_nhat", *kShort = "msg_ko_tang_vi_thieu_nguyen_lieu";
  if (HasTopStar(*hero)) return ShowNoticePopup(Text(kTop));
  if (!CanPay(StarCosts(*hero), [](const GiftItem&) { return Text(kShort); })) return;

  Ask(this, "area.pageCharacterHandler.upStarCharacter", About(*hero),
      {.result = "up_star",
       .refusals = {{0, kTop},  // This reply has only "max_star".
                    {2, "msg_ko_the_tang_vi_da_max_sao"},
                    {3, "msg_ko_the_tang_vi_thieu_manh"},
                    {4, "msg_ko_the_tang_vi_thieu_thit"},
                    {5, kShort},
                    {6, "msg_ko_the_tang_vi_tv_chua_du_cap"}}},
      [hero, done](const JsonNode& reply) {
        // A reply with max_star shows the notice and leaves the hero alone, and `done` isn't
        // called. Otherwise RaiseStar works out the change here, as no new values are read from
        // the reply.
        reply["max_star"].Bool() ? ShowNoticePopup(Text(kTop)) : Grow(*hero, RaiseStar, done);
      });
}

void TrainingService::BreakThrough(const HeroPtr& hero, Done done) {
  if (HasTopBreakthrough(*hero)) return ShowNoticePopup(Text("ui_thuyen_vien_dat_gioi_han_dot_pha"));
  const auto complaint = [](const GiftItem& thing) { return Text("ui_thieu_nguyen_lieu") + NameOf(thing); };
  if (!CanPay(BreakthroughCosts(*hero), complaint)) return;

  // The reply's content isn't read: its success alone lets RaiseBreakthrough make the change on
  // the local hero.
  Ask(this, "area.pageCharacterHandler.upUpgradeLevelCharacter", About(*hero),
      {.result = "up_upgrade_level",
       .refusals = {{2, "msg_thieu_nguyen_lieu_dot_pha"},
                    {3, "msg_ban_chua_du_nguyen_lieu"},
                    {4, "msg_ban_chua_co_thuyen_vien_nay"},
                    {5, "msg_da_dat_gioi_han_dot_pha"},
                    {6, "msg_loi_cau_hinh_dot_pha"}}},
      [hero, done](const JsonNode&) { Grow(*hero, RaiseBreakthrough, done); });
}

// `tried` runs after each attempt the server has carried out, with false when luck was against it.
// It doesn't run when the attempt is turned down beforehand.
void TrainingService::UpSkill(const HeroPtr& hero, std::function<void(bool)> tried) {
  const std::vector<GiftItem> costs = SkillCosts(*hero);
  // No costs means that there is no further level, so an empty list is the sign of the top.
  if (costs.empty()) return ShowNoticePopup(Text("msg_ky_nang_dat_cap_cao_nhat"));
  const auto complaint = [](const GiftItem& thing) {
    const bool hasNone = Owned(thing) == 0;
    return Text(hasNone ? "msg_ban_chua_co_nguyen_lieu" : "ui_thieu_nguyen_lieu") + NameOf(thing) + ".";
  };
  if (!CanPay(costs, complaint)) return;
  if (SkillWaitsForStar(*hero)) return ShowNoticePopup(Text("msg_tv_chua_dat_6sao"));

  constexpr int kRaised = 1, kFailed = 5, kLuckOfFailure = 5;
  // A failed attempt is a regular result and has to reach the handler, which raises the luck for
  // the next one; as a refusal it would only show a message.
  const Asking how = {.result = "up_level_skill",
                      .alsoSuccess = kFailed,
                      .refusals = {{2, "msg_thieu_nguyen_lieu_tang_cap"},
                                   {3, "training_no_books"},
                                   {4, "msg_ban_chua_co_thuyen_vien_nay"},
                                   {6, "msg_ky_nang_dat_cap_cao_nhat"}}};
  Ask(this, "area.pageCharacterHandler.upLevelSkillCharacter", About(*hero), how, [=](const JsonNode& reply) {
    const bool isRaised = reply["up_level_skill"].Int() == kRaised;
    if (isRaised) ++hero->levelSkill;
    // Each failure adds 5 and a success starts again from 0: three failures in a row take a fresh
    // hero to 15.
    hero->percentUplevelSkill = isRaised ? 0 : hero->percentUplevelSkill + kLuckOfFailure;
    CharacterUtil::Instance().SetNeedOrder();
    if (isRaised && hero->teamPos >= 0) BaseUser::Instance().UpdateMyTeam();
    tried(isRaised);
  });
}

// The slot may belong to another hero, so callers ask here by hero and get null if the result
// isn't theirs. The pointer is good only until `outcome` is changed or dropped.
const TrainingService::Outcome* TrainingService::OutcomeFor(const BaseCharacter& hero) const {
  return outcome && outcome->uCharID == hero.uCharID ? &*outcome : nullptr;
}

void TrainingService::Cultivate(const HeroPtr& hero, int times, bool withGold, std::function<void()> done) {
  constexpr int kMany = 100, kLevelForMany = 60, kVipForMany = 5;
  // The hero is turned away only if every stat is at its cap; a single one below it is enough to
  // go on.
  if (CultivatedOf(*hero) == CapsOf(*hero)) return ShowNoticePopup(Text("training_caps_reached"));
  const BaseUser& user = BaseUser::Instance();
  // Either condition is enough for a hundred at once: level 40 with VIP 5 may, level 40 with VIP 4
  // may not. Smaller numbers are open to everybody.
  if (times >= kMany && user.level < kLevelForMany && user.vip < kVipForMany)
    return ShowAlertPopup("", Text("msg_dat_cap_60_hoac_vip5"));
  const auto complaint = [](const GiftItem& thing) {
    return fmt::format("{0}{1}{2}{3} {1}", Text("ui_thieu"), NameOf(thing), Text("ui_.can"), Grouped(thing.number));
  };
  const std::vector<GiftItem> costs = CultivationCosts(times, withGold);
  if (costs.empty())
    return ShowNoticePopup(Text("msg_boi_duong_ko_thanh_cong"));  // the operator's tables have no price
  if (!CanPay(costs, complaint)) return;

  // A result waiting for another hero would be overwritten, so the player is asked first. A new
  // try on the same hero replaces its result without a question, and so does one whose hero is no
  // longer in the collection.
  const auto other = outcome ? user.characters.GetItemWithUId<BaseCharacter>(outcome->uCharID) : nullptr;
  if (!other || other == hero) return SendCultivation(hero, times, withGold, std::move(done));
  Confirm(Text("training_replaces", other->name),
          IfAlive(this, [=, this] { SendCultivation(hero, times, withGold, done); }));
}

void TrainingService::SendCultivation(const HeroPtr& hero, int times, bool withGold, std::function<void()> done) {
  const auto keep = [=, this](std::optional<MainStats> change) {
    // The result is stored before `done` runs, so that the screen can already find it through
    // OutcomeFor.
    outcome = {hero->uCharID, change};
    done();
  };
  // The first entry exists because Cultivate has turned away an empty list of costs.
  const GiftItem price = CultivationCosts(times, withGold)[0];
  // When the answer is lost, the price tells what happened. If less is owned than before the
  // request, the server has carried it out, and the result is kept without its figures; otherwise
  // nothing is recorded.
  const auto unknown = [=, before = Owned(price)] {
    if (Owned(price) < before) keep(std::nullopt);
  };
  Ask(this, "area.pageCharacterHandler.UpgradeCharacter",
      About(*hero).Set("number", times).Set("high_up", withGold ? 1 : 0),
      {.result = "upgrade", .otherwise = "msg_boi_duong_ko_thanh_cong", .unknown = unknown},
      [=](const JsonNode& reply) {
        // The tries are counted here, whether or not the result is saved later.
        hero->upgradeTime += times;
        MissionService::Instance().AddScore(withGold ? MissionType::BOIDUONGCAOCAP : MissionType::BOIDUONG, times);
        MainStats change;
        // The reply names the stats while MainStats is an array, so kMainStats must keep the same
        // order as the array.
        for (size_t i = 0; i < change.size(); ++i) change[i] = reply["result_upgrade"][kMainStats[i]].Int();
        keep(change);
      });
}

void TrainingService::SaveCultivation(const HeroPtr& hero, Done done) {
  // The hero is copied when the request is made, so `done` gets the state before the saving on
  // every path. The result is dropped first, so that it can't be offered again.
  const auto finish = [=, this, before = *hero] {
    DropCultivation();
    if (done) done(before);
  };
  // After a lost answer, cultivated values that differ from those before the request show that the
  // saving went through.
  const auto unknown = [hero, finish, before = CultivatedOf(*hero)] {
    if (CultivatedOf(*hero) != before) finish();
  };
  Ask(this, "area.pageCharacterHandler.saveUpgradeCharacter", About(*hero).Set("confirm", true), {.unknown = unknown},
      [=, this](const JsonNode&) {
        const Outcome* saved = OutcomeFor(*hero);
        // The reply doesn't say what has changed.
        if (!saved || !saved->change) return BaseUser::Instance().UpdateData([finish](bool) { finish(); });
        const auto save = [change = *saved->change](BaseCharacter& cultivated) { AddCultivation(cultivated, change); };
        // Grow's own copy of the old hero is ignored, because `finish` already carries one.
        Grow(*hero, save, [finish](const BaseCharacter&) { finish(); });
      });
}
