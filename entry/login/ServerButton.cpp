/*
 * Shows one or two server records side by side and hands the clicked one to callBack. Each half
 * keeps its record for the click, while the title and the mark come from static functions that the
 * server list scene uses too.
 */
#include "entry/login/ServerButton.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(ServerButton);

void ServerButton::Bind(Binder& b) {
  b.Click("ChooseServer1", &ServerButton::ChooseServer1).Click("ChooseServer2", &ServerButton::ChooseServer2);
}

std::string ServerButton::Title(const JsonNode& record) {
  return fmt::format("S{} {}", record["id"].Text(), record["name"].Text());
}

void ServerButton::ShowMark(Image& icon, const JsonNode& record) {
  constexpr std::string_view marks[] = {"", "", "ServerNew", "ServerHot", "ServerFull"};
  const int status = record["status"].Int();
  // Status 2 gives "ServerNew" and 4 "ServerFull"; 0, 1 and numbers outside the table, such as -1
  // or 5, give no mark and hide the icon.
  const std::string_view mark = status > 0 && status < static_cast<int>(std::size(marks)) ? marks[status] : "";
  icon.GetObject().SetActive(!mark.empty());
  if (!mark.empty()) icon.SetSprite(mark, true);
}

// A server is always the same harbour.
void ServerButton::ShowPort(Image& picture, const JsonNode& record) {
  constexpr int kPorts = 6;
  // Ids 8 and -8 both give port_2; without abs the remainder of -8 would be -2.
  picture.SetSprite(fmt::format("port_{}", std::abs(record["id"].Int()) % kPorts), true);
}

void ServerButton::SetData1(const JsonNode& record) {
  data1 = record;
  textLabel1->SetText(Title(record));
  ShowMark(*newIcon1, record);
  ShowPort(*port1, record);
}

void ServerButton::SetData2(const JsonNode& record) {
  button2->SetActive(static_cast<bool>(record));
  // data2 keeps its old record here, which can't be clicked while button2 is inactive.
  if (!record) return;
  data2 = record;
  textLabel2->SetText(Title(record));
  ShowMark(*newIcon2, record);
  ShowPort(*port2, record);
}

void ServerButton::Choose(const JsonNode& record) {
  if (callBack) callBack(record);
}
