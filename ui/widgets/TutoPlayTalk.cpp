/*
 * Plays one voice clip, at once or after a delay, until StopTalk or destruction silences it.
 */
#include "ui/widgets/TutoPlayTalk.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/sound/Audio.h"

REGISTER_WIDGET(TutoPlayTalk);

void TutoPlayTalk::Read(const Element& element) {
  talkPath = element.Text("path");
  delay = element.Number("delay");
}

void TutoPlayTalk::Talk() {
  const auto play = [this] {
    if (!talkPath.empty() && Audio::Exists(talkPath)) Audio::Play(talkPath, this);
  };
  delay > 0 ? After(delay, play) : play();
}

void TutoPlayTalk::StopTalk() {
  // Drops a delayed play that hasn't started yet.
  CancelAll();
  Audio::StopSoundsOf(this);
}
