// The right end of the top bar of frame="titled", which covers the screen's other content: room for one chip.
//   <OnTopBar at="232,449" anchor="top right" grow=""><Chip type="Silver"/></OnTopBar>

#include "engine/scene/Component.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"

class OnTopBar : public Component {
 public:
  void Read(const Element&) {}

 protected:
  void OnStart() override { GetObject().MoveTo(*GetObject().Parent()->Parent()); }
};
REGISTER_WIDGET(OnTopBar);
