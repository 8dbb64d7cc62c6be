// The page on which a guild is founded.

#include "core/Confirm.h"
#include "core/Notice.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "features/guild/widgets/GuildForm.h"
#include "model/player/BaseUser.h"
#include "ui/NickName.h"
#include "ui/growth/Costs.h"

// Starts the form with an open guild and shows the price. A click then takes the choices through a
// chain of checks, and the first that fails ends it. Nothing is sent until the player confirms.
class CreateGuildObj : public Component {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnStart() override;

 private:
  void OnCreateGuild();

  Bound<GuildForm> form{"form"};
  Bound<PriceButton> createBtn{"createBtn"};
};
REGISTER_LAYOUT(CreateGuildObj);

namespace {

constexpr size_t kLongestName = 15;
constexpr int kPrice = GuildService::kFoundingGold, kOpen = 1;

}  // namespace

void CreateGuildObj::Bind(Binder& b) { b.Click("OnCreateGuild", &CreateGuildObj::OnCreateGuild); }

void CreateGuildObj::OnStart() {
  form->Show({.type = kOpen});
  createBtn->Show({.type = GiftItemType::Gold, .number = kPrice});
}

void CreateGuildObj::OnCreateGuild() {
  if (!form->CheckOffered()) return;
  const GuildChoices choices = form->Choices();
  if (choices.name.empty()) return ShowNoticePopup(Text("msg_ban_chua_dat_ten_bang"));
  // Counted in UTF-16 units, not bytes: 15 letters of three UTF-8 bytes each make 45 bytes but 15
  // units, and pass.
  if (Utf16Length(choices.name) > kLongestName) return ShowNoticePopup(Text("msg_chi_duoc_toi_da_15_ki_tu"));
  if (!CheckNickName(choices.name)) return;
  // Holding exactly the price is enough.
  if (BaseUser::Instance().coin < kPrice) return NapVangConfirm(kPrice);
  // The choices are captured by value, so what is sent is what was checked.
  Confirm(Text("msg_ban_co_chac_chan_muon_tao_bang", kPrice),
          IfAlive(this, [choices] { GuildService::Instance().CreateGuild(choices); }));
}
