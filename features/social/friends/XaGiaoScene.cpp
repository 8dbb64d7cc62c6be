/*
 * Shows friends, enemies, requests and search results in one recycled list. The screen itself
 * holds only which tab is open, while the players live in XaGiaoService. A change of tab asks the
 * service to load and draws at once what is already known; the service's changed signal draws
 * again when there is more. Tapping a row opens FriendDetailScene with the player and the tab,
 * since both decide what can be done there.
 */
#include "features/social/friends/XaGiaoScene.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "engine/widgets/TextInput.h"
#include "features/social/friends/CellFriend.h"
#include "features/social/friends/FriendDetailSceneData.h"
#include "features/social/friends/XaGiaoService.h"
#include "model/player/BaseUser.h"
#include "ui/UIHeroSlot.h"

REGISTER_LAYOUT(XaGiaoScene);

void XaGiaoScene::Bind(Binder& b) {
  b.Click("OnHaoHuuClicked", &XaGiaoScene::OnHaoHuuClicked)
      .Click("OnKeThuClicked", &XaGiaoScene::OnKeThuClicked)
      .Click("OnLoiMoiClicked", &XaGiaoScene::OnLoiMoiClicked)
      .Click("OnTimKiemClicked", &XaGiaoScene::OnTimKiemClicked)
      .Click("OnSearchClicked", &XaGiaoScene::OnSearchClicked)
      .Click("OnRefreshClicked", &XaGiaoScene::OnRefreshClicked);
}

void XaGiaoScene::OnSet(const ScreenData&) {
  footnote->SetText(Text("friend_own_id", BaseUser::Instance().uid));
  XaGiaoService& service = XaGiaoService::Instance();
  // Listening starts before anything is loaded, so that no change is missed. The lists of an
  // earlier visit are then forgotten first, or the load could be content with old ones.
  service.changed.Add(this, [this] { ShowList(); });
  service.ForgetLists();
  service.GetXaGiaoBadge();  // no push tells of a new request
  service.LoadData(xaGiao);
  ShowList();
}

void XaGiaoScene::ShowTab(XaGiao tab) {
  // Stores the new tab and compares the old one in a single step. Tapping the open tab does
  // nothing, so it neither loads again nor loses its place in the list.
  if (std::exchange(xaGiao, tab) == tab) return;
  searchObject->SetActive(tab == XaGiao::TimKiem);
  footnote->GetObject().SetActive(tab != XaGiao::TimKiem);
  XaGiaoService::Instance().LoadData(tab);
  ShowList();
  // Only a change of tab resets the list. A redraw after a change in the service leaves it where
  // it is.
  wrapContent->Reset();
}

void XaGiaoScene::ShowList() {
  // In the order of XaGiao, whose value is the index, so a new tab needs its text at the same
  // place.
  static constexpr const char* emptyTexts[] = {"friend_no_friends", "friend_no_enemies", "friend_no_requests",
                                               "friend_no_finds"};
  const XaGiaoService& service = XaGiaoService::Instance();
  badgeSpriteFriend->SetActive(xaGiao == XaGiao::HaoHuu && service.IsFresh(xaGiao));
  badgeMaxFriend->SetText(fmt::format("{}/{}", service.List(XaGiao::HaoHuu).size(), service.maxFriend));
  // Until a list has been read its empty text stays blank, so that a player with friends isn't
  // told there are none while they load. The search is exempt.
  const bool isKnown = service.IsFresh(xaGiao) || xaGiao == XaGiao::TimKiem;
  wrapContent->emptyText = isKnown ? emptyTexts[static_cast<size_t>(xaGiao)] : "";
  wrapContent->Fill(service.List(xaGiao), [tab = xaGiao](CellFriend& row, const FriendObject& player) {
    row.Layout(player, tab);
    // The player is copied into the callback, because the service may replace its list before the
    // row is tapped.
    row.CellCallback = [data = FriendDetailSceneData{player, tab}] {
      ScreenManager::Instance()->PopUp("FriendDetailScene", data);
    };
  });
  ShowFigures();
}

void XaGiaoScene::ShowFigures() {
  const std::vector<FriendObject>& players = XaGiaoService::Instance().List(xaGiao);
  for (size_t i = 0; i < figures.size(); ++i) {
    // With two players the third figure and those after it are cleared. A hero that already stands
    // in its place isn't loaded again, as this runs at every redraw.
    if (i >= players.size() || players[i].charID == 0) figures[i]->ClearSlot();
    else if (figures[i]->heroId != players[i].charID) figures[i]->ShowHero(players[i].charID, players[i].star);
  }
}

void XaGiaoScene::OnSearchClicked() {
  const std::string &name = inputName->GetText(), &id = inputID->GetText();
  // Counts letters and not bytes, since an accented Vietnamese letter takes more than one byte. An
  // empty name is no error and leaves the search to the number.
  if (Letters(name).size() == 1) return ShowAlertPopup(Text("ui_thong_bao"), Text("msg_nhap_it_nhat_2_ki_tu"));
  if (!name.empty()) XaGiaoService::Instance().FindByName(name);
  else if (!id.empty()) XaGiaoService::Instance().FindById(id);
}

void XaGiaoScene::OnRefreshClicked() {
  // With both fields empty there is no search to clear, so the results stay.
  if (inputName->GetText().empty() && inputID->GetText().empty()) return;
  inputName->SetText("");
  inputID->SetText("");
  XaGiaoService::Instance().ClearSearch();
}
