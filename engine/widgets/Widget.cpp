/*
 * Draws the tree of objects and keeps track of the widget whose signal runs. DrawObject hands
 * transform and alpha down from parent to child by changing the painter and putting it back
 * afterwards.
 */
#include "engine/widgets/Widget.h"

#include "engine/drawing/Painter.h"
#include "engine/scene/Object.h"

namespace {
Ref<Widget> source;
}

bool Widget::IsAt(Vec2 world) const { return Place().Contains(GetObject().LocalPoint(world)); }

Widget* Widget::Source() { return source; }
// Keeps the source from before, so signals sent from inside a handler can nest.
Widget::SourceScope::SourceScope(Widget& widget) : before(source) { source = &widget; }
Widget::SourceScope::~SourceScope() { source = before; }

void Widget::Click() {
  const SourceScope scope(*this);
  clicked();
}

void DrawObject(Object& object, Painter& painter) {
  const Transform outer = painter.transform;
  const float outerAlpha = painter.alpha;
  painter.transform = object.LocalTransform().Then(outer);
  painter.alpha = outerAlpha * object.alpha;

  if (painter.alpha > 0.002f) {
    Widget* clip = nullptr;
    Widget* widgets[4];
    int count = 0;
    for (const auto& component : object.Components()) {
      if (!component->IsActive()) continue;
      Widget* widget = component->AsWidget();
      if (!widget) continue;
      widget->Draw(painter);
      // The clip begins after all widgets of the object have drawn, so it cuts only the children;
      // with several, the last one counts.
      if (widget->clips) clip = widget;
      if (count < 4) widgets[count++] = widget;
    }
    if (clip) painter.PushClip(clip->Place());

    const auto& children = object.Children();
    const auto byDepth = [](const auto& a, const auto& b) { return a->depth < b->depth; };
    const auto draw = [&](Object& child) {
      if (child.IsActive() && !child.layer) DrawObject(child, painter);
    };
    // The usual order needs no copy. The sort is stable, so children of equal depth keep their
    // order in the tree.
    if (std::ranges::is_sorted(children, byDepth)) {
      for (const auto& child : children) draw(*child);
    } else {
      std::vector<Object*> sorted;
      for (const auto& child : children) sorted.push_back(child.get());
      std::ranges::stable_sort(sorted, {}, &Object::depth);
      for (Object* child : sorted) draw(*child);
    }

    if (clip) painter.PopClip();
    for (int i = 0; i < count; ++i) widgets[i]->DrawOver(painter);
  }
  // Also undoes what a widget's Draw did to the painter, which reaches its children but not its
  // siblings.
  painter.transform = outer;
  painter.alpha = outerAlpha;
}
