#pragma once
// A row of the server lists: two game servers side by side.

#include <functional>
#include <string>

#include "engine/JsonNode.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

class Image;
class Label;

class ServerButton : public Component {
 public:
  void Bind(Binder& b) override;

  void SetData1(const JsonNode& record);
  void SetData2(const JsonNode& record);  // An empty record hides the right half.
  std::function<void(const JsonNode& server)> callBack;

  static std::string Title(const JsonNode& record);           // "S1 Cảng Cũ"
  static void ShowMark(Image& icon, const JsonNode& record);  // Marks a server as new, hot or full.

 private:
  void ChooseServer1() { Choose(data1); }
  void ChooseServer2() { Choose(data2); }
  void Choose(const JsonNode& record);
  static void ShowPort(Image& picture, const JsonNode& record);

  Bound<Object> button2{"button2"};
  Bound<Label> textLabel1{"textLabel1"}, textLabel2{"textLabel2"};
  Bound<Image> newIcon1{"newIcon1"}, newIcon2{"newIcon2"}, port1{"port1"}, port2{"port2"};
  JsonNode data1, data2;
};
