/*
 * Turns records into heroes and keeps their stats and force in step with what the player does to
 * them. ParseDataResource fills a template; ParseData and ParseDataAS copy that template into a
 * hero first and then lay the record's own values over it. Later changes either count the stats
 * anew from the template or add a difference to them. UpdateForce has to follow such a change,
 * since it derives the force from the stats and passes the difference on to the team's total in
 * BaseUser.
 */
#include "model/heroes/BaseCharacter.h"

#include "core/DisplayTables.h"
#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "model/heroes/Bonds.h"
#include "model/heroes/CharacterUtil.h"
#include "model/items/AccessoryItem.h"
#include "model/player/ASItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataFault.h"
#include "model/tables/DataManager.h"

namespace {

// Far above what the rules allow. These limits keep loops over stars and levels short when a record is damaged.
constexpr int highestStar = 100;
constexpr int highestLevel = 10'000;

// Every hero of a player deals at least this share of its damage.
constexpr float leastDamage = 0.6f;

// Turns percentages into shares, one for each hit: 30 and 70 become 0.3 and 0.7. An empty list
// means a single hit with the whole damage, so the result has at least one entry.
SharedList<float> Shares(const JsonNode& percents) {
  std::vector<float> shares;
  for (const JsonNode& percent : percents.Items()) shares.push_back(percent.Float() / 100);
  if (shares.empty()) shares = {1};
  return shares;
}

}  // namespace

void BaseCharacter::ParseDataResource(const JsonNode& node) {
  charID = node["char_id"].Int();
  name = node["name"].Text();
  gender = node["gender"].Int();
  skillType = node["skill_type"].Int();
  skillName = node["skill_name"].Text();
  std::vector<SkillDesc> descriptions;
  for (const auto& [fromStar, text] : node["skill_desc"].Members()) {
    descriptions.push_back({fromStar.Int(), text.Text()});
  }
  skill_desc = std::move(descriptions);

  classType = CheckedIndex(node["class_type"].Int(), 1, 5, "class_type");
  nature = CheckedIndex(node["nature"].Int(), 1, 5, "nature");
  color = CheckedIndex(node["color"].Int(), 0, 6, "color");
  intelligent = node["intelligent"].Int();
  addExp = node["add_exp"].Int();
  maxStar = CheckedIndex(node["max_star"].Int(), 0, highestStar, "max_star");

  std::vector<int> stars;
  for (const JsonNode& place : node["color_ext"]["accessories_star_active"].Items()) {
    stars.push_back(place["star"].Count());
  }
  // Sorted, so that the first place is the one that opens at the lowest star, whatever order the
  // table has.
  std::ranges::sort(stars);
  accessoryStarReqs = std::move(stars);

  const int pieces = node["require_pieces"].Count();
  // Color 1 takes one piece whatever the table says. For the others a number below 1 becomes 10,
  // while 30 stays 30.
  requirePieces = color == 1 ? 1 : pieces < 1 ? 10 : pieces;
  attribute.ParseData(node["attribute"]);
  min_damage = node["attribute"]["min_damage"].Float() / 100;

  std::vector<std::string> levels;
  for (const JsonNode& skillLevel : node["data_level_skills"].Items()) levels.push_back(skillLevel["desc"].Text());
  dataLevelSkills = std::move(levels);
  relationship = CharacterRelationship::ParseBonds(node["relationship"]);
  LoadHitStyle(node["hit"]);
}

void BaseCharacter::LoadHitStyle(const JsonNode& hit) {
  hitStyle = Shares(hit["normal"]);
  hitSkillStyle = Shares(hit["using_skill"]);
}

std::shared_ptr<BaseCharacter> BaseCharacter::Clone() const { return std::make_shared<BaseCharacter>(*this); }

const BaseCharacter* BaseCharacter::Resource() const {
  // The id of a boss or beast may equal a hero's, so the flags are asked before the table. Callers
  // that get nothing here leave the stats as they are.
  return isBoss || isGodPet ? nullptr : DataManager::Instance().GetCharacterById(charID);
}

