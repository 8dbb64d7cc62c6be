/*
 * Turns players into RankLines and shows these as rows, with the first three on a podium as well.
 * Ranking hands the lines to its RankingList and then fills the steps; a press on a row or a step
 * comes out of chosen as an index into the lines last shown. RankingList keeps one more row for
 * the player, pinned below the others when their line is missing or lies too far down. Both the
 * pinning and the scale of the rows are worked out in OnResize, which Show calls too.
 */
#include "ui/rivals/Ranking.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Theme.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "model/player/BaseUser.h"
#include "model/rivals/PKRankItem.h"
#include "ui/UIHeroSlot.h"
#include "ui/offers/GiftStrip.h"
#include "ui/widgets/AvatarItem.h"

REGISTER_LAYOUT(Medal);
REGISTER_LAYOUT(RankRow);
REGISTER_WIDGET(RankingList);
REGISTER_LAYOUT(PodiumStep);
REGISTER_LAYOUT(Ranking);

namespace {

constexpr float kRowWidth = 590, kRowHeight = 96, kPinnedHeight = 104;

struct Metal {
  const char *medal, *color;
};
constexpr Metal kMetals[] = {{"medal_gold", "gold"}, {"medal_silver", "metal"}, {"medal_bronze", "fire"}};

// Null for 0 and from 4 on; the callers then take the plain look.
const Metal* MetalOf(int rank) { return rank >= 1 && rank <= 3 ? &kMetals[rank - 1] : nullptr; }

std::string LevelText(int level) { return level > 0 ? fmt::format("{} {}", Text("ui_cap"), level) : ""; }

}  // namespace

RankLine RankLine::Of(const PKRankItem& player) {
  const PKHeroItem* captain = player.captainHero();
  return {.rank = player.rank,
          .uid = player.uid,
          .name = player.teamname,
          .heroId = captain ? captain->char_id : player.heroId,
          .star = captain ? captain->star : 1,
          .armorial = player.armorial,
          .vip = player.vip,
          .detail = LevelText(player.level),
          .score = Grouped(player.teamforce),
          .scoreCaption = Text("ui_luc_chien"),
          .isOwn = player.IsOwn()};
}

RankLine RankLine::Own(int rank) {
  PKRankItem player;
  player.ConvertFromBaseUser();
  RankLine line = Of(player);
  // Replaces the rank from the player's record by the one in this contest. The score goes too, as
  // Of has put the force there.
  line.rank = rank;
  line.score = line.scoreCaption = "";
  return line;
}

void RankLine::ParseData(const JsonNode& data) {
  uid = data["uid"].Int();
  name = data["team_name"].Text();
  heroId = data["captain_character"]["char_id"].Int();
  star = data["captain_character"]["star"].Count(1);
  armorial = data["armorial"].Int();
  vip = data["vip"].Count();
  detail = LevelText(data["level"].Count());
  isOwn = uid == BaseUser::OwnUid();
}

void Medal::Show(int rank, bool withNumber) {
  const Metal* metal = MetalOf(rank);
  disc->SetSprite(metal ? metal->medal : "medal_plain");
  // Without a number the star takes its place, at the same height. With one, a rank of 0 or less
  // reads "-".
  number->SetText(!withNumber ? "" : rank > 0 ? std::to_string(rank) : "-");
  number->GetObject().position.y = metal ? -6 : 1;
  star->SetActive(!withNumber);
  star->position.y = number->GetObject().position.y;
}

void RankRow::Bind(Binder& b) {
  const auto press = [this] {
    if (const auto call = action) call();
  };
  avatar->callback = press;
  b.Handle("Choose", [press](Widget&) { press(); });
}

void RankRow::Show(const RankLine& line, std::function<void()> pressed) {
  constexpr float kPortraitWidth = 80;
  const Metal* metal = MetalOf(line.rank);
  const std::string unranked = line.unranked.empty() ? Text("msg_chua_xep_hang") : line.unranked;
  // A reference to one of two strings that both outlive this call. An unranked line shows its
  // sentence here and loses its detail.
  const std::string& detail = line.rank > 0 ? line.detail : unranked;
  action = std::move(pressed);
  ground->SetSprite(line.isOwn ? "row_selected" : "row");
  shine->color = Theme::GetColor(metal ? metal->color : "clear");
  medal->Show(line.rank);
  avatar->GetObject().SetActive(line.heroId > 0);
  if (line.heroId > 0) avatar->SetData({line.heroId, line.armorial, line.vip});
  // Without a portrait the words move 80 to the left, into its place.
  words->position.x = line.heroId > 0 ? 0 : -kPortraitWidth;
  nameLabel->SetText(line.name);
  nameLabel->GetObject().position.y = detail.empty() ? 2 : 16;
  detailLabel->SetText(detail);
  scoreLabel->SetText(line.gifts.empty() ? line.score : "");
  scoreLabel->GetObject().position.y = line.scoreCaption.empty() ? 2 : 14;
  captionLabel->SetText(line.gifts.empty() ? line.scoreCaption : "");
  gifts->Show(line.gifts);
}

