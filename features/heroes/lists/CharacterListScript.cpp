#include "features/heroes/lists/CharacterListScript.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/RecycleList.h"
#include "features/heroes/ExpCard.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterUtil.h"
#include "ui/cells/WrapContentRowItem.h"

REGISTER_LAYOUT(CharacterListScript);

void CharacterListScript::Bind(Binder& b) { b("listCharWrap", listCharWrap); }

void CharacterListScript::SetData(const std::shared_ptr<BaseCharacter>& chosen) {
  const auto pressed = [this, chosen](GridItem& cell) {
    const auto hero = std::static_pointer_cast<BaseCharacter>(cell.gridItem());
    if (!ExplainIfExpCard(*hero) && hero != chosen && callback) callback(hero);
  };
  // The mark is drawn, and not left on the hero for other lists to find.
  const auto dress = [chosen](GridItem& cell) {
    cell.EnableName(false);
    cell.EnableSelected(cell.gridItem() == chosen);
    cell.gridItem()->isSelected = false;
  };
  ShowItems(*listCharWrap, CharacterUtil::Instance().GetCharOrdered().items, pressed, {.dress = dress});
}
