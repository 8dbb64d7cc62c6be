#pragma once
// A row of cells for owned things of any kind: heroes, pieces, treasures, things of the bag. Rows are filled again
// while their list scrolls, and keep a cell as long as the kind stays the same.
//
// Most screens only need ShowItems.h. The layouts "ItemRow4" and "ItemRow5" are rows that a screen fills itself.

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Bound.h"
#include "ui/cells/HeroGridItem.h"

class Grid;

struct RowData {
  std::string title;  // of a row without cells: a heading
  std::vector<CellIBaseItem> charDatas;
};

class WrapContentRowItem : public Component {
 public:
  // Each thing in a cell of its kind, a NullItem in a plus cell. Another layout for the cells may be named; its class
  // has to be that of the kind. The buttons of heroes are called "Btn0", "Btn1" for those who look for them.
  void SetData(const std::vector<ItemPtr>& items, std::string_view layout = {},
               std::string_view plusLayout = "PlusGridItem");
  void SetDataWithIndex(int cellIndex, const std::vector<ItemPtr>& items, std::string_view layout = {},
                        std::string_view plusLayout = "PlusGridItem");  // "Btn2_0"
  void SetDataWithoutPrefabs(const std::vector<ItemPtr>& items) { SetData(items); }
  void ShowAlone(const ItemPtr& item);  // in an "ItemCell" outside of a list: its picture only; none hides it
  void SetRowData(const RowData& row, std::string_view layout = {});  // of a catalogue
  void ActiveGridItem(int index);                                     // as if that cell had been pressed
  void SelectGridItem(int index);
  GridItem* CellAt(int index) const;

  std::function<void(GridItem&)> callback;  // a cell was pressed
  std::function<void()> plusCallback;

 private:
  Object* Slot(size_t index) const;
  Object& Place(Object& slot, std::string_view layout);
  void ShowThing(Object& slot, const ItemPtr& item, std::string_view layout, std::string_view plusLayout,
                 const std::string& buttonName);
  void HideFrom(size_t index);
  void Press(GridItem& cell);

  Bound<Grid> gridView{"gridView"};
  Bound<Object> headerObject{"headerObject", kIfThere};
  Bound<Label> labeltitle{"labeltitle", kIfThere};
};
