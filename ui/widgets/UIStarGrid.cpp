/*
 * Decides which star sprites a StarRow draws for a count, and passes them to Show as two runs of a
 * number and a sprite. UIStarGrid draws lit and missing stars for low counts, two neighbouring
 * tiers for middle ones, and one star with a label above ten. UIStarGrid2 uses tiers for every
 * count, with sprites from its layout.
 */
#include "ui/widgets/UIStarGrid.h"

#include "engine/Log.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Theme.h"
#include "engine/widgets/Label.h"
#include "ui/DHelper.h"

namespace {

constexpr int kMost = 5, kLastOfRow = 10;
const std::vector<std::string> tiers = {"com_star_0", "com_star_1", "com_star_2"};

// More stars than fit in a row fill it again with those of the next tier. Returns the sprite of the stars that have
// reached the higher tier, and that of the others.
std::pair<const std::string&, const std::string&> TiersOf(int count, int perRow,
                                                          const std::vector<std::string>& names) {
  // Needs at least one name, a positive `perRow` and a count that isn't negative. The pair refers
  // to strings inside `names`, which must outlive it.
  const auto last = names.size() - 1;
  const auto tier = static_cast<size_t>(count / perRow);
  return tier + 1 > last ? std::pair<const std::string&, const std::string&>{names[last], names[last]}
                         : std::pair<const std::string&, const std::string&>{names[tier + 1], names[tier]};
}

}  // namespace

REGISTER_WIDGET(UIStarGrid);
REGISTER_WIDGET(UIStarGrid2);

void UIStarGrid::Read(const Element& element) {
  starSize = element.Number("star");
  maxStar = static_cast<int>(element.Number("max", 5));
  StarNormal = element.Text("normal", StarNormal);
  StarGray = element.Text("gray");
}

void UIStarGrid2::Read(const Element& element) {
  starSize = element.Number("star");
  maxStar = static_cast<int>(element.Number("max", 5));
  std::string names = element.Text("sprites");
  // The piece before the comma is stored and then erased along with the comma; the last piece has
  // no comma, so erasing up to npos empties the string and ends the loop.
  for (size_t end; !names.empty(); names.erase(0, end == names.npos ? end : end + 1)) {
    end = names.find(',');
    star_img.push_back(names.substr(0, end));
  }
}

void UIStarGrid::SetStar(int numOfStar, int most) {
  maxStar = most;
  SetStar(numOfStar);
}

void UIStarGrid::SetStar(int numOfStar) {
  const bool isNumber = numOfStar > kLastOfRow;
  if (isNumber && !numStar) {
    Object& object = GetObject().NewChild("numStar");
    numStar = &object.Add<Label>();
    numStar->SetStyle(Theme::GetText("count"));
  }
  if (numStar) numStar->GetObject().SetActive(isNumber);
  shift = 0;
  if (isNumber) {
    Show(1, tiers.back(), 0, {});
    const float star = starSize > 0 ? starSize : 26, width = std::max(size.x - star, 40.0f);
    numStar->size = {width, std::max(size.y, 22.0f)};
    numStar->align = TextAlign::Left;
    numStar->SetText(CountText(numOfStar));
    const float number = std::min(width, numStar->PrintedSize().x);
    // Star and number are centred as a pair: with a width of 80, a star of 18 and a number 20
    // wide, the shift is -10 and the label stands at 30.
    shift = -number / 2;
    numStar->GetObject().position.x = (width - number + star) / 2;
    return;
  }

  maxStar = std::min(maxStar, kMost);
  const int places = std::max(maxStar, 0);
  if (numOfStar > kMost && places > 0) {
    // With 7 stars on 5 places the tier is 1, so 2 stars are com_star_2 and 3 are com_star_1. With
    // 10 all 5 are com_star_2.
    const auto [upper, lower] = TiersOf(numOfStar, places, tiers);
    return Show(numOfStar % places, upper, places - numOfStar % places, lower);
  }
  const int lit = std::clamp(numOfStar, 0, places);
  Show(lit, StarNormal, StarGray.empty() ? 0 : places - lit, StarGray);
}

void UIStarGrid2::SetStar(int numOfStar) {
  if (star_img.size() < 2) {
    LogWarning("star_img it nhat phai co 2 phan tu");
    return;
  }
  // The row length is a divisor below, so it can't be zero.
  if (maxStar < 1) maxStar = kMost;
  currentStar = std::max(numOfStar, 0);
  const auto [upper, lower] = TiersOf(currentStar, maxStar, star_img);
  Show(currentStar % maxStar, upper, maxStar - currentStar % maxStar, lower);
}
