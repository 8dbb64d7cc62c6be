// The whole ranking of a race. It is opened with the event, as the store's lists have it.

#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/events/store/SuKienDataManager.h"
#include "resources/Popups.h"
#include "ui/rivals/Ranking.h"

namespace {

// What a race ranks by.
struct Measure {
  int typeCondition;
  const char* caption;
  JsonNode (*of)(const JsonNode& entry);
};
constexpr Measure kMeasures[] = {
    {5, "ui_hang_dau_truong", [](const JsonNode& entry) { return entry["score"]; }},
    {14, "ui_cap", [](const JsonNode& entry) { return entry["score"]; }},
    {32, "ui_chien_luc_doi", [](const JsonNode& entry) { return entry["team_force"]; }},
    {33, "ui_chien_luc_doi_truong", [](const JsonNode& entry) { return entry["captain_character"]["force"]; }},
};

// A score may also be a text, such as "35 (80%)".
std::string WriteScore(const JsonNode& score) {
  const int number = score.Int();
  return number == 0 && !score.View().empty() ? score.Text() : Grouped(number);
}

class XepHangScene : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override;

 private:
  void DisplayEvent(const JsonNode& userList, const Measure& measure);

  JsonNode shown;  // the store's list; while it stays the same, so does the place to which it was scrolled
  Bound<Label> titleLb{"titleLb"};
  Bound<Ranking> ranking{"ranking"};
};

void XepHangScene::OnSet(const ScreenData& data) {
  const auto event = data.ValueOf<SuKienObject>();
  const std::string& key = event.key_event;
  SuKienDataManager& store = SuKienDataManager::Instance();
  titleLb->SetText(event.eventName.empty() ? Text("ui_bang_xep_hang") : event.eventName);
  if (shown && shown.IsSame(store.KeptRanking(key))) return;
  shown = {};
  ranking->Clear();
  const auto* measure = std::ranges::find(kMeasures, event.type_condition, &Measure::typeCondition);
  if (measure == std::end(kMeasures)) return ranking->Show({});
  store.LoadRanking(*this, key, [this, measure](const JsonNode& top) {
    if (!top) return CloseWithAlert(SceneName(), Text("msg_da_xay_ra_loi_thu_lai"));
    DisplayEvent(top, *measure);
  });
}

// The entries carry no number of a player, so the own one is known by its name.
void XepHangScene::DisplayEvent(const JsonNode& userList, const Measure& measure) {
  shown = userList;
  std::vector<RankLine> lines;
  RankLine own = RankLine::Own(0);
  // The server sends the first ranks only, so who isn't among them may still have one.
  if (userList.Size() > 0) own.unranked = Text("events_below_list", userList.Size());
  for (const JsonNode& entry : userList.Items()) {
    RankLine& line = lines.emplace_back();
    line.ParseData(entry);
    line.rank = static_cast<int>(lines.size());
    line.score = WriteScore(measure.of(entry));
    line.scoreCaption = Text(measure.caption);
    line.isOwn = line.name == own.name;
    if (line.isOwn) own = line;
  }
  ranking->Show(lines, own);
}

}  // namespace

REGISTER_LAYOUT(XepHangScene);
