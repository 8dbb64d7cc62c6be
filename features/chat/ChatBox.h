#pragma once
// Where the player writes a line and sends it.

#include <functional>

#include "engine/Signal.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"

struct ChatModel;
class TextInput;

class ChatBox : public Component {
 public:
  void Bind(Binder& b) override;

  // The owner fills in the line's channel and room. If it can't be sent now, the owner says why and returns false.
  std::function<bool(ChatModel& line)> address;
  Signal<const ChatModel&> sent;

 private:
  void SentMessege();

  Bound<TextInput> Input{"Input"};
  bool isSending = false;  // The loading overlay blocks taps, but not the return key.
};
