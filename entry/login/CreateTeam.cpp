/*
 * Sends the typed name as the team's and, once it is accepted, opens the choice of a hero.
 */
#include "entry/login/CreateTeam.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/TextInput.h"
#include "entry/login/NewTeam.h"
#include "net/GameClient.h"

REGISTER_LAYOUT(CreateTeam);

void CreateTeam::Bind(Binder& b) { b.Click("buttonCallback", &CreateTeam::buttonCallback); }

void CreateTeam::buttonCallback() {
  const std::string name = teamInput->GetText();
  if (name.empty()) return;
  // An empty name is passed over in silence, but a lacking connection is told of here, before a
  // request is made.
  if (!GameClient::Instance().connected()) return ShowNoticePopup(Text("msg_ko_co_ket_noi"));
  NewTeam::SendName(this, name, [] { ScreenManager::Instance()->AddScreen("SelectCharacter"); });
}
