// The ranking of the season across servers, page by page.

#include "core/Notice.h"
#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/pvp/across/SeasonService.h"
#include "model/player/BaseUser.h"
#include "model/rivals/DauTruongLienServerManager.h"
#include "resources/Popups.h"
#include "ui/rivals/Ranking.h"

namespace {

std::string LevelText(int level) { return fmt::format("Level: {}", level); }

// The three fields set after ParseData take the season's own values, so they must stay below it. A
// line counts as the player's own only if both rank and name agree, because the rank alone may by
// now belong to somebody else.
RankLine LineOf(const JsonNode& player) {
  RankLine line;
  line.ParseData(player);
  line.rank = player["arena_rank"].Int();
  line.detail = LevelText(player["level"].Count());
  line.score = fmt::format("Server: {}", player["server"].Int());
  // Somebody may have taken the player's rank since it was read.
  line.isOwn = DauTruongLienServerManager::Instance().IsOwn(line.rank) && line.name == BaseUser::Instance().name;
  return line;
}

class XepHangDauTruongScene : public ScreenController {
 public:
  void Bind(Binder& b) override {
    // Both buttons count from currentPage, which moves only when a reply is shown. A second tap
    // before the reply therefore asks for the same page again instead of skipping one.
    b.Handle("Prev", [this](Widget&) { GetData(currentPage - 1); });
    b.Handle("Next", [this](Widget&) { GetData(currentPage + 1); });
  }
  void OnSet(const ScreenData&) override;

 private:
  void GetData(int page);
  void DisplayEvent(int page, const JsonNode& userList);

  int currentPage = 0;
  Bound<Ranking> ranking{"ranking"};
  Bound<Label> pageLabel{"pageLabel"};
  Bound<Button> prevBtn{"prevBtn"}, nextBtn{"nextBtn"};
};
REGISTER_LAYOUT(XepHangDauTruongScene);

void XepHangDauTruongScene::OnSet(const ScreenData&) {
  ranking->Clear();
  pageLabel->SetText(Text("season_page", 1));
  GetData(0);
}

void XepHangDauTruongScene::GetData(int page) {
  // The page number travels with the request, since currentPage still names the page on screen
  // when the reply comes.
  SeasonService::Instance().GetTop(page, IfAlive(this, [this, page](const JsonNode& userList) {
                                     if (userList) DisplayEvent(page, userList);
                                     else CloseWithAlert(SceneName(), Text("msg_co_loi_thu_lai"));
                                   }));
}

void XepHangDauTruongScene::DisplayEvent(int page, const JsonNode& userList) {
  // A short page is the last one. If the last page is exactly full, Next stays enabled and the
  // page after it comes back empty. This line must run before the return below, so that Next is
  // then disabled while the full page stays.
  nextBtn->SetInteractable(userList.Size() >= SeasonService::kPageSize);
  if (userList.Size() == 0 && page > 0) return;  // The page before was the last one, and stays.
  currentPage = page;
  prevBtn->SetInteractable(page > 0);
  pageLabel->SetText(Text("season_page", page + 1));
  std::vector<RankLine> lines;
  for (const JsonNode& player : userList.Items()) lines.push_back(LineOf(player));
  // The own line is built from what the client knows, not from the list, so it is there even when
  // the player is on another page.
  RankLine own = RankLine::Own(DauTruongLienServerManager::Instance().myrank);
  own.detail = LevelText(BaseUser::Instance().level);
  ranking->Show(lines, own);
  // Only page 0 can get here empty, as later empty pages have returned above.
  if (lines.empty()) ShowAlertPopup("", Text("msg_chua_co_bang_xep_hang"));
}

}  // namespace
