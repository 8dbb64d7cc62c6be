/*
 * Reads layouts from XML and builds trees of objects from them. `Load` keeps the parsed documents
 * in `sources` and a pointer to each layout's node in `layouts`. `Layout::Create` looks a name up
 * there, and `LayoutBuilder` walks the node's elements, which become widgets or further layouts,
 * while a `Binder` notes their ids and events and then joins them to the layout's component.
 * Mistakes go to `errors`, and building continues with a substitute. Positions and sizes are drawn
 * for 640 by 960 units; `ArrangeLayer` adapts a finished tree to the window. Classes have to be
 * registered and files loaded before a layout can be created.
 */
#include "engine/scene/Layout.h"

#include <charconv>
#include <filesystem>
#include <pugixml.hpp>
#include <set>
#include <unordered_set>

#include "engine/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/scene/Bound.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Theme.h"
#include "engine/scene/World.h"
#include "engine/widgets/Widget.h"

namespace {

// Nodes and elements point into this, so it must keep its address; `sources` therefore holds it by
// a unique pointer. `lineStarts` has the offset of the first character of each line.
struct Source {
  std::string file;
  std::vector<size_t> lineStarts;
  pugi::xml_document document;
};

// Holds the addresses of attributes in the parsed documents, which stay valid because no document
// is ever dropped. An attribute that was asked for once counts as known in later builds too.
std::unordered_set<const void*> askedAttributes;  // what nobody asks for is misspelt

struct Known {
  const Source* source;
  pugi::xml_node node;
};

// Function-local, because classes register themselves before main.
auto& Factories() {
  static std::map<std::string, Layout::Factory, std::less<>> factories;
  return factories;
}
std::map<std::string, Known, std::less<>> layouts;
// Only grows: a layout that was loaded again leaves its old document here.
std::vector<std::unique_ptr<Source>> sources;
std::vector<std::string> errors;

// The same text is logged and kept once, so creating a faulty layout again and again doesn't flood
// the log. After `ClearErrors` it can be reported anew.
void Report(std::string text) {
  if (std::ranges::find(errors, text) != errors.end()) return;
  LogError("{}", text);
  errors.push_back(std::move(text));
}

std::string Where(const Source& source, pugi::xml_node node) {
  const auto offset = static_cast<size_t>(std::max<ptrdiff_t>(0, node.offset_debug()));
  const auto line = std::ranges::upper_bound(source.lineStarts, offset) - source.lineStarts.begin();
  return fmt::format("{}:{}", source.file, line);
}

// An anchor is either a pair such as "0.5,1" or words: "top left" gives x = -1, y = 1. A direction
// that isn't named stays 0, which is the middle.
Vec2 ReadSide(const Element& element) {
  const std::string text = element.Text("anchor");
  if (text.find(',') != text.npos) return element.Pair("anchor");
  Vec2 side;
  if (text.find("left") != text.npos) side.x = -1;
  if (text.find("right") != text.npos) side.x = 1;
  if (text.find("bottom") != text.npos) side.y = -1;
  if (text.find("top") != text.npos) side.y = 1;
  return side;
}

// What an element does differently in a wide or a tall window.
class WideForm : public Component {
 public:
  static constexpr float kFrom = 1240;       // units: room for two screens side by side
  static constexpr float kTallGrowth = 460;  // what a tall phone adds to the height

