#pragma once
// The parts of a web address.

#include <optional>
#include <string>
#include <string_view>

struct Url {
  std::string scheme;  // lower case: "https"
  std::string host;    // lower case, without brackets or a user's name
  int port = 0;        // the scheme's own when the address names none
  std::string path;    // "/" at least
  std::string query;   // without "?"

  static std::optional<Url> Parse(std::string_view text);
  bool IsLoopback() const;     // this machine: the only one that may be spoken to in plain text
  std::string ForLog() const;  // without the query, which can hold a token
};
