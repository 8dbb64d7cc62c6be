#include "features/story/gates/GateScene.h"

#include "combat/rules/records/RecModel.h"
#include "combat/rules/records/ResultItem.h"
#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/files/Files.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/story/Sheet.h"
#include "features/story/StoryService.h"
#include "features/story/activities/ActivityService.h"
#include "features/story/gates/GateGridItem.h"
#include "model/player/BaseUser.h"
#include "model/tables/BaseConfig.h"
#include "model/tables/DataManager.h"
#include "resources/Popups.h"
#include "ui/UIHeroSlot.h"
#include "ui/effects/Motion.h"
#include "ui/offers/GiftStrip.h"
#include "ui/rewards/RewardRow.h"

REGISTER_LAYOUT(GateScene);

namespace {

// Where the opponent stands, by the number of the map or the activity; higher numbers begin again.
constexpr std::array kMapGrounds = {"bg6", "bg5", "dolua", "bg8", "rungngap", "vinhtrang", "bg12", "bg14"};
constexpr std::array kActivityGrounds = {"bg8", "bg11", "bg9", "bg15", "rungngap", "bg5", "bg11", "bg6"};

constexpr float kBarHeight = 130;                // above the opponent
constexpr float kMargin = 12, kWideMargin = 40;  // below a list that needn't scroll
constexpr float kFigureHeight = 215;             // at scale 1, with room for a hat

const char* GroundOf(const GateItem& gate) {
  if (gate.IsOfActivity(kTowerActivity)) return "vinhtrang";
  const auto& grounds = gate.IsStory() ? kMapGrounds : kActivityGrounds;
  return grounds[static_cast<size_t>(gate.groupId - 1) % grounds.size()];
}

}  // namespace

void GateScene::Bind(Binder& b) {
  b.Click("OnSupportBtnClicked", &GateScene::OnSupportBtnClicked)
      .Click("OnClearAllActivity", &GateScene::OnClearAllActivity)
      .Click("OnTamBaoBtnClicked", &GateScene::OnTamBaoBtnClicked);
  sheet->resized.Add(this, [this] { Arrange(); });
}

void GateScene::OnSet(const ScreenData& data) {
  GateHost::OnSet(data);
  if (items.empty()) return;
  const GateItem& gate = *items.front();
  ground->Show(Files::Asset(fmt::format("resources/CombatBG/{}.png", GroundOf(gate))));
  supportBtn->SetActive(gate.IsStory());
  towerBtns->SetActive(gate.IsOfActivity(kTowerActivity));
  MoveBy(drops->GetObject(), {0, 5}, 1.2f).By(Ease::InOutSine).BackAndForth();
}

// The gate to be won next at the top, then those that are won.
void GateScene::LoadData() {
  if (items.empty()) return;
  ShowSupport();
  const GateList displayItems(items.begin() + GetLastOpenGate(items), items.end());
  const int count = static_cast<int>(displayItems.size());
  const bool hasGrown = count != grid->Count();
  grid->Fill(count, [this, displayItems, count](Object& row, int index) {
    auto& cell = *row.Get<GateGridItem>();
    cell.SetData(displayItems[static_cast<size_t>(index)]);
    cell.SetNumber(count - 1 - index);
    cell.portraitBtn->isTouchable = !sheet->IsWide();  // there it lies under the yes of questions
    cell.OnGateGridClicked = [this](const Gate& gate) { OnGateItemClicked(gate); };
    cell.OnClearGateGridClicked = [this](const Gate& gate) { OnClearGateItemClicked(gate); };
  });
  progressLb->SetText(Text(items.front()->IsOfActivity(kTowerActivity) ? "story_floor_of" : "story_gate_of", count,
                           static_cast<int>(items.size())));
  if (!hasGrown) return;
  Arrange();
  grid->Reset();
  Stagger(grid->Rows());
  ShowOpponent(*displayItems.front());
}

// A match without a commander shows what it is played for.
void GateScene::ShowOpponent(const GateItem& gate) {
  const bool hasCommander = gate.boss_id >= 1;
  commander->GetObject().SetActive(hasCommander);
  prize->SetActive(!hasCommander);
  if (hasCommander) commander->ShowHero(gate.boss_id, 1);
  else drops->Show(gate.drop_items);
}

