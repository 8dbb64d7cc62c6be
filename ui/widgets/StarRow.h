#pragma once
// Stars side by side in the middle of their place; closer together when the place is narrow.

#include <string>
#include <vector>

#include "engine/widgets/Widget.h"

class StarRow : public Widget {
 public:
  float starSize = 0;                                              // 0: as large as the sprites are
  const std::vector<std::string>& Stars() const { return stars; }  // their sprites, from the left
  void UpdateDepth(int d) const;

  void Draw(Painter& painter) override;

 protected:
  float shift = 0;  // of the whole row, to the right

  // So many stars of two kinds: the upper ones come first.
  void Show(int upper, const std::string& upperSprite, int lower, const std::string& lowerSprite);

 private:
  std::vector<std::string> stars;
};
