/*
 * Fills a portrait from its data and chooses between two looks. A border id above 0 shows the
 * special border and its ground, any other the plain frame, and the portrait's size follows that
 * choice.
 */
#include "ui/widgets/AvatarItem.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "resources/TextureManager.h"

REGISTER_LAYOUT(AvatarItem);

void AvatarItem::Bind(Binder& b) { b.Click("OnClick", &AvatarItem::OnClick); }

void AvatarItem::SetData(const AvatarItemData& data) {
  item = data;
  const TextureManager& pictures = TextureManager::Instance();
  pictures.ShowImage(*avatar, pictures.GateIconImgPath(item.char_id));
  const bool isSpecial = item.border_id > 0;
  border_default->SetActive(!isSpecial);
  ground->SetActive(isSpecial);
  border->GetObject().SetActive(isSpecial);
  // A special frame is wider inside than the plain one, and its portrait larger.
  avatar->size = isSpecial ? Vec2{106, 106} : Vec2{84, 84};
  // Half the width makes the portrait round: 53 for 106, 42 for 84.
  avatar->corner = avatar->size.x / 2;
  // The level is written for the plain frame only; the label keeps its old text under a special
  // one.
  if (isSpecial) pictures.ShowUserBorder(*border, item.border_id);
  else levelVip->SetText(std::to_string(item.level_vip));
}

void AvatarItem::OnClick() {
  if (callback) callback();
}
