#pragma once
// The friends screen, with tabs for friends, enemies, requests and the search. The captains of the list's first four
// players stand on the pier.

#include <array>

#include "core/ScreenController.h"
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
  Ref<RecycleList> wrapContent;
  Ref<Label> badgeMaxFriend, footnote;
  Ref<TextInput> inputName, inputID;
  Ref<Object> searchObject, badgeSpriteFriend;
  std::array<Ref<UIHeroSlot>, 4> figures;
};