  // Before its anchor does its work. Returns as much of the parent's growth as the element takes.
  Vec2 Arrange(Anchor& anchor, Vec2 growth) {
    // Acts only when the window crosses the limit, and remembers on which side it is. The way back
    // applies the exact opposite: a `move` of 60 is added once and later taken away once, and a
    // `zoom` of 2 is undone by 1/2.
    if (const bool wide = World::Size().x >= kFrom; wide != isWide) {
      isWide = wide;
      const float way = wide ? 1 : -1;
      GetObject().position += move * way;
      GetObject().scale = GetObject().scale * (wide ? zoom : 1 / zoom);
      // `drawnSize` is what the anchor computes the widget's size from; `childGrowth` passes the
      // same stretch on to the children as growth.
      anchor.drawnSize += stretch * way;
      anchor.childGrowth += stretch * way;
      // `Anchor::Arrange` resizes only what grows, so a widget that is stretched without growing
      // has to be resized here.
      if (auto* widget = Get<Widget>(); widget && stretch != Vec2()) {
        widget->size = anchor.drawnSize;
        widget->OnResize();
      }
    }
    // Goes from 1 at a height of 960 to `tallZoom` at 1420 and stays there. At 1190, halfway, a
    // `tallZoom` of 0.8 gives 0.9.
    const float tall = std::lerp(1.0f, tallZoom, std::clamp((World::Size().y - 960) / kTallGrowth, 0.0f, 1.0f));
    // Dividing by the factor of the last call takes that one out again, so repeated calls don't
    // pile up.
    GetObject().scale = GetObject().scale * (tall / std::exchange(zoomedTall, tall));
    // The width that is gained stops at `mostGrowth`, while the height is taken in part: with a
    // `share` of 0.5, 200 more units become 100.
    return {std::min(growth.x, mostGrowth), growth.y * share};
  }

  Vec2 move, stretch;
  float zoom = 1, tallZoom = 1, mostGrowth = 0;
  float share = 1;  // of the height that its parent gains

 private:
  bool isWide = false;
  float zoomedTall = 1;
};

}  // namespace

// --- Element ---

// Attributes that begin with "$" take the value that the user of a frame or template gave under that name;
// "$picture|plain" says what holds when none was given.
std::string Element::Text(const char* name, std::string_view missing) const {
  const pugi::xml_attribute attribute = AsNode().attribute(name);
  if (!attribute) return std::string(missing);
  // Marked by mere asking, also when the value is empty, so that `ReportUnasked` leaves it alone.
  askedAttributes.insert(attribute.internal_object());
  std::string_view value = attribute.value();
  if (!value.starts_with('$')) return std::string(value);
  if (const size_t bar = value.find('|'); bar != value.npos) {
    missing = value.substr(bar + 1);
    value = value.substr(0, bar);
  }
  // Each level is the element that used the frame or template, the innermost first. If a template
  // says text="$title|Hi", its user gives title="$name" and the layout around that was given
  // name="Ann", the result is "Ann". When a level doesn't give the name, the search ends and "Hi"
  // holds.
  for (const Arguments* level = &arguments; level && level->node; level = level->outer) {
    const pugi::xml_attribute given = pugi::xml_node(static_cast<pugi::xml_node_struct*>(level->node))
                                          .attribute(std::string(value.substr(1)).c_str());
    if (!given) break;
    askedAttributes.insert(given.internal_object());
    // An empty value given by the user also ends the search here: it counts as given, so the
    // default after the bar isn't used.
    if (given.value()[0] != '$') return given.value();
    value = given.value();
  }
  return std::string(missing);
}

// An attribute with an empty value, or a "$" that leads to nothing, counts as missing.
bool Element::Has(const char* name) const { return !Text(name).empty(); }

float Element::Number(const char* name, float missing) const {
  const std::string text = Text(name);
  if (text.empty()) return missing;
  float value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The whole text must be a number. "12px" is reported and still returns the 12 that was read;
  // "abc" is reported and returns 0.
  if (error != std::errc() || end != text.data() + text.size())
    Error(fmt::format("{}=\"{}\" is no number", name, text));
  return value;
}

Vec2 Element::Pair(const char* name, Vec2 missing) const {
  const std::string text = Text(name);
  if (text.empty()) return missing;
  Vec2 value;
  const size_t comma = text.find(',');
  // Skips spaces before a number but not after it: "10, 20" is fine, "10 ,20" is reported. After a
  // report the caller still gets what was read up to then.
  const auto read = [&](size_t from, size_t to, float& into) {
    while (from < to && text[from] == ' ') ++from;
    const auto [end, error] = std::from_chars(text.data() + from, text.data() + to, into);
    return error == std::errc() && end == text.data() + to;
  };
  if (comma == text.npos || !read(0, comma, value.x) || !read(comma + 1, text.size(), value.y)) {
    Error(fmt::format("{}=\"{}\" is no pair of numbers", name, text));
  }
  return value;
}

