#pragma once
// What every screen asks for: popups from any thread, the way to other screens, the way out. Server time is in
// core/ServerTime.h, colours and names in core/DisplayTables.h.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/ScreenController.h"
#include "engine/JsonNode.h"

struct GiftItem;

class GlobalShared {
 public:
  // Popups, from any thread; each opens in its turn.
  static void ShowAlertPopup(std::string_view title, std::string_view message, ScreenCallBackDelegate onActive = {},
                             ScreenCallBackDelegate onDeactive = {});
  static void ShowAlertPopup(std::string_view message, ScreenCallBackDelegate onActive = {},
                             ScreenCallBackDelegate onDeactive = {});
  static void ShowAlertPopupErrorServer(std::string_view message,
                                        const JsonNode& reply);  // the server's own words, if it has any
  static void ShowNoticePopup(std::string_view message);
  static void ShowNoticeConfirmPopup(std::string_view message, NoParamCallback callback = {},
                                     std::string_view btntitle = {}, std::string_view title = {});
  static void InstallNotices();  // for the floors below the screens

  // Ways.
  static void NapVangConfirm(int quantity);  // offers to buy the gold that the player lacks for that price
  static void OpenCoinShopScene();
  static void OpenActivityScene();
  static void OpenStoryScene();
  static void OpenPKScene();
  static void OpenMissionScene();
  static void GotoLogin();
  static void ClearData();      // the player logs out
  static void KichOut();        // the server throws the player out: the token stays
  static void ClearDataOnly();  // nothing of the player remains, and the start screen opens
  static void ClearCache();     // of pictures and models, after their files have changed

  // Sound, from 0 to 1, remembered.
  static float SoundValue();
  static void SetSoundValue(float value);
  static float MusicValue();
  static void SetMusicValue(float value);

  static std::string DataPath();
  static constexpr int OSType = 2;                   // the platform, for the operator's web API
  static bool CheckNickName(std::string_view name);  // tells the player what is wrong with it
  static std::vector<GiftItem> ParseGiftItem(const JsonNode& list);

  static inline std::string FakeHomeScene;      // once in place of the home screen
  static inline std::string kickMsg;            // waits for the start screen
  static inline std::string eventKey;           // the event screen to open again at home
  static inline bool isBuyingOnDevice = false;  // the open shop tells of its purchase itself
  static inline double timeSendSupport = -300;  // when the last error report went out, in Clock::Real() seconds
};
