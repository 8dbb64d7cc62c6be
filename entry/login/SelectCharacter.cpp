#include "entry/login/SelectCharacter.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/MainQueue.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/RecycleList.h"
#include "entry/login/NewTeam.h"
#include "model/tables/DataManager.h"
#include "resources/HomeEntry.h"

class CharacterSelectItem : public Component {
 public:
  void Bind(Binder& b) override { b("charName", charName).Click("OnClick", &CharacterSelectItem::OnClick); }
  void SetData(int id) {
    charID = id;
    const BaseCharacter* hero = DataManager::Instance().GetCharacterById(id);
    charName->SetText(hero ? hero->name : std::string());
  }

 private:
  void OnClick() { GetObject().GetAbove<SelectCharacter>()->OnCharClick(charID); }

  Ref<Button> charName;
  int charID = 0;
};

REGISTER_LAYOUT(CharacterSelectItem);
REGISTER_LAYOUT(SelectCharacter);

void SelectCharacter::Bind(Binder& b) { b("gridObj", gridObj); }

void SelectCharacter::OnStart() {
  ScreenController::OnStart();
  ShowLoading();
  NewTeam::GetOffered(OnMain(this, [this](const JsonNode& reply) { ShowOffered(reply); }));
}

void SelectCharacter::ShowOffered(const JsonNode& reply) {
  HideLoading();
  const JsonNode heroes = reply["code"].Int() == 200 ? reply["collection_character"] : JsonNode();
  gridObj->Fill(static_cast<int>(heroes.Size()), [heroes](Object& row, int index) {
    row.Get<CharacterSelectItem>()->SetData(heroes[index]["char_id"].Int());
  });
}

void SelectCharacter::OnCharClick(int charID) {
  ShowLoading();
  NewTeam::Choose(charID, OnMain(this, [this](const JsonNode& reply) { OnTeam(reply); }));
}

void SelectCharacter::OnTeam(const JsonNode& reply) {
  HideLoading();
  if (reply["code"].Int() != 200) return ShowNotice(Text("error_code", reply["code"].Int()));
  NewTeam::Take(reply);
  ScreenManager::Instance()->DestroyCurrentStack();
  HomeEntry::Open();
}