bool Element::Flag(const char* name, bool missing) const {
  const std::string text = Text(name);
  if (text.empty()) return missing;
  // Another word, such as "yes", is reported and then counts as false, not as `missing`.
  if (text != "true" && text != "false") Error(fmt::format("{}=\"{}\" is neither true nor false", name, text));
  return text == "true";
}

std::string Element::Tag() const { return AsNode().name(); }
pugi::xml_node Element::AsNode() const { return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node)); }
std::string Element::Where() const { return ::Where(*static_cast<const Source*>(source), AsNode()); }
void Element::Error(std::string_view text) const { Report(fmt::format("{}: <{}> {}", Where(), Tag(), text)); }

// --- Building ---

class LayoutBuilder {
 public:
  using Arguments = Element::Arguments;

  // A layout below a parent, with a binder of its own if it has a component.
  static Object& Build(const Known& layout, Object& parent, const Arguments& arguments, Binder* outer,
                       const Element* user) {
    const Element element{layout.node.internal_object(), layout.source, arguments};
    // The name that the user of a template gives wins over the template's own.
    auto made = std::make_unique<Object>(user && user->Has("name") ? user->Text("name") : element.Text("name"));
    Object& object = *made;

    const std::string className = element.Text("class", element.Text("name"));
    std::unique_ptr<Component> component;
    UnboundMember::TakeAll();  // Those of a component that no layout has made.
    // The class defaults to the layout's name, and a layout may well have none. So only a `class`
    // that is written out and not registered is an error.
    if (const auto factory = Factories().find(className); factory != Factories().end()) component = factory->second();
    else if (element.Has("class")) element.Error(fmt::format("no class '{}' is registered", className));
    Component* controller = component.get();
    // The component's constructor has just added its `Bound` members. They have to be taken before
    // any child is built, since a nested `Build` empties the same list for its own component.
    const std::vector<UnboundMember> members = UnboundMember::TakeAll();

    const std::string kind = element.Tag();
    const bool isScreen = kind == "Screen" || kind == "Popup";
    // A controller that is a widget itself takes the size; otherwise a plain widget holds the place.
    if (Widget* own = controller ? controller->AsWidget() : nullptr) own->size = element.Pair("size");
    else if (isScreen || element.Has("size"))
      object.Add<Widget>().size = element.Pair("size", isScreen ? Vec2{640, 960} : Vec2{});
    if (component) object.Attach(std::move(component));
    if (isScreen) {
      auto& anchor = object.Add<Anchor>();
      anchor.growsX = anchor.growsY = true;
      anchor.drawnSize = {640, 960};
    } else {
      ReadPlace(element, object);
    }

    std::optional<Binder> binder;
    if (controller) {
      binder.emplace(*controller, object);
      binder->where = element.Where();
    }
    // A layout without a component notes its ids and events with the layout around it, so that
    // one's class can bind them.
    Binder* scope = binder ? &*binder : outer;
    Object& holder = isScreen ? AddPanel(object) : object;
    open.push_back(&layout);

    if (element.Has("frame")) {
      const auto frame = layouts.find("frame_" + element.Text("frame"));
      if (frame == layouts.end()) {
        element.Error(fmt::format("no frame '{}'", element.Text("frame")));
        AddChildren(element, holder, scope);
      } else {
        // A "$" in the frame is looked up among the attributes of this layout's root, and from
        // there among what this layout was given itself.
        const Arguments given{layout.node.internal_object(), &arguments};
        const Element frameElement{frame->second.node.internal_object(), frame->second.source, given};
        // The frame's first <Content/> takes this and clears it.
        content = &element;
        AddChildren(frameElement, holder, scope);
      }
    } else {
      AddChildren(element, holder, scope);
    }

    open.pop_back();
    if (binder) {
      // The order matters: members have their widgets before the handlers are joined,
      // `ReportUnused` can only judge after both `Bind` calls have marked what they know, and
      // `Read` may rely on everything being bound.
      for (const UnboundMember& member : members) binder->Join(member);
      controller->BindShared(*binder);
      controller->Bind(*binder);
      binder->ReportUnused();
      if (user || isScreen) controller->Read(user ? *user : element);
    }
    // Comes last, because the attributes are asked for all through the build, some of them by the
    // component's `Read`.
    ReportUnasked(element);
    return parent.Adopt(std::move(made));
  }

