#pragma once
// How a row shows a member, an applicant or a guest: portrait, VIP level, level and name.

#include <string_view>

#include "engine/scene/Component.h"

class AvatarItem;
class Label;
class UserGuild;

class MemberFace : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(std::string_view name, int level, int vip, int heroId);
  void Show(const UserGuild& member);

 private:
  Ref<AvatarItem> avatar;
  Ref<Label> levelLabel, nameLabel;
};

// A member's rank on a pill of its colour.
class RankPill : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(int regency);

 private:
  Ref<class Image> pill;
  Ref<Label> rankLabel;
};

std::string OnlineText(const UserGuild& member);  // "Vào game 5 phút trước", or that the member is online
