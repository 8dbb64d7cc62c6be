/*
 * Turns the compiler's signature of a function into an error that names the type.
 */
#include "engine/Ref.h"

#include <stdexcept>

void FailOnEmptyRef(const char* function) {
  std::string_view type = function;  // "... [with T = Label]"
  type.remove_prefix(type.rfind("= ") + 2);
  type.remove_suffix(1);
  throw std::logic_error(fmt::format("a Ref<{}> is empty: Bind has forgotten it, or its object is gone", type));
}
