/*
 * Builds a scrolling column of blocks, each a title above the tiers of a contest with their gifts.
 * RewardTiers::Add creates a block and lets it lay out its rows, then uses the block's height to
 * find where the next one starts. So Add works from top to bottom, and Clear has to come before a
 * new set.
 */
#include "ui/offers/RewardTiers.h"

#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "ui/offers/GiftStrip.h"
#include "ui/rivals/Ranking.h"

REGISTER_LAYOUT(RankGiftsItem);
REGISTER_LAYOUT(ListGiftLeagueItem);
REGISTER_WIDGET(RewardTiers);

namespace {

constexpr float kRowWidth = 590, kRowHeight = 100, kTitleHeight = 58;

// Ranks 4 to 10 give "4-10" after the word; a last rank that isn't above the first gives one
// number, and a first rank below 1 gives no title.
std::string RanksOf(const GiftLeagueItem& tier) {
  if (tier.firstRank < 1) return {};
  if (tier.lastRank <= tier.firstRank) return fmt::format("{} {}", Text("ui_hang"), tier.firstRank);
  return fmt::format("{} {}-{}", Text("ui_hang"), tier.firstRank, tier.lastRank);
}

}  // namespace

void RankGiftsItem::SetData(const GiftLeagueItem& tier) {
  const bool isOfRanks = tier.firstRank >= 1;
  medal->GetObject().SetActive(isOfRanks);
  medal->Show(tier.firstRank, tier.lastRank <= tier.firstRank);
  SetTitle(RanksOf(tier));
  // SetData resets the mark, the title and the note, so SetOwn and SetTitle have to follow it.
  SetOwn(false);
  // Without ranks the gifts have the whole row.
  grid->GetObject().position.x = isOfRanks ? 126 : 0;
  grid->size.x = isOfRanks ? 310 : 560;
  grid->align = isOfRanks ? 1 : 0.5f;
  grid->Show(tier.list);
}

void RankGiftsItem::SetTitle(const std::string& title, const std::string& note) {
  titleLb->SetText(title);
  titleLb->GetObject().position.y = note.empty() ? 2 : 20;
  noteLb->SetText(note);
}

void RankGiftsItem::SetOwn(bool isOwn) { own->SetActive(isOwn); }

void ListGiftLeagueItem::SetData(const std::vector<GiftLeagueItem>& list, const std::string& title, int ownRank) {
  titleLb->SetText(title);
  ribbon->SetActive(!title.empty());
  grid->DestroyChildren();
  height = title.empty() ? 0 : kTitleHeight;
  for (const GiftLeagueItem& tier : list) {
    Object& row = Layout::Create("RankGiftsItem", *grid);
    row.name = fmt::format("item_{}", row.Index());
    // A row is placed by its middle: below a title of 58 the first lies at -108 and the second at
    // -208.
    row.position.y = -height - kRowHeight / 2;
    row.Get<RankGiftsItem>()->SetData(tier);
    // Rank 7 marks the tier 4 to 10; an own rank of 0 marks none.
    row.Get<RankGiftsItem>()->SetOwn(ownRank > 0 && ownRank >= tier.firstRank && ownRank <= tier.lastRank);
    height += kRowHeight;
  }
}

void RewardTiers::Clear() {
  Content().DestroyChildren();
  length = 0;
  SetContentLength(0);
  Reset();
}

void RewardTiers::Add(const std::string& title, const std::vector<GiftLeagueItem>& tiers, int ownRank) {
  constexpr float kGap = 8;
  if (tiers.empty()) return;
  // Blocks shrink to a narrow view but never grow. At a width of 540 the scale is about 0.92, so a
  // titled block with one row takes 158 * 0.92, about 145, and the gap of 8.
  const float scale = std::min(1.0f, size.x / kRowWidth);
  Object& block = Layout::Create("ListGiftLeagueItem", Content());
  block.name = fmt::format("block{}", block.Index());
  block.position = {size.x / 2, -length};
  block.scale = {scale, scale};
  block.Get<ListGiftLeagueItem>()->SetData(tiers, title, ownRank);
  length += block.Get<ListGiftLeagueItem>()->Height() * scale + kGap;
  SetContentLength(length);
}

void RewardTiers::Add(const std::string& title, const std::vector<GiftItem>& gifts) {
  if (!gifts.empty()) Add(title, std::vector{GiftLeagueItem{.list = gifts}});
}
