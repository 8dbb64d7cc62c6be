#pragma once
// The last step of every road into the game: from the server list, the notices, a new team or the guided battle to the
// home screen with its menu.

#include <functional>
#include <string>

#include "engine/Signal.h"

class HomeEntry {
 public:
  static void Open();
  static void ReadCrewAhead();  // the models of those who will stand on the deck

  // What a feature must have loaded before the player comes home. It has to call `done`, whether it worked or not.
  // Registered once: static const bool isPrepared = HomeEntry::Prepare(...);
  using Preparation = std::function<void(std::function<void()> done)>;
  static bool Prepare(Preparation preparation);

  // What a feature asks for in the background once the player is home: its badge, mostly. Registered alike.
  static bool AtArrival(std::function<void()> refresh);
  static void Arrive();  // called by the home screen

  // Home tells when it is on top again, and the events' store which of home's buttons have something behind them.
  struct Events {
    bool forNewcomers = false, races = false, sevenDays = false;
    std::function<void()> openFirstTopUp;  // none without such an event
  };
  static inline Signal<> focused;
  static inline Signal<const Events&> eventsKnown;

  static inline std::string FakeHomeScene;  // once in place of the home screen
  static inline std::string eventKey;       // the list of events to open again at home
};
