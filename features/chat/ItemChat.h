#pragma once
// One line of the chat: a bubble as large as its text, on the left for others and on the right for the player.
// Layouts "ItemChat" and, for rooms of many servers, "ItemWorldChat".

#include <functional>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/chat/ChatModel.h"

class Button;
class Image;
class Label;

class ItemChat : public Component {
 public:
  void Bind(Binder& b) override;

  // Shows a line and returns the row's height. The row's position is the middle of its upper edge.
  float SetData(const ChatModel& data, float width);

  std::function<void(const ChatModel& line, Object& bubble)> onClickItem;  // not for the player's own lines

 private:
  float ShowSender(float edge, float inwards);
  void OnClickItem();

  ChatModel line;
  Bound<Object> boxChat{"boxChat"}, notify{"notify", kIfThere}, vip{"vip"};
  Bound<Button> bubble{"bubble"};
  Bound<Image> face{"face"}, field{"field"}, crest{"crest"}, levelVip{"levelVip"};
  Bound<Label> userName{"userName"}, message{"message"}, server{"server", kIfThere}, notifyLb{"notifyLb", kIfThere};
};
