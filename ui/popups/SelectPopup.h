#pragma once
// Picks one thing out of one list, or of several in tabs:
//   SelectPopupData data;
//   data.title = {Text("ui_team")};
//   data.items = {heroes};
//   data.callback = [this](const ItemPtr& hero, PopSelectType) { Choose(hero); };
//   ScreenManager::Instance()->PopUp("SelectPopup", data);

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "model/items/IBaseItem.h"

class Image;
class Label;
class RecycleList;
class TabBar;

// Handed back with the answer.
enum class PopSelectType { CharUpdate, CharUpStar, CharUpLevel, CharUpgrade, CharUpSkill, None };

struct SelectPopupData {
  std::vector<std::string> title;  // One for each list: the heading, or the captions of the tabs.
  std::vector<std::vector<ItemPtr>> items;
  PopSelectType selectType = PopSelectType::None;
  std::function<void(const ItemPtr& item, PopSelectType type)> callback;
};

class SelectPopup : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void ReloadData();
  void UpdateWrapData();
  void ItemClicked(const ItemPtr& item);

  SelectPopupData popupData;
  Bound<RecycleList> wrapContent{"wrapContent"};
  Bound<TabBar> tabs{"tabs"};
  Bound<Label> titleLb{"titleLb"}, noData{"noData"};
  Bound<Image> well{"well"};
};