void BaseCharacter::DataUserInfoWithDataResource(const BaseCharacter& resource) {
  name = resource.name;
  // Only the template's half and the progress are assigned, so the hero's ids and flags survive.
  // The progress must be reset before AttributeBaseCore, which reads star and level. As this also
  // clears force and team place, a record's own values have to be read afterwards.
  CharacterResource::operator=(resource);
  CharacterProgress::operator=({});
  attribute = resource.attribute;
  AttributeBaseCore();
}

void BaseCharacter::ParseData(const JsonNode& node) {
  quantity = 1;
  charID = node["char_id"].Int();
  // A char_id other than 0 makes the record a hero even if it has a boss_id too. Both flags are
  // settled before charID is overwritten, because both tests need the original 0.
  isBoss = charID == 0 && node.Has("boss_id");
  isGodPet = charID == 0 && !isBoss && node.Has("godpet_id");
  if (isBoss) charID = node["boss_id"].Int();
  if (isGodPet) charID = node["godpet_id"].Int();
  uCharID = node["uchar_id"].Int();
  // A record that names no one brings only its additional experience; the other fields keep what
  // they held.
  if (charID < 1) {
    additionalExp = node["additional_exp"].Int();
    return;
  }

  // A boss may look like a hero, and then has what the record leaves out from that hero's template.
  const BaseCharacter* resource = isGodPet ? nullptr : DataManager::Instance().GetCharacterById(charID);
  if (resource) {
    DataUserInfoWithDataResource(*resource);
  } else if (!isBoss && !isGodPet) {
    ReportDataFault("no table knows hero {}", charID);
  }
  // Has guards the fields whose earlier value, often the template's, must outlive a record that
  // leaves them out.
  if (node.Has("name")) name = node["name"].Text();
  if (node.Has("skill_index")) godPetSkillIndex = node["skill_index"].Count();
  if (isGodPet) {
    color = node["color"].Int();
    skillName = node["skill_name"].Text();
  }

  star = CheckedIndex(node["star"].Int(1), 0, highestStar, "star");
  level = CheckedIndex(node["level"].Int(1), 0, highestLevel, "level");
  currentExp = node["current_exp"].Int();
  // Place 1 becomes 0, and a missing place becomes -1, which means outside the teams.
  teamPos = node["team_pos"].Count(0) - 1;  // the server counts places from 1
  force = node["force"].Int();
  additionalExp = node["additional_exp"].Int();
  addExp = node["add_exp"].Int();
  levelSkill = CheckedIndex(node["level_skill"].Int(1), 0, highestLevel, "level_skill");
  levelUpgrade = CheckedIndex(node["level_upgrade"].Int(), 0, highestLevel, "level_upgrade");
  upgradeTime = node["number_upgrade_used"].Int();
  hpUpgrade = node["hp_upgrade"].Int();
  attackUpgrade = node["attack_upgrade"].Int();
  defenseUpgrade = node["defense_upgrade"].Int();
  hpregUpgrade = node["hp_regeneration_upgrade"].Int();
  percentUplevelSkill = node["percent_uplevel_skill"].Int();
  full_mana = node["full_mana"].Int() == 1;
  begin_mana_normal = node["begin_mana_normal"].Int();
  begin_mana_pk = node["begin_mana_pk"].Int();
  if (node.Has("amulets_id")) amulets_id = node["amulets_id"].Int();

  const JsonNode& stats = node["attribute"];
  if (stats.IsObject()) attribute.ParseData(stats);
  else if (resource) attribute = resource->attribute;
  // Needed again although the template's copy has called it: that call counted with star 1 and
  // level 1, and the attributes may have been replaced since.
  AttributeBaseCore();
  if (stats.Has("min_damage")) min_damage = stats["min_damage"].Float() / 100;
  // A boss deals its full damage. For the rest 40 percent is raised to 0.6, while 80 percent stays
  // 0.8.
  min_damage = isBoss ? 1 : std::max(min_damage, leastDamage);

  if (node.Has("skills")) skills = ParseList<SkillItem>(node["skills"]);
  if (node.Has("skill_ext")) skills_ext = ParseList<SkillItem>(node["skill_ext"]);
  // Emptied because the loop appends; without this, a second parse would add to the sets of the
  // first.
  boss_skills.clear();
  for (const JsonNode& set : node["boss_skills"].Items()) boss_skills.push_back(ParseList<SkillItem>(set));
  LoadHitStyle(node["hit"]);
}

