/*
 * Writes out a hero's class, talent, skill, stats and bonds, for owned heroes and templates alike.
 * The stats come from one table: ShowStats makes a line of each row, and a callback supplies the
 * green number beside the value. For the two popups, HidePopup restores the folded state, and
 * Toggle starts from that state before it opens one.
 */
#include "features/heroes/detail/HeroSheet.h"

#include "core/DisplayTables.h"
#include "core/NumberText.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "features/heroes/bonds/RelationshipItem.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/Bonds.h"
#include "model/heroes/CharacterUtil.h"
#include "model/heroes/Growth.h"
#include "ui/effects/Motion.h"
#include "ui/growth/SkillIcon.h"

REGISTER_LAYOUT(HeroSheet);

namespace {

using Stats = CharacterAttribute;

// Each row sets either `whole` or `rate`, because Of reads `rate` whenever `whole` is null.
// `growth` stays null for a stat that doesn't grow with the level.
struct Stat {
  std::string_view name, key;
  int Stats::*whole = nullptr;
  float Stats::*rate = nullptr;
  float Stats::*growth = nullptr;
  double Of(const Stats& stats) const { return whole ? static_cast<double>(stats.*whole) : stats.*rate; }
};
constexpr Stat kStats[] = {
    {"HP", "hp", &Stats::hp, nullptr, &Stats::coreHP},
    {"Attack", "attack", &Stats::attack, nullptr, &Stats::coreAttack},
    {"Defense", "defense", &Stats::defense, nullptr, &Stats::coreDefense},
    {"HPReg", "hp_regeneration", &Stats::hpRegeneration, nullptr, &Stats::coreHPRegeneration},
    {"AttackSpeed", "attack_speed", &Stats::attackSpeed},
    {"Haunting", "haunting", &Stats::haunting},
    {"ArmorPenetration", "armor_penetration", &Stats::armorPenetration},
    {"Armor", "armor", nullptr, &Stats::armor},
    {"Crit", "crit", nullptr, &Stats::crit},
    {"CritDamage", "crit_damage", nullptr, &Stats::critDamage},
    {"Enduring", "enduring", nullptr, &Stats::enduring},
    {"Dodges", "dodges", nullptr, &Stats::dodges},
    {"Accuracy", "accuracy", nullptr, &Stats::accuracy},
};
// Takes the rows from HP to Haunting, so the order of kStats decides what the summary shows.
constexpr auto kSummaryStats = std::span(kStats).first<6>();
constexpr double kGrowthOfTemplate = 0.05;  // for each level

// A line for each stat, named like "Att_HP"; `more` stands in green beside its value, in brackets when
// the value includes it.
void ShowStats(Object& grid, std::string_view prefix, std::span<const Stat> shown, const Stats& stats,
               const std::function<double(const Stat&)>& more, bool isIncluded = false) {
  for (const Stat& stat : shown) {
    const std::string name = fmt::format("{}_{}", prefix, stat.name);
    // A line made once is found by its name on the next call and filled again, so repeated updates
    // don't lengthen the grid.
    Object* line = grid.Child(name);
    if (!line) line = &Layout::Create("HeroStatLine", grid);
    line->name = name;
    const auto set = [&](const char* label, const std::string& text) {
      line->Child(label)->Get<Label>()->SetText(text);
    };
    set("name", GetNamePromoteType(stat.key));
    set("value", NumberText(stat.Of(stats)) + std::string(GetAttributeUnitByName(stat.key)));
    // An amount of 30 reads "+30", or "(30)" if the value already includes it. Zero and less leave
    // the label blank.
    const std::string amount = NumberText(more(stat));
    set("more", more(stat) <= 0 ? "" : isIncluded ? "(" + amount + ")" : "+" + amount);
  }
}

}  // namespace

void HeroSheet::Bind(Binder& b) {
  b.Click("ScrollToBonds", &HeroSheet::ScrollToBonds);
  b.Handle("openDetailPopup", [this](Widget&) { Toggle(*detailPopup); });
  b.Handle("openClassTypePopup", [this](Widget&) { Toggle(*classTypePopup); });
}

