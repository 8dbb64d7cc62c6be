#pragma once
// What nearly every file uses; precompiled for all of them.

#include <fmt/ranges.h>  // also for lists, with fmt::join

#include <algorithm>
#include <any>
#include <array>
#include <atomic>
#include <cmath>
#include <coroutine>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>
