#pragma once
// Here the player chooses a server or another account, and enters the game. That connects, loads the player, and opens
// the home screen, or the intro for somebody new.

#include "core/ScreenController.h"
#include "engine/JsonNode.h"
#include "engine/scene/Bound.h"

class Button;
class Image;
class Label;
struct HttpReply;

class ServerListScene : public ScreenController {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnStart() override;

 private:
  // The list.
  void StartLogin();
  void LoginSuccessful(const std::string& token);
  void GetServerList(const std::string& token);
  void ReadServerList(const std::string& token, const HttpReply& reply);
  void AskAgain(const std::string& token, bool wasRefused);
  void Choose(const JsonNode& server);
  void SelectServer();
  void ChangeAccount();
  void InternetOff();

  // The entry.
  void EnterGame();
  void OnConnected();
  void OnConnectError(const JsonNode& error);
  void LoadData();
  void LoadPlayer();
  void LoadScene();
  void GetNotify();

  Bound<Object> serverUIWidget{"serverUIWidget"};
  Bound<Label> selectedServerLabel{"selectedServerLabel"}, verLb{"verLb"};
  Bound<Image> selectedMark{"selectedMark"};
  JsonNode serverLists, selectedSever;
  int connecting = 0;  // the loading overlay meanwhile
  bool isToldOfNetwork = false;
};
