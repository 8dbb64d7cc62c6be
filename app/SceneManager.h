#pragma once
// The game's own screen manager, which lives as long as the game is open. It connects the floors with each other,
// updates timers and connection in each frame, and hands the server's pushes to the model.
//
// A push that belongs to one feature is not named here: the feature registers it where it is defined,
//   static const ServerPush onGuild("onguild", [](const JsonNode& body) { ... });

#include "core/ScreenManager.h"
#include "engine/JsonNode.h"

class SceneManager : public ScreenManager {
 public:
  // A player can walk in circles: from a defeat to the equipment, and from there to the story and the next battle. A
  // screen can be open only once, so it is first taken out of the stack in which the player left it.
  void AddScreen(std::string sceneName, ScreenData data = {}, ScreenCallBackDelegate onActive = {},
                 ScreenCallBackDelegate onDeactive = {}) override;
  void PlayBGM(const std::string& name) override;
  void StopBGM() override;

 protected:
  void OnFirstSceneLoad() override;
  void OnFrame(float seconds) override;

 private:
  void SubscribePushes();
  void OnPurchase(const JsonNode& body);
  void OnAuth(const JsonNode& body);
  void OnKickOut(const JsonNode& body);
  void ReloadLists();
  void WatchSaving();

  bool wasSavingBehind = false;
};
