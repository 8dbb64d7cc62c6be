#pragma once

class BaseCharacter;

// The experience card is listed among the heroes, but has no detail screen. For that card this shows a notice of what
// it is for and returns true; for a real hero it returns false.
bool ExplainIfExpCard(const BaseCharacter& hero);
