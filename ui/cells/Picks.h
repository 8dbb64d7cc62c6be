#pragma once
// What the player has picked from a list, in the order of picking. Marks and numbers lie on the things, where other
// lists would show them too: a screen clears its picks when it goes out of sight. The list's Refresh draws them.
//   Picks<BaseCharacter, &BaseCharacter::heroNumber> food;

#include <algorithm>
#include <memory>
#include <vector>

template <class T, int T::*number>
class Picks {
 public:
  using Thing = std::shared_ptr<T>;

  const std::vector<Thing>& All() const { return picked; }
  bool IsEmpty() const { return picked.empty(); }
  bool Has(const Thing& thing) const { return std::ranges::find(picked, thing) != picked.end(); }

  void Toggle(const Thing& thing) {
    if (Has(thing)) return DropIf([&](const Thing& one) { return one == thing; });
    picked.push_back(thing);
    Mark(*thing, static_cast<int>(picked.size()));
  }
  void KeepOnly(const auto& listed) {
    DropIf([&](const Thing& one) { return std::ranges::find(listed, one) == listed.end(); });
  }
  void Clear() {
    DropIf([](const Thing&) { return true; });
  }

 private:
  static void Mark(T& thing, int place) {  // from 1
    thing.*number = place;
    thing.isSelected = place > 0;
  }
  void DropIf(const auto& goes) {
    for (const Thing& one : picked) Mark(*one, 0);
    std::erase_if(picked, goes);
    for (int place = 0; const Thing& one : picked) Mark(*one, ++place);
  }

  std::vector<Thing> picked;
};
