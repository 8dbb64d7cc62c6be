#pragma once
// The mailbox: opens mails, takes all gifts at once, deletes what is chosen.

#include <set>

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Button;
class Label;
class RecycleList;

class MailScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void ReLoadData();
  void FillRow(Object& row, int index);
  void ChooseAll(bool isChosen);
  void CheckAll() { ChooseAll(isCheckAll); }
  void OnReceiveAll();
  void Delete();

  std::set<int> listDelete;  // ids of the chosen mails
  bool isCheckAll = true;    // what the next press of `ChoseAll` does
  Bound<RecycleList> wrapper{"wrapper"};
  Bound<Button> ReceiveAll{"ReceiveAll"}, ChoseAll{"ChoseAll"}, btnDelete{"btnDelete"};
  Bound<Label> news{"news"};
};
