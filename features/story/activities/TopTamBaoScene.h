#pragma once
// Who has climbed the tower highest, and what each rank brings.

#include <array>
#include <vector>

#include "core/ScreenController.h"

class Pedestal;
class RecycleList;
struct TowerRank;

class TopTamBaoScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void Show(const std::vector<TowerRank>& ranking);
  void QuyTac();

  Ref<RecycleList> wrapper;
  Ref<Object> noRankingLabel;
  std::array<Ref<Pedestal>, 3> podium;
};
