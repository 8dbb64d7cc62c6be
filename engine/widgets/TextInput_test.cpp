/*
 * Drives a field through Touch::Handle, the way real input arrives, and checks the text that comes
 * out. The fixture opens the application without drawing and gives the keys to one field; Press
 * turns a short script into events. Cases with presses step the clock by hand, since the time
 * between two of them decides what they select.
 */
#include "engine/widgets/TextInput.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/Touch.h"
#include "engine/scene/World.h"
#include "engine/text/Split.h"

namespace {

using Kind = InputEvent::Kind;

class TextInputTest : public testing::Test {
 protected:
  void SetUp() override {
    Clock::UseManual();
    Application::Open({.noDrawing = true});
    field = &World::Root().NewChild("field").Add<TextInput>();
    field->size = {400, 56};
    field->Select();
  }
  void TearDown() override { Application::Close(); }

  // Keys by name, with "^" before them for Ctrl, "+" for Shift and "*" when they are still held; what stands behind a
  // "'" is typed, and what stands behind a "~" is composed by an input method.
  static void Press(std::string_view keys) {
    for (std::string_view key : Split(keys, ' ')) {
      // The first sign decides the kind, so "^" and "+" are looked for anywhere but "'" and "~"
      // only in front.
      InputEvent event{.kind = key.starts_with('\'') ? Kind::Text : key.starts_with('~') ? Kind::Composing : Kind::Key};
      event.control = key.find('^') != key.npos;
      event.shift = key.find('+') != key.npos;
      event.isRepeat = key.starts_with('*');
      // A key of signs only, such as "~", has no other letter; the minimum then leaves an empty
      // text, which is how an input method takes its word back.
      event.text = key.substr(std::min(key.find_first_not_of("'^+~*"), key.size()));
      Touch::Handle(event);
    }
  }

  TextInput* field = nullptr;
};

TEST_F(TextInputTest, KeysEditWhereTheCaretIs) {
  const struct {
    const char *text, *keys, *then;
  } cases[] = {
      {"Hải Âu", "Left Left 'đỏ", "Hải đỏÂu"},
      {"Hải Âu", "Home Right Delete", "Hi Âu"},
      {"Hải Âu", "^Backspace", "Hải "},
      {"Hải Âu", "Home ^+Right 'Chim", "Chim Âu"},
      {"Hải Âu", "+Left +Left Left 'x End 'y", "Hải xÂuy"},
      {"Hải Âu", "^A ^C Right '!", "Hải Âu!"},
      {"Hải Âu", "+Home ^X", ""},
      {"Vie\u0302\u0323t", "Left Backspace", "Vit"},
      {"", "Backspace Delete Left Up '1\t2", "12"},
      {"", "'a\xff", "a\uFFFD"},
      {"12345678", "Home 'abcd", "ab12345678"},
      {"123456789e", "'\u0302 'x", "123456789e\u0302"},
      {"", "'một\r\ndầu\n", "một dầu"},
      {"Ra !", "Left ~t ~to ~tô ~tôi", "Ra tôi!"},
      {"Ra !", "Left ~t ~to ~tô ~tôi 'tôi ~ 'a", "Ra tôia!"},
      {"Ra !", "Left ~t ~ Backspace", "Ra!"},
      {"Hải Âu", "^+Left ~ 'x", "Hải x"},
      {"Hải Âu", "^+Left ~c ~co 'cò", "Hải cò"},
      {"12345678", "~abcd ~abcde 'abcde", "12345678ab"},
  };
  field->maxLength = 10;
  for (const auto& c : cases) {
    // Emptied first, because setting a text that is there already changes nothing and would leave
    // caret and selection from the case before.
    field->SetText("");
    field->SetText(c.text);
    Press(c.keys);
    EXPECT_EQ(field->GetText(), c.then) << c.keys;
  }
}

TEST_F(TextInputTest, TheFingerPlacesTheCaretAndSelects) {
  field->SetText("Hải Âu");
  const auto touch = [](Kind kind, float x) { Touch::Handle({.kind = kind, .point = {x, 0}}); };
  // The field reaches from -200 to 200, so -195 lies left of the text and puts the caret before
  // its first letter.
  touch(Kind::TouchDown, -195);
  touch(Kind::TouchUp, -195);
  Press("'>");
  EXPECT_EQ(field->GetText(), ">Hải Âu");
  // Longer than the time for a double press, or the next touch might select a word.
  Clock::Step(1);
  touch(Kind::TouchDown, 100);
  touch(Kind::TouchUp, -195);
  Press("'x");
  EXPECT_EQ(field->GetText(), "x");
  Clock::Step(1);
  // With Shift the press stretches the selection from the caret behind "x" to the start, so "y"
  // replaces it.
  Touch::Handle({.kind = Kind::TouchDown, .point = {-195, 0}, .shift = true});
  touch(Kind::TouchUp, -195);
  Press("'y");
  EXPECT_EQ(field->GetText(), "y");
}

TEST_F(TextInputTest, ATallFieldHasLines) {
  field->size = {150, 200};
  field->SetText("một\nhai buồm buồm buồm");
  // End stops behind the first "buồm" and Home, a line lower, before the second, which shows that
  // the text wraps at the blank between them.
  Press("^Home Down End '! Up Home '> Down Down Home '<");
  EXPECT_EQ(field->GetText(), ">một\nhai buồm! <buồm buồm");
}

TEST_F(TextInputTest, AHeldReturnSendsOnceButBreaksLineAfterLine) {
  int sent = 0;
  field->submitted.Add(nullptr, [&sent] { ++sent; });
  Press("Return");
  // Sending has taken the keys from the field.
  field->Select();  // for the next line of a chat
  Press("*Return");
  EXPECT_EQ(sent, 1);
  field->size = {150, 200};
  // The same field is now high enough for lines, so a held Return repeats like other keys.
  Press("Return *Return 'a 'b *Backspace");
  EXPECT_EQ(field->GetText(), "\n\na");
  field->Unselect();
  // Without a field these reach the rest of the application, where held keys must not count as new
  // presses.
  Press("*Return *Back");
  EXPECT_FALSE(Touch::WasReturnPressed() || Touch::WasBackPressed());
}

}  // namespace
