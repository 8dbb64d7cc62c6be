#pragma once
// A voice that ends with its screen. A clip that doesn't exist is silent.
//   <TutoPlayTalk id="talkAudio" path="Sounds/NewbieIG/0" delay="0.5"/>

#include <string>

#include "engine/scene/Component.h"

class TutoPlayTalk : public Component {
 public:
  void Read(const Element& element) override;
  void Talk();  // Plays the clip after `delay` seconds.
  void StopTalk();

  std::string talkPath;  // The resource path of the clip.
  float delay = 0;

 protected:
  void OnDestroy() override { StopTalk(); }
};
