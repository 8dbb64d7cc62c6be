#pragma once

#include <string_view>

#include "engine/scene/Layout.h"

// The child number `index` of `parent`, which is made from `layout` when it is asked for the first time.
inline Object& CellOf(Object& parent, size_t index, std::string_view layout) {
  while (parent.Children().size() <= index) Layout::Create(layout, parent);
  return *parent.Children()[index];
}

// Gives `parent` one shown cell for each of `count` things, and calls `fill` with the cell and its index.
template <class Fill>
void FillCells(Object& parent, size_t count, std::string_view layout, Fill fill) {
  for (size_t i = 0; i < std::max(count, parent.Children().size()); ++i) {
    Object& cell = CellOf(parent, i, layout);
    cell.SetActive(i < count);
    if (i < count) fill(cell, i);
  }
}
