#pragma once
// The chat of one room, inside the screen of a league or of the world boss. Its position is the middle of its lower
// edge, and it expands upwards. The screen first joins the room through ChatService, and then binds the panel:
//   <ChatWorldUI id="chat" at="0,-470" anchor="bottom"/>      chat->SetData(room, TypeGroup::BOSSWORLD);
// Where there is something to watch above it, `lower="148"` makes it so much lower until the player expands it.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/chat/ChatModel.h"

class Button;
class ChatBox;
class ChatList;
class Image;
class Label;

class ChatWorldUI : public Component {
 public:
  void Read(const Element& element) override;
  void Bind(Binder& b) override;
  void SetData(int id, TypeGroup type);
  void ShowBack(bool isShown);  // A panel that always stands beside its room needs no way back.

  std::function<void()> back;  // If set, the back button runs this instead of going home.

 private:
  void ReloadData();
  bool Address(ChatModel& line) const;
  void ReSizeView();
  void SetRaise(float newRaise);
  void BackChatScene();

  int curId = 0;
  TypeGroup _type = TypeGroup::OTHER;
  bool isMaxSize = false;
  float raise = 0;   // How much taller the panel is now than in its layout.
  float lowest = 0;  // The same while the panel is collapsed.
  Bound<ChatList> wrapper{"wrapper"};
  Bound<ChatBox> box{"box"};
  Bound<Image> actionView{"actionView"}, arrow{"arrow"};
  Bound<Button> showBtn{"ThuGonBtn"};
  Bound<Label> emptyLb{"emptyLb"};
  Bound<Object> head{"head"}, backWay{"BtnBack"};
};
