#pragma once
// What the popups of recruiting need to know about one result of a draw.

class BaseCharacter;
class IBaseItem;

// The result itself if it is a hero. For pieces it is the player's hero of that id, else the template, else null.
const BaseCharacter* HeroOf(const IBaseItem& result);
// A rare hero gets rays, and an entrance of its own among ten.
bool IsRare(const BaseCharacter& hero);
