#pragma once
// The requests that may reach the server twice. Only these are sent again when their answer was lost; a route that no
// list names is sent once. The list stands in Harmless.cpp, and a feature may add to it in a file of its own:
//   const Harmless readings(Harmless::Reading, {"area.cargoHandler.getCrates"});

#include <initializer_list>
#include <optional>
#include <string_view>

class Harmless {
 public:
  enum Kind {
    Reading,   // changes nothing
    Settling,  // ends or sets one thing, so a repeat can do no more than the first did
  };

  Harmless(Kind kind, std::initializer_list<std::string_view> routes);  // whole routes, never a part of a name
  static std::optional<Kind> KindOf(std::string_view route);
};
