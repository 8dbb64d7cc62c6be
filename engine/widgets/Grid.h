#pragma once
// Puts its children in their places. The first one starts at the upper left corner, or all are centred.

#include "engine/widgets/Widget.h"

// Cells of one size, in lines.
class Grid : public Widget {
 public:
  Vec2 cell{90, 90};
  int perLine = 0;  // cells side by side; 0 for one line without end
  bool isCentred = false;
  bool countsHidden = false;  // leaves room for hidden children

  void Reposition();     // now; it also happens before the next frame when children come, go or change
  float Height() const;  // of what it holds
  float Width() const;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  int Count() const;
  size_t Signature() const;
  size_t placed = 0;
};

// Children of different heights, one below the other.
class TableView : public Widget {
 public:
  float gap = 8;
  void Reposition();
  float Height() const { return height; }

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float) override { Reposition(); }

 private:
  float height = 0;
};
