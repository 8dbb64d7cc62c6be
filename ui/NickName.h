#pragma once
// Names that players choose.

#include <string_view>

bool CheckNickName(std::string_view name);  // tells the player what is wrong with it
