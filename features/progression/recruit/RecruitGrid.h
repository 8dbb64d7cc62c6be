#pragma once
// Heroes and pieces that have just come, in lines of three and four. Their cells are hidden until their owner shows
// them.

#include <vector>

#include "engine/scene/Component.h"
#include "model/items/IBaseItem.h"

class BaseCharacter;
class ScrollView;

class RecruitGrid : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const std::vector<ItemPtr>& results);
  Object& Cell(size_t index) const;

 private:
  Ref<ScrollView> scroll;
};

// The hero behind a result: itself; for pieces the one aboard, else its template. None for an unknown one.
const BaseCharacter* HeroOf(const IBaseItem& result);
bool IsRare(const BaseCharacter& hero);
