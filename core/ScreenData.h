#pragma once
// What an opener hands to a screen's OnSet: a record of the screen's own, a JSON node, a text, or nothing.

#include <any>
#include <concepts>
#include <string>
#include <string_view>
#include <utility>

#include "engine/JsonNode.h"

class ScreenData {
 public:
  ScreenData() = default;
  template <class T>
  requires(!std::convertible_to<T, std::string_view> && !std::same_as<std::decay_t<T>, ScreenData>) ScreenData(T&& data)
      : value(std::forward<T>(data)) {}
  template <std::convertible_to<std::string_view> T>
  ScreenData(const T& text) : value(std::string(std::string_view(text))) {}

  template <class T>
  const T* As() const {  // none when it is another kind
    const T* data = std::any_cast<T>(&value);
    if (data) isUnderstood = true;
    else wanted = &typeid(T);
    return data;
  }
  template <class T>
  T ValueOf() const {  // an empty one when it is another kind
    const T* data = As<T>();
    return data ? *data : T();
  }
  JsonNode Json() const { return ValueOf<JsonNode>(); }
  std::string Text() const { return ValueOf<std::string>(); }
  int Int() const { return ValueOf<int>(); }
  bool IsNone() const { return !value.has_value(); }
  // An error that names both types, if the screen has only asked for types that the data doesn't have; otherwise empty.
  std::string Misfit() const;

 private:
  std::any value;
  mutable const std::type_info* wanted = nullptr;
  mutable bool isUnderstood = false;
};
