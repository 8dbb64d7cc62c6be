#include "entry/login/CreateTeam.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/TextInput.h"
#include "entry/login/NewTeam.h"
#include "model/player/BaseUser.h"
#include "net/GameClient.h"

REGISTER_LAYOUT(CreateTeam);

void CreateTeam::Bind(Binder& b) { b("teamInput", teamInput).Click("buttonCallback", &CreateTeam::buttonCallback); }

void CreateTeam::buttonCallback() {
  const std::string name = teamInput->GetText();
  if (name.empty()) return;
  if (!GameClient::Instance().connected()) return ShowNotice(Text("msg_ko_co_ket_noi"));
  ShowLoading();
  NewTeam::SendName(name, OnMain(this, [this, name](const JsonNode& reply) { OnNamed(name, reply); }));
}

void CreateTeam::OnNamed(const std::string& name, const JsonNode& reply) {
  HideLoading();
  if (reply["code"].Int() != 200) return ShowNotice(Text("error_code", reply["code"].Int()));
  BaseUser::Instance().name = name;
  ScreenManager::Instance()->AddScreen("SelectCharacter");
}
