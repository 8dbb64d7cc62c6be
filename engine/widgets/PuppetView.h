#pragma once
// A puppet in the scene: it stands on its object and moves by game time.

#include <memory>
#include <string_view>

#include "engine/drawing/Puppet.h"
#include "engine/widgets/Widget.h"

class PuppetView : public Widget {
 public:
  PuppetView() { pivot = {0.5f, 0}; }

  // Shows another model, or none. This makes a new puppet, so listeners of the old one have to be added again.
  void Show(std::shared_ptr<const PuppetModel> model, std::string_view animation = "Stand", bool loop = true);
  Puppet* GetPuppet() const { return puppet.get(); }  // none without a model
  float speed = 1;

  void Draw(Painter& painter) override;

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  std::unique_ptr<Puppet> puppet;
};
