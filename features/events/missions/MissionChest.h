#pragma once

#include "ui/rewards/Chest.h"

struct MissionGiftsObject;

// Closed, begging to be opened, or empty; the more points it takes, the nobler its metal.
void ShowMissionChest(Chest& view, const MissionGiftsObject& chest);
