/*
 * Makes the requests that give a new player a hero, a name and a crew, and writes their results
 * into BaseUser. The model is changed before the caller's callback runs, so the callback can rely
 * on it. Where the outcome of a request is unknown, the model decides: the callback runs if the
 * wished state is already there.
 */
#include "entry/login/NewTeam.h"

#include "engine/Numbers.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/items/AccessoryUtil.h"
#include "model/items/EquipmentHelper.h"
#include "model/player/BaseUser.h"

namespace {

JsonNode Player() { return {{"uid", BaseUser::Instance().uid}}; }

void Take(const JsonNode& reply) {
  BaseUser& user = BaseUser::Instance();
  // The team is emptied and then given its empty places, which the loop replaces one by one from 0
  // on. The force starts again at 0 and is summed without overflowing.
  user.myteam.Clear();
  user.myteam.FillAllSlotNullItem();
  user.teamForce = 0;
  int place = 0;
  for (const JsonNode& record : reply["collection_team"].Items()) {
    const auto hero = std::make_shared<BaseCharacter>();
    hero->ParseData(record);
    user.myteam.ReplaceObjectAtIndex(place++, hero);
    user.teamForce = AddClamped(user.teamForce, hero->force);
  }
  // Needs the finished team, so it follows the loop.
  user.UpdateLisAllCharacter();
  user.character_pieces.ParseDataObject<CharacterPiece>(reply["collection_character_pieces"]);
  // These badges count what the heroes could wear, and there were no heroes before.
  EquipmentHelper::Instance().PostNotify();
  AccessoryUtil::Instance().UpdateBadgeNum();
}

}  // namespace

void NewTeam::GetOffered(Asker screen, Answer offered, Answer refused) {
  // A caller with its own handler for refusals gets a quiet request.
  const Asking how{.isQuiet = refused != nullptr, .refused = refused};
  Ask(screen, "area.userHandler.getFirstUserCharacter", Player(), how, std::move(offered));
}

void NewTeam::SendName(Asker screen, const std::string& name, std::function<void()> named, Answer refused) {
  const Asking how{.result = "result",
                   .refusals = {{2, "rename_teamname_has_exist"},
                                {3, "rename_team_contains_invalid_word"},
                                {4, "rename_team_contains_invalid_word"},
                                {5, "rename_team_contains_invalid_word"}},
                   .otherwise = "error_code",
                   .refused = std::move(refused),
                   .unknown = [name, named] {
                     // The name counts as accepted if the model has it by now; otherwise nothing
                     // happens and the player can send it again.
                     if (BaseUser::Instance().name == name) named();
                   }};
  Ask(screen, "area.userHandler.editTeamName", Player().Set("team_name", name), how, [name, named](const JsonNode&) {
    BaseUser::Instance().name = name;
    named();
  });
}

void NewTeam::Choose(Asker screen, int charID, std::function<void()> chosen) {
  JsonNode body = Player();
  // 0 means that no hero is known, and the request then goes out without an id.
  if (charID > 0) body.Set("char_id", charID);
  const auto unknown = [chosen] {
    // A single hero in the team is enough to show that the choice was carried out.
    if (!BaseUser::Instance().myteam.GetItemNotNull().empty()) chosen();
  };
  Ask(screen, "area.userHandler.selectionUserCharacter", body, {.otherwise = "error_code", .unknown = unknown},
      [chosen](const JsonNode& reply) {
        Take(reply);
        chosen();
      });
}
