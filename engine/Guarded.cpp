/*
 * Logs the exception that is being handled by throwing it again and catching it by type, so both
 * functions may only be called from a catch block: elsewhere the bare throw ends the program.
 */
#include "engine/Guarded.h"

#include <cxxabi.h>

#include "engine/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

void LogFailure(std::string_view who) {
  try {
    throw;
  } catch (const std::exception& error) {
    LogError("{} failed: {}", who, error.what());
  } catch (...) {
    LogError("{} failed", who);
  }
}

void LogFailure(const Component& who) {
  const char* mangled = typeid(who).name();
  // The demangled name is allocated with malloc, hence std::free; when demangling fails it is null
  // and the raw name is logged.
  const std::unique_ptr<char, void (*)(void*)> type(abi::__cxa_demangle(mangled, nullptr, nullptr, nullptr), std::free);
  LogFailure(fmt::format("{} '{}'", type ? type.get() : mangled, who.GetObject().name));
}
