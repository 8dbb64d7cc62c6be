/*
 * Redraws a page on enabling and at each `changed`: the subject is asked for anew, copied into
 * `beast`, then drawn by ShowData.
 */
#include "features/beasts/BeastTab.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "features/beasts/BeastService.h"
#include "model/player/ThanThuManager.h"

void BeastTab::OnEnable() {
  Watch(*this, BeastService::Instance().changed, [this] { UpdateData(); });
  UpdateData();
}

const GodPet* BeastTab::Subject() const { return ThanThuManager::Instance().GetUsedGodPet(); }

void BeastTab::UpdateData() {
  const GodPet* subject = Subject();
  noPetLabel->SetActive(!subject);
  content->SetActive(subject != nullptr);
  // Without a subject, `beast` keeps its last value.
  if (!subject) return;
  beast = *subject;
  ShowData();
}
