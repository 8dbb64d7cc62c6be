#pragma once
// For a store whose data change by the clock, as daily counts and rankings do. The route is read in the background
// shortly after each full hour, and whenever the connection is back, while `isWanted` says that the store holds older
// data. Nobody has asked for these readings: a refusal isn't told and changes nothing, and the store tries again, at
// first after some seconds, then after some minutes.

#include <functional>

#include "net/Ask.h"

// The returned function reads at once, in the same way, as after a fight that has changed these data.
std::function<void()> ReadEachHour(const Referable* store, const char* route, JsonNode body,
                                   std::function<bool()> isWanted, Answer read);
