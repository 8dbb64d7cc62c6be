#pragma once
// The operator's day begins at a full hour, and no reply tells at which. A store that holds daily counts therefore
// reads them again shortly after every full hour.

#include <functional>

class Referable;

// Calls the action after each full hour of the server's clock, for as long as the owner lives.
void AtFullHours(const Referable* owner, std::function<void()> action);
