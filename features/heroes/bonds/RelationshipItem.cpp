/*
 * Builds the rows for a hero's bonds and the portraits inside them. AddRows creates a row per
 * bond, and SetData fills it, turning the id of each member into an item through Find. The same
 * lookup gives WhoIsMissing its names, so the text and the portraits agree on who a member is. A
 * portrait keeps its item and hands it to the shared tooltip on a click.
 */
#include "features/heroes/bonds/RelationshipItem.h"

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/heroes/bonds/RelationshipTooltipData.h"
#include "model/heroes/Bonds.h"
#include "model/player/BaseUser.h"
#include "model/tables/DataManager.h"
#include "resources/TextureManager.h"
#include "ui/cells/ItemFrame.h"
#include "ui/tooltips/GiftItemDetailTooltip.h"

REGISTER_LAYOUT(RelationshipItem);

namespace {

// Returns the player's own copy if there is one, else the template, and null for an id that no table knows.
template <class T>
ItemPtr OwnOrTemplate(const CollectionModel& owned, const T* source) {
  if (!source) return nullptr;
  const auto own = owned.GetItemWithId<T>(source->ItemIDInt());
  // The player's copy carries the uCharID by which the tooltip looks for a hero in the teams.
  // Without one, the template is copied, so the caller shares ownership of a new object and not of
  // the table's entry.
  return own ? own : std::make_shared<T>(*source);
}

ItemPtr Find(const RelationshipTeam& member) {
  const BaseUser& user = BaseUser::Instance();
  const DataManager& tables = DataManager::Instance();
  if (member.teamType == RelationshipTeam::Hero)
    return OwnOrTemplate(user.characters, tables.GetCharacterById(member.teamId));
  if (member.teamType == RelationshipTeam::Treasure)
    return OwnOrTemplate(user.accessories, tables.GetAccessoryById(member.teamId));
  return nullptr;
}

// A member's portrait.
class HeroCompileItem : public Component {
 public:
  void Bind(Binder& b) override { b.Click("ShowTooltip", &HeroCompileItem::ShowTooltip); }

  void SetData(const ItemPtr& data, bool isPresent) {
    member = data;
    // A null member passes both casts, so the frame gets no picture or quality and only the alpha
    // is set.
    if (const auto* hero = dynamic_cast<const BaseCharacter*>(member.get())) {
      TextureManager::Instance().ShowHeroGridAvatar(*avatar, hero->charID);
      avatar->quality = hero->charColor();
    } else if (const auto* treasure = dynamic_cast<const AccessoryItem*>(member.get())) {
      TextureManager::Instance().ShowAccessoryGridAvatar(*avatar, treasure->accesID);
      avatar->quality = treasure->accessoryColor();
    }
    GetObject().alpha = isPresent ? 1 : 0.45f;
  }

 private:
  void ShowTooltip() {
    // The type of the data picks the content: RelationshipTooltipUI is registered for
    // RelationshipTooltipData.
    if (member) GiftItemDetailTooltip::DefaultTooltip(GetObject()).Show(RelationshipTooltipData{member}, GetObject());
  }

  ItemPtr member;
  Bound<ItemFrame> avatar{"avatar"};
};
REGISTER_LAYOUT(HeroCompileItem);

}  // namespace

std::string RelationshipItem::WhoIsMissing(const BaseCharacter& hero, const CharacterRelationship& bond) {
  std::vector<std::string> names;
  for (const RelationshipTeam& member : bond.teamList) {
    // An id that no table knows has no name to show, so it is left out of the list.
    if (const ItemPtr found = Find(member); found && !IsPresent(hero, member)) names.push_back(found->name);
  }
  return names.empty() ? std::string() : Text("crew_missing", fmt::format("{}", fmt::join(names, ", ")));
}

void RelationshipItem::AddRows(Object& column, const std::shared_ptr<BaseCharacter>& hero) {
  for (const CharacterRelationship& bond : hero->relationship)
    Layout::Create("RelationshipItem", column).Get<RelationshipItem>()->SetData(bond, hero);
}

void RelationshipItem::SetData(const CharacterRelationship& rel, const std::shared_ptr<BaseCharacter>& baseChar) {
  const auto addPortrait = [&](const ItemPtr& member, bool isPresent) {
    Layout::Create("HeroCompileItem", *item_grid).Get<HeroCompileItem>()->SetData(member, isPresent);
  };
  item_grid->DestroyChildren();
  addPortrait(baseChar, true);
  for (const RelationshipTeam& member : rel.teamList) {
    const bool isHero = member.teamType == RelationshipTeam::Hero;
    // A hero whom no table knows still gets a portrait, without a picture, while an unknown
    // treasure gets none.
    if (const ItemPtr found = Find(member); found || isHero) addPortrait(found, IsPresent(*baseChar, member));
    relationship_label->SetText(Text(isHero ? "ui_duyen" : "ui_bao_vat"));
  }

  const bool isDat = IsComplete(*baseChar, rel);
  item_name->SetText(rel.relName);
  std::string bonus = rel.relDesc();
  // Only the first pair of spaces is replaced, and both of its characters go. Later pairs stay as
  // they are.
  if (const size_t gap = bonus.find("  "); gap != bonus.npos)
    bonus.replace(gap, 2, "\n");  // The condition gets a line of its own.
  item_parameter->SetText(bonus);
  titleSpr->color = isDat ? Color() : Color{0, 0, 0, 0.45f};
  datChecked->SetActive(isDat);
  // A hero outside the formation gets that message instead of the list of missing members. For a
  // complete bond WhoIsMissing returns an empty string, which clears the label.
  missingLb->SetText(Stands(baseChar->charID) ? WhoIsMissing(*baseChar, rel) : Text("crew_not_in_formation"));
}
