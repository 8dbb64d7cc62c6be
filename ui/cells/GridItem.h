#pragma once
// What every cell of a list of owned things can do, whatever it shows. Rows and screens fill and hook cells without
// knowing their kind; a cell ignores what its kind doesn't have.
//
// Cells are filled again and again while their list scrolls. Marks and numbers of a selection are therefore written to
// the things themselves.

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/IBaseItem.h"

class Button;
class ItemFrame;
class Label;

class GridItem : public Component {
 public:
  const ItemPtr& gridItem() const { return shown; }
  virtual void SetData(const ItemPtr& data) = 0;  // binds and draws; the switches below come after it
  void EnableName(bool enable);
  virtual void EnableNature(bool /*enable*/) {}
  virtual void EnableStars(bool /*enable*/) {}
  virtual void EnableNumber(bool /*enable*/) {}
  void EnableSelected(bool enable);              // marks the thing, and draws that
  void ShowBare();                               // without name, count and mark
  virtual bool IsCard() const { return false; }  // higher, and without a name below its frame
  void SetCaption(const std::string& text);      // in the place of its name: a price, a place

  void OnClick(const Referable* owner, std::function<void()> callback);  // each owner is called once a press

  Bound<ItemFrame> avatar{"avatar"};
  Bound<Button> button{"button"};

 protected:
  void Hold(const ItemPtr& item);  // and draws its mark
  virtual std::string NameText() const { return shown ? shown->name : std::string(); }
  static void Switch(const Ref<Label>& label, bool enable, const std::string& text);
  void ShowName(bool enable, const std::string& text);
  virtual void Arrange() {}  // after its name has come or gone

  ItemPtr shown;
  Bound<Label> nameLabel{"nameLabel"};
  Bound<Object> selected{"selected"};
};

// "3/10", the first number red until there are enough, then green.
std::string PiecesText(int own, int require);
