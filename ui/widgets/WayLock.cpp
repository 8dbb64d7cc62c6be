/*
 * Shows a lock while the feature named by `way` is closed, and tints the button above it. Refresh
 * does all of this, on start, after SetWay and on each UPDATE_USERINFO notification.
 */
#include "ui/widgets/WayLock.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"

REGISTER_LAYOUT(WayLock);

namespace {

constexpr Color kLocked{0.76f, 0.74f, 0.78f, 1};

}  // namespace

void WayLock::Read(const Element& element) { way = element.Text("way"); }

void WayLock::SetWay(std::string sceneName) {
  way = std::move(sceneName);
  Refresh();
}

void WayLock::OpenWay() const { OpenFeature(way); }

void WayLock::OnStart() {
  Refresh();
  NotificationCenter::AddObserver(this, NT::UPDATE_USERINFO, [this](const Notification&) { Refresh(); });
}

void WayLock::Refresh() {
  const bool isLocked = !way.empty() && !IsFeatureOpen(way);
  lock->SetActive(isLocked);
  // Both cases set the colour, so the tint goes once the feature opens.
  if (auto* button = GetObject().GetAbove<Button>()) button->normalColor = isLocked ? kLocked : Color();
  const int level = isLocked ? FeatureLevel(way) : 0;
  // A feature that is closed although the player's level suffices shows the lock without a number.
  levelLb->SetText(level > BaseUser::Instance().level ? std::to_string(level) : std::string());
}
