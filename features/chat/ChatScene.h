/*
 * Keeps one open tab, which decides what the shared list, the text for an empty list and the box
 * work on. The three click handlers change it through ShowTab; the lines and the private partner
 * stay in ChatService.
 */
#pragma once
// The chat of the world, the guild and single players. Opens on the world, or on the channel of an OtherChat.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "features/chat/ChatModel.h"

class ChatBox;
class ChatList;
class Label;
class Toggle;

class ChatScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnCloseBtnTapped() override;

 protected:
  void OnStart() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowChatWorld() { ShowTab(TypeGroup::WORLD); }
  void ShowChatGuild() { ShowTab(TypeGroup::GUILD); }
  void ShowChatPrivate() { ShowTab(TypeGroup::PRIVATE); }
  void ShowTab(TypeGroup type);
  void ReloadData();
  void ShowNewest();
  // Fills in where a line goes. On false it mustn't be sent, and the player has been told why.
  bool Address(ChatModel& line) const;

  void OnClickItem(const ChatModel& item, Object& bubble);
  void ChatPrivate();
  void AddFriend();
  void Combat();
  void ClosePopup();

  TypeGroup tab = TypeGroup::WORLD;
  Bound<ChatList> wrapper{"wrapper"};
  Bound<ChatBox> box{"box"};
  Bound<Toggle> btnWorld{"BtnWorld"}, btnGuild{"BtnGuild"}, btnPrivate{"BtnPrivate"};
  Bound<Label> namePrivate{"namePrivate"}, emptyLb{"emptyLb"}, popupName{"popupName"};
  Bound<Object> empty{"empty"}, newLines{"newLines"}, Popup{"Popup"}, actions{"actions"};
};
