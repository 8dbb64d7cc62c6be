#pragma once
// The routes of the entry; all others belong to their features.

#include <string_view>

inline constexpr std::string_view kGateRoute = "gate.gateHandler.queryEntry";
inline constexpr std::string_view kEntryRoute = "connector.entryHandler.entry";
