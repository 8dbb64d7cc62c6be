#pragma once
// Asks how many units of a stack an action takes:
//   ChooseCount(stack, IfAlive(this, [this](bool finish, int count) { ... }));

#include <functional>

#include "model/items/IBaseItem.h"

// `finish` is false for a player who has closed the popup; the count is then the whole stack.
void ChooseCount(const ItemPtr& stack, std::function<void(bool finish, int count)> chosen);
// The same for a sale: it says so, and how much silver the chosen number brings.
void ChooseCountToSell(const ItemPtr& stack, int unitPrice, std::function<void(bool finish, int count)> chosen);
