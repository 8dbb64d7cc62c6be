#pragma once
// The events that the operator runs: their four lists, their badges, and the details of those that were opened.
// Whatever gives or takes something makes the lists stale, and home reads them anew when the player comes back.

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/PerPlayer.h"
#include "engine/JsonNode.h"
#include "engine/Signal.h"
#include "model/items/GiftItem.h"

class Component;

// An event or a game, as a list shows it.
struct SuKienObject {
  std::string eventName;
  std::string sceneName;
  JsonNode sukienData;  // the server's record, which its screen is opened with; none for a game
  int notify = 0;
};

class SuKienDataManager : public PerPlayer<SuKienDataManager> {
 public:
  using Received = std::function<void(const std::vector<GiftItem>&)>;
  static constexpr const char* kReloadEvent = "ReloadEvent";  // is posted when the lists have been read

  SuKienDataManager();

  void GetEvents();  // asks only while the lists are stale
  static std::string GetSceneType(const JsonNode& record);
  void NoteFreeTurns(std::string_view game, int turns);  // after a play: "treasurecard", "chesscard", "beatalcohol"

  std::vector<SuKienObject> events, newUserEvents, topEvents, sevenDayEvents;  // the games follow the first
  std::optional<SuKienObject> napLanDauEvent;                                  // the first top-up
  int notifyEvent = 0, notifyNewUser = 0, notifyTop = 0, notify7Days = 0;
  bool needReload = true;
  bool finished = false;   // a load has succeeded
  bool hasFailed = false;  // the last one hasn't, and will be tried again
  Signal<> callBack;       // after each load, also a failed one

  // The details of an event, by its "key_event". They are kept until the lists are read anew.
  JsonNode Details(const std::string& key) const { return Cached(key); }
  // Who hands in `failed` waits under the overlay; without it the details come in the background.
  void LoadDetails(const Component& asker, const std::string& key, std::function<void()> failed = {});
  void Forget(const std::string& key);
  Signal<> detailsChanged;  // some have come, changed or gone

  // The same for the offers of an exchange for points, by its "type_condition".
  JsonNode Offers(const std::string& kind) const { return Cached("t" + kind); }
  void LoadOffers(const Component& asker, const std::string& kind, std::function<void(bool isRead)> done = {});

  JsonNode KeptRanking(const std::string& key) const;  // none when it is too old
  // `done` gets the teams in the order of their ranks, or none after a failure.
  void LoadRanking(const Component& asker, const std::string& key, std::function<void(const JsonNode& top)> done);

  // A refusal is told, and the event is then read anew.
  void Claim(const std::string& key, int idGift, Received received);
  void ClaimGrandReward(const std::string& key, int uid, std::function<void()> received);
  void Exchange(const std::string& key, int idGift, Received received);
  void ExchangeLegend(const std::string& key, int idGift, int uequipId, int number, Received received);

  // Beside the details: "minigames", "r" and the key of a ranking, "t" and the kind of an exchange for points.
  std::map<std::string, JsonNode, std::less<>> cachedEvents;
  JsonNode Cached(std::string_view key) const;

 private:
  void ReadAgain();
  void LoadMiniGames(const JsonNode& lists);
  void GiveUp();
  void GetEventLists(const JsonNode& reply);
  void GetMiniGames(const JsonNode& reply);
  void TellHome() const;
  JsonNode Line(const std::string& key, int idGift) const;
  void CountExchange(const std::string& key, int idGift);
};
