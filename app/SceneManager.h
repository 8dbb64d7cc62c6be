#pragma once
// The game's own screen manager: what runs for the whole time that the game is open. It brings the server's pushes to
// the model and to whoever shows it.
//
// A push that belongs to one feature is not named here: the feature registers it where it is defined,
//   static const ServerPush onGuild("onguild", [](const JsonNode& body) { ... });

#include "core/ScreenManager.h"
#include "engine/JsonNode.h"

class SceneManager : public ScreenManager {
 public:
  // Ways lead in circles: from a defeat to the equipment, and from there to the story and the next battle. A screen is
  // open only once, so it leaves the place where it was left behind.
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
