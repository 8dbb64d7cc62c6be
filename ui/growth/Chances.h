#pragma once
// Whether a way to grow is open to the player and its next step can be paid now: for badges and buttons that shine.

class BaseCharacter;

bool CanLevelUp(const BaseCharacter& hero);
bool CanStarUp(const BaseCharacter& hero);
bool CanCultivate(const BaseCharacter& hero);
bool CanBreakThrough(const BaseCharacter& hero);
bool CanSkillUp(const BaseCharacter& hero);
