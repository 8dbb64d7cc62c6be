/*
 * Shows the damage table after a match and calls back when it has been on display long enough.
 * SetData picks the title, places and sizes the panel, clears the old rows and starts Reveal,
 * which adds one row after another and then the sums. The enemy fills the left columns and myTeam
 * the right ones. The table hides itself before the callback runs, so the caller needs no clean-up
 * of its own.
 */
#include "features/league/SvSFinishMatchUI.h"

#include <numeric>

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/PKMatchItem.h"
#include "combat/screens/after/DamageTable.h"
#include "core/DisplayTables.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(SvSFinishMatchUI);

namespace {

constexpr float kRowSeconds = 0.8f, kStaySeconds = 6;

// The damage comes from the record of the match, so that somebody who has joined late reads the same figures as
// everybody.
struct Side {
  // This is only a reference, so whoever makes a Side must keep the match alive for as long as it
  // is used.
  const TeamItem& team;
  // Damage is stored by the fighter's index, not by row, which is why DamageAt goes through the
  // slot to find its figure.
  std::vector<int> dealt;

  std::string NameAt(size_t row) const { return row < team.slots.size() ? team.slots[row]->info->name : "-"; }
  std::string DamageAt(size_t row) const {
    return row < team.slots.size() ? Grouped(dealt[static_cast<size_t>(team.slots[row]->index)]) : "-";
  }
  // The sum uses AddClamped in place of plain addition, which could overflow an int with large
  // damage.
  std::string Total() const { return Grouped(std::accumulate(dealt.begin(), dealt.end(), 0, AddClamped)); }
};

}  // namespace

// The height from the layout is kept once. SetData subtracts from it each time, so small tables
// shown in turn don't shrink the panel further and further.
void SvSFinishMatchUI::Bind(Binder&) { panelHeight = panel->size.y; }

void SvSFinishMatchUI::SetData(std::shared_ptr<PKMatchItem> match, std::function<void()> callback) {
  // Otherwise nothing would say why the side that dealt less and lost more heroes has won.
  const bool hasHeldOut = match->team_win == 2 && match->myTeam->NumOfLiveHero() > 0;
  titleLb->SetText(Text(hasHeldOut ? "league_held_out" : "league_damage"));
  table->MoveTo(match->team_win == 2 ? *rightSide : *leftSide);
  // Two full teams fill the panel as its layout has it; it is cut below a smaller table.
  const size_t rows = std::max(match->myTeam->slots.size(), match->enemy->slots.size());
  // With two places unused and cells 40 high, spare is 80: the panel becomes 80 shorter and moves
  // by 40, half of that, so its upper edge stays where it was. More rows than kPlaces give 0 and
  // never stretch it.
  const float spare = static_cast<float>(std::max(0, kPlaces - static_cast<int>(rows))) * grid->Get<Grid>()->cell.y;
  panel->size.y = panelHeight - spare;
  panel->GetObject().position.y = spare / 2;
  grid->DestroyChildren();
  GetObject().SetActive(true);
  Run(Reveal(std::move(match), std::move(callback)));
}

// The texts go to the labels in the order of the row's children. Children without a label are
// passed over, and labels beyond the last text keep what the layout gave them.
void SvSFinishMatchUI::AddRow(const char* layout, std::initializer_list<std::string> texts) {
  Object& row = Layout::Create(layout, *grid);
  const std::string* text = texts.begin();
  for (const auto& child : row.Children()) {
    if (auto* label = child->Get<Label>(); label && text != texts.end()) label->SetText(*text++);
  }
  grid->Get<Grid>()->Reposition();
  PopIn(row);
}

Routine SvSFinishMatchUI::Reveal(std::shared_ptr<PKMatchItem> match, std::function<void()> callback) {
  const Side left{*match->enemy, DamageTable::DamageOf(*match, false)};
  const Side right{*match->myTeam, DamageTable::DamageOf(*match, true)};
  for (size_t row = 0; row < std::max(left.team.slots.size(), right.team.slots.size()); ++row) {
    AddRow("SvSDamageRow", {left.NameAt(row), left.DamageAt(row), right.NameAt(row), right.DamageAt(row)});
    co_await Seconds(kRowSeconds);
  }
  co_await Seconds(kRowSeconds);
  AddRow("SvSTotalRow", {left.Total(), right.Total()});
  co_await Seconds(kStaySeconds);
  // The lambda holds its own copy of callback, since the coroutine's parameters are gone once it
  // has finished.
  After(0, [this, callback] {
    GetObject().SetActive(false);
    callback();
  });
}
