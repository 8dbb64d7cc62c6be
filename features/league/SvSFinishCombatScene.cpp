// How a day of the league has ended for its two servers.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/league/LeagueWidgets.h"
#include "ui/rewards/RewardRow.h"

namespace {

class SvSServerResult : public Component {
 public:
  // Without a decision neither side is the winner: both get the night ribbon, a dash for the
  // verdict and no crown.
  void Show(const ServerLeagueInfo& server, int rival, int winner, bool isDecided) {
    const bool hasWon = isDecided && server.server_id == winner;
    // An id of 0 marks an entry that stands for no server, such as the ones OnSet adds to fill up
    // the list, and its side is hidden.
    GetObject().SetActive(server.server_id != 0);
    ribbon->SetSprite(hasWon ? "ribbon_red" : "ribbon_night");
    verdictLb->SetText(isDecided ? Text(hasWon ? "winlb" : "loselb") : "-");
    crown->SetActive(hasWon);
    flag->Show(std::to_string(server.server_id), std::to_string(rival), winner);
    winLb->SetText(Grouped(server.number_win));
    loseLb->SetText(Grouped(server.number_loss));
    dameLb->SetText(Grouped(server.total_damage));
  }

 private:
  Bound<Image> ribbon{"ribbon"};
  Bound<ServerFlag> flag{"flag"};
  Bound<Object> crown{"crown"};
  Bound<Label> verdictLb{"verdictLb"}, winLb{"winLb"}, loseLb{"loseLb"}, dameLb{"dameLb"};
};

class SvSFinishCombatScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    auto result = data.ValueOf<LeagueResultObject>();
    // This has to be counted before the list is resized. An undecided day with a server_win of 0
    // would otherwise match a filled-up entry, whose id is 0, and count as decided.
    const bool isDecided = std::ranges::count(result.listServer, result.server_win, &ServerLeagueInfo::server_id) > 0;
    // Both sides are read below whatever the reply holds, so a list with one server or none is
    // filled up to two, and a longer one is cut.
    result.listServer.resize(2);
    const ServerLeagueInfo &first = result.listServer[0], &second = result.listServer[1];
    // The second server of the list stands on the left and the first on the right, each told the
    // id of the other for its flag.
    left->Show(second, first.server_id, result.server_win, isDecided);
    right->Show(first, second.server_id, result.server_win, isDecided);
    gifts->Land(result.gifts);
    noGiftsLb->SetActive(result.gifts.empty());
  }

 private:
  Bound<SvSServerResult> left{"left"}, right{"right"};
  Bound<RewardRow> gifts{"gifts"};
  Bound<Object> noGiftsLb{"noGiftsLb"};
};

}  // namespace

REGISTER_LAYOUT(SvSServerResult);
REGISTER_LAYOUT(SvSFinishCombatScene);
