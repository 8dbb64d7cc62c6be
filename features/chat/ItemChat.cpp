#include "features/chat/ItemChat.h"

#include "core/Notice.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/chat/ChatData.h"

REGISTER_LAYOUT(ItemChat);

namespace {

constexpr float kGap = 6;
constexpr Vec2 kPadding{18, 9};  // between a bubble's edge and its text
constexpr float kNarrowestBubble = 56;
constexpr float kWidestBubble = 0.72f;  // of the row
constexpr size_t kLongestLine = 200;    // letters; the field takes 150, but other clients may send more

// Lines carry no portrait. In its place each player has an emblem, made of an animal, a colour and a pattern.
struct Emblem {
  explicit Emblem(int uid) {
    // Any 900 players in a row have different emblems, and neighbours differ in all three.
    const auto number = static_cast<unsigned>(uid);
    crest = fmt::format("crest_{}", number % 30);
    color = Theme::GetColor(fmt::format("crest_{}", (number + number / 30) % 10));
    field = fmt::format("crest_field_{}", (number + number / 300) % 3);
  }
  std::string crest, field;
  Color color;
};

// Puts something of that width beside `edge`, and moves the edge beyond it.
void PlaceNext(Object& object, float width, float& edge, float inwards) {
  object.position.x = edge + inwards * width / 2;
  edge += inwards * (width + kGap);
}

}  // namespace

void ItemChat::Bind(Binder& b) { b.Click("OnClickItem", &ItemChat::OnClickItem); }

float ItemChat::SetData(const ChatModel& data, float width) {
  line = data;
  const bool isNotice = line.isNotify && notify;
  boxChat->SetActive(!isNotice);
  if (notify) notify->SetActive(isNotice);
  if (isNotice) {
    notifyLb->SetText(line.message.content);
    return -2 * notify->position.y;
  }

  const float inwards = line.IsOwn() ? -1 : 1;
  float edge = ShowSender(-inwards * (width / 2 - kGap), inwards);
  message->size = {width * kWidestBubble, 0};
  message->SetText(ChatData::Instance().CheckBlackList(Folded(line.message.content, kLongestLine)));
  const Vec2 text = message->PrintedSize();
  message->size.x = std::ceil(text.x) + 1;  // enough for the same breaks
  const float top = userName->GetObject().position.y - userName->size.y / 2;
  bubble->SetStyle(line.IsOwn() ? "bubble_own" : "bubble_other");
  bubble->size = {std::max(text.x + 2 * kPadding.x, kNarrowestBubble), text.y + 2 * kPadding.y};
  bubble->GetObject().position.y = top - bubble->size.y / 2;
  PlaceNext(bubble->GetObject(), bubble->size.x, edge, inwards);
  return bubble->size.y - top + kGap;
}

// Places face, name, server and VIP mark from the row's edge inwards. Returns the x at which the face ends.
float ItemChat::ShowSender(float edge, float inwards) {
  const std::string_view name = Trim(line.message.name);
  const Emblem emblem(line.message.uid);
  face->color = emblem.color;
  field->SetSprite(emblem.field);
  crest->SetSprite(emblem.crest);
  PlaceNext(face->GetObject(), face->size.x, edge, inwards);

  float next = edge + inwards * kGap;
  const bool isOwnPrivate = line.room_type == TypeGroup::PRIVATE && line.IsOwn();
  userName->SetText(isOwnPrivate ? fmt::format("{} {}", Text("ui_noi_voi"), Trim(line.other.name)) : name);
  PlaceNext(userName->GetObject(), userName->PrintedSize().x, next, inwards);
  if (server) {
    server->SetText(fmt::format("S{}", line.message.server));
    PlaceNext(server->GetObject(), server->PrintedSize().x, next, inwards);
  }
  levelVip->SetSprite(std::to_string(std::max(0, line.message.levelVip)), true);
  vip->SetActive(line.message.levelVip > 0);
  PlaceNext(*vip, vip->Get<Widget>()->size.x, next, inwards);
  return edge;
}

void ItemChat::OnClickItem() {
  if (line.IsOwn()) return ShowNoticePopup(Text("chat_unable_chat_yourself."));
  if (onClickItem) onClickItem(line, bubble->GetObject());
}
