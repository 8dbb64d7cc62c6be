/*
 * Describes a mismatch between the data a screen asked for and what it was given, with readable
 * type names.
 */
#include "core/ScreenData.h"

#include <cxxabi.h>

namespace {

std::string NameOf(const std::type_info& type) {
  // The demangled name comes from malloc, hence std::free; it is null on failure, and then the raw
  // name serves.
  const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                    std::free);
  return name ? name.get() : type.name();
}

}  // namespace

std::string ScreenData::Misfit() const {
  // No data, data that was understood, or no type asked for: none of these is a misfit.
  if (IsNone() || isUnderstood || !wanted) return {};
  return fmt::format("wants data of the type {}, and was given {}", NameOf(*wanted), NameOf(value.type()));
}
