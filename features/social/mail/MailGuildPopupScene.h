#pragma once
// Reads the invitation to a guild, and answers it.

#include "engine/scene/Bound.h"
#include "features/social/mail/MailReader.h"

class MailGuildPopupScene : public MailReader {
 public:
  void Bind(Binder& b) override;

 private:
  void SetData() override;
  void Accept();
  void Cancel();

  Bound<Object> acceptBtn{"acceptBtn"}, cancelBtn{"cancelBtn"}, ReceivedBtn{"ReceivedBtn"};
};
