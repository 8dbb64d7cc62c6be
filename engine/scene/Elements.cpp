// The elements that layouts are made of.

#include "engine/drawing/Texture.h"
#include "engine/scene/Application.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ParticleView.h"
#include "engine/widgets/PuppetView.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/TextInput.h"

namespace {

// A text by its key; with raw="..." as it stands.
std::string ReadText(const Element& e) {
  // An empty `raw` counts as not given, so `text` is then looked up.
  if (e.Has("raw")) return e.Text("raw");
  return e.Has("text") ? Text(e.Text("text")) : std::string();
}

Color ReadColor(const Element& e) {
  // Without the attribute the theme isn't asked, and the colour is a default `Color`. An unknown
  // name is reported, and building goes on with what the theme returns for it.
  if (!e.Has("color")) return {};
  const std::string name = e.Text("color");
  if (!Theme::HasColor(name)) e.Error(fmt::format("the theme has no color '{}'", name));
  return Theme::GetColor(name);
}

const TextStyle& ReadTextStyle(const Element& e, const char* attribute, std::string_view missing) {
  const std::string name = e.Text(attribute, missing);
  if (!Theme::HasText(name)) e.Error(fmt::format("the theme has no style '{}'", name));
  return Theme::GetText(name);
}

// Turns a word into a value. A missing attribute gives `missing` silently; a word that is not in
// `choices` gives it too, but with a report, so that building can go on.
template <class T>
T ReadChoice(const Element& e, const char* attribute, std::initializer_list<std::pair<std::string_view, T>> choices,
             T missing) {
  if (!e.Has(attribute)) return missing;
  const std::string text = e.Text(attribute);
  for (const auto& [name, value] : choices) {
    if (name == text) return value;
  }
  e.Error(fmt::format("{}=\"{}\" is not one of its values", attribute, text));
  return missing;
}

void MakeImage(const Element& e, Object& object) {
  auto& image = object.Add<Image>();
  if (e.Has("sprite") && !Sprites::Find(e.Text("sprite")))
    e.Error(fmt::format("there is no sprite '{}'", e.Text("sprite")));
  // `ReadWidget` runs after the maker and keeps the widget's size where the element gives none, so
  // a size that is set here then stands.
  image.SetSprite(e.Text("sprite"), !e.Has("size"));
  image.color = ReadColor(e);
}

void MakePicture(const Element& e, Object& object) {
  auto& picture = object.Add<Picture>();
  using Fit = Picture::Fit;
  picture.fit = ReadChoice<Fit>(e, "fit", {{"stretch", Fit::Stretch}, {"cover", Fit::Cover}, {"inside", Fit::Inside}},
                                Fit::Stretch);
  picture.corner = e.Number("corner");
}

void MakeLabel(const Element& e, Object& object) {
  auto& label = object.Add<Label>();
  label.size = e.Pair("size");
  label.SetStyle(ReadTextStyle(e, "style", "body"));
  // The default depends on `size`: a label with a box shrinks its text to it, and one without a
  // box leaves it free.
  label.fit = ReadChoice<TextFit>(
      e, "fit", {{"shrink", TextFit::Shrink}, {"wrap", TextFit::Wrap}, {"cut", TextFit::Cut}, {"free", TextFit::Free}},
      e.Has("size") ? TextFit::Shrink : TextFit::Free);
  label.align = ReadChoice<TextAlign>(
      e, "align", {{"left", TextAlign::Left}, {"centre", TextAlign::Centre}, {"right", TextAlign::Right}},
      TextAlign::Centre);
  label.alignY = ReadChoice<float>(e, "alignY", {{"top", 1.0f}, {"middle", 0.5f}, {"bottom", 0.0f}}, 0.5f);
  // A free label has no box to align its text in, so the pivot carries the alignment: 0 for left,
  // 1 for right, 0.5 for the centre.
  if (label.fit == TextFit::Free)
    label.pivot.x = label.align == TextAlign::Left ? 0 : label.align == TextAlign::Right ? 1 : 0.5f;
  label.markup = e.Flag("markup", true);
  label.color = ReadColor(e);
  label.SetText(ReadText(e));
}

// Shared by `Button` and `Toggle`, which differ only in the style they fall back to. An unknown
// style is reported but still passed on.
template <class T>
T& MakeButton(const Element& e, Object& object, std::string_view missingStyle) {
  auto& button = object.Add<T>();
  button.size = e.Pair("size");
  const std::string style = e.Text("style", missingStyle);
  if (!Theme::HasButton(style)) e.Error(fmt::format("the theme has no style '{}'", style));
  button.SetStyle(style);
  if (e.Has("sprite")) button.SetSprite(e.Text("sprite"));
  // Without a text `SetText` isn't called at all, as for a button that shows only a sprite.
  if (const std::string text = ReadText(e); !text.empty()) button.SetText(text);
  if (e.Flag("disabled")) button.SetInteractable(false);
  button.onlyCloses = e.Text("click") == "Close";
  return button;
}

void MakeToggle(const Element& e, Object& object) {
  auto& toggle = MakeButton<Toggle>(e, object, "check");
  toggle.group = e.Text("group");
  if (e.Flag("on")) toggle.SetQuietly(true);
}

// The bar's own values are the defaults, so a `ProgressBar` and a `Slider` can each start from
// different ones.
void ReadBar(const Element& e, ProgressBar& bar) {
  bar.back = e.Text("back", bar.back);
  bar.filled = e.Text("fill", bar.filled);
  bar.inset = e.Number("inset", bar.inset);
}

void MakeSlider(const Element& e, Object& object) {
  auto& slider = object.Add<Slider>();
  ReadBar(e, slider);
  slider.steps = static_cast<int>(e.Number("steps"));
  slider.isVertical = e.Flag("vertical");
  slider.SetQuietly(e.Number("value"));
}

// Gives a form's first field the keys whenever it appears. Not on a phone, whose keyboard would cover the form.
class FirstField : public Component {
 protected:
  void OnEnable() override {
    // Put off by a timer instead of done inside the hook. The text is looked at when the timer
    // fires, so a field that was filled in the meantime isn't selected.
    After(0, [this] {
      if (!Application::IsPhone() && Get<TextInput>()->GetText().empty()) Get<TextInput>()->Select();
    });
  }
};

void MakeInput(const Element& e, Object& object) {
  auto& input = object.Add<TextInput>();
  input.size = e.Pair("size");
  input.hint = e.Has("hint") ? Text(e.Text("hint")) : std::string();
  input.isPassword = e.Flag("password");
  input.maxLength = static_cast<int>(e.Number("length"));
  input.style = ReadTextStyle(e, "style", "input");
  input.hintStyle = ReadTextStyle(e, "hintStyle", "input_hint");
  // `FirstField` gets the `TextInput` from the same object and uses it without a null check, so it
  // belongs only on an object that has one.
  if (e.Flag("first")) object.Add<FirstField>();
}

void ReadScroll(const Element& e, ScrollView& view) {
  view.size = e.Pair("size");
  view.axis = e.Flag("horizontal") ? ScrollView::Axis::Horizontal : ScrollView::Axis::Vertical;
  // Called for its effect: the builder puts the children of this element into a child named
  // "Content", which has to be there by then.
  view.Content();
}

void MakeList(const Element& e, Object& object) {
  auto& list = object.Add<RecycleList>();
  ReadScroll(e, list);
  list.row = e.Text("row");
  // `rowHeight` wins over `itemSize`, and that over the list's own value: rowHeight="80"
  // itemSize="60" gives 80. Both are read in any case, so neither is reported as unknown.
  list.itemSize = e.Number("rowHeight", e.Number("itemSize", list.itemSize));
  if (list.itemSize <= 0) e.Error("has rows without a height");
  list.perLine = static_cast<int>(e.Number("perLine", 1));
  list.cellWidth = e.Number("cellWidth");
  // Only a vertical list that can become wider gets a column width, and only if its columns aren't
  // fixed. A width of 600 with three per line gives columns of 200. The `max` keeps a `perLine` of
  // 0 from dividing by zero. `columns` is asked for only when the two conditions before it hold.
  const bool widens = e.Text("grow").find('x') != std::string::npos || e.Has("sizeWide");
  if (widens && !e.Flag("horizontal") && e.Text("columns") != "fixed")
    list.columnWidth = list.size.x / static_cast<float>(std::max(1, list.perLine));
  list.emptyText = e.Text("emptyText");
}

void MakeGrid(const Element& e, Object& object) {
  auto& grid = object.Add<Grid>();
  grid.size = e.Pair("size");
  grid.cell = e.Pair("cell", grid.cell);
  grid.perLine = static_cast<int>(e.Number("perLine"));
  grid.isCentred = e.Flag("centred");
  grid.countsHidden = e.Flag("countsHidden");
}

// Pairs are the least and the most that a particle gets.
void MakeParticles(const Element& e, Object& object) {
  ParticleStyle style;
  // Reads a pair as the two ends of a span: life="0.5,1.2" gives from 0.5 and to 1.2. Without the
  // attribute the style keeps its own span.
  const auto span = [&e](const char* name, ParticleStyle::Span missing) {
    const Vec2 pair = e.Pair(name, {missing.from, missing.to});
    return ParticleStyle::Span{pair.x, pair.y};
  };
  style.sprite = e.Text("sprite");
  style.burst = static_cast<int>(e.Number("burst"));
  style.rate = e.Number("rate");
  style.duration = e.Number("duration");
  style.area = e.Pair("area");
  style.life = span("life", style.life);
  style.angle = span("direction", style.angle);
  style.speed = span("speed", style.speed);
  style.gravity = e.Pair("gravity");
  style.size = span("grain", style.size);
  style.rotation = span("turn", style.rotation);
  style.spin = span("spin", style.spin);
  style.isGlowing = e.Flag("glow");
  const Color color = ReadColor(e);
  // The last colour is the first one with alpha 0, so only the opacity differs between them and
  // the hue stays.
  style.colors = {color, color, color.WithAlpha(0)};
  auto& view = object.Add<ParticleView>();
  view.playsWhenShown = e.Flag("play", true);
  view.SetStyle(style);
}

// Function-local, so that the map exists at the first `RegisterElement`, even one that runs before
// main. The built-in tags are in it before that call adds its own.
auto& Makers() {
  static std::map<std::string, ElementMaker, std::less<>> makers = {
      {"Object", [](const Element&, Object&) {}},
      {"Widget", [](const Element& e, Object& o) { o.Add<Widget>().clips = e.Flag("clips"); }},
      {"Shield",
       [](const Element& e, Object& o) {  // catches every touch
         auto& image = o.Add<Image>();
         if (e.Has("sprite")) image.SetSprite(e.Text("sprite"));
         image.color = ReadColor(e);
         image.isTouchable = true;
       }},
      {"Image", MakeImage},
      {"Picture", MakePicture},
      {"Label", MakeLabel},
      {"PlayerText",
       [](const Element& e, Object& o) {
         MakeLabel(e, o);
         // Set after `MakeLabel`, whose default for markup is true. So tags typed by a player stay
         // plain text, whatever the element says.
         o.Get<Label>()->markup = false;
       }},
      {"Button", [](const Element& e, Object& o) { MakeButton<Button>(e, o, "gold"); }},
      {"Toggle", MakeToggle},
      {"ProgressBar",
       [](const Element& e, Object& o) {
         auto& bar = o.Add<ProgressBar>();
         ReadBar(e, bar);
         bar.Set(e.Number("value"));
       }},
      {"Slider", MakeSlider},
      {"Input", MakeInput},
      {"ScrollView", [](const Element& e, Object& o) { ReadScroll(e, o.Add<ScrollView>()); }},
      {"RecycleList", MakeList},
      {"Grid", MakeGrid},
      {"Puppet", [](const Element&, Object& o) { o.Add<PuppetView>(); }},
      {"Particles", MakeParticles},
      {"Table", [](const Element& e, Object& o) { o.Add<TableView>().gap = e.Number("gap", 8); }},
  };
  return makers;
}

template <class... Kinds>
bool RegisterKinds() {
  // The fold registers each class in turn and ends in true, which gives `areKnown` a value to be
  // initialised with. A `Bound` member of a class that isn't registered makes
  // `UnboundMember::Join` throw.
  return (ComponentKind::Register<Kinds>(), ..., true);
}
[[maybe_unused]] const bool areKnown =
    RegisterKinds<Button, Grid, Image, Label, ParticleView, Picture, ProgressBar, PuppetView, RecycleList, ScrollView,
                  Slider, TableView, TextInput, Toggle, Widget>();

}  // namespace

