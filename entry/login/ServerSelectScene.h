#pragma once
// The choice of a game server. One tab shows the servers played on before and those suggested; each other tab is named
// after the list that it shows. Who opened it reads `selectedServer` when it has closed.

#include <string>

#include "core/ScreenController.h"
#include "engine/JsonNode.h"
#include "engine/scene/Bound.h"

class Grid;
class RecycleList;
class ScrollView;
class ServerButton;
class TableView;

class ServerSelectScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;  // Takes the "lists" of the server list's reply.

  JsonNode selectedServer;  // Empty when the player chose nothing.

 private:
  void OnTabChange(Widget& tab);
  void FillRecent();
  void FillGrid(Grid& grid, Object& title, const JsonNode& servers);
  void FillRow(Object& row, const JsonNode& servers, int index);
  void OnServerSelect(const JsonNode& server);

  JsonNode serverLists;
  std::string lastTab = "recent";
  Bound<ScrollView> recentGO{"recentGO"};
  Bound<TableView> table{"table"};
  Bound<Object> recentTitle{"recentTitle"}, suggestTitle{"suggestTitle"};
  Bound<Grid> recentGrid{"recentGrid"}, suggestGrid{"suggestGrid"};
  Bound<RecycleList> wrapper{"wrapper"};
};
