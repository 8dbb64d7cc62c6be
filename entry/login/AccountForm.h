#pragma once
// Base of the screens on which an account is typed in. The form stands higher while one of its fields has the focus, so
// that a phone's keyboard doesn't cover it; the return key leads from field to field and from the last one onwards.

#include <string>
#include <vector>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class TextInput;

class AccountForm : public ScreenController {
 protected:
  void SetFields(std::vector<Ref<TextInput>> newFields);  // In the order in which Tab visits them.
  bool IsFilled();                                        // If a field is empty, the first such gets the focus.
  static void Enter(const std::string& token);            // Stores the token and opens the server list.

  virtual void Submit() = 0;                   // Called for the return key in the last field.
  virtual void OnTyping(bool /*isTyping*/) {}  // Called when the form begins to rise or to sink.

 private:
  void OnSelected(bool isSelected);
  void SinkLater();
  void OnSubmit(size_t field);
  void Raise(bool wanted);

  std::vector<Ref<TextInput>> fields;
  Bound<Object> form{"form"};
  bool isRaised = false;
};
