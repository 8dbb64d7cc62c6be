#pragma once
// A player's portrait in its frame, with the VIP level on the plain one.
//   <AvatarItem id="avatar" at="..."/>      avatar->SetData({charId, borderId, levelVip});

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Label;
class Picture;

struct AvatarItemData {
  AvatarItemData() = default;
  AvatarItemData(int charId, int borderId, int levelVip) : char_id(charId), border_id(borderId), level_vip(levelVip) {}

  int char_id = 0;    // the hero whose head it is
  int border_id = 0;  // below 1: the plain frame
  int level_vip = 0;
};

class AvatarItem : public Component {
 public:
  void Bind(Binder& b) override;

  void SetData(const AvatarItemData& data);
  std::function<void()> callback;  // when it is pressed

 private:
  void OnClick();

  AvatarItemData item;
  Bound<Picture> avatar{"avatar"}, border{"border"};
  Bound<Label> levelVip{"levelVip"};
  Bound<Object> border_default{"border_default"}, ground{"ground"};
};