 private:
  static void ReportUnasked(const Element& element) {
    // A template's own place counts only where its user says nothing.
    static const std::set<std::string_view> common = {"development", "size",   "anchor",   "grow",      "drawn",
                                                      "touch",       "atWide", "sizeWide", "scaleWide", "widest"};
    // Only attributes of this element that no code has asked for are reported, so a misspelt name
    // shows up even though the build went well.
    for (const pugi::xml_attribute attribute : element.AsNode().attributes()) {
      if (askedAttributes.contains(attribute.internal_object()) || common.contains(attribute.name())) continue;
      element.Error(fmt::format("has no attribute '{}'", attribute.name()));
    }
  }

  // What a screen shows hangs below "Animation", which moves when the screen opens and closes.
  static Object& AddPanel(Object& screen) {
    Object* object = &screen;
    for (const char* name : {"Panel", "Animation"}) {
      object = &object->NewChild(name);
      // Each level needs an anchor of its own: `ArrangeBelow` passes no growth on through an
      // object without one.
      auto& anchor = object->Add<Anchor>();
      anchor.growsX = anchor.growsY = true;
    }
    return *object;
  }

  static inline const Element* content = nullptr;  // what a frame puts in the place of its <Content/>
  static inline std::vector<const Known*> open;    // the layouts that are being built, each inside of the one before

  static void AddChildren(const Element& element, Object& object, Binder* scope) {
    for (const pugi::xml_node node : element.AsNode().children()) {
      // Skips comments and text between the elements.
      if (node.type() != pugi::node_element) continue;
      AddElement({node.internal_object(), element.source, element.arguments}, object, scope);
    }
  }

  static void AddElement(const Element& element, Object& parent, Binder* scope) {
    const std::string tag = element.Tag();
    if (tag == "Content") {
      // Cleared before its children are built, so another <Content/> further in or after it is
      // reported rather than filled twice.
      const Element* inner = std::exchange(content, nullptr);
      if (!inner) return element.Error("stands outside of a frame");
      Object& holder = parent.NewChild("Content");
      AddAnchor(element, holder);
      // The content keeps its own source and arguments: a "$" in it speaks of what its layout was
      // given, not of the frame.
      return AddChildren(*inner, holder, scope);
    }

    Object* object = nullptr;
    pugi::xml_node made;  // the template
    // A built-in or registered element wins over a layout of the same name.
    if (const ElementMaker* maker = FindElement(tag)) {
      auto widget = std::make_unique<Object>(element.Text("name", element.Text("id")));
      object = widget.get();
      // The order counts: the maker creates the widget and perhaps its "Content", `ReadWidget`
      // sets the size, and `AddAnchor` takes position and size as the drawn state to adapt from.
      ReadPlace(element, *object);
      (*maker)(element, *object);
      ReadWidget(element, *object);
      AddAnchor(element, *object);
      Object& childHolder = ChildHolder(*object);
      AddChildren(element, childHolder, scope);
      parent.Adopt(std::move(widget));
    } else if (const auto layout = layouts.find(tag); layout != layouts.end()) {
      // A layout that is still being built can't hold itself, directly or through others; without
      // this check the recursion would never end.
      if (std::ranges::find(open, &layout->second) != open.end()) return element.Error("holds itself");
      made = layout->second.node;
      // The attributes of the element that uses the template become its "$" values, and their own
      // "$" values are looked up one level further out.
      const Arguments given{element.AsNode().internal_object(), &element.arguments};
      object = &Build(layout->second, parent, given, scope, &element);
      if (element.Has("name") || element.Has("id")) object->name = element.Text("name", element.Text("id"));
      // The template's root has already read its own place; this lays the user's over it, with the
      // present values as defaults.
      ReadPlace(element, *object);
      ReadWidget(element, *object);
      // A template may say itself where it belongs.
      const Element own{made.internal_object(), layout->second.source, given};
      // One of the two speaks for all of the adapting: if the user gives an anchor, growth or wide
      // form, the template's own isn't mixed in.
      AddAnchor(SaysHowItAdapts(element) ? element : own, *object);
      AddChildren(element, ChildHolder(*object), scope);
    } else {
      return element.Error("is no widget and no template");
    }
    if (scope) Note(element, *object, *scope, made);
    else if (element.Has("id")) element.Error(fmt::format("id=\"{}\": no class binds this layout", element.Text("id")));
    ReportUnasked(element);
  }

