#pragma once
// How elements of layouts become objects. For widgets that want an element of their own.

#include <functional>
#include <string>
#include <string_view>

#include "engine/drawing/Geometry.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/Object.h"

class Widget;
namespace pugi {
class xml_node;
}

// One element of a layout, with what its frame or template was given.
class Element {
 public:
  struct Arguments {
    void* node = nullptr;
    const Arguments* outer = nullptr;
  };
  Element(void* n, const void* s, Arguments a) : node(n), source(s), arguments(a) {}

  std::string Text(const char* name, std::string_view missing = {}) const;
  float Number(const char* name, float missing = 0) const;
  Vec2 Pair(const char* name, Vec2 missing = {}) const;
  bool Flag(const char* name, bool missing = false) const;
  bool Has(const char* name) const;  // and isn't empty
  std::string Tag() const;
  std::string Where() const;  // file and line
  void Error(std::string_view text) const;

 private:
  friend class LayoutBuilder;
  pugi::xml_node AsNode() const;
  void* node;
  const void* source;
  Arguments arguments;
};

// Gives an object what its element says. Place, anchor and children are done for it.
using ElementMaker = std::function<void(const Element&, Object&)>;
void RegisterElement(std::string_view tag, ElementMaker maker);
template <class T>  // which the element adds, and which members may be bound to
void RegisterElement(std::string_view tag, ElementMaker maker) {
  ComponentKind::Register<T>();
  RegisterElement(tag, std::move(maker));
}
const ElementMaker* FindElement(std::string_view tag);

// Looks through all layouts for widgets, sprites, styles and rows that don't exist. What it finds is among
// Layout::Errors. Tests give `look`: then each layout is also built once, aside, which finds wrong ids and attributes.
void CheckLayouts(const std::function<void(const Object& built)>& look = {});

// REGISTER_WIDGET(UIStarGrid); once, in its .cpp: an element of that name, whose attributes the class reads itself.
#define REGISTER_WIDGET(Class)                                                                                    \
  [[maybe_unused]] static const bool isRegistered##Class =                                                        \
      (RegisterElement<Class>(#Class,                                                                             \
                              [](const Element& element, Object& object) { object.Add<Class>().Read(element); }), \
       true)

// Runs the action at "click", "change", "submit" or "press" of a widget.
void Listen(Widget& widget, std::string_view event, Component& owner, std::function<void(Widget&)> action);
