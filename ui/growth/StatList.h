#pragma once
// Stats one below the other, each with what it becomes: "Công   120 > 135   +15", in green or red.
//   <StatList id="stats" size="520,160"/>      stats->Show({{"Công", 120, 135}, {"Bạo kích", 4.5, {}, "%"}});
// Attributes: perLine="2", rowHeight="34" (less when they wouldn't fit), dark="true" on a dark ground.

#include <optional>
#include <string>
#include <vector>

#include "engine/widgets/Widget.h"

struct StatChange {
  std::string name;
  double before = 0;
  std::optional<double> after;  // When it is missing or equals `before`, only that value shows.
  std::string unit;
};

// Name and unit by the key that tables and server use: "attack", "crit".
StatChange StatLine(std::string_view key, double before, std::optional<double> after = {});

class StatList : public Widget {
 public:
  void Read(const Element& element) override;
  void Show(std::vector<StatChange> newStats);
  void CountUp();  // after Show, when the change has happened: the new values count up from the old ones

  void Draw(Painter& painter) override;
  void OnResize() override;

 private:
  Rect RowPlace(size_t index) const;
  void AddRow(const StatChange& stat, const Rect& place);

  std::vector<StatChange> stats;
  int perLine = 1;
  float rowHeight = 34;
  bool isDark = false;
};
