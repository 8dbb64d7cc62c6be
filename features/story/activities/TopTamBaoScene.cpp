#include "features/story/activities/TopTamBaoScene.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/story/activities/ActivityService.h"
#include "ui/cells/GiftCells.h"
#include "ui/growth/Pedestal.h"
#include "ui/widgets/AvatarItem.h"

namespace {

constexpr std::array kMedals = {"icon_1st", "icon_2nd", "icon_3rd"};  // with their numbers on them

class TopTamBaoCell : public Component {
 public:
  void Bind(Binder& b) override {
    b("nameLabel", nameLabel)("levelLabel", levelLabel)("rankLabel", rankLabel)("rankBG", rankBG)("avatar", avatar);
    for (size_t k = 0; k < rewards.size(); ++k) b(fmt::format("reward{}", k), rewards[k]);
  }

  void SetData(const TowerRank& line) {
    nameLabel->SetText(line.team_name);
    levelLabel->SetText(fmt::format("{} {} {}", Text("ui_da_vuot"), line.score, Text("floor")));
    const auto place = static_cast<size_t>(line.rank - 1);
    rankBG->SetSprite(place < kMedals.size() ? kMedals[place] : "icon_4th");
    rankLabel->SetText(place < kMedals.size() ? "" : std::to_string(line.rank));
    avatar->SetData({line.char_id, line.armorial, line.vip});
    for (size_t k = 0; k < rewards.size(); ++k) {
      rewards[k]->GetObject().SetActive(k < line.gifts.size());
      if (k < line.gifts.size()) rewards[k]->SetItem(line.gifts[k]);
    }
  }

 private:
  Ref<Label> nameLabel, levelLabel, rankLabel;
  Ref<Image> rankBG;
  Ref<AvatarItem> avatar;
  std::array<Ref<SuKienGiftItem>, 3> rewards;
};

}  // namespace

REGISTER_LAYOUT(TopTamBaoCell);
REGISTER_LAYOUT(TopTamBaoScene);

void TopTamBaoScene::Bind(Binder& b) {
  b("wrapper", wrapper)("noRankingLabel", noRankingLabel)("first", podium[0])("second", podium[1])("third", podium[2]);
  b.Click("QuyTac", &TopTamBaoScene::QuyTac);
}

void TopTamBaoScene::OnSet(const ScreenData&) {
  Show({});
  noRankingLabel->SetActive(false);
  const auto failed = [this] {
    ShowAlert("", Text("msg_da_xay_ra_loi_thu_lai"), OnMain(this, [this] { OnCloseBtnTapped(); }));
  };
  ActivityService::Instance().GetTopLevelTower(
      OnMain(this, [this](const std::vector<TowerRank>& ranking) { Show(ranking); }), OnMain(this, failed));
}

void TopTamBaoScene::Show(const std::vector<TowerRank>& ranking) {
  noRankingLabel->SetActive(ranking.empty());
  wrapper->Fill(ranking, [](TopTamBaoCell& cell, const TowerRank& line) { cell.SetData(line); });
  wrapper->Reset();
  for (size_t i = 0; i < podium.size(); ++i) {
    if (i < ranking.size()) podium[i]->ShowHero(ranking[i].char_id);
    else podium[i]->Clear();
  }
}

void TopTamBaoScene::QuyTac() { ScreenManager::Instance()->PopUp("QuyTacScene", Text("msg_quy_tac_top_tam_bao")); }
