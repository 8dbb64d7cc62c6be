#pragma once
// What the eight booths have in common: a keeper who talks, a picture that follows the store, and shows.
//
// A show replays what the server has decided and the store holds already. While it runs the page takes no press but
// the one that hurries it, and does not follow the store. However it ends, Refresh puts everything at rest.

#include <functional>
#include <string>

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "features/activities/hub/BaseKyNgo.h"

class BlockNotify;
class Label;
class UIHeroSlot;

class HubPage : public Component {
 public:
  void Update();  // Draws the state of the store, unless a show runs.
  void Hurry();
  virtual void OnShowItemOnScreen() {}  // Called when the page has been turned to and stands still.

  Signal<bool> performing;       // Sent with true when a show begins, and with false when it ends.
  Signal<bool> controlsEnabled;  // Sent with false by a show during which the player has to stay on this page.

 protected:
  static BaseKyNgo& Hub() { return BaseKyNgo::Instance(); }

  virtual void Refresh() = 0;
  virtual std::string WhyLocked() const { return {}; }

  void Play(Routine show);
  // For shows: `step` gets the part that has passed, in each frame, and 1 at the end.
  Routine Glide(float seconds, std::function<void(float)> step = {});
  // For the answer to a request: nothing happens when the player has left the page.
  template <class Action>
  auto IfShown(Action action) {
    return [page = Ref<HubPage>(this), action](const auto&... values) {
      if (page && page->IsActive()) action(values...);
    };
  }

  void Say(const std::string& words);
  void Cheer();

  void OnCreate() override;
  void OnEnable() override { Update(); }
  void OnDisable() override { EndShow(); }

 private:
  Routine Perform(Routine show);
  void EndShow();

  Bound<Object> container{"container"};
  Ref<Object> shield;
  Bound<BlockNotify> blockNotification{"blockNotification", kIfThere};
  Bound<UIHeroSlot> keeper{"keeper"};
  Bound<Label> talk{"talk"};
  double showBegan = 0;
  float pace = 1;
};

// From 0 up to 1 and back to 0, as `part` goes from 0 to 1: the height of a hop.
inline float Arc(float part) { return 4 * part * (1 - part); }
