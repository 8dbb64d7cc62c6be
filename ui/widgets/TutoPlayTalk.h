#pragma once
// A voice that ends with its screen. A clip that doesn't exist is silent.
//   <TutoPlayTalk id="talkAudio" path="Sounds/NewbieIG/0" delay="0.5"/>

#include <string>

#include "engine/scene/Component.h"

class TutoPlayTalk : public Component {
 public:
  void Read(const Element& element) override;
  void Talk();  // after the delay
  void StopTalk();

  std::string talkPath;  // among the resources
  float delay = 0;

 protected:
  void OnDestroy() override { StopTalk(); }
};
