#pragma once
// A list of any length that keeps only as many rows as are seen, plus two.
//
// Mostly it is filled from a vector:
//   list->Fill(mails, [](MailItem& row, const Mail& mail) { row.SetData(mail); });
// A list can also be given bounds and `onInitializeItem`, which gets a row, its slot among the rows that exist, and its
// "real index": 0 for the first row, then -1, -2 and so on. Equal bounds make an endless list.

#include <functional>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/widgets/ScrollView.h"

class RecycleList : public ScrollView {
 public:
  std::string row;        // the name of the rows' template
  float itemSize = 96;    // along the list
  int perLine = 1;        // cells side by side
  float cellWidth = 0;    // of those; 0 shares the width
  float columnWidth = 0;  // above 0: `perLine` follows the list's width, with as many such columns as fit
  std::string emptyText;  // key of what an empty list says

  int minIndex = 0, maxIndex = 0;
  std::function<void(Object& row, int slot, int realIndex)> onInitializeItem;
  void WrapContent();  // after a change of the bounds: places the rows and fills them anew

  // `count` rows, each filled with its index from 0.
  void Fill(int count, std::function<void(Object& row, int index)> fill);
  template <class Cell, class T>
  void Fill(const std::vector<T>& items, std::function<void(Cell&, const T&)> fill) {
    Fill(static_cast<int>(items.size()), [items, fill](Object& row, int index) {
      if (auto* cell = row.Get<Cell>()) fill(*cell, items[static_cast<size_t>(index)]);
    });
  }
  template <class T, class Filler>
  void Fill(const std::vector<T>& items, Filler filler) {
    Fill(items, std::function(filler));
  }

  void Refresh();                                     // fills the rows that show, where they are
  void ScrollToIndex(int index, float strength = 0);  // 0: at once
  int Count() const { return isEndless ? -1 : count; }
  std::vector<Object*> Rows() const;     // those that show, in order of their index
  int IndexOf(const Object& row) const;  // -1 for none

  void OnResize() override;

 protected:
  void OnCreate() override;

 private:
  struct Slot {
    Ref<Object> object;
    int index = 0;
    bool isFilled = false;
  };
  void Place();
  void Measure();
  float LengthOfOne() const;  // a row's share of the list, of cells side by side
  void ShowEmpty();
  void PlaceRow(Slot& slot, int index);

  std::vector<Slot> slots;
  std::function<void(Object&, int)> fillRow;
  int count = 0;
  float lengthOfOne = 0;  // as last measured
  bool isPlacing = false;
  Ref<Object> emptyLabel;
};