  // Into which object the children of an element go: a scroll view has a content of its own.
  static Object& ChildHolder(Object& object) {
    Object* holder = object.Child("Content");
    return holder ? *holder : object;
  }

  static void ReadPlace(const Element& element, Object& object) {
    object.position = element.Pair("at", object.position);
    object.depth = static_cast<int>(element.Number("depth", static_cast<float>(object.depth)));
    object.alpha = element.Number("alpha", object.alpha);
    object.angle = element.Number("angle", object.angle);
    // Multiplies instead of replacing, so a template with scale 0.5 that is used with scale 2 ends
    // at 1. In the same way, two flips cancel out.
    if (element.Has("scale")) object.scale = object.scale * element.Number("scale", 1);
    if (element.Flag("flip")) object.scale.x = -object.scale.x;
    if (element.Flag("hidden")) object.SetActive(false);
  }

  static void ReadWidget(const Element& element, Object& object) {
    Widget* widget = object.Get<Widget>();
    if (!widget) return;
    // A size that the maker or the template has set stays where the element gives none.
    widget->size = element.Pair("size", widget->size);
    widget->isTouchable = element.Flag("touch", widget->isTouchable);
  }

  static bool HasWideForm(const Element& element) {
    return element.Has("widest") || element.Has("atWide") || element.Has("sizeWide") || element.Has("scaleWide") ||
           element.Has("scaleTall") || element.Has("share");
  }
  static bool SaysHowItAdapts(const Element& element) {
    return element.Has("anchor") || element.Has("grow") || HasWideForm(element);
  }

  // Turns what is written, the absolute values in a wide window, into differences that can be
  // added and taken away. A position x of 100 with 160 in `atWide` gives a `move` of 60;
  // `scaleWide` 1.5 on a scale of 0.75 gives a `zoom` of 2. It divides by `scale.y`, because a
  // flip makes `scale.x` negative.
  static void AddWideForm(const Element& element, Object& object, Vec2 size) {
    auto& form = object.Add<WideForm>();
    form.move = element.Pair("atWide", object.position) - object.position;
    form.stretch = element.Pair("sizeWide", size) - size;
    form.zoom = element.Number("scaleWide", object.scale.y) / object.scale.y;
    form.tallZoom = element.Number("scaleTall", object.scale.y) / object.scale.y;
    form.share = element.Number("share", 1);
    // widest="900" on an element 640 wide allows 260 more. An element without a width counts as
    // 640, and without `widest` the limit is too high to matter.
    form.mostGrowth = std::max(0.0f, element.Number("widest", 1e6f) - (size.x > 0 ? size.x : 640));
  }

  static void AddAnchor(const Element& element, Object& object) {
    const bool isGroup = !object.Get<Widget>();
    // A group gets an anchor in any case, since growth reaches its children only through one. A
    // widget gets one only if the element asks for it.
    if (!isGroup && !SaysHowItAdapts(element) && !element.Has("drawn")) return;
    auto& anchor = object.Add<Anchor>();
    anchor.side = ReadSide(element);
    const std::string grow =
        element.Text("grow", isGroup ? "xy" : "");  // a group without a size is as large as its parent
    anchor.growsX = grow.find('x') != grow.npos;
    anchor.growsY = grow.find('y') != grow.npos;
    if (const Widget* widget = object.Get<Widget>()) anchor.drawnSize = widget->size;
    // For a widget of 600 by 400 whose inside was drawn at 500 by 400, the children start with a
    // growth of 100 in width.
    if (element.Has("drawn")) anchor.childGrowth = anchor.drawnSize - element.Pair("drawn");
    // Last, because it needs the drawn size; `WideForm` changes that size later.
    if (HasWideForm(element)) AddWideForm(element, object, anchor.drawnSize);
  }

