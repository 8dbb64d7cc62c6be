#pragma once
// Experience on the way to the next level: "Cấp 12   340/900". Shows what a gain would make of it, and lets it flow.
//   <ExpBar id="exp" size="420,28"/>      fill="progress_blue" colours it
// level="false" leaves the level out, words="false" every word.

#include <functional>

#include "engine/scene/Tween.h"
#include "engine/widgets/Slider.h"

class Label;

class ExpBar : public ProgressBar {
 public:
  // Gives the experience from that level to the next, and 0 at the highest level.
  using Needed = std::function<int(int level)>;
  struct Progress {
    int level = 1, exp = 0;
  };

  void Read(const Element& element) override;
  void Show(int level, int exp, Needed neededAt);
  Progress With(int added) const;  // The level and experience that `added` would lead to.
  void Preview(int added);         // Shows what `added` would make of the bar. 0 ends the preview.
  void Gain(int added);
  void Skip();  // Jumps to the end of a gain, and still sends its signals.
  bool IsFlowing() const { return flow.IsRunning(); }

  Signal<int> levelled;  // each new level, when the bar overflows
  Signal<> gained;       // a gain has come to its end

  void Draw(Painter& painter) override;
  void OnResize() override;

 private:
  float PartOf(Progress progress) const;
  void ShowText(Progress progress);

  Needed needed = [](int) { return 0; };
  Progress now;
  std::optional<Progress> preview;
  Tween flow;
  bool showsLevel = true;
  Ref<Label> label;
};
