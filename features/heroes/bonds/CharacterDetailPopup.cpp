// The bonds of one hero.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "features/heroes/bonds/RelationshipItem.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/growth/Pedestal.h"

class CharacterDetailPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    const auto item = data.ValueOf<std::shared_ptr<BaseCharacter>>();
    // AddRows only appends to the column, so the rows of the hero shown before have to go first.
    grid->DestroyChildren();
    // This comes before the return, so a missing hero also gets the message, just like a hero
    // without bonds.
    emptyLb->SetActive(!item || item->relationship.empty());
    if (!item) return;
    model->ShowHero(*item);
    nameLb->SetText(item->fullName());
    RelationshipItem::AddRows(*grid, item);
  }

 private:
  Bound<Object> grid{"grid"}, emptyLb{"emptyLb"};
  Bound<Pedestal> model{"model"};
  Bound<Label> nameLb{"nameLb"};
};
REGISTER_LAYOUT(CharacterDetailPopup);
