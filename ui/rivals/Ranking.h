#pragma once
// Who stands where in a contest.
//   <Ranking id="ranking"/>                      the whole content of a titled screen: a podium and the list
//   <RankingList id="ranking" size="540,600"/>   the list alone, on parchment; the rows fit themselves to its width
//   ranking->Show(lines, RankLine::Own(myRank));

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Bound.h"
#include "engine/widgets/Widget.h"
#include "model/items/GiftItem.h"

class AvatarItem;
class GiftStrip;
class Image;
class Label;
class RecycleList;
class UIHeroSlot;
struct PKRankItem;

struct RankLine {
  int rank = 0;  // from 1; 0 is not ranked
  int uid = 0;
  std::string name;
  int heroId = 0;  // the captain; without one the row has no portrait
  int star = 1, armorial = 0, vip = 0;
  std::string detail;               // below the name: "Cấp 32"
  std::string unranked;             // there for a rank of 0, in place of "Chưa xếp hạng"
  std::string score, scoreCaption;  // at the right: "12.500" above "Sát thương"
  std::vector<GiftItem> gifts;      // in the place of a score
  bool isOwn = false;

  // The player, with level and captain. Set the score and what else the other lines have.
  static RankLine Own(int rank);
  static RankLine Of(const PKRankItem& player);  // with its level, and its force as the score
  // Reads "uid", "team_name", "level", "vip", "armorial" and "captain_character". Rank and score are the caller's.
  void ParseData(const JsonNode& data);
};

// Gold, silver, bronze or a plain disc, 60 by 62.   <Medal id="medal"/>
class Medal : public Component {
 public:
  void Show(int rank, bool withNumber = true);

 private:
  Bound<Image> disc{"disc"};
  Bound<Label> number{"rankLabel"};
  Bound<Object> star{"star"};
};

// One line, 584 by 92.
class RankRow : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const RankLine& line, std::function<void()> pressed = {});

 private:
  std::function<void()> action;
  Bound<Image> ground{"ground"}, shine{"shine"};
  Bound<Medal> medal{"medal"};
  Bound<AvatarItem> avatar{"avatar"};
  Bound<Label> nameLabel{"nameLabel"}, detailLabel{"detailLabel"}, scoreLabel{"scoreLabel"};
  Bound<Label> captionLabel{"captionLabel"};
  Bound<GiftStrip> gifts{"gifts"};
  Bound<Object> words{"words"};
};

// The rows are "rows/0", "rows/1", ...; the player's own is pinned below them as "ownRow", unless it is among those
// that show at first.
class RankingList : public Widget {
 public:
  void Read(const Element& element) override;
  // Without `own`, the player's row is the line with `isOwn`, if there is one.
  void Show(const std::vector<RankLine>& lines, const std::optional<RankLine>& own = {});
  void Clear();               // while the lines are on their way: nothing, not even the sentence of an empty list
  float WholeLength() const;  // which it takes to show all lines at once
  void OnResize() override;

  Signal<size_t> chosen;  // the index of a pressed line; never the player's own

 private:
  bool hasOwn = false;
  int ownIndex = -1;  // in the list; -1 for none
  Ref<RecycleList> rows;
  Ref<RankRow> ownRow;
};

// One of the first three, on a step.
class PodiumStep : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const RankLine* line);

  Signal<> pressed;

 private:
  Bound<UIHeroSlot> figure{"figure"};
  Bound<Label> nameLabel{"holderName"};
  Bound<Object> holder{"holder"};
};

class Ranking : public Component {
 public:
  void Bind(Binder& b) override;
  // A page that doesn't hold the first ranks leaves the podium as it is.
  void Show(const std::vector<RankLine>& lines, const std::optional<RankLine>& own = {});
  void Clear();

  Signal<size_t> chosen;  // a line, or its captain on the podium; never the player's own

 private:
  Bound<RankingList> list{"list"};
  BoundRow<PodiumStep, 3> steps{"first", "second", "third"};
};
