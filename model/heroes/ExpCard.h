#pragma once

class BaseCharacter;

// The card of experience stands among the heroes and has no page: true when this is it, and the player has been told
// what it is for.
bool ExplainIfExpCard(const BaseCharacter& hero);
