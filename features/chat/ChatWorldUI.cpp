/*
 * Ties a chat list and a box to one room of ChatService, and lets the panel grow upwards. SetData
 * fetches the room and listens to onMessage, which runs ReloadData. ReSizeView animates raise, and
 * SetRaise passes each step on to the list and the parts around it.
 */
#include "features/chat/ChatWorldUI.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/chat/ChatBox.h"
#include "features/chat/ChatList.h"
#include "features/chat/ChatService.h"

REGISTER_LAYOUT(ChatWorldUI);

namespace {
constexpr size_t kLinesCollapsed = 5, kLinesExpanded = 12;
}

// A lower of 148 starts the panel at a raise of -148.
void ChatWorldUI::Read(const Element& element) { SetRaise(lowest = -element.Number("lower")); }

void ChatWorldUI::Bind(Binder& b) {
  b.Click("ReSizeView", &ChatWorldUI::ReSizeView).Click("BackChatScene", &ChatWorldUI::BackChatScene);
}

void ChatWorldUI::SetData(int id, TypeGroup type) {
  curId = id;
  _type = type;
  box->address = [this](ChatModel& line) { return Address(line); };
  box->sent.Add(
      this, [this](const ChatModel&) { wrapper->ShowNewest(); }, "panel");
  ChatService& service = ChatService::Instance();
  service.onMessage.Add(
      this, [this] { ReloadData(); }, "panel");
  service.LoadRoom(type, id);
  ReloadData();
  wrapper->ShowNewest();
}

void ChatWorldUI::ShowBack(bool isShown) { backWay->SetActive(isShown); }

void ChatWorldUI::ReloadData() {
  const GroupChat& room = ChatService::Instance().manager.Group(_type);
  wrapper->Show(room.list);
  emptyLb->SetText(room.IsEmpty() ? Text(room.WhyEmpty()) : "");
  // An expanded panel can be collapsed even if it holds few lines now.
  showBtn->SetInteractable(isMaxSize || room.list.size() >= kLinesExpanded);
}

bool ChatWorldUI::Address(ChatModel& line) const {
  line.room_type = _type;
  line.room_id = curId;
  // IsOwn needs the server to tell the player's own lines in the league.
  line.message.server = ChatModel::OwnServer();
  return ChatService::Instance().BeginPause(ChatService::timeDelayChatLeague);
}

void ChatWorldUI::ReSizeView() {
  isMaxSize = !isMaxSize;
  showBtn->SetText(Text(isMaxSize ? "ui_thu_gon" : "ui_xem_them"));
  arrow->SetSprite(isMaxSize ? "down_icon" : "up_icon");
  // Less raise, this is the height in the layout, whatever the panel has now. If that is 300, a
  // line takes 60, and the seven more lines raise the panel by 420.
  const float lineHeight = (wrapper->size.y - raise) / kLinesCollapsed;
  const float wanted = isMaxSize ? lineHeight * (kLinesExpanded - kLinesCollapsed) : lowest;
  StopTweens(*this);
  Animate(*this, raise, wanted, 0.25f, [this](float now) { SetRaise(now); });
}

void ChatWorldUI::SetRaise(float newRaise) {
  const float step = newRaise - raise;
  raise = newRaise;
  head->position.y += step;
  emptyLb->GetObject().position.y += step / 2;
  for (Widget* growing : std::initializer_list<Widget*>{actionView, wrapper}) {
    growing->size.y += step;
    // Half a step, as the position is the middle: 100 more in height and 50 up leave the lower
    // edge in place.
    growing->GetObject().position.y += step / 2;
    growing->OnResize();
  }
}

void ChatWorldUI::BackChatScene() {
  // If back is set, it runs alone: the room of the boss isn't left here then.
  if (back) return back();
  if (_type == TypeGroup::OTHER) return;
  if (_type == TypeGroup::BOSSWORLD) ChatService::Instance().LeaveRoom(curId, _type);
  ScreenManager::Instance()->GoHome();
}
