#pragma once
// A question. The answer comes after the popup has gone, so that the next one may open from it.

#include "core/ConfirmPopupSceneData.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;
class MessageText;
class Button;

class ConfirmPopupScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnAcceptBtnClicked() { Answer(true); }
  void OnCacnelBtnClicked() { Answer(false); }
  void Answer(bool yes);

  Bound<Label> titleLb{"titleLb"};
  Bound<MessageText> msgLb{"msgLb"};
  Bound<Button> acceptBtn{"acceptBtn"}, cancelBtn{"cancelBtn"};
  ConfirmPopupSceneData item;
};
