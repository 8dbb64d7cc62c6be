#pragma once
// The window, or a picture in memory that stands for it, and what the player does to it.

#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Geometry.h"

class Painter;

struct InputEvent {
  enum class Kind : uint8_t { TouchDown, TouchMove, TouchUp, Away, Wheel, Text, Composing, Key, Quit, Pause, Resume };
  Kind kind;
  int finger = 0;  // 0 is the mouse or the first finger
  Vec2 point;      // design units, origin in the middle of the window
  Vec2 wheel;
  std::string text;      // typed, or the name of the key: "Back" (also Escape), "Return", "Backspace", "Left", ...
  bool control = false;  // with Ctrl held
  bool shift = false;
  bool isRepeat = false;  // the key is still held
};

class Window {
 public:
  struct Options {
    std::string title = "Gullwake";
    int width = 640, height = 960;  // pixels
    bool offscreen = false;         // no display needed
    int drawsEvery = 1;             // offscreen, where nobody looks, most frames need not become pixels
    bool noDrawing = false;         // for tests that only read the scene: no graphics at all, text is still measured
  };
  static std::unique_ptr<Window> Open(const Options& options);  // throws std::runtime_error with the reason
  static void Expect(const Options& options);  // pictures that are named from now on are made ready for it
  virtual ~Window() = default;

  virtual std::vector<InputEvent> TakeEvents() = 0;
  virtual Painter& BeginFrame(Color background) = 0;
  virtual void EndFrame() = 0;   // shows it; waits for the screen
  virtual void SkipFrame() = 0;  // in place of both: the last picture stays for the time of a frame
  virtual bool SavePicture(const std::string& pngPath) = 0;  // of the last frame
  virtual void Resize(int width, int height) = 0;
  virtual void ShowKeyboard(bool show) = 0;
  virtual void ShowCaret(const Rect& place) = 0;  // design units; input methods open their own window beside it
  virtual void SetClipboard(const std::string& text) = 0;

  Vec2 pixels;
  // The part of the design space that shows: at least 640 by 960, more where the window is wider or higher.
  Vec2 DesignSize() const;
};
