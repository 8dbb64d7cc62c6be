#pragma once
// Settings of the build: the operator's addresses, application ids, keys. Each stands where it is used:
//   const Setting gateAddress("gate", "ws://127.0.0.1:7010", "where the game server listens");
//   Connect(gateAddress());
// "--set gate=wss://..." changes one, "--settings" lists them.

#include <string>
#include <string_view>

class Setting {
 public:
  enum Kind { Open, Secret };  // a secret's value is never listed or logged

  // Two settings of one name are one; the first default counts.
  Setting(std::string_view name, std::string_view value, std::string_view what, Kind kind = Open);
  const std::string& operator()() const;
  int Int() const;
  bool IsOn() const;  // "1", "true", "on"

 private:
  struct Entry;
  friend class Settings;
  Entry* entry;
};

class Settings {
 public:
  static bool Set(std::string_view name, std::string_view value);  // false when no setting has that name
  static bool Set(std::string_view nameAndValue);                  // "NAME=VALUE", as on the command line
  static std::string List();                                       // a line each, sorted, secrets hidden
};
