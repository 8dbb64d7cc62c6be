#pragma once
// The lines of a channel, the newest at the bottom and in sight, unless the player reads further up. Rows differ in
// height; only those that are seen exist.
//   <ChatList id="wrapper" row="ItemChat" size="580,600"/>

#include <functional>
#include <string>
#include <vector>

#include "engine/widgets/ScrollView.h"
#include "features/chat/ChatModel.h"

class ItemChat;

class ChatList : public ScrollView {
 public:
  void Read(const Element& element) override;
  void OnResize() override;

  void Show(const std::vector<ChatModel>& newLines);
  void ShowNewest();  // Jumps to the end without scrolling.

  std::function<void(const ChatModel& line, Object& bubble)> onClickItem;
  // Fires with true when lines arrive while the player reads further up, and with false when the end is reached.
  Signal<bool> unseenBelow;

 protected:
  void OnCreate() override;

 private:
  struct Row {
    Ref<ItemChat> item;
    std::optional<size_t> index;
  };
  ItemChat& NewItem();
  void MeasureNewest();
  void MeasureAbove();
  void Measure(size_t from, size_t end);
  void Place();
  void OnMoved();

  std::string rowLayout;
  std::vector<ChatModel> lines;
  // Older lines are measured as the player comes near them. Until then they have no height.
  size_t firstMeasured = 0;
  std::vector<float> heights;
  std::vector<float> tops = {0};  // The upper edge of each line, then the lower edge of the last.
  std::vector<Row> rows;
  Ref<ItemChat> ruler;  // A hidden row that measures the height of lines.
  float measuredWidth = 0;
  bool followsNewest = true;
};
