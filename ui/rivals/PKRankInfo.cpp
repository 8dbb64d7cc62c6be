/*
 * Fills the stand of one opponent from a record and passes a press on to pressed. SetData may be
 * called again for another player: it sets or clears the figure, and switches on either the emblem
 * or the shield.
 */
#include "ui/rivals/PKRankInfo.h"

#include "core/DisplayTables.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "resources/TextureManager.h"
#include "ui/UIHeroSlot.h"

REGISTER_LAYOUT(PKRankInfo);

namespace {

// Ranks 1 to 3 have a shield each, 4 to 10 share "pk_rank4", and the rest, 0 included, get
// "pk_rank5".
std::string ShieldOf(int rank) { return fmt::format("pk_rank{}", rank < 1 || rank > 10 ? 5 : std::min(rank, 4)); }

}  // namespace

void PKRankInfo::Bind(Binder& b) {
  b.Handle("Choose", [this](Widget&) {
    // The copy keeps the function alive while it runs, even if it replaces pressed.
    if (const auto call = pressed) call();
  });
}

void PKRankInfo::SetData(const PKRankItem& player) {
  item = player;
  nameLb->SetText(item.teamname);
  levelLb->SetText(fmt::format("{} {}", Text("ui_cap"), item.level));
  rankLb->SetText(fmt::format("{} {}", Text("ui_hang"), item.rank));
  serverLb->SetText(fmt::format("Server {}", item.server));
  serverLb->GetObject().Parent()->SetActive(item.isLienServer);
  forceLb->SetText(Grouped(item.teamforce));
  plate->SetSprite(item.IsOwn() ? "row_dark_selected" : "row_dark");
  if (const PKHeroItem* captain = item.captainHero()) figure->ShowHero(captain->char_id, captain->star);
  else figure->ClearSlot();

  const bool hasEmblem = item.armorial > 0;
  border->GetObject().SetActive(hasEmblem);
  bottomSprite->GetObject().SetActive(!hasEmblem);
  if (hasEmblem) TextureManager::Instance().ShowUserPKRank(*border, item.armorial);
  else bottomSprite->SetSprite(ShieldOf(item.rank));
}
