#include "engine/widgets/TextInput.h"

#include "engine/Clock.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Object.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Window.h"

namespace {

Ref<TextInput> focused;

bool IsStart(char c) { return (static_cast<unsigned char>(c) & 0xC0) != 0x80; }
int CountLetters(std::string_view text) { return static_cast<int>(std::ranges::count_if(text, IsStart)); }
bool IsTall(const TextInput& field) { return field.size.y > 4 * field.style.size; }  // takes lines, not one

}  // namespace

Signal<bool> TextInput::keyboardWanted;

void TextInput::OnCreate() {
  if (style == TextStyle{}) style = Theme::GetText("input");
  if (hintStyle == TextStyle{}) hintStyle = Theme::GetText("input_hint");
}

void TextInput::SetText(std::string_view newText) {
  if (text == newText) return;
  text = newText;
  const SourceScope scope(*this);
  changed();
}

bool TextInput::IsSelected() const { return focused.Get() == this; }

void TextInput::Select() {
  if (IsSelected()) return;
  if (focused) focused->Unselect();
  focused = this;
  keyboardWanted(true);
  const SourceScope scope(*this);
  selected(true);
}

void TextInput::Unselect() {
  if (!IsSelected()) return;
  focused = nullptr;
  keyboardWanted(false);
  const SourceScope scope(*this);
  selected(false);
}

void TextInput::OnPress(Vec2) { Select(); }

void TextInput::FocusOnly(const Widget* touched) {
  if (focused && focused.Get() != touched) focused->Unselect();
}

void TextInput::Insert(std::string_view typed) {
  std::string next = text;
  int letters = CountLetters(text);
  for (const char c : typed) {
    if (static_cast<unsigned char>(c) < 0x20 && !(c == '\n' && IsTall(*this))) continue;
    if (IsStart(c) && maxLength > 0 && ++letters > maxLength) break;
    next += c;
  }
  SetText(next);
}

void TextInput::Erase() {
  std::string next = text;
  while (!next.empty() && !IsStart(next.back())) next.pop_back();
  if (!next.empty()) next.pop_back();
  SetText(next);
}

bool TextInput::HandleKey(const InputEvent& event) {
  const Ref<TextInput> field = focused;
  if (!field) return false;
  if (event.kind == InputEvent::Kind::Text) {
    field->Insert(event.text);
  } else if (event.text == "Backspace") {
    field->Erase();
  } else if (event.text == "Return" && IsTall(*field)) {
    field->Insert("\n");
  } else if (event.text == "Return") {
    const SourceScope scope(*field);
    field->submitted();
    if (field) field->Unselect();
  } else if (event.text == "Tab") {
    field->passed();
  } else if (event.text == "Back") {
    field->Unselect();
  } else {
    return false;
  }
  return true;
}

void TextInput::Draw(Painter& painter) {
  const Rect place = Place();
  painter.Draw(Sprites::Get(IsSelected() ? backSelected : back), place, color);

  const bool isHint = text.empty() && !IsSelected();
  std::string shown = isHint ? hint : text;
  if (!isHint && isPassword) {
    const int letters = CountLetters(text);
    shown.clear();
    for (int i = 0; i < letters; ++i) shown += "•";
  }
  const Rect inner = place.Grown(-14);
  const bool isTall = IsTall(*this);
  const bool hasCaret = IsSelected() && std::fmod(Clock::Real(), 1.0) < 0.5;
  if (isTall && hasCaret) shown += '|';  // a letter among the others, so that it follows their lines
  if (shown != laidOut || block.generation != GlyphGeneration()) {
    laidOut = shown;
    const Vec2 room = isTall ? Vec2{inner.Width(), 0} : Vec2{};
    block = LayOutText(shown, isHint ? hintStyle : style, room, isTall ? TextFit::Wrap : TextFit::Free, TextAlign::Left,
                       false);
  }
  // A text longer than the field shows its end, where the player types.
  const float overhang = isHint || isTall ? 0 : std::max(0.0f, block.size.x - inner.Width() + 4);
  const float x = inner.left - overhang;
  const float y = isTall ? std::max(inner.top, inner.bottom + block.size.y) : place.Centre().y + block.size.y / 2;
  painter.PushClip({inner.left - 4, place.bottom + 4, inner.right + 4, place.top - 4});
  painter.Draw(block, {x, y}, color);
  if (hasCaret && !isTall) {
    const float caret = x + (shown.empty() ? 0 : block.size.x) + 2;
    painter.Fill({caret, place.Centre().y - style.size * 0.55f, caret + 2, place.Centre().y + style.size * 0.55f},
                 style.color);
  }
  painter.PopClip();
}
