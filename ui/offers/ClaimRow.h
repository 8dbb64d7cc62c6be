#pragma once
// A reward that waits for a condition, and the button that takes it. 584 by 132: row="ClaimRow" rowHeight="136".
//   row.Show({.title = "Đạt cấp 20", .gifts = line.gifts, .have = 12, .need = 20}, [this, id] { Claim(id); });

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "model/items/GiftItem.h"

class Button;
class CostRow;
class GiftStrip;
class Image;
class Label;
class ProgressBar;

enum class ClaimState {
  Waiting,  // the button is off
  Way,      // the button leads to where the condition can be met
  Ready,
  Claimed,
  Expired
};

struct ClaimLine {
  std::string title;
  std::vector<GiftItem> gifts;
  std::vector<GiftItem> costs;  // of a trade: they stand before an arrow, against what the player has
  int have = 0, need = 0;       // a bar, when something is needed
  ClaimState state = ClaimState::Waiting;
  std::string caption;  // of the button or the stamp, in place of "Nhận", "Đã nhận" and "Quá hạn"
};

class ClaimRow : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const ClaimLine& line, std::function<void()> pressed);

 private:
  void ShowGoods(const ClaimLine& line);
  void ShowState(const ClaimLine& line);

  std::function<void()> action;
  Bound<Image> ground{"ground"};
  Bound<Label> titleLb{"titleLb"}, progressLb{"progressLb"}, stampLb{"stampLb"};
  Bound<GiftStrip> gifts{"gifts"};
  Bound<CostRow> costs{"costs"};
  Bound<ProgressBar> progress{"progress"};
  Bound<Button> claimBtn{"claimBtn"};
  Bound<Object> trade{"trade"}, stamp{"stamp"}, tick{"tick"}, ready{"ready"};
};
