#pragma once
// A label that counts down to a moment of the server's clock. It takes a label's attributes, and:
//   format="clock"   "04:09", "1:02:05", and from a day on "2 ngày 1:02:05"
//   format="words"   the two largest units: "2 ngày 1 giờ", "4 phút 09 giây"
//   text="key"       a sentence around the time, which stands in it as {0}
//   ended="key"      what it reads at zero; without one it reads a time of zero
//
//   <Countdown id="timeLb" style="gold" size="300,28" format="words" text="ui_con_thoi_gian" ended="ui_da_ket_thuc"/>
//   timeLb->Until(event.endDate, [this] { Load(); });

#include <functional>
#include <string>

#include "engine/scene/Component.h"

class Label;

class Countdown : public Component {
 public:
  enum class Format { Clock, Words };
  static std::string Write(int seconds, Format format = Format::Clock);

  // `atZero` runs once, as soon as the time is over and the label is shown, and never after its screen has closed. It
  // doesn't run for a moment that has passed already, so a screen that reloads at zero can't spin: ask IsRunning.
  void Until(double serverSeconds, std::function<void()> atZero = {});  // since 1970
  void For(double seconds, std::function<void()> atZero = {});
  void Stop();  // shows nothing
  bool IsRunning() const { return isRunning; }
  int SecondsLeft() const;

  void SetSentence(std::string withTime);          // in place of the layout's: "Mở sau {0}"
  std::function<std::string(int seconds)> writer;  // for a text that takes hours, minutes and seconds apart
  Label& GetLabel() const;
  void Read(const Element& element) override;

 protected:
  void OnFrame(float seconds) override;
  void OnDisable() override;

 private:
  void Show();

  Format format = Format::Clock;
  std::string sentence, ended;
  double deadline = 0;
  int shown = 0;  // seconds
  bool isRunning = false;
  std::function<void()> action;
};
