/*
 * Turns presses and releases into a picture, a caption, a change of size, a sound and, for
 * toggles, a value that is on or off. A press marks the button and may shrink it; the release
 * takes both back and then sounds, and a toggle changes its value after that. The caption is
 * looked up as a child by name each time, so the code works with or without one. Draw asks the
 * virtual SpriteForState and ShowState the virtual TextForState, which is how a toggle looks
 * different through the same code.
 */
#include "engine/widgets/Button.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Label.h"

Signal<const std::string&> Button::sounded;

namespace {
// One for all buttons, so the Finish in OnPress acts on the last released one, whichever button is
// pressed now.
Tween growingBack;  // of the button that was released last
}

void Button::SetStyle(std::string_view styleName) {
  style = Theme::GetButton(styleName);
  if (Label* label = FindLabel()) label->SetStyle(Theme::GetText(style.text));
  ShowState();
}

void Button::SetSprite(std::string_view normal) {
  style.normal = normal;
  // With these empty, SpriteForState falls back on `normal`, and Draw dims or lights it instead.
  style.hover.clear();
  style.pressed.clear();
  style.disabled.clear();
}

Label* Button::FindLabel() const {
  Object* child = GetObject().Child("Label");
  return child ? child->Get<Label>() : nullptr;
}

void Button::SetText(std::string_view text) {
  Label* label = FindLabel();
  if (!label) {
    // An empty text creates no label, but it does empty one that exists.
    if (text.empty()) return;
    Object& child = GetObject().NewChild("Label");
    child.position = style.textShift;
    label = &child.Add<Label>();
    label->SetStyle(Theme::GetText(style.text));
    OnResize();
  }
  label->SetText(text);
  ShowState();
}

std::string Button::GetText() const {
  const Label* label = FindLabel();
  return label ? label->GetText() : std::string();
}

void Button::SetInteractable(bool interactable) {
  isInteractable = interactable;
  ShowState();
}

// Needed after each change that can alter the caption's style. The sprite needs no such call,
// since Draw works it out anew each time.
void Button::ShowState() {
  if (Label* label = FindLabel()) label->SetStyle(Theme::GetText(TextForState()));
}

std::string Button::TextForState() const {
  return !isInteractable && !style.textDisabled.empty() ? style.textDisabled : style.text;
}

void Button::OnResize() {
  Label* label = FindLabel();
  if (!label) return;
  // Leaves a margin around the caption: a button of 200 by 60 gives it 180 by 52.
  label->size = {size.x - 20, size.y - 8};
  label->OnResize();
}

std::string Button::SpriteForState() const {
  // The first state that applies wins: disabled before pressed, pressed before hover. One without
  // a sprite shows the normal one.
  const std::string& wanted = !isInteractable            ? style.disabled
                              : isPressed                ? style.pressed
                              : Touch::Hovered() == this ? style.hover
                                                         : style.normal;
  return wanted.empty() ? style.normal : wanted;
}

void Button::Draw(Painter& painter) {
  const std::string name = SpriteForState();
  if (name.empty()) return;
  const bool isDimmed = !isInteractable && style.disabled.empty();
  painter.Draw(Sprites::Get(name), Place(), color * (isDimmed ? disabledColor : normalColor));
  if (!isInteractable || !style.hover.empty() || Touch::Hovered() != this) return;
  // Without a picture of its own for the mouse, it is lit.
  const bool wasGlowing = std::exchange(painter.isGlowing, true);
  painter.Draw(Sprites::Get(name), Place(), {1, 1, 1, 0.14f});
  // Put back to what it was, so that whatever is drawn next is not lit as well.
  painter.isGlowing = wasGlowing;
}

void Button::OnPress(Vec2) {
  if (!isInteractable) return;
  isPressed = true;
  // Leaves `restScale` at 0, which tells OnRelease that there is nothing to grow back.
  if (style.pressedScale == 1) return;
  growingBack.Finish();  // or a quick second press would take the size on the way for the full one
  restScale = GetObject().scale.y;
  GetObject().scale = GetObject().scale * style.pressedScale;
}

void Button::OnRelease(bool clicked) {
  // A release without a press that counted does nothing. A button switched off while held still
  // gets its size back.
  if (!std::exchange(isPressed, false)) return;
  if (restScale > 0)
    growingBack = ScaleTo(GetObject(), std::exchange(restScale, 0.0f), 0.12f).By(Ease::OutBack).InRealTime();
  if (clicked && !style.sound.empty()) sounded(style.sound);
}

void Toggle::OnCreate() {
  if (isOn) SwitchOthersOff();
}

// Being held down plays no part here, and "on" without a sprite of its own looks like "off".
std::string Toggle::SpriteForState() const {
  // The pressed sprite is the one of "on".
  if (!isInteractable && !style.disabled.empty()) return style.disabled;
  if (isOn && !style.pressed.empty()) return style.pressed;
  return Touch::Hovered() == this && !style.hover.empty() ? style.hover : style.normal;
}

std::string Toggle::TextForState() const {
  // The style for "on" comes before the disabled one, so a disabled toggle that is on keeps it.
  return isOn && !style.textOn.empty() ? style.textOn : Button::TextForState();
}

void Toggle::SetQuietly(bool on) {
  // Set before the others go off, because their listeners run meanwhile and may ask this toggle.
  // Only its own `changed` stays silent.
  isOn = on;
  ShowState();
  if (on) SwitchOthersOff();
}

void Toggle::Set(bool on) {
  if (on == isOn) return;
  // The others of the group go off and tell their listeners in here, before this one tells its
  // own.
  SetQuietly(on);
  const SourceScope scope(*this);
  changed(on);
}

void Toggle::OnRelease(bool clicked) {
  Button::OnRelease(clicked);
  // In a group a click on the toggle that is on leaves it on; without a group it switches off.
  if (clicked && isInteractable && (group.empty() || !isOn)) Set(!isOn);
}

void Toggle::SwitchOthersOff() {
  if (group.empty()) return;
  Object* holder = GetObject().Parent();
  if (!holder) return;
  // Kept as Ref and tested before use, as a listener of one toggle may destroy the next.
  std::vector<Ref<Toggle>> others;
  const auto collect = [&](auto& self, Object& object) -> void {
    for (const auto& child : object.Children()) {
      Toggle* other = child->Get<Toggle>();
      if (other && other != this && other->group == group && other->isOn) others.push_back(other);
      self(self, *child);
    }
  };
  // Starts one level above the parent where there is one, so toggles that each sit in a holder of
  // their own still find each other.
  collect(collect, holder->Parent() ? *holder->Parent() : *holder);
  // Only now: those who listen may add and destroy objects.
  for (const Ref<Toggle>& other : others) {
    if (other) other->Set(false);
  }
}