void RankingList::Read(const Element& element) {
  rows = &GetObject().NewChild("rows").Add<RecycleList>();
  rows->row = "RankRow";
  rows->itemSize = kRowHeight;
  rows->emptyText = element.Text("emptyText", "ranking_empty");
  // Made here together with the list, because OnResize uses both without asking whether they
  // exist.
  ownRow = Layout::Create("PinnedRankRow", GetObject(), false).GetBelow<RankRow>();
}

void RankingList::OnResize() {
  Object& pinned = *ownRow->GetObject().Parent();
  const float scale = std::min(1.0f, size.x / kRowWidth);
  constexpr float kRounding = 1;  // a list that was made as high as its rows may come out a little lower
  // The player's line counts as seen if its lower edge fits without scrolling. At 540 by 600 the
  // scale is 0.915: index 5 ends at 527 and needs no pinned row, index 6 ends at 615 and gets one.
  const bool isSeen = ownIndex >= 0 && static_cast<float>(ownIndex + 1) * kRowHeight * scale <= size.y + kRounding;
  pinned.SetActive(hasOwn && !isSeen);
  const float below = pinned.IsActive() ? kPinnedHeight * scale : 0;
  rows->GetObject().scale = pinned.scale = {scale, scale};
  // The list loses the pinned row's height and moves up by half of it, so its upper edge stays
  // where it was.
  rows->GetObject().position.y = below / 2;
  // Divided by the scale because the object is scaled down again: 540 wide becomes 590 units, the
  // full width of a row.
  rows->size = Vec2{size.x, size.y - below} * (1 / scale);
  rows->OnResize();
  pinned.position.y = Place().bottom + kRowHeight * scale / 2;
}

void RankingList::Show(const std::vector<RankLine>& lines, const std::optional<RankLine>& own) {
  const auto listed = std::ranges::find(lines, true, &RankLine::isOwn);
  ownIndex = listed == lines.end() ? -1 : static_cast<int>(listed - lines.begin());
  hasOwn = own || ownIndex >= 0;
  // A given `own` wins over the listed line in the pinned row, but ownIndex still comes from the
  // list.
  if (hasOwn) ownRow->Show(own ? *own : *listed);
  rows->GetObject().SetActive(true);
  // Reads hasOwn and ownIndex, so it has to come after them.
  OnResize();
  // The lines are copied into the function, which the list may call for a row long after the
  // caller's vector is gone.
  rows->Fill(static_cast<int>(lines.size()), [this, lines](Object& row, int number) {
    const auto index = static_cast<size_t>(number);
    row.Get<RankRow>()->Show(lines[index], [this, index, isOwn = lines[index].isOwn] {
      if (!isOwn) chosen(index);
    });
  });
  rows->Reset();
}

float RankingList::WholeLength() const {
  // A listed player needs no pinned row at this length, since all lines are then in sight.
  const float pinned = hasOwn && ownIndex < 0 ? kPinnedHeight : 0;
  return (rows->ContentLength() + pinned) * std::min(1.0f, size.x / kRowWidth);
}

void RankingList::Clear() {
  // Show switches the rows on, so they are hidden after it; the other way round the sentence of an
  // empty list would appear.
  Show({});
  rows->GetObject().SetActive(false);
}

void PodiumStep::Bind(Binder& b) {
  b.Handle("Choose", [this](Widget&) { pressed(); });
}

void PodiumStep::Show(const RankLine* line) {
  holder->SetActive(line != nullptr);
  nameLabel->SetText(line ? line->name : "");
  if (line && line->heroId > 0) figure->ShowHero(line->heroId, line->star);
  else figure->ClearSlot();
}

void Ranking::Bind(Binder&) {
  list->chosen.Add(this, [this](size_t index) { chosen(index); });
}

void Ranking::Show(const std::vector<RankLine>& lines, const std::optional<RankLine>& own) {
  // An empty list counts as a first page and so empties the podium.
  const bool isFirstPage = lines.empty() || lines.front().rank <= 1;
  list->Show(lines, own);
  for (size_t i = 0; i < steps.size(); ++i) {
    // Cleared even when the podium stays as it is: its indices belong to the former lines and
    // would choose somebody else on this page.
    steps[i]->pressed.Clear();
    if (!isFirstPage) continue;
    // The steps go by the order of the lines, not by their ranks. A step without a line is
    // emptied.
    const RankLine* line = i < lines.size() ? &lines[i] : nullptr;
    steps[i]->Show(line);
    if (line && !line->isOwn) steps[i]->pressed.Add(this, [this, i] { chosen(i); });
  }
}

void Ranking::Clear() {
  Show({});
  // Show has just switched the rows on again, so the list is cleared last.
  list->Clear();
}