  // Whether a widget inside of the template takes the event, as by click="$click". Then its frame doesn't.
  static bool HandsOn(const pugi::xml_node& made, const std::string& event) {
    // Only the exact form "$click" counts. The handler's name then reaches the inner widget as an
    // argument, and joining the outer one as well would call the handler for both. For a plain
    // widget `made` is empty and nothing is found.
    const auto takesIt = [&](const pugi::xml_node& inner) {
      return inner.attribute(event.c_str()).value() == "$" + event;
    };
    return !made.find_node(takesIt).empty();
  }

  // `made` is the element's template, if it is one.
  static void Note(const Element& element, Object& object, Binder& scope, const pugi::xml_node& made) {
    // Children are noted before their parent. With the same id twice, `FindId` returns the one
    // noted first.
    if (element.Has("id")) scope.ids.push_back({element.Text("id"), element.Where(), &object});
    for (const char* event : {"click", "change", "submit", "press"}) {
      if (!element.Has(event) || HandsOn(made, event)) continue;
      Widget* widget = object.Get<Widget>();
      if (!widget) {
        element.Error(fmt::format("{}=: this element has no widget", event));
        continue;
      }
      // Overrides touch="false": a widget with a click handler has to take touches.
      if (std::string_view(event) == "click") widget->isTouchable = true;
      scope.uses.push_back({element.Text(event), event, element.Where(), widget});
    }
  }
};

// --- Layout ---

void Layout::Register(std::string_view className, Factory factory) {
  Factories().insert_or_assign(std::string(className), factory);
}

int Layout::LoadFolder(const std::string& folder) {
  std::error_code error;
  std::vector<std::filesystem::path> files;
  using std::filesystem::directory_options;
  // A folder that can't be opened yields no files and sets `error`, which is reported below.
  for (const auto& entry :
       std::filesystem::recursive_directory_iterator(folder, directory_options::follow_directory_symlink, error)) {
    if (entry.path().extension() == ".xml") files.push_back(entry.path());
  }
  if (error) Report(fmt::format("{}: {}", folder, error.message()));
  // The order in which a folder lists its files isn't defined. Where two files hold the same name
  // the later one wins, so sorting makes that the same everywhere.
  std::ranges::sort(files);
  // A file that can't be read is loaded as an empty text, which the parser refuses, so it is
  // reported as well. The result counts all known layouts, not just those of this folder.
  for (const auto& path : files) Load(Files::Read(path.string()).value_or(std::string()), path.filename().string());
  return static_cast<int>(layouts.size());
}

void Layout::Load(std::string_view text, std::string_view fileName) {
  auto source = std::make_unique<Source>();
  source->file = fileName;
  source->lineStarts.push_back(0);
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '\n') source->lineStarts.push_back(i + 1);
  }
  // The parser makes its own copy, so `text` needn't outlive the call. If it fails, none of the
  // file's layouts become known.
  const pugi::xml_parse_result result = source->document.load_buffer(text.data(), text.size());
  if (!result) {
    const auto line =
        std::ranges::upper_bound(source->lineStarts, static_cast<size_t>(result.offset)) - source->lineStarts.begin();
    return Report(fmt::format("{}:{}: {}", fileName, line, result.description()));
  }
  for (const pugi::xml_node node : source->document.children()) {
    const std::string_view kind = node.name();
    std::string name = node.attribute("name").value();
    if (node.type() != pugi::node_element || kind == "Theme") continue;
    if (kind == "Frame") {
      // The prefix lets a frame and a template have the same name, and keeps a frame from being
      // used as a tag by its plain name.
      name = "frame_" + name;
    } else if (kind != "Screen" && kind != "Popup" && kind != "Template") {
      Report(fmt::format("{}: <{}> is no kind of layout", Where(*source, node), kind));
      continue;
    }
    // A development screen is known only to builds that hold its class.
    if (node.attribute("development").as_bool() &&
        !Factories().contains(node.attribute("class").as_string(name.c_str())))
      continue;
    // The same name in another file is reported, while loading a file again is not. Either way the
    // later layout replaces the earlier.
    if (const auto earlier = layouts.find(name);
        earlier != layouts.end() && earlier->second.source->file != source->file) {
      Report(fmt::format("{}: '{}' stands in {} too", Where(*source, node), name, earlier->second.source->file));
    }
    layouts.insert_or_assign(std::move(name), Known{source.get(), node});
  }
  sources.push_back(std::move(source));
}

