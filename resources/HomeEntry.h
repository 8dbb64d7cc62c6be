#pragma once
// The last step of every road into the game: from the server list, the notices, a new team or the guided battle to the
// home screen with its menu.

#include <functional>
#include <string>

#include "engine/Signal.h"

class HomeEntry {
 public:
  static void Open();
  // Tells whether the player has ever reached the home screen. Before that, the guided battle is still to be fought.
  static bool HasBeenHome();
  // Begins to load the models of the battle team, which the home screen shows.
  static void ReadCrewAhead();

  // A feature registers what it asks for in the background once the player is home, which is mostly its badge:
  //   const bool isReadAtHome = HomeEntry::AtArrival(...);
  static bool AtArrival(std::function<void()> refresh);
  static void Arrive();  // called by the home screen

  // Home raises `focused` when it is on top again, for the stores that show something there. That of the events raises
  // `eventsKnown` to say which of home's event buttons are to be shown.
  struct Events {
    bool forNewcomers = false, races = false, sevenDays = false;
    std::function<void()> openFirstTopUp;  // none without such an event
  };
  static inline Signal<> focused;
  static inline Signal<const Events&> eventsKnown;

  // A screen that opens once in place of the home screen: the option --scene sets it.
  static inline std::string FakeHomeScene;
  // The key of the event at which the list of events opens again when the player is back at home.
  static inline std::string eventKey;
};
