#include "features/bosses/world/TopGlobalBoss.h"

#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "model/player/BaseUser.h"
#include "model/rivals/BossTGService.h"

// One row, with a bar that compares its damage with the best.
class GlobalPos : public Widget {
 public:
  void Bind(Binder& b) override {
    b("ground", ground)("share", share)("left", left)("disc", disc)("labelPos", labelPos);
    b("lblName", lblName)("lblST", lblST);
  }

  void SetContent(const TopUserDamageObject& user, int rank, int best, bool isOwn) {
    static constexpr const char* kMetals[] = {"gold", "metal", "fire"};
    disc->color = Theme::GetColor(rank >= 1 && rank <= 3 ? kMetals[rank - 1] : "card_blue");
    ground->color = Theme::GetColor(isOwn ? "card_blue" : "well");
    labelPos->SetText(rank > 0 ? std::to_string(rank) : "-");
    lblName->SetText(user.teamName);
    lblST->SetText(rank > 0 ? Grouped(user.damage) : Text("msg_chua_xep_hang"));
    part = isOwn || best <= 0 ? 0 : std::clamp(static_cast<float>(user.damage) / static_cast<float>(best), 0.0f, 1.0f);
    OnResize();
  }

  void OnResize() override {
    constexpr float kMargin = 12;
    ground->size.x = size.x;
    share->size.x = size.x * part;
    share->GetObject().position.x = (share->size.x - size.x) / 2;
    share->GetObject().SetActive(share->size.x > share->size.y);
    left->position.x = -size.x / 2;
    lblST->GetObject().position.x = (size.x - lblST->size.x) / 2 - kMargin;
  }

 private:
  float part = 0;  // of the best damage
  Ref<Image> ground, share, disc;
  Ref<Object> left;
  Ref<Label> labelPos, lblName, lblST;
};

REGISTER_LAYOUT(GlobalPos);
REGISTER_LAYOUT(TopGlobalBoss);

void TopGlobalBoss::Bind(Binder& b) {
  b("listGlobalPos", listGlobalPos)("currentUser", currentUser)("nobodyLb", nobodyLb);
  b.Handle("ShowPopupTopGlobalBoss", [](Widget&) { ScreenManager::Instance()->PopUp("TopGlobalBossPopup"); });
  listGlobalPos->moved.Add(this, [this] { PinOwn(); });
}

void TopGlobalBoss::ShowContent() {
  const BossTGService& service = BossTGService::Instance();
  const int best = service.topUsers.empty() ? 0 : service.topUsers.front().damage;
  const auto isPlayer = [](const TopUserDamageObject& user) {
    return std::to_string(user.uid) == BaseUser::Instance().uid;
  };
  TopUserDamageObject own = service.currentUser;
  own.teamName = BaseUser::Instance().name;
  currentUser->SetContent(own, own.pos, best, true);
  isListed = std::ranges::any_of(service.topUsers, isPlayer);
  nobodyLb->SetActive(service.topUsers.empty());

  const auto fill = [=, this, users = service.topUsers](Object& row, int index) {
    const TopUserDamageObject& user = users[static_cast<size_t>(index)];
    GlobalPos& cell = *row.Get<GlobalPos>();
    cell.size.x = listGlobalPos->size.x;
    cell.SetContent(user, index + 1, best, isPlayer(user));
  };
  listGlobalPos->Fill(static_cast<int>(service.topUsers.size()), fill);
}

// A ranking that shows as a whole holds the player's row already.
void TopGlobalBoss::PinOwn() { currentUser->GetObject().SetActive(!isListed || listGlobalPos->Range() > 0); }
