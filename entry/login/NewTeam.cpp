#include "entry/login/NewTeam.h"

#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/player/BaseUser.h"
#include "net/GameClient.h"

namespace {
JsonNode Player() { return {{"uid", BaseUser::Instance().uid}}; }
}  // namespace

void NewTeam::GetOffered(std::function<void(JsonNode)> answered) {
  GameClient::Instance().request("area.userHandler.getFirstUserCharacter", Player(), std::move(answered));
}

void NewTeam::SendName(std::string_view name, std::function<void(JsonNode)> answered) {
  GameClient::Instance().request("area.userHandler.editTeamName", Player().Set("team_name", name), std::move(answered));
}

void NewTeam::Choose(int charID, std::function<void(JsonNode)> answered) {
  JsonNode body = Player();
  if (charID > 0) body.Set("char_id", charID);
  GameClient::Instance().request("area.userHandler.selectionUserCharacter", body, std::move(answered));
}

void NewTeam::Take(const JsonNode& reply) {
  BaseUser& user = BaseUser::Instance();
  user.myteam.Clear();
  user.myteam.FillAllSlotNullItem();
  user.teamForce = 0;
  int place = 0;
  for (const JsonNode& record : reply["collection_team"].Items()) {
    const auto hero = std::make_shared<BaseCharacter>();
    hero->ParseData(record);
    user.myteam.ReplaceObjectAtIndex(place++, hero);
    user.teamForce += hero->force;
  }
  user.UpdateLisAllCharacter();
  user.character_pieces.ParseDataObject<CharacterPiece>(reply["collection_character_pieces"]);
}
