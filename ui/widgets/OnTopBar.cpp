// An end of the top bar of frame="titled", which covers the screen's other content: room for one chip.
//   <OnTopBar at="232,449" anchor="top right" grow=""><Chip type="Silver"/></OnTopBar>

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"

class OnTopBar : public Component {
 public:
  void Read(const Element&) {}

 protected:
  // The bar is as wide as the window, and the content in which the chip was arranged may be narrower.
  void OnStart() override {
    Object& frame = *GetObject().Parent()->Parent();
    GetObject().MoveTo(frame);
    if (const auto* outer = frame.Get<Anchor>()) Get<Anchor>()->Arrange(outer->growth);
  }
};
REGISTER_WIDGET(OnTopBar);
