#include "engine/scene/Window.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include <csignal>
#include <stdexcept>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/MainQueue.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Painter.h"
#include "engine/files/Files.h"

#ifdef GULLWAKE_SANITIZED
// The graphics driver stays loaded: once it is gone, all that it keeps for itself would count as the game's leaks.
extern "C" int dlclose(void*) { return 0; }
#endif

namespace {

constexpr Vec2 kDesign{640, 960};
constexpr int kJpegQuality = 88;
constexpr int kTitleBar = 40;  // pixels; the system tells the true figure only once the window is open
constexpr int kLeastWidth = 320, kLeastHeight = 480;  // below it, the small texts can't be read
constexpr double kFrame = 1 / 60.0;
// Milliseconds that an input method gets for the end of a word, and for its text once the word is gone.
constexpr int kLongestFinish = 100, kLongestText = 25;

float ScaleOf(Vec2 pixels) { return std::max(std::min(pixels.x / kDesign.x, pixels.y / kDesign.y), 0.01f); }

// For tests that only read the scene.
class SilentWindow : public Window {
 public:
  explicit SilentWindow(const Options& options) {
    graphics::Start(nullptr);
    SilentWindow::Resize(options.width, options.height);
  }
  std::vector<InputEvent> TakeEvents() override { return {}; }
  Painter& BeginFrame(Color) override {
    painter.Begin(pixels);
    return painter;
  }
  void EndFrame() override {}
  void SkipFrame() override {}
  bool SavePicture(const std::string&) override { return false; }
  void Resize(int width, int height) override {
    pixels = {static_cast<float>(width), static_cast<float>(height)};
    graphics::SetScale(ScaleOf(pixels));
  }
  void ShowKeyboard(bool) override {}
  void ShowCaret(const Rect&) override {}
  void SetClipboard(const std::string&) override {}

 private:
  Painter painter;
};

constexpr const char* kNoDisplay =
    "There is no display to open a window on. Start the game from a desktop's terminal or over \"ssh -X\"; --offscreen "
    "plays without a window";

// SDL lets SIGTERM end the game in order, but not the signal that comes when the terminal closes.
void EndInOrderOnHangup() {
  struct sigaction onHangup {};
  sigaction(SIGHUP, nullptr, &onHangup);
  if (onHangup.sa_handler != SIG_DFL) return;  // "nohup" lets the game outlive its terminal
  onHangup.sa_handler = [](int) { std::raise(SIGTERM); };
  sigaction(SIGHUP, &onHangup, nullptr);
}

// Starts and ends SDL's part of the video with the window.
struct Video {
  explicit Video(bool offscreen) {
    if (offscreen) {
      SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
      SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    }
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");  // off by itself once a driver is named
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
      throw std::runtime_error(fmt::format("{} ({})", kNoDisplay, SDL_GetError()));
    // Without a display SDL goes on unseen, unless it was asked to.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!offscreen && driver == "offscreen" && !SDL_getenv("SDL_VIDEODRIVER")) {
      SDL_QuitSubSystem(SDL_INIT_VIDEO);
      throw std::runtime_error(kNoDisplay);
    }
    EndInOrderOnHangup();
  }
  ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
};

struct Close {
  void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
  void operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
  void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};

std::string KeyName(SDL_Keycode key) {
  switch (key) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return "Back";
    case SDLK_KP_ENTER:
    case SDLK_RETURN2:
      return "Return";
    default:
      return SDL_GetKeyName(key);
  }
}

// They change nothing by themselves, and end no word.
bool IsModifier(SDL_Keycode key) {
  return (key >= SDLK_LCTRL && key <= SDLK_RGUI) || key == SDLK_CAPSLOCK || key == SDLK_NUMLOCKCLEAR;
}

// The player turns to something else, here or in another window.
bool LeavesWord(const SDL_Event& event) {
  return event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_FINGERDOWN ||
         (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST);
}

