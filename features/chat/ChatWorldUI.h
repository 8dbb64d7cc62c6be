#pragma once
// The chat of one room, inside the screen of a league or of the world's boss. It stands on its place and grows upwards.
// The host joins the room (ChatService), then binds the panel:
//   <ChatWorldUI id="chat" at="0,-470" anchor="bottom"/>      chat->SetData(room, TypeGroup::BOSSWORLD);

#include "engine/scene/Component.h"
#include "features/chat/ChatModel.h"

class Button;
class ChatBox;
class ChatList;
class Image;
class Label;

class ChatWorldUI : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(int id, TypeGroup type);

  std::function<void()> back;  // what its back button does, in place of going home

 private:
  void ReloadData();
  bool Address(ChatModel& line) const;
  void ReSizeView();
  void SetRaise(float newRaise);
  void BackChatScene();

  int curId = 0;
  TypeGroup _type = TypeGroup::OTHER;
  bool isMaxSize = false;
  float raise = 0;  // how much higher than in its layout it is now
  Ref<ChatList> wrapper;
  Ref<ChatBox> box;
  Ref<Image> actionView, arrow;
  Ref<Button> showBtn;
  Ref<Label> emptyLb;
  Ref<Object> head;
};
