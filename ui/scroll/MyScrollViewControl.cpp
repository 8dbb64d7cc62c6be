#include "ui/scroll/MyScrollViewControl.h"

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Button.h"

namespace {

// A page is switched off when it is further from the view than this part of its width.
constexpr float kNear = 0.88f;
// A drag that ends faster than this, in units a second, turns the page however short it was.
constexpr float kFlick = 350;
// The wheel turns no further page while more than this part of the last one's way is left.
constexpr float kNearlyThere = 0.25f;

}  // namespace

REGISTER_WIDGET(MyScrollViewControl);

void MyScrollViewControl::Read(const Element& element) {
  size = element.Pair("size");
  leftName = element.Text("left");
  rightName = element.Text("right");
  Content();  // makes the object that the layout then puts the pages into
}

void MyScrollViewControl::OnCreate() {
  ScrollView::OnCreate();
  Arrange();
  moved.Add(
      this, [this] { ShowNear(); }, "pages");
  stopped.Add(
      this,
      [this] {
        if (OnChangePosition) OnChangePosition(index);
      },
      "pages");
}

void MyScrollViewControl::OnStart() {
  Object* screen = &GetObject();
  while (screen->Parent() && !screen->layer) screen = screen->Parent();
  for (const auto& [name, way] : {std::pair(leftName, -1), std::pair(rightName, 1)}) {
    Object* arrow = name.empty() ? nullptr : screen->Find(name);
    if (!arrow || !arrow->Get<Button>()) continue;
    arrow->Get<Button>()->clicked.Add(this, [this, way = way] { SetIndex(index + way); });
    arrows[way < 0 ? 0 : 1] = arrow->Get<Button>();
  }
  ShowArrows();
}

void MyScrollViewControl::ShowArrows() {
  if (arrows[0]) arrows[0]->SetInteractable(index > 0);
  if (arrows[1]) arrows[1]->SetInteractable(index < Count() - 1);
}

int MyScrollViewControl::Count() const { return static_cast<int>(Content().Children().size()); }

Object* MyScrollViewControl::GetGoInIndex(int page) const {
  return page >= 0 && page < Count() ? Content().Children()[static_cast<size_t>(page)].get() : nullptr;
}

Object& MyScrollViewControl::AddItemPrefab(std::string_view layout) {
  Object& page = Layout::Create(layout, Content());
  Arrange();
  return page;
}

void MyScrollViewControl::Arrange() {
  for (int i = 0; i < Count(); ++i) GetGoInIndex(i)->position = {size.x * (static_cast<float>(i) + 0.5f), -size.y / 2};
  SetContentLength(size.x * static_cast<float>(Count()));
  SetOffset(size.x * static_cast<float>(index));
  ShowNear();
  ShowArrows();
}

void MyScrollViewControl::OnResize() {
  Arrange();
  resized();
}

void MyScrollViewControl::SetIndex(int page) {
  if (page == index || !GetGoInIndex(page)) return;
  TurnTo(page);
}

void MyScrollViewControl::TurnTo(int page) {
  index = std::clamp(page, 0, std::max(0, Count() - 1));
  ShowArrows();
  ScrollTo(size.x * static_cast<float>(index), 12);
}

// It comes to rest on the nearest page, or on the next one after a flick.
void MyScrollViewControl::OnDragEnd(Vec2 speed) {
  ScrollView::OnDragEnd({});
  const float at = size.x > 0 ? Offset() / size.x : 0;
  const float wanted = speed.x < -kFlick ? std::ceil(at) : speed.x > kFlick ? std::floor(at) : std::round(at);
  TurnTo(static_cast<int>(wanted));
}

// Page by page, however many notches a swipe on a touchpad sends.
bool MyScrollViewControl::OnWheel(float way) {
  if (Count() < 2) return false;
  const int notches = WholeNotches(way);
  const float left = std::abs(Offset() - size.x * static_cast<float>(index));
  if (notches != 0 && left < size.x * kNearlyThere) SetIndex(index + (notches > 0 ? -1 : 1));
  return true;
}

void MyScrollViewControl::ShowNear() {
  const float at = size.x > 0 ? Offset() / size.x : 0;
  for (int i = 0; i < Count(); ++i) GetGoInIndex(i)->SetActive(std::abs(static_cast<float>(i) - at) <= kNear);
}
