// Where a player without a guild finds or founds one. Opened with the number 1, it only lists the guilds.

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/TextInput.h"
#include "features/guild/GuildService.h"
#include "features/guild/join/GuildRowItem.h"
#include "model/player/BaseUser.h"
#include "resources/ShortCut.h"
#include "ui/widgets/TabBar.h"

// Works in one of two modes fixed on opening: browsing, without tabs or buttons to apply, or
// seeking a guild. Lists arrive from the service later, and the full one is kept so that an empty
// search can bring it back. While the player is seeking, each change in the guild model is checked
// for membership, and the first that shows it takes the player away from here.
class JoinGuildScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnGuildChanged();
  void LoadGuilds();
  void SearchCallback();
  void ShowGuilds(const std::vector<GuildBaseItem>& guilds);
  void EnterHarbour();

  bool isBrowsing = false, isLeaving = false;
  std::vector<GuildBaseItem> listGuild;
  Bound<TabBar> tabParent{"tabParent"};
  Bound<Object> pages{"pages"}, noGuildLabel{"noGuildLabel"}, browseLabel{"browseLabel"};
  Bound<TextInput> kwInput{"kwInput"};
  Bound<RecycleList> wrapList{"wrapList"};
};
REGISTER_LAYOUT(JoinGuildScene);

void JoinGuildScene::Bind(Binder& b) { b.Click("SearchCallback", &JoinGuildScene::SearchCallback); }

void JoinGuildScene::OnSet(const ScreenData& data) {
  // A player already in a guild browses, whatever number was passed.
  isBrowsing = data.Int() == 1 || GuildUtil::isJoinGuild();
  tabParent->ShowPages({Text("guild_find"), Text("guild_found")}, *pages);
  tabParent->GetObject().SetActive(!isBrowsing);
  noGuildLabel->SetActive(!isBrowsing);
  browseLabel->SetActive(isBrowsing);
  // Set before the requests below, so that a change they bring is not missed.
  Watch(*this, GuildUtil::Instance().changed, [this] { OnGuildChanged(); });
  // A guild that has ended meanwhile, or has decided, no longer counts among the player's applications.
  if (!isBrowsing) BaseUser::Instance().GetUserGuild();
  LoadGuilds();
}

// A player who is in a guild now has nothing left to do here.
void JoinGuildScene::OnGuildChanged() {
  // Rows look up the player's applications when filled, so they are refreshed for the button to
  // switch between applying and withdrawing.
  if (isBrowsing || !GuildUtil::isJoinGuild()) return wrapList->Refresh();
  // More changes may be reported before the scene has gone; only the first one leaves.
  if (std::exchange(isLeaving, true)) return;
  // A founder goes on to the guild's own screen, a player who was taken in goes to the home
  // screen.
  GuildService::Instance().HasFounded() ? EnterHarbour() : ScreenManager::Instance()->GoHome();
}

void JoinGuildScene::EnterHarbour() {
  Audio::Play("claim");
  ScreenManager::Instance()->CloseScene(SceneName(), false, [] { OpenFeature("BangHoiHome", true); });
}

void JoinGuildScene::LoadGuilds() {
  GuildService::Instance().GetCollectionGuild(IfAlive(this, [this](std::vector<GuildBaseItem> guilds) {
    listGuild = std::move(guilds);
    ShowGuilds(listGuild);
  }));
}

void JoinGuildScene::SearchCallback() {
  const std::string keyword = kwInput->GetText();
  // An empty list may mean that none has arrived yet, so it is asked for again.
  if (keyword.empty()) return listGuild.empty() ? LoadGuilds() : ShowGuilds(listGuild);
  GuildService::Instance().SearchGuildByName(
      keyword, IfAlive(this, [this, keyword](std::vector<GuildBaseItem> found) {
        // Results are shown without replacing listGuild. With none, the rows stay as they were,
        // and the alert names the word that was sent, even if the field has changed since.
        if (!found.empty()) return ShowGuilds(found);
        ShowAlertPopup("", fmt::format("{} {}", Text("msg_khong_tim_thay_bang_co_tu_khoa"), PlayerWords(keyword)));
      }));
}

void JoinGuildScene::ShowGuilds(const std::vector<GuildBaseItem>& guilds) {
  wrapList->Fill(guilds, [this](GuildRowItem& row, const GuildBaseItem& guild) { row.SetData(guild, isBrowsing); });
  // Back to the top, since the new list may be shorter than the one scrolled through.
  wrapList->ScrollToIndex(0);
}
