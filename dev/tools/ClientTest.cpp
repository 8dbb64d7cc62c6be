// Connects with the token of the setting "dev-token", asks for a player, and shows what comes back.

#include "core/ScreenController.h"
#include "dev/tools/TestEntry.h"
#include "engine/Log.h"
#include "engine/files/Settings.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "net/Ask.h"
#include "net/GameClient.h"
#include "ui/scroll/ScrollingText.h"

namespace {

const Setting itsToken("dev-token", "", "the login token of the development screen ClientTest", Setting::Secret);

// A copy in which no token or password can be read, at any depth.
JsonNode WithoutSecrets(const JsonNode& node) {
  // Lists and objects are copied level by level, and plain values come back as they are: {"user":
  // {"token": "x"}} becomes {"user": {"token": "***"}}.
  if (node.IsList()) return JsonNode::ListOf(node.Items(), WithoutSecrets);
  if (!node.IsObject()) return node;
  JsonNode shown = JsonNode::NewObject();
  for (const auto& [key, value] : node.Members()) {
    const std::string_view name = key.View();
    // A match anywhere in the name counts, and the whole value is replaced, even if it is an
    // object.
    const bool isSecret = name.find("token") != name.npos || name.find("password") != name.npos;
    shown.Set(name, isSecret ? JsonNode("***") : WithoutSecrets(value));
  }
  return shown;
}

}  // namespace

class ClientTest : public ScreenController {
 public:
  void Bind(Binder& b) override { b.Click("Connect", &ClientTest::Connect).Click("GetInfo", &ClientTest::GetInfo); }

 private:
  void Connect() {
    // Answers may come after the screen has closed, so the callbacks hold a Ref and check it
    // before they write.
    const Ref<ClientTest> self = this;
    const auto log = [self](const std::string& text) {
      if (self) self->Log(text);
    };
    EnterForTest(
        itsToken(), [log](const JsonNode& error) { log(WithoutSecrets(error).Write()); }, log);
  }

  void GetInfo() {
    if (!GameClient::Instance().connected()) return;
    const auto show = [this](const JsonNode& reply) { Log("getUserInfo: " + WithoutSecrets(reply).Write()); };
    // A refusal is shown in the same way as a reply.
    Ask(this, "area.userHandler.getUserInfo", {{"uid", "123465"}}, {.isQuiet = true, .refused = show}, show);
  }

  // Blots out the token in the finished text too, as a message can hold it outside of a named
  // member.
  void Log(std::string text) {
    const std::string& token = itsToken();
    // An empty token would be found at every place, so it ends the loop at once. The search goes
    // on behind the three stars, or a token of "*" would be found in them for ever.
    for (size_t at = 0; !token.empty() && (at = text.find(token, at)) != text.npos; at += 3)
      text.replace(at, token.size(), "***");
    LogInfo("{}", text);
    itsLogString += text + "\n";
    log->SetText(itsLogString);
  }

  Bound<ScrollingText> log{"log"};
  std::string itsLogString;
};
REGISTER_LAYOUT(ClientTest);
