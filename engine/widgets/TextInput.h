#pragma once
// A line that the player types, or many where the field is high enough for them. The caret follows keys and
// finger; Shift and dragging select, and Ctrl with A, C, X and V does what it does everywhere.

#include <string>

#include "engine/text/TextEdit.h"
#include "engine/text/TextStyle.h"
#include "engine/widgets/Widget.h"

struct InputEvent;

class TextInput : public Widget {
 public:
  TextInput() { isTouchable = true; }

  void SetText(std::string_view newText);
  const std::string& GetText() const { return edit.Text(); }
  void Select();
  void Unselect();
  bool IsSelected() const;

  Signal<> changed;
  Signal<> submitted;     // the return key
  Signal<int> passed;     // the tab key: 1 on to the next field, with Shift -1
  Signal<bool> selected;  // true when it gets the keys, false when it loses them
  std::string hint;       // shows while it is empty
  bool isPassword = false;
  int maxLength = 0;  // letters; 0 for no limit
  std::string back = "field", backSelected = "field_focus";
  TextStyle style, hintStyle;

  void Draw(Painter& painter) override;
  void OnPress(Vec2 world) override;
  bool TakesDrag(Vec2) const override { return true; }
  void OnDrag(Vec2 world, Vec2 way) override;

  static bool HandleKey(const InputEvent& event);  // tells whether a field took it
  static void FocusOnly(const Widget* touched);    // a press elsewhere ends the typing
  static bool SelectUpTo(Vec2 world);              // for a press with Shift; tells whether a field has the keys
  static Signal<bool> keyboardWanted;

 protected:
  void OnCreate() override;
  void OnDisable() override { Unselect(); }

 private:
  struct Line {
    int first = 0;             // its first letter
    std::vector<float> edges;  // x of each place in it, both ends too
    TextBlock block;
    int Last() const { return first + static_cast<int>(edges.size()) - 1; }
  };

  void Change(const std::function<void()>& change);
  void Insert(std::string_view typed);
  void Compose(std::string_view word);
  void SelectComposed();
  bool MoveByKey(const InputEvent& key);
  bool EditByKey(const InputEvent& key);

  std::string Shown(int from, int to) const;
  Line LayOutLine(int first, float width) const;
  void LayOut();
  int LineOf(int place) const;
  Vec2 PointOf(int place) const;  // from the text's corner to the top of the caret
  int PlaceAt(Vec2 point) const;  // the other way round
  float LineHeight() const { return style.size * style.lineHeight; }
  Vec2 Corner();  // of the text, scrolled so that the caret shows

  TextEdit edit;
  int composed = 0;         // letters before the caret that an input method may still change
  std::vector<Line> lines;  // none when they have to be laid out anew
  float laidOutWidth = 0;
  TextBlock hintBlock;
  std::string laidOutHint;
  Vec2 scrolled;
  double movedAt = 0;  // the caret shows at once after each move
  double pressedAt = -1;
};
