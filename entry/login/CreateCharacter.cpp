/*
 * Takes a new player from the offered hero through the name to the first crew. The hero is asked
 * for at the start; the go button then checks the name, sends it, chooses the hero and opens the
 * game, where a step begins in the callback of the one before. A failure leaves the player here,
 * and a name already accepted isn't sent again.
 */
#include "entry/login/CreateCharacter.h"

#include "core/ConfirmPopupSceneData.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Random.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/PuppetView.h"
#include "engine/widgets/TextInput.h"
#include "entry/login/NewTeam.h"
#include "entry/sdk/VantorSDK.h"
#include "model/player/BaseUser.h"
#include "resources/HomeEntry.h"
#include "resources/ResourceFiles.h"
#include "resources/WayOut.h"
#include "ui/NickName.h"
#include "ui/widgets/TutoPlayTalk.h"

REGISTER_LAYOUT(CreateCharacter);

namespace {

constexpr const char* kNames[] = {"Râu_Đỏ", "Hải_Âu",  "Sóng_Bạc", "Bão_Đêm",  "Mắt_Ưng", "Sao_Biển",
                                  "Cá_Voi", "Gió_Mùa", "Đuôi_Én",  "Neo_Vàng", "San_Hô",  "Trăng_Khuyết"};
constexpr size_t kLongestName = 20;
constexpr int kMostRetries = 5;

}  // namespace

void CreateCharacter::Bind(Binder& b) {
  b.Click("KhoiHanhClicked", &CreateCharacter::KhoiHanhClicked)
      .Click("RandomCharClicked", &CreateCharacter::RandomCharClicked);
}

void CreateCharacter::OnStart() {
  ScreenController::OnStart();
  capName->SetText(BaseUser::Instance().name);  // set if the player left earlier between the name and the crew
  GetOffered();
}

void CreateCharacter::OnShow() {
  talkLb->Type(40);
  talkAudio->Talk();
}

// --- The captain ---

void CreateCharacter::GetOffered() {
  // Giving a handler for refusals also makes the request quiet, so a refusal leads straight to the
  // question about logging in again.
  NewTeam::GetOffered(
      this, [this](const JsonNode& reply) { OnOffered(reply); }, [this](const JsonNode&) { AskToLogInAgain(); });
}

void CreateCharacter::OnOffered(const JsonNode& reply) {
  firstHero = reply["collection_character"][0]["char_id"].Int();
  if (firstHero > 0) return heroSlot->Show(PuppetModel::Load(ResourceFiles::Path(fmt::format("h/{}", firstHero))));
  // An id of 0 or less counts as no offer. The first request and five retries may come back
  // without a hero; the sixth such reply raises the question.
  if (++retryTime <= kMostRetries) return GetOffered();
  retryTime = 0;
  AskToLogInAgain();
}

void CreateCharacter::AskToLogInAgain() {
  const ConfirmPopupSceneData question{Text("error_login_or_reset_game"), [](bool yes) {
                                         if (!yes) return;
                                         // The handler is set before Logout is called, so it is in
                                         // place whenever the success is reported. Answering no
                                         // keeps the player on this screen.
                                         VantorSDK::Instance().OnLogoutSuccessful = WayOut::ClearData;
                                         VantorSDK::Instance().Logout();
                                       }};
  ScreenManager::Instance()->PopUp("ConfirmPopupScene", question);
}

// --- The name ---

void CreateCharacter::RandomCharClicked() { capName->SetText(kNames[Random::ForShow().Range(0, std::size(kNames))]); }

void CreateCharacter::KhoiHanhClicked() {
  // Composing the letters comes before the checks: an "ỏ" typed as a letter and a separate mark
  // becomes one UTF-16 unit, which matters for the limit of 20 and for the comparison with the
  // stored name.
  const std::string name = ToNfc(Trim(capName->GetText()));
  if (name.empty()) return ShowNoticePopup(Text("create_character_capname"));
  if (!CheckNickName(name)) return;
  if (Utf16Length(name) > kLongestName) return ShowNoticePopup(Text("only_max_20_characters"));
  if (name == BaseUser::Instance().name) return ChooseHero();  // the server has accepted it already
  NewTeam::SendName(this, name, [this] { ChooseHero(); });
}

// firstHero may still be 0 if no offer has arrived; Choose then leaves the id out of the request.
void CreateCharacter::ChooseHero() {
  NewTeam::Choose(this, firstHero, [this] { OnTeam(); });
}

void CreateCharacter::OnTeam() {
  // NewTeam has filled the team from place 0 on by now, so the captain is its first hero.
  BaseUser::Instance().captain_pos = 0;
  ScreenManager* manager = ScreenManager::Instance();
  manager->DestroyCurrentStack();
  if (HomeEntry::HasBeenHome()) HomeEntry::Open();
  else manager->Screen("GuideCombatScene");
}
