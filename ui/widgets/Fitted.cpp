// What stands inside grows with this element's height, up to `most` times:
//   <Fitted size="440,400" grow="y" most="1.5"><Pedestal .../></Fitted>
// or, with across="1280", with what its width has beyond that.

#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Widget.h"

namespace {

class Fitted : public Widget {
 public:
  void Read(const Element& element) override {
    drawnHeight = element.Pair("size").y;
    across = element.Number("across");
    most = element.Number("most", 1);
  }
  void OnResize() override {
    const float zoom = std::min(across > 0 ? std::max(size.x / across, 1.0f) : size.y / drawnHeight, most);
    GetObject().scale = {zoom, zoom};
  }

 private:
  float drawnHeight = 1, across = 0, most = 1;
};
REGISTER_WIDGET(Fitted);

}  // namespace