void BaseCharacter::ParseDataAS(const ASItem& item) {
  charID = item.itemId;
  uCharID = item.uItemId;
  quantity = item.number;
  // The lookup needs charID, so that is set first. The stats come from the template, at star 1 and
  // level 1, and the force is then counted from them.
  if (const BaseCharacter* resource = Resource()) {
    DataUserInfoWithDataResource(*resource);
    min_damage = std::max(min_damage, leastDamage);
    UpdateForce();
  }
  // The current value is the default, so an item that doesn't name its experience keeps the
  // template's.
  addExp = item.ext["add_exp"].Int(addExp);
  currentExp = item.ext["current_exp"].Int(currentExp);
  additionalExp = item.ext["additional_exp"].Int(additionalExp);
}

// Call it after star, level or levelUpgrade has changed: the four bases depend on the star, the
// caps on the other two. It starts from the template's stats and not from the hero's own, so
// repeated calls don't pile up.
void BaseCharacter::AttributeBaseCore() {
  const BaseCharacter* resource = Resource();
  if (!resource) return;
  const CharacterAttribute& base = resource->attribute;
  attribute.baseHP = CharacterUtil::AttrWithStar(base.hp, star, CharacterAttribute::kHp);
  attribute.baseAttack = CharacterUtil::AttrWithStar(base.attack, star, CharacterAttribute::kAttack);
  attribute.baseDefense = CharacterUtil::AttrWithStar(base.defense, star, CharacterAttribute::kDefense);
  attribute.baseHPRegeneration =
      CharacterUtil::AttrWithStar(base.hpRegeneration, star, CharacterAttribute::kHpRegeneration);
  attribute.SetCores();
  attribute.SetCaps(level, levelUpgrade);
}

// The hero must already have its new level. Going from 10 to 12 passes 3 to BaseLevelStar, the
// same number as going from 1 to 3.
void BaseCharacter::UpdateAttrFrom(int oldLevel) {
  const BaseCharacter* resource = Resource();
  if (!resource) return;
  const auto grow = [&](int& stat, int base, CharacterAttribute::AttributeType type) {
    const float gain = CharacterUtil::BaseLevelStar(base, star, level - oldLevel + 1, type);
    // The gain is added to the present stat, so what cultivation has brought is kept. The fraction
    // is cut off after the sum: 100 plus 12.7 gives 112.
    stat = static_cast<int>(static_cast<float>(stat) + CharacterUtil::AttrAtLevelUpgrade(gain, levelUpgrade));
  };
  grow(attribute.hp, resource->attribute.hp, CharacterAttribute::kHp);
  grow(attribute.attack, resource->attribute.attack, CharacterAttribute::kAttack);
  grow(attribute.defense, resource->attribute.defense, CharacterAttribute::kDefense);
  grow(attribute.hpRegeneration, resource->attribute.hpRegeneration, CharacterAttribute::kHpRegeneration);
}

// Moves only the difference between the two states onto the hero, so what it has beyond them
// stays. With 1500 hp now, 1000 before and 1200 after, it ends at 1700.
void BaseCharacter::AttributeUpgrade(const BaseCharacter& before, const BaseCharacter& after) {
  for (int CharacterAttribute::*stat : {&CharacterAttribute::hp, &CharacterAttribute::attack,
                                        &CharacterAttribute::defense, &CharacterAttribute::hpRegeneration}) {
    attribute.*stat = AddClamped(attribute.*stat, AddClamped(after.attribute.*stat, -(before.attribute.*stat)));
  }
}

void BaseCharacter::ResetCharacter() {
  if (const BaseCharacter* resource = Resource()) {
    CharacterUtil::CountStats(BaseConfig::Instance(), *resource, *this, attribute);
  }
}

