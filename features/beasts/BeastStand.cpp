#include "features/beasts/BeastStand.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"
#include "ui/widgets/UIStarGrid.h"

REGISTER_LAYOUT(BeastStand);

void BeastStand::Show(const JsonNode& beast) {
  model->ShowBeast(beast["godpet_id"].Int(), beast["star"].Count());
  model->SetLight(CharColor(beast["color"].Int(), false));
  charStar->SetStar(beast["star"].Count(), beast["max_star"].Count());
  lbName->SetText(beast["name"].Text());
  lbLevel->SetText(Text("ui_cap_ngan", beast["level"].Count()));
  CountTo(*lbLucChien, beast["force"].Int());
  numbers->SetActive(beast["godpet_uid"].Int() > 0);
}
