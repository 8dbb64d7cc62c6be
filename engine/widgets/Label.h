#pragma once
// A text.

#include <string>

#include "engine/text/TextStyle.h"
#include "engine/widgets/Widget.h"

class Label : public Widget {
 public:
  void SetText(std::string_view text);
  const std::string& GetText() const { return text; }
  std::string ShownText() const;  // without markup
  void SetStyle(const TextStyle& style);
  const TextStyle& GetStyle() const { return style; }

  TextFit fit = TextFit::Shrink;
  TextAlign align = TextAlign::Centre;
  float alignY = 0.5f;  // 1 at the top, 0 at the bottom
  bool markup = true;   // off for what other players typed

  Vec2 PrintedSize();
  // On an object that is scaled down, the letters stay at 14 units as far as the label's place has room for that.
  float Zoom(const Transform& toWindow);        // 1 or more
  float LetterSize(const Transform& toWindow);  // in units of the window
  bool IsCut();                                 // some of the text doesn't show

  // Letter by letter.
  void Type(float lettersPerSecond, std::function<void()> ended = {});
  void ShowAll();
  bool IsTyping() const { return typed >= 0; }

  void Draw(Painter& painter) override;
  void OnResize() override { isLaidOut = false; }

 protected:
  void OnFrame(float seconds) override;

 private:
  const TextBlock& Block();
  void SharpenFor(float scale);

  std::string text;
  TextStyle style;
  TextBlock block;
  Vec2 laidOutSize;
  bool isLaidOut = false;
  float enlarged = 1;   // how much larger than its units the text was last laid out for
  float lastScale = 1;  // in which it was last drawn
  float typed = -1, typeRate = 0;
  std::function<void()> typeEnded;
};
