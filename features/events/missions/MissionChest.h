#pragma once

#include "ui/rewards/Chest.h"

struct MissionGiftsObject;

// Shows a chest of the day as closed, ready to open or empty. It is bronze, silver or gold by the points that it needs.
void ShowMissionChest(Chest& view, const MissionGiftsObject& chest);
