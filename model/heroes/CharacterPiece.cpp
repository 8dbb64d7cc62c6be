/*
 * Fills a stack of hero pieces from JSON or from an ASItem, and takes the name and the number
 * needed from the hero table.
 */
#include "model/heroes/CharacterPiece.h"

#include "model/heroes/BaseCharacter.h"
#include "model/player/ASItem.h"
#include "model/tables/DataManager.h"

void CharacterPiece::ParseData(const JsonNode& node) {
  charID = node["char_id"].Int();
  quantity = node["num_pieces"].Int();
  const BaseCharacter* hero = DataManager::Instance().GetCharacterById(charID);
  // A name in the node wins over the table's; an unknown hero has only the node's.
  name = hero && !node.Has("name") ? hero->name : node["name"].Text();
  require_quantity = hero ? hero->requirePieces : 10;
}

void CharacterPiece::ParseDataAS(const ASItem& item) {
  charID = item.itemId;
  quantity = item.number;
  const BaseCharacter* hero = DataManager::Instance().GetCharacterById(charID);
  name = hero ? hero->name : std::string();
  // A hero missing from the table needs ten pieces.
  require_quantity = hero ? hero->requirePieces : 10;
}
