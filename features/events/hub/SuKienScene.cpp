// One of the four lists of events, as a grid of pictures. It makes way for the event that is chosen, and home opens it
// again when the player comes back.

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/files/Settings.h"
#include "engine/scene/Application.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/events/hub/SuKienButton.h"
#include "resources/HomeEntry.h"
#include "resources/ShortCut.h"

namespace {

const Setting gratitudePage("gratitude-page", "", "the operator's web page of thanks, offered among the events");

struct EventList {
  std::string_view key;
  const char* title;
  // A pointer to a member names the store's list without copying it, so each reload reads the
  // entries of that moment.
  std::vector<SuKienObject> SuKienDataManager::*entries;
};
constexpr EventList kLists[] = {
    {"event", "ui_su_kien", &SuKienDataManager::events},
    {"event_new_gamer", "ui_qua_tan_thu", &SuKienDataManager::newUserEvents},
    {"event_top", "ui_bang_xep_hang", &SuKienDataManager::topEvents},
    {"event_seven_day", "ui_qua_7_ngay", &SuKienDataManager::sevenDayEvents},
};
// This goes by index, so the newcomers' row must stay second.
constexpr const EventList* kNewcomers = &kLists[1];

// The scene picks one row of kLists when it opens, and then redraws the grid whenever the store
// reports a change.
class SuKienScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void ReloadEvent();
  void FitGrid(int count);
  void Choose(SuKienObject entry);
  void OnTriAnClick() { Application::OpenUrl(gratitudePage()); }

  const EventList* list = kLists;
  Bound<RecycleList> grid{"grid"};
  Bound<Label> title{"titleLb"}, statusLb{"statusLb"};
  Bound<Object> triAnBtn{"triAnBtn"}, talk{"talk"};
};

void SuKienScene::Bind(Binder& b) { b.Click("OnTriAnClick", &SuKienScene::OnTriAnClick); }

void SuKienScene::OnSet(const ScreenData& data) {
  if (SceneName() == "SuKienTanThuScene") list = kNewcomers;
  // A key in the data wins over the scene's name. An unknown or empty key matches no row and
  // leaves the choice as it was.
  if (const auto* named = std::ranges::find(kLists, data.Text(), &EventList::key); named != std::end(kLists)) {
    list = named;
  }
  title->SetText(Text(list->title));
  triAnBtn->SetActive(!gratitudePage().empty());
  SuKienDataManager& store = SuKienDataManager::Instance();
  // Watching starts before the request, so that its answer cannot be missed. The reload below
  // shows what the store already holds.
  Watch(*this, store.callBack, [this] { ReloadEvent(); });
  store.GetEvents();
  ReloadEvent();
  grid->Reset();
}

void SuKienScene::ReloadEvent() {
  const SuKienDataManager& store = SuKienDataManager::Instance();
  const std::vector<SuKienObject>& entries = store.*list->entries;
  // The order matters: a failure is named first, then an empty result, and only otherwise does the
  // text ask for patience.
  const char* whyEmpty = store.hasFailed ? "events_load_failed" : store.finished ? "events_none" : "ui_cho_xiu";
  statusLb->SetText(entries.empty() ? Text(whyEmpty) : "");
  FitGrid(static_cast<int>(entries.size()));
  grid->Fill(entries, [this](SuKienButton& button, const SuKienObject& entry) {
    // The entry is copied into the callback, because a press comes long after this loop and the
    // store may have replaced its list.
    button.SetData(entry, [this, entry] { Choose(entry); });
  });
}

// A few events get larger pictures, and the captain stands where the list leaves room.
void SuKienScene::FitGrid(int count) {
  constexpr int kColumns = 4;
  constexpr float kLargest = 1.6f;
  // At least one column, so an empty list does not divide by zero below.
  const int columns = std::clamp(count, 1, kColumns);
  // Two entries would give 4 / 2 = 2 and are held to 1.6. Three give about 1.33, and four or more
  // give 1.
  const float scale = std::min(kLargest, kColumns / static_cast<float>(columns));
  // The size shrinks as the scale grows, so the grid covers the same area on screen: 800 wide at
  // scale 1 becomes 500 at 1.6. It needs the old scale, so it comes before the new one is set, and
  // repeated calls do not drift.
  grid->size = grid->size * (grid->GetObject().scale.x / scale);
  grid->GetObject().scale = {scale, scale};
  grid->perLine = columns;
  grid->OnResize();
  talk->SetActive(count > 0 && count <= kColumns);
}

void SuKienScene::Choose(SuKienObject entry) {
  // The entry is a copy, so the mark does not reach the store's list.
  entry.disable_time = list == kNewcomers;
  // A closed event only brings a notice, and the list stays open.
  if (const std::string why = WhyClosed(entry.sceneName); !why.empty()) return ShowNoticePopup(why);
  // The callback holds copies of the key and the entry, and needs nothing from the scene that is
  // closing. The key is stored for home before the event opens.
  ScreenManager::Instance()->CloseScene(SceneName(), false, [key = list->key, entry] {
    HomeEntry::eventKey = key;
    OpenFeature(entry.sceneName, entry);
  });
}

}  // namespace

REGISTER_LAYOUT(SuKienScene);
