/*
 * Puts one beast record on the pedestal and its labels in a single pass; it keeps no copy, so a
 * changed record needs another Show.
 */
#include "features/beasts/BeastStand.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "model/player/GodPet.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(BeastStand);

void BeastStand::Show(const GodPet& beast) {
  model->ShowBeast(beast.godpet_id, beast.star);
  model->SetLight(CharColor(beast.color, false));
  charStar->SetStar(beast.star, beast.max_star);
  lbName->SetText(beast.name);
  lbLevel->SetText(Text("ui_cap_ngan", beast.level));
  CountTo(*lbLucChien, beast.force);
  // An unowned kind gets its texts too, but they are hidden here.
  numbers->SetActive(beast.IsOwned());
}
