#pragma once
// The operator's day begins at a full hour, and no reply tells at which. So a store that holds counts of the day reads
// them anew just after each.

#include <functional>

class Referable;

void AtFullHours(const Referable* owner, std::function<void()> action);  // for as long as the owner lives
