#pragma once
// Reads the invitation to a guild, and answers it.

#include "features/social/mail/MailReader.h"

class MailGuildPopupScene : public MailReader {
 public:
  void Bind(Binder& b) override;

 private:
  void SetData() override;
  void Accept();
  void Cancel();

  Ref<Object> acceptBtn, cancelBtn, ReceivedBtn;
};
