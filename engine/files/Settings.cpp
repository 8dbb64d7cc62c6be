/*
 * Holds a table of named texts that Setting objects register in and Settings changes and lists.
 * Each Setting keeps a pointer to its entry, so a change by name is seen at the next read through
 * any Setting of that name.
 */
#include "engine/files/Settings.h"

#include <cstdlib>

struct Setting::Entry {
  std::string value;
  std::string what;
  bool secret = false;
};

namespace {
// Settings register themselves while the program starts, so the table must exist before any of them.
template <class Entry>
std::map<std::string, Entry, std::less<>>& Table() {
  // The type is a parameter because Setting::Entry is private and can't be named here. Entries of
  // a map don't move when others are added, so the pointers to them stay valid.
  static std::map<std::string, Entry, std::less<>> table;
  return table;
}
}  // namespace

Setting::Setting(std::string_view name, std::string_view value, std::string_view what, Kind kind)
    : entry(&Table<Entry>()
                 .try_emplace(std::string(name), std::string(value), std::string(what), kind == Secret)
                 .first->second) {}

const std::string& Setting::operator()() const { return entry->value; }
// Text that doesn't begin with a number gives 0.
int Setting::Int() const { return std::atoi(entry->value.c_str()); }
bool Setting::IsOn() const { return entry->value == "1" || entry->value == "true" || entry->value == "on"; }

bool Settings::Set(std::string_view name, std::string_view value) {
  auto& table = Table<Setting::Entry>();
  const auto found = table.find(name);
  if (found == table.end()) return false;
  found->second.value = value;
  return true;
}

bool Settings::Set(std::string_view nameAndValue) {
  const size_t sign = nameAndValue.find('=');
  // Only the first sign splits: "gate=a=b" sets "gate" to "a=b".
  return sign != nameAndValue.npos && Set(nameAndValue.substr(0, sign), nameAndValue.substr(sign + 1));
}

std::string Settings::List() {
  std::string list;
  for (const auto& [name, entry] : Table<Setting::Entry>()) {
    // A secret without a value is shown as empty, so that one can see it isn't set.
    const std::string_view shown = entry.secret && !entry.value.empty() ? "(hidden)" : std::string_view(entry.value);
    fmt::format_to(std::back_inserter(list), "{}={}\n    {}\n", name, shown, entry.what);
  }
  return list;
}
