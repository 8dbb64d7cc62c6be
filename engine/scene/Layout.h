#pragma once
// Layouts: places and names as data, joined by name to the code that gives them life.
//
//   <Screen name="MailScene" frame="titled" title="ui_hop_thu">
//     <RecycleList id="wrapper" at="0,40" size="592,430" row="MailItem" rowHeight="96"/>
//     <Button id="btnDelete" style="red" text="ui_xoa" at="200,-148" click="Delete"/>
//   </Screen>
//   <Template name="MailItem" size="592,90"> ... </Template>
//
// An `id` must be named by a member of the layout's class (Bound.h), a handler by its `Bind`, and the other way round;
// a `name` is only for finders. What only one side knows is an error with file, line and name.
//
// Every element: id or name, at, size, anchor, grow, depth, hidden, alpha, scale, angle. Places are those of a screen
// of 640 by 960; what has anchor="top" (or "bottom left", ...) stays with that edge of its parent when the screen is
// larger, anchor="0,-0.7" goes a part of the way, and what has grow="x" ("y", "xy") grows with it. A template's name is
// an element too. engine/README.md lists all elements.

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/Object.h"

class Widget;
struct UnboundMember;

class Layout {
 public:
  static int LoadFolder(const std::string& folder);  // all .xml files; returns how many layouts it knows now
  static void Load(std::string_view xml, std::string_view fileName);
  static bool Has(std::string_view name);
  static std::vector<std::string> Names(std::string_view kind = {});  // "Screen", "Popup", "Template"; sorted
  static std::string Kind(std::string_view name);

  // Builds a layout below `parent`, with its component and all that is bound. An unknown name gives an empty object
  // and an error.
  static Object& Create(std::string_view name, Object& parent, bool active = true);

  static const std::vector<std::string>& Errors();  // so far: "MailScene.xml:12: ..."
  static void ClearErrors();

  // Components that layouts name: class="MailItem", or the layout's own name.
  using Factory = std::unique_ptr<Component> (*)();
  static void Register(std::string_view className, Factory factory);
};

// REGISTER_LAYOUT(MailScene); once, in MailScene.cpp.
#define REGISTER_LAYOUT(Class)                             \
  [[maybe_unused]] static const bool isRegistered##Class = \
      (ComponentKind::Register<Class>(),                   \
       Layout::Register(#Class, [] { return std::unique_ptr<Component>(new Class()); }), true)

// Joins the members (Bound.h) and the handlers of a component to the names of its layout.
class Binder {
 public:
  Binder(Component& owner, Object& root) : owner(owner), root(root) {}

  // A handler that the layout names: click="Delete", change="...", submit="...".
  template <class C>
  Binder& Click(std::string_view handler, void (C::*method)()) {
    return Handle(handler, [self = static_cast<C*>(&owner), method](Widget&) { (self->*method)(); });
  }
  template <class C>
  Binder& Click(std::string_view handler, void (C::*method)(Widget&)) {
    return Handle(handler, [self = static_cast<C*>(&owner), method](Widget& source) { (self->*method)(source); });
  }
  // A handler that layouts may use or not.
  template <class C>
  Binder& Offer(std::string_view handler, void (C::*method)()) {
    return Handle(
        handler, [self = static_cast<C*>(&owner), method](Widget&) { (self->*method)(); }, true);
  }
  Binder& Handle(std::string_view handler, std::function<void(Widget&)> action, bool mayBeUnused = false);

 private:
  friend class Layout;
  friend class LayoutBuilder;
  void Join(const UnboundMember& member);
  struct Use {  // of a handler, in the layout
    std::string handler, event, where;
    Ref<Widget> widget;
    bool isBound = false;
  };
  struct Id {
    std::string id, where;
    Object* object;
    bool isBound = false;
  };
  bool HasId(std::string_view id) const;
  Object* FindId(std::string_view id);
  Object& SpareObject();
  void ReportKind(std::string_view id);
  void ReportUnused();

  Component& owner;
  Object& root;
  std::vector<Use> uses;
  std::vector<Id> ids;
  std::string where;  // the layout's file and line
};

// Where an element stands when its parent is larger than in the layout.
class Anchor : public Component {
 public:
  Vec2 side;  // -1 left or bottom, 0 middle, 1 right or top
  bool growsX = false, growsY = false;
  Vec2 drawnSize;    // in the layout
  Vec2 childGrowth;  // beyond the size that its children were drawn for: drawn="560,400"
  Vec2 shift;        // as applied now
  void Arrange(Vec2 parentGrowth);
  Vec2 growth;  // of this element, for its children
};

void ArrangeLayer(Object& layer);  // after the window's size has changed, or for a new layout
