#pragma once
// A panel for one gem: its cell, name and stat, and a button each for composing it and for setting it into a socket.
// No screen of the game uses it; the gallery shows it.
//   <GemInfo id="gemInfo"/>

#include <functional>
#include <memory>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class GemItem;
class Label;
class WrapContentRowItem;

class GemInfo : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const std::shared_ptr<GemItem>& gem);  // Without a gem the panel stays as it is.

  std::function<void(const std::shared_ptr<GemItem>&)> mergeCallback, khamCallback;

 private:
  void MergeCallback();
  void KhamCallback();

  std::shared_ptr<GemItem> item;
  Bound<WrapContentRowItem> bagItem{"bagItem"};
  Bound<Label> gemName{"gemName"}, gemInfo{"gemInfo"};
};
