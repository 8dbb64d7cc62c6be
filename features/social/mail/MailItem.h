#pragma once
// A row of the mailbox.

#include <functional>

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

  std::function<void()> onOpenMail;
  std::function<void(bool isChosen)> onChoose;

 private:
  void OpenItem() { onOpenMail(); }
  void CheckBox();

  Ref<Button> btn;
  Ref<Image> envelope;
  Ref<Label> titleMail, dateMail;
  Ref<Toggle> checkBox;
  Ref<Object> iconMail, unread;
};
