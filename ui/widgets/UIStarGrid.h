#pragma once
// The stars of a hero, an equipment, a beast or a gate.
//   <UIStarGrid id="stars" size="80,18" star="18" max="5" gray="star_off"/>
// Above five the row shows higher tiers; from eleven on one star with the number.

#include "engine/Ref.h"
#include "ui/widgets/StarRow.h"

class Label;

class UIStarGrid : public StarRow {
 public:
  void Read(const Element& element) override;
  void SetStar(int numOfStar);
  void SetStar(int numOfStar, int most);  // sets `maxStar` too

  int maxStar = 5;  // 5 at most
  std::string StarNormal = "star_on";
  std::string StarGray;  // The sprite of a missing star. If it is empty, missing stars aren't drawn.

 private:
  Ref<Label> numStar;
};

// The same with tiers of its own: sprites from the lowest tier to the highest.
//   <UIStarGrid2 id="stars" size="80,18" sprites="star_off,star_on,com_star_1"/>
class UIStarGrid2 : public StarRow {
 public:
  void Read(const Element& element) override;
  void SetStar(int numOfStar);

  int maxStar = 5;
  int currentStar = 0;
  std::vector<std::string> star_img;
};
