/*
 * Draws one target of robbery and passes its buttons on. SetData copies the target and fills boat,
 * captain and card from it, and the copy then serves the taps and the rocking in OnFrame. A
 * robbery goes straight to PirateService, while the card and the info button both open the detail
 * screen.
 */
#include "features/pvp/robbery/PirateItem.h"

#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "features/inventory/bag/BagService.h"
#include "features/pvp/PirateHeroDetailData.h"
#include "features/pvp/robbery/PirateService.h"
#include "model/rivals/PKRankItem.h"
#include "resources/ShortCut.h"
#include "ui/UIHeroSlot.h"
#include "ui/rivals/PlayerCard.h"

REGISTER_LAYOUT(PirateItem);

void ShowBoat(int uid, Image& sail, Image& hull) {
  constexpr int kBoats = 3;
  // The remainder lies between -2 and 2, and abs brings it to 0, 1 or 2: uid 7 gives 1, and so
  // does -7. Taking abs after the remainder also keeps the lowest int from overflowing.
  const int look = std::abs(uid % kBoats);
  sail.SetSprite(fmt::format("boat_sail{}", look));
  hull.SetSprite(fmt::format("boat_hull{}", look));
}

void PirateItem::Bind(Binder& b) {
  b.Click("OnPirateBtn", &PirateItem::OnPirateBtn);
  b.Click("OnShowInfoBtn", &PirateItem::OnShowInfoBtn);
  card->pressed = [this] { OnShowInfoBtn(); };
}

// A row may have shown another target before, so whatever depends on the data is set in both
// directions here.
void PirateItem::SetData(const PirateUser& data) {
  item = data;
  ShowBoat(item.uid, *sail, *hull);
  // An id of 0 means that there is no captain to draw, and the slot must then be emptied of the
  // one before.
  if (item.captain.char_id > 0) captain->ShowHero(item.captain.char_id, item.captain.star);
  else captain->ClearSlot();
  card->Show({.uid = item.uid,
              .teamname = item.team_name,
              .teamforce = item.team_force,
              .level = item.level,
              .heroId = item.captain.char_id,
              .vip = item.vip,
              .armorial = item.armorial,
              .uguild_id = item.guild.uguild_id,
              .iconGuild = item.guild.icon,
              .nameGuild = item.guild.name});

  const bool isLaden = item.pass == 0;
  cargo->SetActive(isLaden);
  goods->alpha = isLaden ? 1 : 0.3f;
  pirateBtn->SetInteractable(isLaden);
  pirateBtn->SetText(Text(isLaden ? "pirate_attack" : "pirate_robbed"));
}

// Each boat rides a wave of its own.
void PirateItem::OnFrame(float) {
  // The uid shifts the phase, so boats side by side do not move together. One wave takes 2 * pi /
  // 1.5, about 4.2 seconds. The fmod is done in double, before the cast, so the motion stays
  // smooth when the clock has grown large.
  const auto swell = static_cast<float>(std::fmod(Clock::Game() * 1.5 + item.uid, 2 * std::numbers::pi));
  // The cosine is the slope of the sine below: the boat tilts most, by 2, while passing the middle
  // height, and lies level at the top and bottom, 3 away from it.
  boat->angle = 2 * std::cos(swell);
  boat->position.y = 3 * std::sin(swell);
}

void PirateItem::OnPirateBtn() {
  if (BagService::HasRoomForLoot()) PirateService::Instance().Rob({.uid = item.uid});
}

void PirateItem::OnShowInfoBtn() { OpenFeature("PirateHeroDetail", PirateHeroDetailData{.uid = item.uid}); }
