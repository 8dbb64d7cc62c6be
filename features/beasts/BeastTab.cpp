#include "features/beasts/BeastTab.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "features/beasts/BeastService.h"
#include "model/player/ThanThuManager.h"

void BeastTab::OnEnable() {
  Watch(*this, BeastService::Instance().changed, [this] { UpdateData(); });
  UpdateData();
}

JsonNode BeastTab::Subject() const { return ThanThuManager::Instance().GetUsedGodPet(); }

void BeastTab::UpdateData() {
  beast = Subject();
  noPetLabel->SetActive(beast.IsNone());
  content->SetActive(!beast.IsNone());
  if (beast) ShowData();
}
