#pragma once
// A message with OK, and Cancel when somebody wants to know the answer.

#include <functional>
#include <string>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class Grid;
class Label;
class MessageText;

struct ConfirmDialogData {
  using Callback = std::function<void(int id, bool yes)>;
  // The title "0123" stands for the usual one.
  ConfirmDialogData(int _id, std::string _t, Callback _callback, std::string _title = "0123");

  int id;
  Callback callback;
  std::string text, title;
};

class ConfirmDialog : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnOkClick() { Answer(true); }
  void OnCancelClick() { Answer(false); }
  void Answer(bool yes);

  Bound<MessageText> label{"label"};
  Bound<Label> lTitle{"lTitle"};
  Bound<Button> btnCancel{"btnCancel"};
  Bound<Grid> grid{"grid"};
  int id = 0;
  ConfirmDialogData::Callback callback;
};
