#pragma once
// A back button with the screen's title, for screens without a top bar. Stands in the upper left corner by itself.
//   <BackBtnWG id="back" title="ui_hop_thu"/>

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Label;

class BackBtnWG : public Component {
 public:
  void Bind(Binder& b) override;
  void Read(const Element& element) override;

  void SetTitle(std::string_view title);
  std::function<void()> callback;  // in place of closing what is on top

 private:
  void OnBtnClicked();

  Bound<Label> titleLb{"titleLb"};
  Bound<Image> titleWg{"titleWg"};
};
