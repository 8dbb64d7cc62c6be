/*
 * Writes counts as short texts with colour marks, and dims a button's labels and pictures when it
 * is switched off.
 */
#include "ui/DHelper.h"

#include "core/DisplayTables.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"

std::string DHelper::FormatCountString(int count, int max, std::string_view color, std::string_view defaultColor) {
  // Having exactly as many as needed is enough: 5 of 5 is in one colour.
  return count < max ? fmt::format("{}{}[-]/{}{}[-]", color, count, defaultColor, max)
                     : fmt::format("{}{}/{}[-]", defaultColor, count, max);
}

std::string RoomText(int held, int room) {
  const std::string text = fmt::format("{}/{}", held, room);
  return held < room ? text : "[FF7A6B]" + text + "[-]";
}

std::string CountText(int count) {
  constexpr int kMillion = 1'000'000;
  // Widened first, since the absolute value of the smallest int does not fit an int.
  if (std::abs(static_cast<int64_t>(count)) < 10 * kMillion) return Grouped(count);
  if (std::abs(static_cast<int64_t>(count)) < 1000 * kMillion)
    return fmt::format("{}{}", count / kMillion, Text("ui_viet_tat_trieu"));
  // Cut and not rounded: 2,147,483,647 gives 21 tenths, written as 2 and 1. A minus stays on the
  // first part only.
  const int tenths = count / (100 * kMillion);
  return fmt::format("{},{} {}", tenths / 10, std::abs(tenths % 10), Text("ui_viet_tat_ty"));
}

namespace {

void Tint(Object& object, const Button& own, float factor) {
  for (const auto& component : object.Components()) {
    Widget* widget = component->AsWidget();
    if (!widget || widget == &own) continue;
    widget->color = widget->color * Color{factor, factor, factor, 1};
  }
  for (const auto& child : object.Children()) Tint(*child, own, factor);
}

}  // namespace

void DExtensionMethods::SetEnable(Button& button, bool enable) {
  // Tint multiplies, so dimming twice would give 0.49, and one step back would not restore the
  // colours.
  if (enable == button.IsInteractable()) return;
  Tint(button.GetObject(), button, enable ? 1 / mask : mask);
  button.SetInteractable(enable);
}
