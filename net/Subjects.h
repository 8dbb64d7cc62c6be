#pragma once
// What pushes and requests are about, so that news of one thing doesn't have all others read again.

#include <string_view>

// Whether a reading's answer may be out of date after this push, or after the answer to this request.
bool MayChange(std::string_view cause, std::string_view reading);