bool Layout::Has(std::string_view name) { return layouts.contains(name); }

std::string Layout::Kind(std::string_view name) {
  const auto found = layouts.find(name);
  return found == layouts.end() ? std::string() : found->second.node.name();
}

// An empty `kind` gives all names, sorted; those of frames carry their prefix.
std::vector<std::string> Layout::Names(std::string_view kind) {
  std::vector<std::string> names;
  for (const auto& [name, layout] : layouts) {
    if (kind.empty() || kind == layout.node.name()) names.push_back(name);
  }
  return names;
}

Object& Layout::Create(std::string_view name, Object& parent, bool active) {
  const auto found = layouts.find(name);
  if (found == layouts.end()) {
    Report(fmt::format("there is no layout '{}'", name));
    // The caller gets an empty object in place of the layout, so the returned reference is valid
    // in both cases.
    return parent.NewChild(std::string(name));
  }
  // Built aside, so that the hooks run when everything is in its place.
  auto shelf = std::make_unique<Object>();
  LayoutBuilder::Build(found->second, *shelf, {}, nullptr, nullptr);
  std::unique_ptr<Object> built = shelf->Release(*shelf->Children().front());
  // Done before the parent adopts it, so that it joins the tree already hidden.
  if (!active) built->SetActive(false);
  const std::string kind = found->second.node.name();
  // Only whole layers are arranged here. A template that is created alone adapts when
  // `ArrangeLayer` runs on a layer that holds it.
  if (kind == "Screen" || kind == "Popup") ArrangeLayer(*built);
  return parent.Adopt(std::move(built));
}

const std::vector<std::string>& Layout::Errors() { return errors; }
void Layout::ClearErrors() { errors.clear(); }

namespace {

void CheckBelow(const Source& source, pugi::xml_node parent, std::set<std::string>& tags) {
  for (const pugi::xml_node node : parent.children()) {
    if (node.type() != pugi::node_element) continue;
    // Without arguments a "$" value comes out as its default or empty, and empty ones are skipped.
    // So this checks only what can be known without a user.
    const Element element{node.internal_object(), &source, {}};
    const std::string tag = element.Tag(), sprite = element.Text("sprite"), style = element.Text("style");
    if (tag != "Content" && !FindElement(tag) && !layouts.contains(tag)) element.Error("is no widget and no template");
    if (!sprite.empty() && !Sprites::Find(sprite)) element.Error(fmt::format("there is no sprite '{}'", sprite));
    // The same attribute names a text style or a button style, so either will do.
    if (!style.empty() && !Theme::HasText(style) && !Theme::HasButton(style))
      element.Error(fmt::format("the theme has no style '{}'", style));
    if (element.Has("row") && !layouts.contains(element.Text("row")))
      element.Error(fmt::format("there is no row '{}'", element.Text("row")));
    tags.insert(tag);
    CheckBelow(source, node, tags);
  }
}

}  // namespace

// First checks all layouts without building them and gathers which tags are in use. With `look` it
// then also builds those that no other layout holds, and shows them one at a time.
void CheckLayouts(const std::function<void(const Object& built)>& look) {
  std::set<std::string> tags;
  for (const auto& [name, layout] : layouts) CheckBelow(*layout.source, layout.node, tags);
  if (!look) return;
  // A template that another layout holds is built with that one, and may need what it is given there.
  for (const auto& [name, layout] : layouts) {
    if (tags.contains(name) || name.starts_with("frame_")) continue;
    // Goes with the end of each round, and the built layout with it, so `look` must not keep the
    // reference.
    Object shelf;
    look(LayoutBuilder::Build(layout, shelf, {}, nullptr, nullptr));
  }
}

// --- Binder ---

void Binder::Join(const UnboundMember& member) {
  // An optional member whose id is missing stays empty without a report. If the id is there but on
  // another kind of widget, it is treated like a required one.
  if (member.isOptional && !HasId(member.id)) return;
  Object* object = FindId(member.id);
  if (object && member.Join(*object, false)) return;
  if (object) ReportKind(member.id);
  // Gives the member a new component of the class it expects, so the code can use it without a
  // null check.
  member.Join(SpareObject(), true);  // hidden: the game goes on without it
}