// The progress goes back to its start first, because ResetCharacter counts the stats from it, and
// the force comes last, because it is counted from those stats. The team place isn't touched.
void BaseCharacter::RebornCharacter() {
  level = star = levelSkill = 1;
  currentExp = levelUpgrade = upgradeTime = 0;
  hpUpgrade = attackUpgrade = defenseUpgrade = hpregUpgrade = 0;
  ResetCharacter();
  UpdateForce();
}

// Counts the force anew from all stats and gives the team only the difference: from 5000 to 5300
// adds 300. An unchanged force posts no notification.
void BaseCharacter::UpdateForce() {
  const int before = force;
  force = attribute.Force();
  if (force != before) AddForce(AddClamped(force, -before));
}

// Expects a copy taken before the stats changed. Only the force of the difference is added, so the
// rest of the present number, such as the one the server sent, stays as it is.
void BaseCharacter::UpdateForce(const BaseCharacter& before) {
  CharacterAttribute change = attribute;
  change.Subtract(before.attribute);
  force = AddClamped(force, change.Force());
  AddForce(change.Force());
}

void BaseCharacter::AddForce(int more) {
  BaseUser& user = BaseUser::Instance();
  // The addresses are compared because a clone has the same uCharID, so the number alone couldn't
  // tell it from the hero in the team.
  if (user.myteam.GetItemWithUId<BaseCharacter>(uCharID).get() != this) return;  // a copy changes nothing
  user.teamForce = AddClamped(user.teamForce, more);
  NotificationCenter::PostNotificationOnMT(nullptr, NT::UPDATE_TEAMFORCE);
}

// Compares with the values a new hero starts with, so it is false again after RebornCharacter.
// Experience that hasn't yet brought a level doesn't count.
bool BaseCharacter::CharUpdated() const {
  return star != 1 || levelUpgrade != 0 || levelSkill != 1 || level != 1 || hpUpgrade != 0 || attackUpgrade != 0 ||
         defenseUpgrade != 0 || hpregUpgrade != 0;
}

bool BaseCharacter::HaveRelationshipWithAccessory(const AccessoryItem& treasure) const {
  return std::ranges::any_of(treasure.relationships, [&](const auto& bond) { return bond.HasHero(charID); });
}

std::string BaseCharacter::RelationshipString() const {
  std::string text;
  // Each bond ends with a line break, the last one too, and [-] closes its color so that it
  // doesn't run into the next.
  for (const CharacterRelationship& bond : relationship)
    text += fmt::format("[{}]{}[-]\n", IsComplete(*this, bond) ? "5DF082" : "FFFFFF", bond.relName);
  return text;
}

std::string BaseCharacter::AttributeString() const {
  return Text("ui_attibute", attribute.hp, attribute.attack, attribute.defense, attribute.hpRegeneration,
              attribute.attackSpeed, attribute.haunting);
}

std::string BaseCharacter::fullName() const {
  return levelUpgrade < 1 ? name : fmt::format("{} +{}", name, levelUpgrade);
}

std::string BaseCharacter::skillDesc() const {
  // Searches from the end for the last text whose star the hero has reached, which relies on the
  // texts standing in ascending order. With texts from stars 1, 3 and 5, a hero of star 4 gets the
  // one from 3. A hero below them all gets the first.
  for (size_t i = skill_desc.size(); i-- > 0;) {
    if (skill_desc[i].star <= star) return skill_desc[i].text;
  }
  return skill_desc.empty() ? std::string() : skill_desc[0].text;
}

std::string BaseCharacter::skillTypeTitle() const { return BaseConfig::Instance().SkillTypeName(skillType); }
std::string BaseCharacter::classTypeTitle() const { return ClassTypeTitle(classType); }
std::string_view BaseCharacter::classTypeIcon() const { return ClassTypeIcon(classType); }
Color BaseCharacter::charColor() const { return CharColor(color, false); }
Color BaseCharacter::bgColor() const { return CharColor(color, true); }
