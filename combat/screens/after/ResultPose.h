#pragma once

class UIHeroSlot;
class SlotItem;

// A fighter after the battle, who cheers or sits.
void ShowResultPose(UIHeroSlot& figure, const SlotItem& fighter, bool cheers);
