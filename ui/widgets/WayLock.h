#pragma once
// A lock on a button that leads to a closed feature, with the level that opens it: <WayLock way="PKScene" at="20,-18"/>
// It dims the button that it lies on, and goes when the player has grown. A click handler that several buttons share
// can ask it where each leads.

#include <string>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;

class WayLock : public Component {
 public:
  void Read(const Element& element) override;
  void SetWay(std::string sceneName);  // An empty name is never locked.
  void OpenWay() const;                // Or says at which level the feature opens.

 protected:
  void OnStart() override;

 private:
  void Refresh();

  std::string way;
  Bound<Object> lock{"lock"};
  Bound<Label> levelLb{"levelLb"};
};
