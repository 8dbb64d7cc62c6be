#pragma once
// Where the player writes a line and sends it.

#include <functional>

#include "engine/Signal.h"
#include "engine/scene/Component.h"

struct ChatModel;
class TextInput;

class ChatBox : public Component {
 public:
  void Bind(Binder& b) override;

  // Writes into a line where it goes. False, after telling the player why, when it can't go now.
  std::function<bool(ChatModel& line)> address;
  Signal<const ChatModel&> sent;

 private:
  void SentMessege();

  Ref<TextInput> Input;
  bool isSending = false;  // the overlay stops fingers, but not the return key
};
