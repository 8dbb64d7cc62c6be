#include "engine/scene/Application.h"

#include <spawn.h>

#include <filesystem>
#include <future>

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "engine/Clock.h"
#include "engine/Guarded.h"
#include "engine/Log.h"
#include "engine/MainQueue.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Touch.h"
#include "engine/scene/World.h"
#include "engine/widgets/TextInput.h"

extern char** environ;

Signal<> Application::quitting;
Signal<bool> Application::paused;

namespace {

constexpr double kAwakeAfterInput = 4;   // seconds
constexpr double kBackgroundStep = 0.1;  // seconds

std::unique_ptr<Window> window;
bool isPaused = false;

// The game draws one of so many frames until that many times as long as it was kept awake have passed.
struct Rest {
  int framesAPicture;
  double times;
  double until = 0;
};
Rest rests[] = {{1, 1}, {2, 3.5}, {3, 15}};

int framesSkipped = 0;
bool hasReturnedMemory = false;  // in this rest
bool isQuitting = false;
int exitCode = 0;

std::vector<std::string> ThemeFiles(std::string_view pattern) {
  std::vector<std::string> files = Files::List(Files::Asset("theme"), pattern);
  for (std::string& file : files) file = Files::Asset("theme/" + file);
  return files;
}

// Layouts are only parsed at first, so that can go on beside the rest.
std::future<int> LoadLooks() {
  std::future<int> layouts = std::async(std::launch::async, Layout::LoadFolder, Files::Asset("layouts"));
  for (const std::string& atlas : ThemeFiles("*.json")) Sprites::LoadAtlas(atlas);
  Theme::Load(Files::Asset("layouts/ui/theme.xml"));
  return layouts;
}

// A desktop also says "restored" of a window that was only maximised.
void SetPaused(bool paused) {
  if (std::exchange(isPaused, paused) == paused) return;
  if (paused) Preferences::Save();
  Clock::SetStanding(paused);
  Application::paused(paused);
}

int FramesAPicture() {
  for (const Rest& rest : rests) {
    if (Clock::Real() <= rest.until) return rest.framesAPicture;
  }
  return graphics::HasCard() ? 3 : 6;
}

// It takes some milliseconds, which nobody misses then.
void ReturnMemoryAtRest() {
  if (FramesAPicture() > 1 && !std::exchange(hasReturnedMemory, true)) Application::ReturnMemory();
}

void Handle(const InputEvent& event) {
  using Kind = InputEvent::Kind;
  Application::KeepAwake(kAwakeAfterInput);
  switch (event.kind) {
    case Kind::Quit:
      Application::Quit();
      break;
    case Kind::Pause:
    case Kind::Resume:
      SetPaused(event.kind == Kind::Pause);
      break;
    default:
      Touch::Handle(event);
  }
}

}  // namespace

void Application::Open(const Window::Options& options, const std::function<void()>& namePictures) {
  MainQueue::BecomeMainThread();
  isQuitting = false;
  for (Rest& rest : rests) rest.until = 0;
  KeepAwake(kAwakeAfterInput);
  if (!options.noDrawing) Window::Expect(options);
  static bool isLoaded = false;
  std::future<int> layouts = std::exchange(isLoaded, true) ? std::future<int>() : LoadLooks();
  if (namePictures) namePictures();
  window = Window::Open(options);
  if (layouts.valid()) layouts.get();
  World::SetSize(window->DesignSize());
  TextInput::keyboardWanted.Add(
      nullptr,
      [](bool wanted) {
        if (window) window->ShowKeyboard(wanted);
      },
      "window");
}

void Application::Close() {
  quitting();
  World::Clear();
  Preferences::Save();
  window = nullptr;
  isPaused = false;
  Clock::SetStanding(false);
}

void Application::Frame() {
  World::SetSize(window->DesignSize());
  for (const InputEvent& event : window->TakeEvents()) Guarded("input", [&] { Handle(event); });
  World::Frame();
  Touch::EndFrame();
  const bool draws = !isPaused && framesSkipped + 1 >= FramesAPicture();
  framesSkipped = draws ? 0 : framesSkipped + 1;
  if (draws) World::Draw(window->BeginFrame(Theme::GetColor("well")));
  Texture::UploadAhead();
  ReturnMemoryAtRest();
  if (draws) window->EndFrame();
  else if (isPaused) MainQueue::WaitForNews(kBackgroundStep);
  else window->SkipFrame();
}

void Application::KeepAwake(double seconds) {
  for (Rest& rest : rests) rest.until = std::max(rest.until, Clock::Real() + seconds * rest.times);
  if (seconds >= 1) hasReturnedMemory = false;  // a passing motion frees nothing
}

int Application::Run() {
  Frame();
  LogInfo("first frame after {:.0f} ms", Clock::Real() * 1000);
  while (!isQuitting) Frame();
  return exitCode;
}

void Application::Quit(int code) {
  isQuitting = true;
  exitCode = code;
}

bool Application::IsQuitting() { return isQuitting; }
Window& Application::GetWindow() { return *window; }
bool Application::HasWindow() { return window != nullptr; }

void Application::SetUpMemory() {
#ifdef __GLIBC__
  mallopt(M_MMAP_THRESHOLD, 256 << 10);  // else the threads that unpack pictures keep their largest one for good
  // What one frame, request or reply gives back stays for the next. Else the system has to provide those pages anew,
  // which in a virtual machine takes longer than drawing the frame.
  mallopt(M_TOP_PAD, 2 << 20);
  mallopt(M_TRIM_THRESHOLD, 4 << 20);
#endif
}

void Application::ReturnMemory() {
#ifdef __GLIBC__
  malloc_trim(0);
#endif
}

void Application::OpenUrl(const std::string& url) {
  if (!url.starts_with("https://") && !url.starts_with("http://")) {
    LogWarning("an address that is no web page was not opened");
    return;
  }
  // No shell between: the address may hold anything.
  std::string program = "xdg-open", address = url;
  char* arguments[] = {program.data(), address.data(), nullptr};
  pid_t process = 0;
  if (posix_spawnp(&process, program.c_str(), nullptr, nullptr, arguments, environ) != 0)
    LogWarning("there is no browser to open a page with");
}
