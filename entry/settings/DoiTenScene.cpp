/*
 * Renames the team through the server and pays with one card. OnBtnAcceptClicked cleans and checks
 * the name, then asks; OnRenamed takes the accepted name into BaseUser, posts the change and
 * spends the card. The card count is redrawn when the form is set, when the inventory changes and
 * after a rename.
 */
#include "entry/settings/DoiTenScene.h"

#include "core/NT.h"
#include "core/Notice.h"
#include "core/NotificationCenter.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "model/items/InventoryUtil.h"
#include "model/items/OtherItem.h"
#include "model/player/BaseUser.h"
#include "model/player/Charge.h"
#include "net/Ask.h"
#include "resources/TextureManager.h"
#include "ui/NickName.h"

REGISTER_LAYOUT(DoiTenScene);

namespace {

constexpr int kRenameCard = 66;
constexpr size_t kShortest = 3, kLongest = 20;

}  // namespace

void DoiTenScene::Bind(Binder& b) { b.Click("OnBtnAcceptClicked", &DoiTenScene::OnBtnAcceptClicked); }

void DoiTenScene::OnSet(const ScreenData&) {
  TextureManager::Instance().ShowItemImage(*cardPicture, GiftItemType::Item, kRenameCard);
  ShowCards();
  Watch(*this, InventoryUtil::Instance().changed, [this] { ShowCards(); });
}

void DoiTenScene::ShowCards() {
  labelCards->SetText(
      Text("settings_rename_cards", BaseUser::Instance().bag.GetTotalQuantityItem<OtherItem>(kRenameCard)));
}

void DoiTenScene::OnBtnAcceptClicked() {
  // Normalised before the checks and the request, so an accented letter typed as a base and a mark
  // counts as one where NFC has a single character for it.
  const std::string newName = ToNfc(Trim(inputTeamName->GetText()));
  if (newName.empty()) return ShowNoticePopup(Text("setting_msg_not_entered_team_name"));
  if (!CheckNickName(newName)) return;
  // Counts letters, not bytes: "Đạt" takes 6 bytes in UTF-8 but has 3 letters, so it just passes.
  // Exactly 20 letters pass too.
  const size_t letters = Letters(newName).size();
  if (letters < kShortest) return ShowNoticePopup(Text("msg_ten_doi_toi_thieu_3_ki_tu"));
  if (letters > kLongest) return ShowNoticePopup(Text("only_max_20_characters"));

  const Asking how{.result = "result",
                   .refusals = {{2, "rename_teamname_has_exist"},
                                {3, "rename_not_card_rename"},
                                {4, "rename_contains_invalid_word"},
                                {5, "rename_contains_invalid_word"}},
                   .unknown = [this, newName] {
                     // The field is emptied only if the user's name equals the one asked for;
                     // otherwise the typed name stays.
                     if (BaseUser::Instance().name == newName) inputTeamName->SetText("");
                   }};
  Ask(this, "area.userHandler.changeTeamNameByItem", {{"team_name", newName}}, how,
      [this, newName](const JsonNode& reply) { OnRenamed(newName, reply); });
}

void DoiTenScene::OnRenamed(const std::string& newName, const JsonNode& reply) {
  // Set before the notification, so that observers who read BaseUser find the new name.
  BaseUser::Instance().name = newName;
  NotificationCenter::PostNotification(this, NT::UPDATE_USERINFO);
  inputTeamName->SetText("");
  SpendItems(reply, kRenameCard, 1);
  ShowCards();
  ShowNoticePopup(Text("rename_success"));
}