void RegisterElement(std::string_view tag, ElementMaker maker) {
  // A later maker for the same tag replaces the earlier one, also a built-in one.
  Makers().insert_or_assign(std::string(tag), std::move(maker));
}

// Null for an unknown tag. Otherwise the pointer stays valid when more tags are added, because a
// map doesn't move its entries.
const ElementMaker* FindElement(std::string_view tag) {
  const auto found = Makers().find(tag);
  return found == Makers().end() ? nullptr : &found->second;
}

// Joins `action` to the signal that belongs to the event's name and the widget's class. "click"
// and "press" work on any widget; the other signals need a certain class, so the casts decide.
void Listen(Widget& widget, std::string_view event, Component& owner, std::function<void(Widget&)> action) {
  // Takes any arguments and drops them, so one lambda fits signals with different parameters. It
  // holds the widget by a `Ref`, and does nothing once that is empty.
  const auto call = [action = std::move(action), target = Ref<Widget>(&widget)](const auto&...) {
    if (target) action(*target);
  };
  auto* input = dynamic_cast<TextInput*>(&widget);
  if (event == "click") {
    widget.clicked.Add(&owner, call);
  } else if (event == "press") {
    // The signal tells of both press and release; only the press counts.
    widget.pressed.Add(&owner, [call](bool down) {
      if (down) call();
    });
  } else if (event == "submit" && input) {
    // Must come before the branches for changes, or a text input's "submit" would end up as its
    // `changed`. From here on the event's name isn't looked at any more, only the widget's class.
    input->submitted.Add(&owner, call);
  } else if (auto* toggle = dynamic_cast<Toggle*>(&widget)) {
    toggle->changed.Add(&owner, call);
  } else if (auto* slider = dynamic_cast<Slider*>(&widget)) {
    slider->changed.Add(&owner, call);
  } else if (input) {
    input->changed.Add(&owner, call);
  }
}
