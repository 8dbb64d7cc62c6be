#pragma once
// The friends screen, with tabs for friends, enemies, requests and the search. The captains of the list's first four
// players stand on the pier.

#include <array>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/social/friends/FriendObject.h"

class Label;
class RecycleList;
class TextInput;
class UIHeroSlot;

class XaGiaoScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnHaoHuuClicked() { ShowTab(XaGiao::HaoHuu); }
  void OnKeThuClicked() { ShowTab(XaGiao::KeThu); }
  void OnLoiMoiClicked() { ShowTab(XaGiao::LoiMoi); }
  void OnTimKiemClicked() { ShowTab(XaGiao::TimKiem); }
  void ShowTab(XaGiao tab);
  void ShowList();
  void ShowFigures();
  void OnSearchClicked();
  void OnRefreshClicked();

  XaGiao xaGiao = XaGiao::HaoHuu;
  Bound<RecycleList> wrapContent{"wrapContent"};
  Bound<Label> badgeMaxFriend{"badgeMaxFriend"}, footnote{"footnote"};
  Bound<TextInput> inputName{"inputName"}, inputID{"inputID"};
  Bound<Object> searchObject{"searchObject"}, badgeSpriteFriend{"badgeSpriteFriend"};
  BoundRow<UIHeroSlot, 4> figures{"figure{}"};
};
