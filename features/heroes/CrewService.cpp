/*
 * Asks the server for changes to the crew and repeats them in the player's model once it agrees. A
 * request is refused here only where the model already shows that it can't work, as with an empty
 * place or the captain's. Moves from and to the bench end in Replace, which moves the hero between
 * the lists, hands over equipment and treasures, and then tells the screens. A swap reads the
 * whole player again instead. The model isn't touched before the reply, so a refusal leaves
 * nothing to undo.
 */
#include "features/heroes/CrewService.h"

#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/EquipmentHelper.h"
#include "model/player/BaseUser.h"
#include "net/Ask.h"

namespace {

// What differs between the two formations when a hero moves in: the list in the model, the request
// and the texts for failure.
struct Terms {
  // A pointer to a member and not to a list, so the table can be constexpr and is applied to the
  // current player at each use.
  CollectionModel BaseUser::*heroes;
  const char* route;
  Refusal notAdded;
  const char* otherwise;
};
const Terms& TermsOf(TeamPlace place) {
  static constexpr Terms battle = {.heroes = &BaseUser::myteam,
                                   .route = "area.pageTeamHandler.moveCharToTeam",
                                   .notAdded = {0, "add_character_not_success"},
                                   .otherwise = "error_not_success"};
  static constexpr Terms support = {.heroes = &BaseUser::supportteam,
                                    .route = "area.pageTeamHandler.moveCharToSupport",
                                    .notAdded = {0, "not_add_character_in_slot"},
                                    .otherwise = "error_connecting"};
  return place.formation == Formation::Battle ? battle : support;
}

CollectionModel& HeroesOf(TeamPlace place) { return BaseUser::Instance().*TermsOf(place).heroes; }

bool IsCaptains(TeamPlace place) {
  // captain_pos counts places of the battle team, so a supporter with the same index is not the
  // captain.
  return place.formation == Formation::Battle && place.index == BaseUser::Instance().captain_pos;
}

void TellCaptainStays() { ShowAlertPopup("", Text("captain_cannot_leave")); }

// Equipment belongs to the place and waits there for the next hero; treasures pass to the hero who comes.
void HandOver(int index, BaseCharacter* going, const BaseCharacter* coming) {
  EquipmentHelper& equipment = EquipmentHelper::Instance();
  AccessoryUtil& treasures = AccessoryUtil::Instance();
  if (going) CharacterUtil::ResetCharacterOutTeam(*going);
  // With both heroes present the equipment stays where it is and just the treasures change owner.
  // When the place is left empty, its equipment and the leaving hero's treasures are taken off,
  // and the bag is told to show itself anew.
  if (going && coming) {
    treasures.ChangeCharacterInCollection(*coming, *going);
  } else if (going) {
    equipment.RemoveAllEquipsInSlot(index);
    treasures.RemoveCharacterInCollection(going->uCharID);
    NotificationCenter::PostNotification(nullptr, NT::RELOAD_BAG);
  } else {
    treasures.SetNeedOrder();
  }
  equipment.PostNotify();
}

// The hero who stood in the place goes to the bench. Without `coming` the place stays empty.
void Replace(TeamPlace place, const std::shared_ptr<BaseCharacter>& coming) {
  BaseUser& user = BaseUser::Instance();
  // Read before the list changes, since afterwards the place holds the newcomer. It also keeps the
  // leaving hero alive through HandOver.
  const auto going = place.Hero();
  if (going) {
    // -1 marks a hero on the bench.
    going->teamPos = -1;
    user.characterUnUse.AddItem(going);
  }
  if (coming) {
    CharacterUtil::RemoveCharInCollection(user.characterUnUse, *coming);
    coming->teamPos = place.index;
  }
  // An empty place holds a NullItem, so the list keeps its length and an index keeps meaning the
  // same place.
  HeroesOf(place).ReplaceObjectAtIndex(place.index, coming ? ItemPtr(coming) : std::make_shared<NullItem>());
  if (place.formation == Formation::Battle) HandOver(place.index, going.get(), coming.get());
  // The lists and the equipment are settled before this, so that listeners to the notices below
  // read the finished state.
  user.UpdateLisAllCharacter();
  NotificationCenter::PostNotification(nullptr, NT::RELOAD_CHARACTER);
  if (IsCaptains(place)) NotificationCenter::PostNotification(nullptr, NT::UPDATE_USERINFO);
  user.UpdateMyTeam();  // bonds and supporters change everybody's stats
}

}  // namespace

std::shared_ptr<BaseCharacter> TeamPlace::Hero() const {
  // An empty place holds a NullItem, which the cast turns into null.
  return std::dynamic_pointer_cast<BaseCharacter>(HeroesOf(*this).GetItemAtIndex(index));
}

void CrewService::AskToMove(const BaseCharacter& hero, TeamPlace to, std::function<void()> moved) {
  const Terms& terms = TermsOf(to);
  // The server counts places from 1 and the model from 0: index 0 is sent as team_pos 1.
  Ask(this, terms.route, {{"uid", BaseUser::Instance().uid}, {"team_pos", to.index + 1}, {"uchar_id", hero.uCharID}},
      {.result = "added", .refusals = {terms.notAdded}, .otherwise = terms.otherwise, .asAlert = true},
      [moved = std::move(moved)](const JsonNode&) { moved(); });
}