// The list is as long as its rows, within limits; the opponent has the rest of the room. A list that scrolls goes on to
// the lower edge of the window, so that no row is cut above it.
void GateScene::Arrange() {
  const Vec2 room = sheet->size;
  const float longest = sheet->IsWide() ? room.y - 2 * kBarHeight + 60 : room.y * 0.52f;
  const float rows = grid->itemSize * static_cast<float>(std::max(1, grid->Count()));
  const float margin = sheet->IsWide() ? kWideMargin : kMargin;
  const float overhang = rows > longest ? margin : 0;
  grid->size.y = std::min(longest, rows) + overhang;
  grid->OnResize();

  const float listTop = -room.y / 2 + margin - overhang + grid->size.y;
  const float free = sheet->IsWide() ? room.y : room.y / 2 - kBarHeight - listTop;
  const float scale = std::clamp(free / kFigureHeight, 1.4f, 2.5f);
  const float feet = std::min(room.y * 0.06f, listTop + 30 + std::max(0.0f, free - scale * kFigureHeight) * 0.5f);
  const int rowsAhead =
      ShowGatesAhead(sheet->IsWide() ? static_cast<int>((longest - grid->size.y) / grid->itemSize) : 0);
  const float wideY = -60 - (static_cast<float>(rowsAhead) * grid->itemSize + overhang) / 2;
  grid->GetObject().position = sheet->IsWide() ? Vec2{290, wideY} : Vec2{0, listTop - grid->size.y / 2};
  ahead->position = grid->GetObject().position + Vec2{0, grid->size.y / 2};
  opponent->position = sheet->IsWide() ? Vec2{-320, -250} : Vec2{0, feet};
  opponent->scale = {scale, scale};
}

// Where a wide window has room above a short list, it shows what comes next.
int GateScene::ShowGatesAhead(int rows) {
  ahead->DestroyChildren();
  const int open = GetLastOpenGate(items), count = std::min(rows, open);
  for (int i = 0; i < count; ++i) {
    const GateItem& gate = *items[static_cast<size_t>(open - 1 - i)];
    Object& row = Layout::Create("GateAhead", *ahead);
    row.position.y = (static_cast<float>(i) + 0.5f) * grid->itemSize;
    row.Child("name")->Get<Label>()->SetText(gate.name);
    row.GetBelow<GiftStrip>()->Show(gate.drop_items);
  }
  return count;
}

void GateScene::ShowSupport() {
  const bool isOn = RecModel::Instance().gatesupport;
  supportMark->SetSprite(isOn ? "switch_on" : "switch_off");
  supportLb->SetText(isOn ? Text("ui_nho_ho_tro") : fmt::format("[s]{}[/s]", Text("ui_nho_ho_tro")));
}

void GateScene::OnSupportBtnClicked() {
  RecModel::Instance().gatesupport = !RecModel::Instance().gatesupport;
  ShowSupport();
}

void GateScene::OnClearGateItemClicked(const Gate& gate) {
  if (gate->IsOfActivity(kTowerActivity)) return SweepFloor(gate);
  if (CanPlayGate(*gate)) ScreenManager::Instance()->PopUp("StoryScanPopup", gate);
}

void GateScene::SweepFloor(const Gate& gate) {
  const BaseUser& user = BaseUser::Instance();
  const DataManager& rules = DataManager::Instance();
  if (user.level < rules.scanActivityLevel && user.vip < rules.scanActivityVip) {
    return OfferRecharge(Text("scan_activity_require", rules.scanActivityVip, rules.scanActivityLevel));
  }
  // The result screen gives the player the experience, so it comes even when this screen is gone.
  ActivityService::Instance().ScanActivity({gate}, [gate](const JsonNode& reply) {
    ScreenManager::Instance()->AddScreen("FinishCombatScene", ResultOfSweep(reply, gate->star));
  });
}

void GateScene::OnClearAllActivity() {
  const BaseUser& user = BaseUser::Instance();
  const ConfigFeatureGame& rules = BaseConfig::Instance().configFeatureGame;
  if (user.level < rules.levelScanTamBao && user.vip < rules.vipScanTamBao) {
    return ShowAlertPopup("", Text("msg_ban_can_cap_hoac_vip_de_mo", rules.levelScanTamBao, rules.vipScanTamBao));
  }
  ScreenManager::Instance()->PopUp("ScanAllActivityPopup", items);
}

void GateScene::OnTamBaoBtnClicked() { ScreenManager::Instance()->AddScreen("TopTamBaoScene"); }
