/*
 * Shows the data posted for one badge type as a short text on a pill. Read turns the layout's type
 * name into an enum value, and SetType subscribes to NotificationCenter for it. The subscription,
 * SetType itself and OnEnable all pass the data to OnUpdateBadge, which hides the badge or writes
 * the text and sizes the pill.
 */
#include "ui/widgets/UIBadge.h"

#include <charconv>

#include "core/NotificationCenter.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "ui/DHelper.h"

REGISTER_LAYOUT(UIBadge);

namespace {

constexpr std::pair<std::string_view, BadgeType> names[] = {
    {"Chat", BadgeType::Chat},
    {"Mail", BadgeType::Mail},
    {"Mission", BadgeType::Mission},
    {"ChatWolrd", BadgeType::ChatWolrd},
    {"ChatGuild", BadgeType::ChatGuild},
    {"ChatPrivate", BadgeType::ChatPrivate},
    {"Recruit", BadgeType::Recruit},
    {"Team", BadgeType::Team},
    {"TeamQuatity", BadgeType::TeamQuatity},
    {"Accessory", BadgeType::Accessory},
    {"Inventory", BadgeType::Inventory},
    {"Equip", BadgeType::Equip},
    {"KyNgo", BadgeType::KyNgo},
    {"SuKien", BadgeType::SuKien},
    {"TanThu", BadgeType::TanThu},
    {"Top", BadgeType::Top},
    {"SevenDay", BadgeType::SevenDay},
    {"XaGiao", BadgeType::XaGiao},
    {"Clan", BadgeType::Clan},
    {"ClanNewMem", BadgeType::ClanNewMem},
    {"ClanDonate", BadgeType::ClanDonate},
    {"ClanDonateHome", BadgeType::ClanDonateHome},
    {"ClanChangeEnergy", BadgeType::ClanChangeEnergy},
    {"ClanBoss", BadgeType::ClanBoss},
    {"ClanBossVip", BadgeType::ClanBossVip},
    {"ClanBossNormal", BadgeType::ClanBossNormal},
    {"ClanHome", BadgeType::ClanHome},
    {"ThanThu", BadgeType::ThanThu},
};

constexpr float kHeight = 28, kWidest = 64;

}  // namespace

void UIBadge::Read(const Element& element) {
  const std::string name = element.Text("type");
  if (name.empty()) return Hide();  // a template may leave the type to the layouts that use it
  const auto found = std::ranges::find(names, name, &std::pair<std::string_view, BadgeType>::first);
  if (found == std::end(names)) element.Error(fmt::format("there is no badge '{}' in UIBadge.cpp", name));
  else SetType(found->second);
}

void UIBadge::SetType(BadgeType newType) {
  // Must come before the assignment, as the old type says which subscription to remove.
  NotificationCenter::RemoveBadgeUI(this, type);
  type = newType;
  if (type == BadgeType::None) return Hide();
  NotificationCenter::AddBadgeUI(this, type, [this](const std::string& data) { OnUpdateBadge(data); });
  OnUpdateBadge(NotificationCenter::GetBadgeData(type));
}

void UIBadge::OnCreate() {
  // SetHidden returns early if the flag doesn't change, so a Hide before this point may have
  // touched no child. This brings them in line with `isHide`.
  for (const auto& child : GetObject().Children()) child->SetActive(!isHide);
}

void UIBadge::OnEnable() {
  if (type != BadgeType::None) OnUpdateBadge(NotificationCenter::GetBadgeData(type));
}

void UIBadge::SetHidden(bool hidden) {
  if (hidden == isHide) return;
  isHide = hidden;
  for (const auto& child : GetObject().Children()) child->SetActive(!hidden);
}

void UIBadge::OnUpdateBadge(const std::string& posted) {
  if (posted.empty() || posted == "0") return Hide();
  Show();
  int count = 0;
  const auto [end, error] = std::from_chars(posted.data(), posted.data() + posted.size(), count);
  // Only a text that is a number to its last character goes through CountText. "12a", or a number
  // too large for int, is shown as posted.
  const bool isNumber = error == std::errc() && end == posted.data() + posted.size();
  const std::string data = isNumber ? CountText(count) : posted;
  // The same text again stops here, so the pulse below marks a change.
  if (!numLb || numLb->GetText() == data) return;

  // The red pill is as wide as its number, the number no wider than the pill can be.
  numLb->size.x = kWidest - 12;
  numLb->SetText(data);
  // A number printed 10 wide gives 24, raised to 28, as wide as high; 30 gives 44; 52 gives 66,
  // cut to 64.
  const float width = std::clamp(numLb->PrintedSize().x + 14, kHeight, kWidest);
  if (badgeBgSprite) badgeBgSprite->size = {width, kHeight};

  Object& number = numLb->GetObject();
  // A pulse may still be running from the last change, so it is stopped and the scale reset before
  // the next one.
  StopTweens(number);
  number.scale = {1, 1};
  ScaleTo(number, 1.2f, 0.3f).Then([&number] { number.scale = {1, 1}; });
}