void CrewService::Place(TeamPlace place, const std::shared_ptr<BaseCharacter>& hero) {
  // The callback owns a share of the hero, which keeps it alive until the reply. Who leaves the
  // place is looked up then, not now.
  AskToMove(*hero, place, [place, hero] { Replace(place, hero); });
}

void CrewService::TakeOut(TeamPlace place) {
  const auto hero = place.Hero();
  if (!hero) return;
  // Answered without a request, since captain_pos already tells it. The captaincy has to pass to
  // another place first.
  if (IsCaptains(place)) return TellCaptainStays();
  Ask(this, "area.pageTeamHandler.moveCharToCollection",
      {{"uid", BaseUser::Instance().uid}, {"uchar_id", hero->uCharID}},
      {.result = "success",
       .refusals = {{0, "character_cannot_unslot"}},
       .otherwise = TermsOf(place).otherwise,
       .asAlert = true},
      [place](const JsonNode&) { Replace(place, nullptr); });
}

// The reply doesn't say where the other hero, the equipment and the captaincy have gone, so the player is read anew.
void CrewService::Swap(TeamPlace from, TeamPlace to) {
  const auto hero = from.Hero();
  if (!hero) return;
  // The captain may change places with a supporter, because somebody then fills the captain's
  // place. Moving to an empty support place would leave it without a hero.
  if (IsCaptains(from) && to.formation == Formation::Support && !to.Hero()) return TellCaptainStays();
  // Equipment listeners are told once the new data is in; told earlier, they would show the old
  // places.
  AskToMove(*hero, to, [] { BaseUser::Instance().UpdateData([](bool) { EquipmentHelper::Instance().PostNotify(); }); });
}

void CrewService::SetCaptain(int index) {
  const auto hero = TeamPlace{Formation::Battle, index}.Hero();
  if (!hero) return;
  Ask(this, "area.pageTeamHandler.setCaptain", {{"uchar_id", hero->uCharID}},
      {.otherwise = "not_set_capital", .asAlert = true}, [index](const JsonNode&) {
        BaseUser& user = BaseUser::Instance();
        // The captaincy belongs to a place, so the index is stored and not the hero. The team is
        // worked out again after that.
        user.captain_pos = index;
        CharacterUtil::Instance().changed();
        NotificationCenter::PostNotification(nullptr, NT::UPDATE_USERINFO);
        user.UpdateMyTeam();
      });
}

void CrewService::OpenSupportSlot(int index) {
  Ask(this, "area.pageTeamHandler.openSupportSlot", {{"slot", index + 1}},
      {.otherwise = "error_not_open_slot", .asAlert = true}, [index](const JsonNode& reply) {
        // The request can succeed while the place stays closed; the player is then told that the
        // food is short.
        if (!reply["open"].Bool()) return ShowNoticePopup(Text("not_enough_ham_open_slot"));
        // This is a count of open places, not an index: opening index 1 makes it 2. It fits
        // because places are opened in order.
        BaseUser::Instance().support_slot_open = index + 1;
        CharacterUtil::Instance().changed();
      });
}

void CrewService::Sell(const std::vector<std::shared_ptr<BaseCharacter>>& heroes, std::function<void()> sold) {
  BaseUser& user = BaseUser::Instance();
  // The reply's totals are in the model before its answer runs, so the gain is measured from now.
  Ask(this, "area.pageCharacterHandler.sellCharacterInBagChar", {{"uid", user.uid}, {"arr_uchar_id", UidsOf(heroes)}},
      {.result = "sell_character", .refusals = {{0, "sell_character_failed"}}, .otherwise = "error_code"},
      [&user, heroes, sold = std::move(sold), before = user.rice](const JsonNode& reply) {
        // A reply without a total leaves the food as it is.
        user.SetFood(reply["rice"].Int(user.rice));
        // The heroes were captured by value with the request, so a selection that changes
        // meanwhile doesn't alter who is removed.
        for (const auto& hero : heroes) CharacterUtil::RemoveCharInCollection(user.characterUnUse, *hero);
        user.UpdateLisAllCharacter();
        CharacterUtil::Instance().UpdateBadge();
        NotificationCenter::PostNotification(nullptr, NT::RELOAD_CHARACTER);
        sold();
        // The gain is the difference of the totals: from 500 to 3550 it tells of 3050. AddClamped
        // keeps the subtraction within the range of int.
        ShowNoticePopup(Text("sell_character_success", Grouped(AddClamped(user.rice, -before))));
      });
}

// The reply's totals bring the hero and take the pieces.
void CrewService::Compose(int charId) {
  // One refusal has two causes, told apart by char_exist: the hero is already in the crew, or
  // there are too few pieces.
  const auto refused = [](const JsonNode& reply) {
    const bool exists = reply["char_exist"].Bool();
    ShowAlertPopup("", Text(exists ? "ui_msg_khong_ghep_thuyen_vien_da_ton_tai" : "not_collect_piece_character"));
  };
  Ask(this, "area.pageCharacterHandler.ComposeCharacter",
      {{"uid", BaseUser::Instance().uid}, {"char_id", std::to_string(charId)}},
      {.result = "composed", .isQuiet = true, .refused = refused},
      [](const JsonNode&) { ShowGoodNews(Text("ui_msg_ghep_thanh_cong_thuyen_vien")); });
}
