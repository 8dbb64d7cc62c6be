#pragma once
// Which bonds the player's formations make true.

#include "model/heroes/CharacterRelationship.h"

class BaseCharacter;

// A partner counts while both stand in the battle team or among the supporters, and any copy of them will do; a
// treasure, while this very hero wears it.
bool IsPresent(const BaseCharacter& hero, const RelationshipTeam& member);
bool IsComplete(const BaseCharacter& hero, const CharacterRelationship& bond);
bool Stands(int heroId);  // in the battle team or among the supporters
