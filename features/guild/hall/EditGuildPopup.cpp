// The captain changes the guild's name, emblem, conditions and notice. A new name costs a card.

#include "core/Notice.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "features/guild/GuildScreen.h"
#include "features/guild/widgets/GuildForm.h"
#include "model/items/InventoryUtil.h"
#include "model/items/OtherItem.h"
#include "model/player/BaseUser.h"
#include "resources/Popups.h"
#include "resources/TextureManager.h"
#include "ui/growth/Costs.h"

namespace {

int RenameCards() { return BaseUser::Instance().bag.GetTotalQuantityItem<OtherItem>(GuildService::kRenameCard); }

}  // namespace

// Fills the form once, on opening, so a change in the guild does not overwrite what the captain is
// typing. Only the card count follows the inventory. On saving, the name is judged before the
// choices and the notice go to the service together.
class EditGuildPopup : public GuildScreen {
 public:
  void Bind(Binder& b) override { b.Click("SaveCallback", &EditGuildPopup::SaveCallback); }

  void OnSet(const ScreenData&) override {
    TextureManager::Instance().ShowItemImage(*itemImage, GiftItemType::Item, GuildService::kRenameCard);
    ShowCards();
    Watch(*this, InventoryUtil::Instance().changed, [this] { ShowCards(); });
    const GuildBaseItem* guild = GuildUtil::Guild();
    if (!guild) return;
    form->Show({guild->guildName, guild->icon, guild->type_guild, guild->level_user_require, guild->vip_user_require});
    guildAnnouncement->SetText(guild->announcement);
    // Read back from the form, not taken from the guild, so that a later comparison is with the
    // text the field really held.
    shownName = form->Choices().name;
  }

 private:
  void ShowCards() {
    // One card is enough for green; zero shows red.
    numItem->SetText(
        Text("guild_rename_price", GreenOrRed(RenameCards() > 0, Text("guild_cards_held", RenameCards()))));
  }

  void SaveCallback() {
    const GuildBaseItem* guild = GuildUtil::Guild();
    if (!guild || !form->CheckOffered()) return;
    // If a name of 20 letters were cut to 15 by the field and left alone, the full 20 would be
    // sent back. Typing the guild's present name costs nothing either; any other name needs at
    // least one card.
    GuildChoices choices = form->Choices();
    // The field may have cut or tidied the name; only one that the captain has changed costs a card.
    if (choices.name == shownName) choices.name = guild->guildName;
    else if (choices.name != guild->guildName && RenameCards() < 1)
      return ShowNoticePopup(Text("msg_so_luong_the_doi_ten_khong_du"));
    // Closing waits for the service to call back, and IfAlive drops that call if the popup has
    // gone by then.
    GuildService::Instance().EditGuild(choices, guildAnnouncement->GetText(), IfAlive(this, [this] {
                                         CloseWithAlert(SceneName(), Text("msg_cap_nhat_thong_tin_bang_thanh_cong"));
                                       }));
  }

  std::string shownName;
  Bound<GuildForm> form{"form"};
  Bound<TextInput> guildAnnouncement{"guildAnnouncement"};
  Bound<Picture> itemImage{"itemImage"};
  Bound<Label> numItem{"numItem"};
};
REGISTER_LAYOUT(EditGuildPopup);
