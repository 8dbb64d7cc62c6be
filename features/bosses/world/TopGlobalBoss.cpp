/*
 * Draws the hall's ranking and decides whether the player needs a separate row. ShowContent reads
 * the service's list, finds the player in it and fills both the list and the player's own row.
 * OnResize then shares out the height between them, using the index that ShowContent has stored.
 * Each row remembers its damage as a part of the best, so a change of width needs no new data.
 */
#include "features/bosses/world/TopGlobalBoss.h"

#include "core/DisplayTables.h"
#include "engine/scene/Bound.h"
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
  void SetContent(const TopUserDamageObject& user, int rank, int best, bool isOwn) {
    static constexpr const char* kMetals[] = {"gold", "metal", "fire"};
    // Ranks 1 to 3 take their own colour, so rank 2 reads kMetals[1]; the others, and no rank,
    // take the plain one.
    disc->color = Theme::GetColor(rank >= 1 && rank <= 3 ? kMetals[rank - 1] : "card_blue");
    ground->color = Theme::GetColor(isOwn ? "card_blue" : "well");
    labelPos->SetText(rank > 0 ? std::to_string(rank) : "-");
    lblName->SetText(user.teamName);
    lblST->SetText(rank > 0 ? Grouped(user.damage) : Text("msg_chua_xep_hang"));
    // The player's own row has no bar, and a best of 0 must not be divided by. Otherwise 250
    // against a best of 1000 gives 0.25.
    part = isOwn || best <= 0 ? 0 : std::clamp(static_cast<float>(user.damage) / static_cast<float>(best), 0.0f, 1.0f);
    OnResize();
  }

  void OnResize() override {
    constexpr float kMargin = 12;
    ground->size.x = size.x;
    share->size.x = size.x * part;
    // Positions are measured from the middle, so this sets the bar against the left edge. In a row
    // 400 wide a part of 0.25 is 100 wide and sits at -150, from -200 to -100.
    share->GetObject().position.x = (share->size.x - size.x) / 2;
    // A bar no wider than it is high is left out.
    share->GetObject().SetActive(share->size.x > share->size.y);
    left->position.x = -size.x / 2;
    lblST->GetObject().position.x = (size.x - lblST->size.x) / 2 - kMargin;
  }

 private:
  float part = 0;  // of the best damage
  Bound<Image> ground{"ground"}, share{"share"}, disc{"disc"};
  Bound<Object> left{"left"};
  Bound<Label> labelPos{"labelPos"}, lblName{"lblName"}, lblST{"lblST"};
};

REGISTER_LAYOUT(GlobalPos);
REGISTER_LAYOUT(TopGlobalBoss);

void TopGlobalBoss::ShowContent() {
  const std::vector<TopUserDamageObject>& users = BossTGService::Instance().topUsers;
  // The first user is taken as the best and the index gives the rank, so the list has to come
  // sorted by damage.
  const int best = users.empty() ? 0 : users.front().damage;
  const auto listed = std::ranges::find(users, BaseUser::Instance().uid,
                                        [](const TopUserDamageObject& user) { return std::to_string(user.uid); });
  ownIndex = listed == users.end() ? -1 : static_cast<int>(listed - users.begin());
  // This is a copy, so putting in the player's name leaves the service's data as it was.
  TopUserDamageObject own = BossTGService::Instance().currentUser;
  own.teamName = BaseUser::Instance().name;
  currentUser->SetContent(own, own.pos, best, true);
  nobodyLb->SetActive(users.empty());
  OnResize();
  // The list is copied into the handler, so rows filled later don't depend on the service's list
  // staying the same.
  listGlobalPos->Fill(static_cast<int>(users.size()), [this, best, users](Object& row, int index) {
    GlobalPos& cell = *row.Get<GlobalPos>();
    cell.size.x = size.x;
    cell.SetContent(users[static_cast<size_t>(index)], index + 1, best, index == ownIndex);
  });
}

void TopGlobalBoss::OnResize() {
  constexpr float kGap = 3;
  const float rowHeight = listGlobalPos->itemSize;
  // The row must fit whole before any scrolling. With rows of 40 in a height of 200, index 4 ends
  // at 200 and is seen, while index 5 ends at 240 and is not.
  const bool isSeen = ownIndex >= 0 && static_cast<float>(ownIndex + 1) * rowHeight <= size.y;
  const float below = isSeen ? 0 : rowHeight + kGap;
  currentUser->GetObject().SetActive(!isSeen);
  currentUser->GetObject().position.y = (rowHeight - size.y) / 2;
  currentUser->size.x = size.x;
  currentUser->OnResize();
  // The list gives up height at the bottom and moves up by half of it. With rows of 40 in 200 it
  // is 157 high at 21.5, which leaves the gap of 3 above the pinned row.
  listGlobalPos->GetObject().position.y = below / 2;
  listGlobalPos->size = size - Vec2{0, below};
  listGlobalPos->OnResize();
}
