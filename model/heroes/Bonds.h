#pragma once
// Tells which of a hero's bonds are complete with the player's present teams and treasures.

#include "model/heroes/CharacterRelationship.h"

class BaseCharacter;

// A partner counts while both heroes stand in the battle team or among the supporters; any copy of them will do. A
// treasure counts while this very hero wears it.
bool IsPresent(const BaseCharacter& hero, const RelationshipTeam& member);
bool IsComplete(const BaseCharacter& hero, const CharacterRelationship& bond);
bool Stands(int heroId);  // in the battle team or among the supporters
