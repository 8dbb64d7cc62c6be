#pragma once
// The board with the operator's notices. On the way into the game it is given their list, as the server sent it, and
// leads on to the home screen; opened without one, it asks for them and closes like any screen.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class RecycleList;

class ThongBaoScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;
  void OnCloseBtnTapped() override;

 private:
  void GetNotify();
  void ShowNotices(const JsonNode& notices);

  bool needGoHome = false;
  bool isLeaving = false;
  Bound<RecycleList> wrapContent{"wrapContent"};
  Bound<Button> goOnBtn{"goOnBtn"};
};