class SdlWindow : public Window {
 public:
  explicit SdlWindow(const Options& options)
      : isOffscreen(options.offscreen),
        drawsEvery(options.offscreen ? options.drawsEvery : 1),
        video(options.offscreen),
        window(OpenWindow(options)),
        renderer(OpenRenderer()) {
    SDL_DisableScreenSaver();
    graphics::Start(renderer.get());
    if (isOffscreen) {
      SdlWindow::Resize(options.width, options.height);
    } else {
      // Only now: making the renderer may have made the window anew, without it.
      SDL_SetWindowMinimumSize(window.get(), std::min(kLeastWidth, options.width),
                               std::min(kLeastHeight, options.height));
      Measure();
    }
  }

  ~SdlWindow() override { graphics::Stop(); }

  std::vector<InputEvent> TakeEvents() override {
    events.clear();
    TurnKeyboard();
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
      const bool isKey = event.type == SDL_KEYDOWN && !IsModifier(event.key.keysym.sym);
      // There may be a word that only the input method's own window shows. To ask for it would discard the letters that
      // were typed behind the press already.
      const bool isLeft =
          LeavesWord(event) && SDL_IsTextInputActive() && (!composed.empty() || !SDL_HasEvent(SDL_KEYDOWN));
      if (isKey && composed.empty()) TakeWordBehind();
      else if (isKey || isLeft) FinishComposing(isLeft);
      Take(event);
    }
    return std::move(events);
  }

  Painter& BeginFrame(Color newBackground) override {
    graphics::FreeRetired();
    background = newBackground;
    painter.Begin(pixels);
    return painter;
  }

  void EndFrame() override {
    if (frames++ % drawsEvery == 0) {
      DrawFrame();
      SDL_RenderPresent(renderer.get());
      if (isOffscreen) FinishDrawing();
    }
    WaitForNextFrame();
  }

  void SkipFrame() override { WaitForNextFrame(); }

  bool SavePicture(const std::string& path) override {
    DrawFrame();  // the driver may have dropped the picture that was shown
    const int width = static_cast<int>(pixels.x), height = static_cast<int>(pixels.y);
    const std::unique_ptr<SDL_Surface, Close> picture(
        SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24));
    if (picture &&
        SDL_RenderReadPixels(renderer.get(), nullptr, SDL_PIXELFORMAT_RGB24, picture->pixels, picture->pitch) == 0 &&
        (path.ends_with(".jpg") ? IMG_SaveJPG(picture.get(), path.c_str(), kJpegQuality)
                                : IMG_SavePNG(picture.get(), path.c_str())) == 0) {
      return true;
    }
    LogError("{}: no picture saved: {}", path, SDL_GetError());
    return false;
  }

  void Resize(int width, int height) override {
    if (!isOffscreen) {
      SDL_SetWindowSize(window.get(), width, height);
      return Measure();
    }
    target.reset(SDL_CreateTexture(renderer.get(), SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_TARGET, width, height));
    if (!target)
      throw std::runtime_error(fmt::format("no picture of {} by {} pixels: {}", width, height, SDL_GetError()));
    SDL_SetRenderTarget(renderer.get(), target.get());
    SetPixels({static_cast<float>(width), static_cast<float>(height)});
  }

  void ShowKeyboard(bool show) override { wantsKeyboard = show; }

  void ShowCaret(const Rect& place) override {
    const Vec2 points = Points();
    const float scale = points.x / DesignSize().x;
    const SDL_Rect wanted{static_cast<int>(points.x / 2 + place.left * scale),
                          static_cast<int>(points.y / 2 - place.top * scale), 1,
                          static_cast<int>(place.Height() * scale)};
    if (SDL_RectEquals(&wanted, &caret)) return;
    caret = wanted;
    SDL_SetTextInputRect(&caret);
  }

  void SetClipboard(const std::string& text) override { SDL_SetClipboardText(text.c_str()); }

 private:
  // As large as wanted, or of the same shape and as large as the screen has room for. Some desktops put the title bar
  // above the place that is asked for, and others push the window down by it: there is room for it on both sides.
  static SDL_Window* OpenWindow(const Options& options) {
    const uint32_t flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    // Offscreen, all is drawn into a picture of our own.
    Vec2 size =
        options.offscreen ? Vec2{1, 1} : Vec2{static_cast<float>(options.width), static_cast<float>(options.height)};
    SDL_Rect place{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 0, 0};
    if (SDL_Rect room; !options.offscreen && SDL_GetDisplayUsableBounds(0, &room) == 0 && room.h > 4 * kTitleBar) {
      const Vec2 most{static_cast<float>(room.w), static_cast<float>(room.h - 2 * kTitleBar)};
      size = size * std::min({1.0f, most.x / size.x, most.y / size.y});
      place.x = room.x + static_cast<int>(most.x - size.x) / 2;
      place.y = room.y + kTitleBar + static_cast<int>(most.y - size.y) / 2;
    }
    SDL_Window* window = SDL_CreateWindow(options.title.c_str(), place.x, place.y, static_cast<int>(size.x),
                                          static_cast<int>(size.y), options.offscreen ? 0 : flags);
    if (!window) throw std::runtime_error(fmt::format("no window: {}", SDL_GetError()));
    return window;
  }

  SDL_Renderer* OpenRenderer() {
    const uint32_t flags = isOffscreen ? 0 : SDL_RENDERER_PRESENTVSYNC;
    SDL_Renderer* made = SDL_CreateRenderer(window.get(), -1, flags);
    if (!made) {
      LogWarning("drawing without the graphics card, which is slow: {}", SDL_GetError());
      SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, "software", SDL_HINT_OVERRIDE);
      made = SDL_CreateRenderer(window.get(), -1, SDL_RENDERER_SOFTWARE);
    }
    if (!made) throw std::runtime_error(fmt::format("nothing to draw with: {}", SDL_GetError()));
    return made;
  }

  void Measure() {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer.get(), &width, &height);
    if (width > 0 && height > 0) SetPixels({static_cast<float>(width), static_cast<float>(height)});
  }

  void SetPixels(Vec2 newPixels) {
    pixels = newPixels;
    graphics::SetScale(ScaleOf(pixels));
  }

  // Without a screen to wait for, the driver would queue hundreds of frames.
  void FinishDrawing() {
    uint32_t pixel = 0;
    const SDL_Rect corner{0, 0, 1, 1};
    SDL_RenderReadPixels(renderer.get(), &corner, SDL_PIXELFORMAT_ABGR8888, &pixel, sizeof pixel);
  }

  void DrawFrame() {
    const auto part = [](float value) { return static_cast<uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
    SDL_SetRenderDrawColor(renderer.get(), part(background.r), part(background.g), part(background.b), 255);
    SDL_RenderClear(renderer.get());
    painter.Send();
  }

  // Screens that show more than 60 frames a second, or don't tell when they are ready, must not speed the game up. Work
  // from another thread, such as the server's reply, ends the wait early.
  void WaitForNextFrame() {
    const double now = Clock::Real(), wait = nextFrame - now;
    const bool isEarly = wait > 0.001 && MainQueue::WaitForNews(std::min(wait, kFrame));
    nextFrame = (isEarly ? Clock::Real() : std::max(nextFrame, now - kFrame)) + kFrame;
  }

  // Where a point of the window lies in the design space; both axes from 0 to 1.
  Vec2 ToDesign(float x, float y) const { return Vec2{x - 0.5f, 0.5f - y} * DesignSize(); }

  // The window's size as the mouse and input methods count it: on a fine screen, a point is more than a pixel.
  Vec2 Points() const {
    int width = 1, height = 1;
    SDL_GetWindowSize(window.get(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
  }

  Vec2 MousePoint(int x, int y) const {
    const Vec2 points = Points();
    return ToDesign(static_cast<float>(x) / points.x, static_cast<float>(y) / points.y);
  }

  // The system's numbers of fingers are arbitrary; ours count from 0.
  int FingerNumber(SDL_FingerID id, bool isUp) {
    auto place = std::find(fingers.begin(), fingers.end(), id);
    if (place == fingers.end()) place = std::find(fingers.begin(), fingers.end(), kNoFinger);
    if (place == fingers.end()) place = fingers.insert(fingers.end(), id);
    *place = isUp ? kNoFinger : id;
    return static_cast<int>(place - fingers.begin());
  }

  void Add(InputEvent::Kind kind, Vec2 point = {}, int finger = 0) {
    InputEvent event{kind};
    event.point = point;
    event.finger = finger;
    event.shift = SDL_GetModState() & KMOD_SHIFT;
    events.push_back(std::move(event));
  }

  void AddText(InputEvent::Kind kind, std::string text, bool control = false) {
    InputEvent event{kind};
    event.text = std::move(text);
    event.control = control;
    events.push_back(std::move(event));
  }

  void Take(const SDL_Event& event) {
    using enum InputEvent::Kind;
    switch (event.type) {
      case SDL_QUIT:
        return Add(Quit);
      case SDL_APP_WILLENTERBACKGROUND:
        return Add(Pause);
      case SDL_APP_DIDENTERFOREGROUND:
        return Add(Resume);
      case SDL_WINDOWEVENT:
        return TakeWindowEvent(event.window.event);
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP:
        if (event.button.button != SDL_BUTTON_LEFT) return;
        return Add(event.type == SDL_MOUSEBUTTONDOWN ? TouchDown : TouchUp, MousePoint(event.button.x, event.button.y));
      case SDL_MOUSEMOTION:
        return Add(TouchMove, MousePoint(event.motion.x, event.motion.y));
      case SDL_FINGERDOWN:
      case SDL_FINGERUP:
      case SDL_FINGERMOTION: {
        const bool isUp = event.type == SDL_FINGERUP;
        const int finger = FingerNumber(event.tfinger.fingerId, isUp);
        return Add(isUp                           ? TouchUp
                   : event.type == SDL_FINGERDOWN ? TouchDown
                                                  : TouchMove,
                   ToDesign(event.tfinger.x, event.tfinger.y), finger);
      }
      case SDL_MOUSEWHEEL: {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        Add(Wheel, MousePoint(x, y));
        events.back().wheel = {event.wheel.preciseX, event.wheel.preciseY};
        return;
      }
      case SDL_TEXTEDITING:
        return AddText(Composing, composed = event.edit.text);
      case SDL_TEXTINPUT:
        return AddText(Text, event.text.text);
      case SDL_KEYDOWN:
        TakeKey(event.key.keysym);
        events.back().isRepeat = event.key.repeat;
        return;
      default:
        return;
    }
  }

  // Not before all is handled that came with one frame: a field that passes the keyboard on to the next one must not
  // end the word that the player has begun there meanwhile.
  void TurnKeyboard() {
    if (wantsKeyboard == (SDL_IsTextInputActive() == SDL_TRUE)) return;
    composed.clear();
    wantsKeyboard ? SDL_StartTextInput() : SDL_StopTextInput();
  }

  // The word that an input method still composes belongs in front of the key or press that ends it, but arrives after
  // it: the text first and then an empty word, or the other way round.
  void FinishComposing(bool isLeft) {
    const std::string word = composed;
    const size_t before = events.size();
    if (isLeft) {  // the input method may not hear of it
      SDL_StopTextInput();
      SDL_StartTextInput();
    }
    int texts = 0;
    for (int left = kLongestFinish; left > 0 && (texts == 0 || !composed.empty()); --left) {
      SDL_PumpEvents();
      SDL_Event event;
      while ((texts == 0 || !composed.empty()) &&
             SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_TEXTEDITING, SDL_TEXTINPUT) > 0) {
        Take(event);
        texts += event.type == SDL_TEXTINPUT;
      }
      if (composed.empty()) left = std::min(left, kLongestText);
      SDL_Delay(1);
    }
    // Some only forget the word then.
    if (isLeft && texts == 0 && !word.empty()) AddText(InputEvent::Kind::Text, word);
    PutDigitsLast(before, texts);
    composed.clear();
  }

  // An input method that shows the open word in a window of its own tells nothing of it before the text, which then
  // lies right behind the key that ended the word.
  void TakeWordBehind() {
    SDL_PumpEvents();  // on Wayland, it comes only with the next events
    const size_t before = events.size();
    int texts = 0;
    SDL_Event next;
    const auto look = [&next](SDL_eventaction how) {
      return SDL_PeepEvents(&next, 1, how, SDL_KEYDOWN, SDL_TEXTINPUT) > 0;
    };
    while (look(SDL_PEEKEVENT) && (next.type == SDL_KEYUP || next.type == SDL_TEXTINPUT)) {
      look(SDL_GETEVENT);
      Take(next);
      texts += next.type == SDL_TEXTINPUT;
    }
    PutDigitsLast(before, texts);
  }

  // Keys of the number pad have sent their own digits before the word that they end.
  void PutDigitsLast(size_t before, int texts) {
    const auto first = events.begin() + static_cast<ptrdiff_t>(before);
    for (; texts > 1 && first->text.size() == 1; --texts) std::rotate(first, first + 1, events.end());
  }

  void TakeWindowEvent(uint8_t kind) {
    using enum InputEvent::Kind;
    if (kind == SDL_WINDOWEVENT_FOCUS_LOST) Add(Away);
    if (kind == SDL_WINDOWEVENT_SIZE_CHANGED) Measure();
    if (kind == SDL_WINDOWEVENT_MINIMIZED) Add(Pause);
    if (kind == SDL_WINDOWEVENT_RESTORED || kind == SDL_WINDOWEVENT_MAXIMIZED) Add(Resume);
  }

  void TakeKey(const SDL_Keysym& key) {
    const bool control = key.mod & (KMOD_CTRL | KMOD_GUI);
    const bool shift = key.mod & KMOD_SHIFT;
    if ((control && key.sym == SDLK_v) || (shift && key.sym == SDLK_INSERT)) {  // pasting is typing, all at once
      char* text = SDL_GetClipboardText();
      AddText(InputEvent::Kind::Text, text ? text : "");
      SDL_free(text);
      return;
    }
    AddText(InputEvent::Kind::Key, KeyName(key.sym), control);
    events.back().shift = shift;
  }

  static constexpr SDL_FingerID kNoFinger = -1;

  const bool isOffscreen;
  const int drawsEvery;
  int64_t frames = 0;
  Video video;
  std::unique_ptr<SDL_Window, Close> window;
  std::unique_ptr<SDL_Renderer, Close> renderer;
  std::unique_ptr<SDL_Texture, Close> target;  // offscreen: a window there can't change its size
  Painter painter;
  Color background{0, 0, 0, 1};
  double nextFrame = 0;
  bool wantsKeyboard = false;
  SDL_Rect caret{};      // in points of the window
  std::string composed;  // the word that an input method hasn't finished
  std::vector<SDL_FingerID> fingers;
  std::vector<InputEvent> events;
};

}  // namespace

std::unique_ptr<Window> Window::Open(const Options& options) {
  if (options.noDrawing) return std::make_unique<SilentWindow>(options);
  return std::make_unique<SdlWindow>(options);
}

void Window::Expect(const Options& options) {
  // SDL looks up what the processor can do at the first question, and two threads that ask together can spoil the
  // answer for good. All sounds and music would then fail to load.
  SDL_HasSSE2();
  graphics::Expect(ScaleOf({static_cast<float>(options.width), static_cast<float>(options.height)}));
}

Vec2 Window::DesignSize() const { return pixels * (1 / ScaleOf(pixels)); }
