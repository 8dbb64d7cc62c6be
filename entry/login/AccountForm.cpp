/*
 * Ties the fields of a form to one another and to the height of the form. Gaining the focus raises
 * it at once; losing it goes through SinkLater, which looks again after a pause.
 */
#include "entry/login/AccountForm.h"

#include "core/ScreenManager.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Application.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/TextInput.h"

namespace {
constexpr float kPause = 0.1f;  // when a touch moves the focus to another field, this one loses it first
constexpr float kMotion = 0.25f;
}  // namespace

// A derived screen may call this again with a longer list, as LoginTokenScene does. The handlers
// look into the member when they run, so they follow the newest list.
void AccountForm::SetFields(std::vector<Ref<TextInput>> newFields) {
  fields = std::move(newFields);
  for (size_t i = 0; i < fields.size(); ++i) {
    fields[i]->selected.Add(
        this, [this](bool isSelected) { OnSelected(isSelected); }, "form");
    // Adding the size keeps a step back from the first field above zero: with three fields, 0 + 3
    // - 1 gives 2, the last one.
    fields[i]->passed.Add(
        this, [this, i](int way) { fields[(i + fields.size() + way) % fields.size()]->Select(); }, "form");
    fields[i]->submitted.Add(
        this, [this, i] { OnSubmit(i); }, "form");
  }
}

bool AccountForm::IsFilled() {
  const auto empty = std::ranges::find_if(fields, [](const auto& field) { return field->GetText().empty(); });
  if (empty == fields.end()) return true;
  (*empty)->Select();
  return false;
}

void AccountForm::Enter(const std::string& token) {
  ProtectedStorage::Set("token", token);
  ScreenManager::Instance()->Screen("ServerListScene");
}

void AccountForm::OnSelected(bool isSelected) {
  if (isSelected) Raise(true);
  else SinkLater();
}

void AccountForm::SinkLater() {
  After(kPause, [this] {
    if (std::ranges::any_of(fields, [](const auto& field) { return field->IsSelected(); })) return;
    // A button that slid away from under the finger would miss its press.
    if (Touch::IsDown()) SinkLater();
    else Raise(false);
  });
}

void AccountForm::OnSubmit(size_t field) {
  if (field + 1 < fields.size()) fields[field + 1]->Select();
  else Submit();
}

void AccountForm::Raise(bool wanted) {
  // Nothing happens if the form already stands as wanted, so OnTyping hears of changes alone.
  if (std::exchange(isRaised, wanted) == wanted) return;
  const float height = Application::IsPhone() ? 300 : 40;
  MoveYTo(*form, wanted ? height : 0, kMotion);
  OnTyping(wanted);
}
