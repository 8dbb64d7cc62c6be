/*
 * Fills a grid with the heroes that the server offers and sends back the one that the player
 * clicks. A cell remembers the id it was last given and reports a click to the SelectCharacter
 * above it, which passes the id to NewTeam and opens the home screen once the choice is made.
 */
#include "entry/login/SelectCharacter.h"

#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/RecycleList.h"
#include "entry/login/NewTeam.h"
#include "model/tables/DataManager.h"
#include "resources/HomeEntry.h"
#include "ui/cells/GiftCells.h"

class CharacterSelectItem : public Component {
 public:
  void Bind(Binder& b) override { b.Click("OnClick", &CharacterSelectItem::OnClick); }
  void SetData(int id) {
    charID = id;
    const BaseCharacter* hero = DataManager::Instance().GetCharacterById(id);
    // An id that the tables don't know leaves the name blank; a click on the cell still sends that
    // id.
    charName->SetText(hero ? hero->name : std::string());
    face->SetData({GiftItemType::Hero, id, 1});
  }

 private:
  void OnClick() { GetObject().GetAbove<SelectCharacter>()->OnCharClick(charID); }

  Bound<Button> charName{"charName"};
  Bound<RecruitGiftItem> face{"face"};
  int charID = 0;
};

REGISTER_LAYOUT(CharacterSelectItem);
REGISTER_LAYOUT(SelectCharacter);

void SelectCharacter::OnStart() {
  ScreenController::OnStart();
  NewTeam::GetOffered(this, [this](const JsonNode& reply) { ShowOffered(reply); });
}

void SelectCharacter::ShowOffered(const JsonNode& reply) {
  const JsonNode heroes = reply["collection_character"];
  gridObj->Fill(static_cast<int>(heroes.Size()), [heroes](Object& row, int index) {
    row.Get<CharacterSelectItem>()->SetData(heroes[index]["char_id"].Int());
  });
}

void SelectCharacter::OnCharClick(int charID) {
  NewTeam::Choose(this, charID, [] {
    // This callback captures nothing of the screen, so it can go on to open the home screen after
    // the stack is destroyed.
    ScreenManager::Instance()->DestroyCurrentStack();
    HomeEntry::Open();
  });
}
