#pragma once
// Fills a list with owned things of any kind, each in the cell of its kind:
//   <RecycleList id="wrapper" at="..." size="592,600" row="ItemCell" perLine="5" rowHeight="156" emptyText="..."/>
//   ShowItems(*wrapper, items, [this](GridItem& cell) { Choose(cell.gridItem()); });

#include <functional>
#include <string>
#include <vector>

#include "ui/cells/HeroGridItem.h"

class RecycleList;

struct CellExtras {
  // Runs each time a cell is filled. Cells are reused, so it also has to switch off what it switches on for others.
  std::function<void(GridItem&)> dress;
  std::function<void()> plusPressed;  // Runs when the plus cell of a NullItem is pressed.
  std::string plusLayout = "PlusGridItem";
  std::string layout;  // Another layout for the cells. Its class has to be that of their kind.
};

// Marks `chosen` as selected, and takes the mark from all other items. The list's Refresh draws that.
void SelectOnly(const std::vector<ItemPtr>& items, const IBaseItem* chosen = nullptr);

void ShowItems(RecycleList& list, std::vector<ItemPtr> items, std::function<void(GridItem&)> pressed,
               CellExtras extras = {});
template <class T>
void ShowItems(RecycleList& list, const std::vector<std::shared_ptr<T>>& items, std::function<void(GridItem&)> pressed,
               CellExtras extras = {}) {
  ShowItems(list, std::vector<ItemPtr>(items.begin(), items.end()), std::move(pressed), std::move(extras));
}
