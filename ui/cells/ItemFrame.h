#pragma once
// A picture in a cell's frame, tinted in the colour of its quality. What TextureManager shows on it sits inside.
//   <ItemFrame id="avatar" size="96,96"/>

#include <string>

#include "engine/widgets/Image.h"

class ItemFrame : public Picture {
 public:
  ItemFrame();

  Color quality;         // of the edge; `color` is the picture's own
  bool isPiece = false;  // wears the mark of a piece
  std::string ground = "cell_ground";
  Color glow = {1, 1, 1, 0};  // light behind the picture

  void Draw(Painter& painter) override;
};
