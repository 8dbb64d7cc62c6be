// Holds the league's live matches, with the chat of those who watch. Opens with a shared LeagueMatchObject.

#include "combat/screens/CombatScene.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "features/chat/ChatWorldUI.h"
#include "features/league/LeagueMatchObject.h"
#include "features/league/SvSCombatManager.h"

namespace {

class SvSCombatScene : public CombatScene {
 public:
  // The base class binds first, so that what it sets up is there before this scene adds its own
  // click.
  void Bind(Binder& b) override {
    CombatScene::Bind(b);
    b.Click("ToggleChat", &SvSCombatScene::ToggleChat);
    // The chat's own back action runs the same toggle as the button, so both read and flip one
    // state.
    chatWorldUI->back = [this] { ToggleChat(); };
  }

  void OnSet(const ScreenData& data) override {
    const auto* league = data.As<std::shared_ptr<LeagueMatchObject>>();
    // Data of another type and an empty pointer both end here, before the manager or the chat gets
    // anything.
    if (!league || !*league) return;
    cManager->Get<SvSCombatManager>()->OnSet(*league);
    // The key is text and the chat wants a number: a keyEvent of "57" becomes channel 57 of the
    // LEAGUE group.
    chatWorldUI->SetData(JsonNode((*league)->combatServerObject.keyEvent).Int(), TypeGroup::LEAGUE);
  }

  void OnKeyBack() override { OnCloseBtnTapped(); }

 private:
  void ToggleChat() { chatWorldUI->GetObject().SetActive(!chatWorldUI->GetObject().IsActive()); }

  Bound<ChatWorldUI> chatWorldUI{"chatWorldUI"};
};

}  // namespace

REGISTER_LAYOUT(SvSCombatScene);
