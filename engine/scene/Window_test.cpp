#include "engine/scene/Window.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/text/Split.h"

namespace {

// "~" stands before what an input method composes, "'" before a text, "!" is a press, and "?" the way to another
// window; all others are keys, with "*" before them when they are still held.
void Push(std::string_view token) {
  SDL_Event event{};
  const std::string text(token.substr(1));
  if (token[0] == '~') {
    event.type = SDL_TEXTEDITING;
    text.copy(event.edit.text, sizeof event.edit.text - 1);
  } else if (token[0] == '\'') {
    event.type = SDL_TEXTINPUT;
    text.copy(event.text.text, sizeof event.text.text - 1);
  } else if (token[0] == '!') {
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = SDL_BUTTON_LEFT;
  } else if (token[0] == '?') {
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  } else {
    event.type = SDL_KEYDOWN;
    event.key.repeat = token[0] == '*';
    event.key.keysym.sym = SDL_GetKeyFromName(event.key.repeat ? text.c_str() : std::string(token).c_str());
  }
  SDL_PushEvent(&event);
}

std::string Told(const InputEvent& event) {
  using enum InputEvent::Kind;
  if (event.kind == Away) return "?";
  return event.kind == Composing ? "~" + event.text
         : event.kind == Text    ? "'" + event.text
                                 : event.text + (event.isRepeat ? "*" : "!");
}

std::string TellAndTake(Window& window, std::string_view tokens) {
  for (const std::string_view token : Split(tokens, ' ')) Push(token);
  std::string taken;
  for (const InputEvent& event : window.TakeEvents()) taken += (taken.empty() ? "" : " ") + Told(event);
  return taken;
}

// An SDL 2 that stands on SDL 3 tells texts as well, but breaks when a program pushes them.
bool TakesTexts() {
  SDL_version version;
  SDL_GetVersion(&version);
  return version.patch < 50;
}

// In the order in which SDL tells it: the end of a word comes after the key that ended it.
TEST(WindowTest, AComposedWordComesBeforeWhatEndsIt) {
  if (!TakesTexts()) GTEST_SKIP();
  const auto window = Window::Open({.width = 64, .height = 96, .offscreen = true});
  const struct {
    const char *told, *then;
  } cases[] = {
      {"~thôi Tab 'thôi ~", "~thôi 'thôi ~ Tab!"},
      {"~thôi Tab ~ 'thôi", "~thôi ~ 'thôi Tab!"},
      {"~thôi 5 '5 'thôi ~", "~thôi 'thôi ~ '5 5!"},
      {"~a 5 '5 6 '6 'a ~", "~a 'a ~ '5 '6 5! 6!"},
      {"~thôi !", "~thôi 'thôi !"},
      {"~thôi ?", "~thôi 'thôi ?"},
      {"~th Tab 'th ~ ~v ~vô", "~th 'th ~ Tab! ~v ~vô"},
      {"~t ~ Tab A 'a", "~t ~ Tab! 'a A!"},
      {"Tab 'thôi", "'thôi Tab!"},
      {"5 '5 'thôi", "'thôi '5 5!"},
      {"Tab *Tab A", "Tab! Tab* A!"},
      {"a 'a ! b 'b", "'a A! ! 'b B!"},  // letters that were typed behind a press stay there
  };
  for (const auto& c : cases) {
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    window->ShowKeyboard(true);
    EXPECT_EQ(TellAndTake(*window, c.told), c.then) << c.told;
  }
}

// In a slow frame the player is far into the next field before the game has heard of the key that led there.
TEST(WindowTest, AWordStaysOpenWhileTheKeyboardPassesToItsField) {
  if (!TakesTexts()) GTEST_SKIP();
  const auto window = Window::Open({.width = 64, .height = 96, .offscreen = true});
  SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);  // a newer SDL also tells that a window has got or lost the keys
  window->ShowKeyboard(true);
  EXPECT_EQ(TellAndTake(*window, "Tab ~t ~th"), "Tab! ~t ~th");
  window->ShowKeyboard(false);
  window->ShowKeyboard(true);
  EXPECT_EQ(TellAndTake(*window, "Tab 'th ~"), "'th ~ Tab!");
}

}  // namespace
