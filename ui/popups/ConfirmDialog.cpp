/*
 * Shows a message and passes the answer, with the id it was opened with, to the callback, if there
 * is one.
 */
#include "ui/popups/ConfirmDialog.h"

#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "ui/popups/MessageText.h"

REGISTER_LAYOUT(ConfirmDialog);

ConfirmDialogData::ConfirmDialogData(int _id, std::string _t, Callback _callback, std::string _title)
    : id(_id),
      callback(std::move(_callback)),
      text(std::move(_t)),
      title(_title == "0123" ? Text("ui_thong_bao") : std::move(_title)) {}

void ConfirmDialog::Bind(Binder& b) {
  b.Click("OnOkClick", &ConfirmDialog::OnOkClick).Click("OnCancelClick", &ConfirmDialog::OnCancelClick);
}

void ConfirmDialog::OnSet(const ScreenData& data) {
  const auto* given = data.As<ConfirmDialogData>();
  if (!given) return;
  id = given->id;
  callback = given->callback;
  label->SetText(given->text);
  lTitle->SetText(given->title);
  // Without a callback only OK is left, and the grid must then place its buttons anew.
  btnCancel->GetObject().SetActive(static_cast<bool>(callback));
  grid->Reposition();
}

void ConfirmDialog::Answer(bool yes) {
  // Closing comes before the answer, and the callback is emptied as it is called, so it hears one
  // answer at most.
  OnCloseBtnTapped();
  if (callback) std::exchange(callback, {})(id, yes);
}
