/*
 * Declares a row that shows a mail and leaves the meaning of opening and choosing to whoever fills
 * it, through two callbacks.
 */
#pragma once
// A row of the mailbox.

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Button;
class Image;
class Label;
struct MailModel;
class Toggle;

class MailItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const MailModel& mail, bool isChosen);

  // Both callbacks must be set before the row is tapped, since calling an empty std::function
  // throws.
  std::function<void()> onOpenMail;
  std::function<void(bool isChosen)> onChoose;

 private:
  void OpenItem() { onOpenMail(); }
  void CheckBox();

  Bound<Button> btn{"btn"};
  Bound<Image> envelope{"envelope"};
  Bound<Label> titleMail{"titleMail"}, dateMail{"dateMail"};
  Bound<Toggle> checkBox{"checkBox"};
  Bound<Object> iconMail{"iconMail"}, unread{"unread"};
};