void HeroSheet::SetData(const std::shared_ptr<BaseCharacter>& hero) {
  for (Image* icon : {classTypeIcon.Get(), classPopupIcon.Get()}) icon->SetSprite(hero->classTypeIcon());
  for (Label* title : {classTypeTitle.Get(), classPopupTitle.Get()})
    title->SetText(Text("crew_class", hero->classTypeTitle()));
  // A class outside the range takes the nearest text: 0 reads "crew_class_1" and 7 reads
  // "crew_class_5".
  classPopupText->SetText(Text(fmt::format("crew_class_{}", std::clamp(hero->classType, 1, 5))));
  intelligentLb->SetText(fmt::format("{} {}", Text("ui_tu_chat"), hero->intelligent));
  skillIcon->Show(hero->skillType);
  skillNameLb->SetText(hero->skillName);
  skillTypeLb->SetText(hero->skillTypeTitle());
  skillDescLb->SetText(hero->skillDesc());

  const bool isOwned = hero->uCharID > 0;
  // `stats` is a reference, but `own` is a copy. For a template both hold the same numbers.
  const Stats &stats = hero->attribute, own = isOwned ? OwnStats(*hero) : stats;
  const auto growth = [&](const Stat& stat) -> double {
    if (!stat.growth) return 0;
    // An owned hero has its own growth values. For a template growth is a share of the stat, so an
    // attack of 200 gives 10 for each level.
    return isOwned ? stats.*stat.growth : stat.Of(stats) * kGrowthOfTemplate;
  };
  // With 520 in all and 500 of the hero's own, the team gives 20, which the summary shows as
  // "(20)".
  const auto fromTeam = [&](const Stat& stat) { return stat.Of(stats) - stat.Of(own); };
  ShowStats(
      *mainStats, "Att", kSummaryStats, stats,
      [&](const Stat& stat) { return isOwned ? fromTeam(stat) : growth(stat); }, isOwned);
  ShowStats(*allStats, "Detail", kStats, stats, growth);
  statsNoteLb->SetText(Text(isOwned ? "crew_green_from_team" : "crew_green_growth"));
  UpdateRelationship(hero);
}

// Rows of the hero shown before must go first. The loop looks for the same name until none is
// left, so it relies on Destroy taking a row out of the table at once.
void HeroSheet::UpdateRelationship(const std::shared_ptr<BaseCharacter>& hero) {
  while (Object* row = characterTable->Child("RelationshipItem")) row->Destroy();
  RelationshipItem::AddRows(*characterTable, hero);
  const auto active =
      std::ranges::count_if(hero->relationship, [&](const auto& bond) { return IsComplete(*hero, bond); });
  bondsLb->SetText(hero->relationship.empty() ? Text("crew_no_bonds")
                                              : Text("crew_bonds_active", static_cast<int>(active),
                                                     static_cast<int>(hero->relationship.size())));
}

void HeroSheet::ScrollToBonds() {
  const Object& heading = *bondsLb->GetObject().Parent();
  // Positions count from the centre of the table, with y upward. In a table 1000 high, a heading
  // 40 high at y 100 has its top edge 500 - 100 - 20 = 380 below the top. The clamp stops at the
  // end of the column if the heading can't get that far up.
  const float fromTop =
      characterTable->Get<Widget>()->size.y / 2 - heading.position.y - heading.Get<Widget>()->size.y / 2;
  scrollView->ScrollTo(std::clamp(fromTop, 0.0f, scrollView->Range()));
}

void HeroSheet::ScrollToStart() { scrollView->Reset(); }

void HeroSheet::HidePopup() {
  detailPopup->SetActive(false);
  classTypePopup->SetActive(false);
  summary->SetActive(true);
}

void HeroSheet::Toggle(Object& popup) {
  // Must be read before HidePopup, which closes both popups. A second press on the same button
  // therefore only folds its popup.
  const bool opens = !popup.IsActive();
  HidePopup();
  if (!opens) return;
  popup.SetActive(true);
  // Only the full list of stats replaces the summary. The description of the class leaves it in
  // view.
  summary->SetActive(!detailPopup->IsActive());
  ScrollToStart();
  PopIn(popup);
}
