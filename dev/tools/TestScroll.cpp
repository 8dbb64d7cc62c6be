// Eight numbered pages, to try how pages turn.

#include "core/ScreenController.h"
#include "engine/Log.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "ui/scroll/MyScrollViewControl.h"

// When the screen starts, it fills the scroll view from the TestPage layout and labels the pages 0
// to 7. The index is set after that, when page 0 exists.
class TestScroll : public ScreenController {
 protected:
  void OnStart() override {
    constexpr int kPages = 8;
    ScreenController::OnStart();
    for (int i = 0; i < kPages; ++i)
      scrollview->AddItemPrefab("TestPage").GetBelow<Label>()->SetText(std::to_string(i));
    scrollview->SetIndex(0);
    Init();
  }

 private:
  static void Init() { LogInfo("Child init"); }

  Bound<MyScrollViewControl> scrollview{"scrollview"};
};
REGISTER_LAYOUT(TestScroll);
