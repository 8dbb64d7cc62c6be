#pragma once
// After a match of the league: the damage of both sides, place by place, then the sums.

#include <functional>
#include <memory>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Label;
struct PKMatchItem;

class SvSFinishMatchUI : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(std::shared_ptr<PKMatchItem> match, std::function<void()> callback);

 private:
  Routine Reveal(std::shared_ptr<PKMatchItem> match, std::function<void()> callback);
  void AddRow(const char* layout, std::initializer_list<std::string> texts);

  float panelHeight = 0;
  Bound<Image> panel{"panel"};
  Bound<Label> titleLb{"titleLb"};
  Bound<Object> grid{"grid"}, table{"table"}, leftSide{"leftSide"}, rightSide{"rightSide"};
};
