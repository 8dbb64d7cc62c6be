#pragma once
// What the popups of a single mail share. They take a MailModel; closing one marks its mail as read.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/social/mail/MailModel.h"

class Image;
class Label;
enum class MailAction;
class ScrollingText;

class MailReader : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;
  void OnCloseBtnTapped() override;

 protected:
  virtual void SetData() = 0;
  // Sends the action, and closes the popup whatever the answer is. After a success `agreed` runs first.
  void Answer(MailAction action, NoParamCallback agreed = {});

  MailModel mail{.state = MailState::Done};
  float giftRoom = 0;  // The units that gifts take below the text.

 private:
  Bound<ScrollingText> contentMail{"contentMail"};
  Bound<Label> titleMail{"titleMail"}, dateMail{"dateMail"};
  Bound<Image> iconMail{"iconMail"}, paper{"paper"};
};
