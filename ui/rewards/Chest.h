#pragma once
// A chest of any size.   <Chest id="chest" kind="gold" size="160,140" click="Claim"/>      gold, silver or bronze

#include <functional>
#include <string>

#include "engine/widgets/Widget.h"

class Chest : public Widget {
 public:
  enum class State { Closed, Ready, Full, Empty };  // a ready one hops and shines; a full one stands open

  static State StateOf(bool isTaken, bool isReady) {
    return isTaken ? State::Empty : isReady ? State::Ready : State::Closed;
  }

  void Read(const Element& element) override;
  void Set(State newState);
  State GetState() const { return state; }
  // Rattles, bursts open and stays full. `opened` comes with the burst, at once after a press anywhere.
  void Open(std::function<void()> opened = {});

  std::string kind = "gold";

  void Draw(Painter& painter) override;

 protected:
  void OnCreate() override;

 private:
  void BurstOpen();

  State state = State::Closed;
  double since = 0;  // real time of the last change
  std::function<void()> whenOpen;
};
