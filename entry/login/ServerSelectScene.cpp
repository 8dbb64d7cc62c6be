/*
 * Shows the server lists in tabs and leaves the clicked server in selectedServer before it closes.
 * OnSet stores the lists and fills the tab of recent and suggested servers; another tab is filled
 * when the player turns to it. Both ways use FillRow, which puts two neighbouring servers into a
 * ServerButton.
 */
#include "entry/login/ServerSelectScene.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/RecycleList.h"
#include "entry/login/ServerButton.h"

REGISTER_LAYOUT(ServerSelectScene);

namespace {
// Rounds up, so that an odd server gets a row too: 5 servers take 3 rows, and none take 0.
int RowsFor(const JsonNode& servers) { return static_cast<int>(servers.Size() + 1) / 2; }
}  // namespace

void ServerSelectScene::Bind(Binder& b) { b.Click("OnTabChange", &ServerSelectScene::OnTabChange); }

void ServerSelectScene::OnSet(const ScreenData& data) {
  serverLists = data.Json();
  // An earlier choice would otherwise be taken for a new one when the player closes without
  // choosing.
  selectedServer = JsonNode();
  FillRecent();
}

void ServerSelectScene::OnTabChange(Widget& tab) {
  const std::string& key = tab.GetObject().name;
  // exchange stores the new key and returns the old one, so a click on the open tab ends here.
  if (key == std::exchange(lastTab, key)) return;
  const bool isRecent = key == "recent";
  recentGO->GetObject().SetActive(isRecent);
  wrapper->GetObject().SetActive(!isRecent);
  if (isRecent) return;
  const JsonNode servers = serverLists[key];
  wrapper->Fill(RowsFor(servers), [this, servers](Object& row, int index) { FillRow(row, servers, index); });
  wrapper->Reset();
}

void ServerSelectScene::FillRecent() {
  FillGrid(*recentGrid, *recentTitle, serverLists["recent"]);
  FillGrid(*suggestGrid, *suggestTitle, serverLists["suggest"]);
  table->Reposition();
}

void ServerSelectScene::FillGrid(Grid& grid, Object& title, const JsonNode& servers) {
  grid.GetObject().DestroyChildren();
  for (int i = 0; i < RowsFor(servers); ++i) FillRow(Layout::Create("ServerButton", grid.GetObject()), servers, i);
  grid.size.y = grid.Height();
  grid.Reposition();
  title.SetActive(servers.Size() > 0);
  grid.GetObject().SetActive(servers.Size() > 0);
}

void ServerSelectScene::FillRow(Object& row, const JsonNode& servers, int index) {
  auto* button = row.Get<ServerButton>();
  button->callBack = [this](const JsonNode& server) { OnServerSelect(server); };
  button->SetData1(servers[2 * index]);
  // With 5 servers, row 2 asks for 4 and 5. Nothing is at 5, and SetData2 hides the right half.
  button->SetData2(servers[2 * index + 1]);
}

void ServerSelectScene::OnServerSelect(const JsonNode& server) {
  selectedServer = server;
  OnCloseBtnTapped();
}
