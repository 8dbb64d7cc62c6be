#pragma once

#include <functional>
#include <string>

// Asks the player a question. After a yes, `accepted` runs when the popup has closed. To set a title or the buttons'
// texts, or to hear of a no, open the popup with a ConfirmPopupSceneData. `height` is where it stands, in units above
// the middle of the window: a finger that taps on after its yes lies on what was behind it.
void Confirm(std::string question, std::function<void()> accepted, float height = 0);

class Referable;

struct Price {
  int free = 0;  // how many the player may have without paying
  int gold = 0;
  bool operator==(const Price&) const = default;
};

// Asks whether the player pays the present price. A new day or a new list may bring another one while the question
// stands. Then a yes buys nothing, and `changed` runs, which tells the player or asks anew. Without `changed`, a notice
// says that the price is another one now. Everything ends with the owner.
void ConfirmPrice(const Referable* owner, std::string question, std::function<Price()> price, std::function<void()> buy,
                  std::function<void()> changed = {}, float height = 0);
