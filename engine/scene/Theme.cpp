/*
 * Fills maps of colours, text styles and buttons from the children of the Theme node and answers
 * look-ups by name from them. All of it is kept in the one object `theme`. A style copies its base
 * and its colours while it is read, so what it names must stand above it in the file, and a later
 * change of the base doesn't reach it.
 */
#include "engine/scene/Theme.h"

#include <pugixml.hpp>
#include <set>

#include "engine/Log.h"

namespace {

struct Styles {
  std::map<std::string, Color, std::less<>> colors;
  std::map<std::string, TextStyle, std::less<>> texts;
  std::map<std::string, ButtonStyle, std::less<>> buttons;
};
Styles theme;

// Tries the name, then the fallback, then a default T. The reference points into the map, so a
// later Load that names the same entry changes what the holder sees.
template <class T>
const T& Find(const std::map<std::string, T, std::less<>>& styles, std::string_view name, std::string_view fallback) {
  static const T plain{};
  if (const auto found = styles.find(name); found != styles.end()) return found->second;
  // One set for each T: a name that is missing both as a text and as a button is logged once for
  // each.
  static std::set<std::string, std::less<>> told;
  if (told.emplace(name).second) LogWarning("the theme has no '{}'", name);
  const auto other = styles.find(fallback);
  return other == styles.end() ? plain : other->second;
}

// Spaces may follow the comma but not precede it: "2, -3" gives both numbers, "2 ,-3" only x. What
// isn't read keeps the default of Vec2.
Vec2 ReadPair(const char* text) {
  Vec2 pair;
  std::sscanf(text, "%f,%f", &pair.x, &pair.y);
  return pair;
}

TextStyle ReadText(pugi::xml_node node) {
  TextStyle style;
  const std::string base = node.attribute("base").value();
  // Without a base a text has no outline until outlineWidth gives it one, whatever TextStyle
  // starts with.
  if (!base.empty()) style = Theme::GetText(base);
  else style.outlineWidth = 0;
  style.size = node.attribute("size").as_float(style.size);
  style.weight = node.attribute("weight").as_int(style.weight);
  style.lineHeight = node.attribute("lineHeight").as_float(style.lineHeight);
  if (const auto color = node.attribute("color")) style.color = Theme::GetColor(color.value());
  if (const auto color = node.attribute("colorBottom")) {
    style.colorBottom = Theme::GetColor(color.value());
    // An inherited gradient stays, as no attribute turns it off.
    style.hasGradient = true;
  }
  if (const auto color = node.attribute("outline")) style.outline = Theme::GetColor(color.value());
  style.outlineWidth = node.attribute("outlineWidth").as_float(style.outlineWidth);
  if (const auto shadow = node.attribute("shadow")) style.shadow = ReadPair(shadow.value());
  return style;
}

ButtonStyle ReadButton(pugi::xml_node node) {
  ButtonStyle style;
  const std::string base = node.attribute("base").value();
  if (!base.empty()) style = Theme::GetButton(base);
  // A missing attribute keeps what the base gave; an empty one overwrites it, so hover="" brings
  // back the normal sprite.
  const auto read = [&](const char* name, std::string& into) {
    if (const auto attribute = node.attribute(name)) into = attribute.value();
  };
  read("normal", style.normal);
  read("hover", style.hover);
  read("pressed", style.pressed);
  read("disabled", style.disabled);
  read("text", style.text);
  read("textDisabled", style.textDisabled);
  read("textOn", style.textOn);
  read("sound", style.sound);
  if (const auto shift = node.attribute("textShift")) style.textShift = ReadPair(shift.value());
  style.pressedScale = node.attribute("pressedScale").as_float(style.pressedScale);
  return style;
}

}  // namespace

bool Theme::Load(const std::string& path) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_file(path.c_str());
  if (!result) {
    LogError("{}: {}", path, result.description());
    return false;
  }
  for (const pugi::xml_node node : document.child("Theme").children()) {
    const std::string_view kind = node.name();
    const std::string name = node.attribute("name").value();
    // The right side of each assignment runs first, so a style that names itself as its base
    // builds on the earlier entry of that name.
    if (kind == "Color") theme.colors[name] = Color::FromHex(node.attribute("value").value());
    else if (kind == "Text") theme.texts[name] = ReadText(node);
    else if (kind == "Button") theme.buttons[name] = ReadButton(node);
  }
  return true;
}

Color Theme::GetColor(std::string_view name) {
  return name.starts_with('#') ? Color::FromHex(name) : Find(theme.colors, name, "white");
}
const TextStyle& Theme::GetText(std::string_view name) { return Find(theme.texts, name, "body"); }
const ButtonStyle& Theme::GetButton(std::string_view name) { return Find(theme.buttons, name, "gold"); }
bool Theme::HasText(std::string_view name) { return theme.texts.contains(name); }
bool Theme::HasButton(std::string_view name) { return theme.buttons.contains(name); }
// Any name with '#' counts; its digits aren't looked at.
bool Theme::HasColor(std::string_view name) { return name.starts_with('#') || theme.colors.contains(name); }
