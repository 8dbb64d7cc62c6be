/*
 * Shows one channel at a time and sends lines to it. ShowTab picks the channel, tells ChatService
 * that it is being read and asks for its history; each onMessage then fills the list again through
 * ReloadData. The box gets Address to give a line its destination. A click on a line makes its
 * sender the partner in ChatService::privateChat, which the popup's actions and the private
 * channel read.
 */
#include "features/chat/ChatScene.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "features/chat/ChatBox.h"
#include "features/chat/ChatList.h"
#include "features/chat/ChatService.h"
#include "features/social/friends/XaGiaoService.h"

REGISTER_LAYOUT(ChatScene);

namespace {

// Why nothing can be said on a channel, as the key of a text; none when it can.
const char* Hindrance(TypeGroup tab) {
  if (tab == TypeGroup::PRIVATE && !ChatService::Instance().privateChat) return "chat_not_selected";
  if (tab == TypeGroup::GUILD && !ChatService::GuildRoom()) return "chat_not_join_guild";
  return nullptr;
}

}  // namespace

void ChatScene::Bind(Binder& b) {
  b.Click("ShowChatWorld", &ChatScene::ShowChatWorld)
      .Click("ShowChatGuild", &ChatScene::ShowChatGuild)
      .Click("ShowChatPrivate", &ChatScene::ShowChatPrivate)
      .Click("ShowNewest", &ChatScene::ShowNewest)
      .Click("ChatPrivate", &ChatScene::ChatPrivate)
      .Click("AddFriend", &ChatScene::AddFriend)
      .Click("Combat", &ChatScene::Combat)
      .Click("ClosePopup", &ChatScene::ClosePopup);
}

void ChatScene::OnSet(const ScreenData& data) {
  const OtherChat* other = data.As<OtherChat>();
  if (!other) return;
  if (other->type == TypeGroup::PRIVATE) ChatService::Instance().privateChat = *other;
  if (other->type == TypeGroup::PRIVATE || other->type == TypeGroup::GUILD) tab = other->type;
}

void ChatScene::OnStart() {
  ScreenController::OnStart();
  wrapper->onClickItem = [this](const ChatModel& item, Object& bubble) { OnClickItem(item, bubble); };
  wrapper->unseenBelow.Add(this, [this](bool isSo) { newLines->SetActive(isSo); });
  box->address = [this](ChatModel& line) { return Address(line); };
  box->sent.Add(this, [this](const ChatModel&) { ShowNewest(); });
  ChatService::Instance().onMessage.Add(this, [this] { ReloadData(); });
  ShowTab(tab);
}

void ChatScene::OnEnable() {
  ScreenController::OnEnable();
  // Before the start, ShowTab in OnStart does this. Later the open channel must count as read
  // again.
  if (IsStarted) ChatService::Instance().Watch(tab);
}

void ChatScene::OnDisable() {
  // From now on, lines of this channel count as unread. Instance is called only if there is still
  // a service.
  if (ChatService::Exists()) ChatService::Instance().Watch(TypeGroup::OTHER);
}

void ChatScene::OnCloseBtnTapped() { ScreenManager::Instance()->GoHome(); }

// --- Reading and writing ---

void ChatScene::ShowTab(TypeGroup type) {
  tab = type;
  (tab == TypeGroup::WORLD ? btnWorld : tab == TypeGroup::GUILD ? btnGuild : btnPrivate)->Set(true);
  ChatService& service = ChatService::Instance();
  service.Watch(tab);
  if (tab == TypeGroup::WORLD) service.LoadRoom(tab, 0);
  if (const auto room = ChatService::GuildRoom(); room && tab == TypeGroup::GUILD) service.LoadRoom(tab, *room);
  // LoadRoom may have emptied the channel and marked it as loading, so the list is filled after
  // it. For the private channel no history is asked.
  ReloadData();
  ShowNewest();
}

void ChatScene::ReloadData() {
  ChatService& service = ChatService::Instance();
  const GroupChat& channel = service.manager.Group(tab);
  wrapper->Show(channel.list);
  empty->SetActive(channel.IsEmpty());
  const char* hindrance = Hindrance(tab);
  emptyLb->SetText(Text(hindrance ? hindrance : channel.WhyEmpty()));
  const bool hasPartner = tab == TypeGroup::PRIVATE && service.privateChat;
  namePrivate->SetText(hasPartner ? fmt::format("{} {}:", Text("ui_noi_voi"), service.privateChat->name) : "");
}

void ChatScene::ShowNewest() { wrapper->ShowNewest(); }

bool ChatScene::Address(ChatModel& line) const {
  if (const char* hindrance = Hindrance(tab)) {
    ShowNoticePopup(Text(hindrance));
    return false;
  }
  ChatService& service = ChatService::Instance();
  line.room_type = tab;
  // Hindrance has found nothing, so the partner and the guild's room exist here.
  if (tab == TypeGroup::PRIVATE) line.other = *service.privateChat;
  if (tab == TypeGroup::GUILD) line.room_id = *ChatService::GuildRoom();
  // The pause comes last, because it begins as soon as it is granted: a line that was hindered
  // doesn't cost the player ten seconds.
  return tab != TypeGroup::WORLD || service.BeginPause(ChatService::timeDelayChat);
}

// --- What can be done with the sender of a line ---

void ChatScene::OnClickItem(const ChatModel& item, Object& bubble) {
  // The sender becomes the partner at once, even if the popup is closed without a choice.
  // AddFriend and Combat take the uid from here.
  ChatService::Instance().privateChat = OtherChat{item.message.uid, item.message.name};
  ReloadData();
  popupName->SetText(Trim(item.message.name));
  Popup->SetActive(true);
  // The place of the popup fits only the window it was opened in, so a timer looks for a new size
  // every 0.1 seconds until ClosePopup cancels it.
  const auto closeOnResize = [this, window = World::Size()] {
    if (World::Size() != window) ClosePopup();
  };
  Every(0.1f, 0.1f, closeOnResize, "resize");

  // Below the line, or above it in the lower half of the list.
  const Rect line =
      Popup->WorldTransform().Inverse().Bounds(bubble.WorldTransform().Bounds(bubble.Get<Widget>()->Place()));
  const Vec2 half = actions->Get<Widget>()->size * 0.5f;
  // With the line's lower edge at 100 and actions 160 high, their middle goes to 20 and their top
  // touches the line. A line in the lower half with its upper edge at -50 gives 30.
  actions->position = {line.left + half.x, line.bottom > 0 ? line.bottom - half.y : line.top + half.y};
}

void ChatScene::ChatPrivate() {
  ClosePopup();
  ShowChatPrivate();
}

void ChatScene::AddFriend() {
  ClosePopup();
  XaGiaoService::Instance().FriendRequest(ChatService::Instance().privateChat->uid, FriendRoute::AddFriend);
}

void ChatScene::Combat() {
  ClosePopup();
  XaGiaoService::Duel(ChatService::Instance().privateChat->uid);
}

void ChatScene::ClosePopup() {
  Cancel("resize");
  Popup->SetActive(false);
}
