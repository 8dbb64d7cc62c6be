#pragma once
// A popup that is told what to show by its data, and tells its opener what was pressed by callbacks.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;

enum class DemoPopupType { OK, YES_NO };

struct DemoPopupData {
  std::string Title;
  DemoPopupType Type = DemoPopupType::OK;
};

class DemoPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

  NoParamCallback onYesButtonTap;  // the popup stays: the handler decides what comes next
  NoParamCallback onNoButtonTap, onOkButtonTap;

 private:
  void OnYesButtonTap();
  void OnNoButtonTap() { CloseAfter(onNoButtonTap); }
  void OnOkButtonTap() { CloseAfter(onOkButtonTap); }
  void CloseAfter(const NoParamCallback& callback);

  Bound<Label> m_Text{"m_Text"};
  Bound<Object> m_ButtonOk{"m_ButtonOk"}, m_ButtonYes{"m_ButtonYes"}, m_ButtonNo{"m_ButtonNo"};
};
