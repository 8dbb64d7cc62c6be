#pragma once
// The gull that brings the post: it hovers with a letter in its beak.

#include "engine/scene/Component.h"

class PostGull : public Component {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnStart() override;

 private:
  Ref<Object> bird, nearWing, farWing, letter;
};