bool Binder::HasId(std::string_view id) const { return std::ranges::find(ids, id, &Id::id) != ids.end(); }

Object* Binder::FindId(std::string_view id) {
  Object* found = nullptr;
  for (Id& known : ids) {
    if (known.id != id) continue;
    // Marks all elements with this id, not just the first, so that `ReportUnused` doesn't name the
    // others.
    known.isBound = true;
    if (!found) found = known.object;
  }
  if (!found)
    Report(fmt::format("{}: the code of '{}' asks for id=\"{}\", which the layout doesn't have", where, root.name, id));
  return found;
}

Object& Binder::SpareObject() {
  Object* spare = root.Child("(missing)");
  if (!spare) {
    spare = &root.NewChild("(missing)");
    spare->SetActive(false);
  }
  // A new child for each member, so that two missing ones never share a component.
  return spare->NewChild();
}

void Binder::ReportKind(std::string_view id) {
  Report(fmt::format("{}: id=\"{}\" of '{}' is another kind of widget than the code expects", where, id, root.name));
}

Binder& Binder::Handle(std::string_view handler, std::function<void(Widget&)> action, bool mayBeUnused) {
  bool isUsed = mayBeUnused;
  // Several elements may name the same handler; each gets its own copy of the action.
  for (Use& use : uses) {
    if (use.handler != handler) continue;
    use.isBound = isUsed = true;
    if (use.widget) Listen(*use.widget, use.event, owner, action);
  }
  if (!isUsed)
    Report(
        fmt::format("{}: the code of '{}' has a handler '{}' that the layout doesn't name", where, root.name, handler));
  return *this;
}

void Binder::ReportUnused() {
  for (const Id& id : ids) {
    if (!id.isBound) Report(fmt::format("{}: the code of '{}' doesn't know id=\"{}\"", id.where, root.name, id.id));
  }
  for (const Use& use : uses) {
    if (!use.isBound)
      Report(fmt::format("{}: the code of '{}' has no handler '{}'", use.where, root.name, use.handler));
  }
}

// --- Anchor ---

void Anchor::Arrange(Vec2 parentGrowth) {
  Object& object = GetObject();
  // Positions are counted from the middle, so half the growth moves an edge: if the parent goes
  // from 640 to 840, its right edge goes from 320 to 420, and a side of 1 shifts by 100.
  const Vec2 newShift = side * parentGrowth * 0.5f;
  // Adds only the difference to the last shift. Repeated calls don't add up, and a move made by
  // other code in between is kept.
  object.position += newShift - shift;
  shift = newShift;
  growth = {growsX ? parentGrowth.x : 0, growsY ? parentGrowth.y : 0};
  if (Widget* widget = object.Get<Widget>(); widget && (growsX || growsY)) {
    // Computed from the drawn size and not from the present one, so the result doesn't depend on
    // earlier windows.
    widget->size = drawnSize + growth;
    widget->OnResize();
  }
}

namespace {

// Goes from the parent down, because a child's growth depends on what its parent has taken. A
// child without an anchor passes zero on, so everything below it stays as drawn.
void ArrangeBelow(Object& object, Vec2 growth) {
  for (const auto& child : object.Children()) {
    Vec2 own;
    if (auto* anchor = child->Get<Anchor>()) {
      auto* form = child->Get<WideForm>();
      // The wide form runs first, as an argument: it may change the `drawnSize` that the anchor
      // then uses, and limits the growth.
      anchor->Arrange(form ? form->Arrange(*anchor, growth) : growth);
      own = anchor->growth + anchor->childGrowth;
    }
    ArrangeBelow(*child, own);
  }
}

}  // namespace

void ArrangeLayer(Object& layer) {
  // A window of 1240 by 960 gives a growth of 600 by 0. The layer's children get this directly,
  // whether or not the layer has an anchor.
  const Vec2 growth = World::Size() - Vec2{640, 960};
  if (auto* anchor = layer.Get<Anchor>()) anchor->Arrange(growth);
  ArrangeBelow(layer, growth);
}
