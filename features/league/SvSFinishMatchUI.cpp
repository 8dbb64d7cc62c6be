#include "features/league/SvSFinishMatchUI.h"

#include "combat/rules/fighters/SlotItem.h"
#include "combat/rules/records/PKMatchItem.h"
#include "core/DisplayTables.h"
#include "engine/Numbers.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(SvSFinishMatchUI);

namespace {

constexpr float kRowSeconds = 0.8f, kStaySeconds = 6;

std::string NameAt(const TeamItem& team, size_t row) {
  return row < team.slots.size() ? team.slots[row]->info->name : "-";
}

std::string DamageAt(const TeamItem& team, size_t row) {
  return row < team.slots.size() ? Grouped(team.slots[row]->totalDamage) : "-";
}

std::string Total(const TeamItem& team) {
  int sum = 0;
  for (const auto& fighter : team.slots) sum = AddClamped(sum, fighter->totalDamage);
  return Grouped(sum);
}

}  // namespace

void SvSFinishMatchUI::Bind(Binder& b) { b("grid", grid); }

void SvSFinishMatchUI::SetData(std::shared_ptr<PKMatchItem> match, std::function<void()> callback) {
  grid->DestroyChildren();
  GetObject().SetActive(true);
  Run(Reveal(std::move(match), std::move(callback)));
}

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
  const TeamItem &left = *match->enemy, &right = *match->myTeam;
  for (size_t row = 0; row < std::max(left.slots.size(), right.slots.size()); ++row) {
    AddRow("SvSDamageRow", {NameAt(left, row), DamageAt(left, row), DamageAt(right, row), NameAt(right, row)});
    co_await Seconds(kRowSeconds);
  }
  co_await Seconds(kRowSeconds);
  AddRow("SvSTotalRow", {Total(left), Total(right)});
  co_await Seconds(kStaySeconds);
  After(0, [this, callback] {
    GetObject().SetActive(false);
    callback();
  });
}
