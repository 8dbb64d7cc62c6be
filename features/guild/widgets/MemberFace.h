#pragma once
// How a row shows a member, an applicant or a guest: portrait, VIP level, level and name.

#include <string_view>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class AvatarItem;
class Label;
class UserGuild;

class MemberFace : public Component {
 public:
  void Show(std::string_view name, int level, int vip, int heroId);
  void Show(const UserGuild& member);

 private:
  Bound<AvatarItem> avatar{"avatar"};
  Bound<Label> levelLabel{"levelLabel"}, nameLabel{"nameLabel"};
};

// A member's rank on a pill of its colour.
class RankPill : public Component {
 public:
  void Show(int regency);

 private:
  Bound<class Image> pill{"pill"};
  Bound<Label> rankLabel{"rankLabel"};
};

std::string OnlineText(const UserGuild& member);  // "Vào game 5 phút trước", or that the member is online
