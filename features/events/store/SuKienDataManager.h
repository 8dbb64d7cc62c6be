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
  JsonNode sukienData;  // The server's record, with which its screen opens. It is empty for a game.
  int notify = 0;
};

class SuKienDataManager : public PerPlayer<SuKienDataManager> {
 public:
  using Received = std::function<void(const std::vector<GiftItem>&)>;
  static constexpr const char* kReloadEvent = "ReloadEvent";  // Posted when the lists have been read.

  SuKienDataManager();

  void GetEvents();  // Asks the server only while the lists are stale.
  static std::string GetSceneType(const JsonNode& record);
  void NoteFreeTurns(std::string_view game, int turns);  // `game` is "treasurecard", "chesscard" or "beatalcohol".

  std::vector<SuKienObject> events, newUserEvents, topEvents, sevenDayEvents;  // `events` ends with the games.
  std::optional<SuKienObject> napLanDauEvent;                                  // The event of the first top-up.
  int notifyEvent = 0, notifyNewUser = 0, notifyTop = 0, notify7Days = 0;
  bool needReload = true;
  bool finished = false;   // The lists have been read at least once.
  bool hasFailed = false;  // The last reading has failed, and will be tried again.
  Signal<> callBack;       // Sent after each reading, even one that has failed.

  // The details of an event, by its "key_event". They are kept until the lists are read anew.
  JsonNode Details(const std::string& key) const { return Cached(key); }
  // With `failed` the loading overlay is shown. Without it the details come in the background.
  void LoadDetails(const Component& asker, const std::string& key, std::function<void()> failed = {});
  void Forget(const std::string& key);
  Signal<> detailsChanged;  // Some details have come, changed or gone.

  // The same for the offers of an exchange for points, by its "type_condition".
  JsonNode Offers(const std::string& kind) const { return Cached("t" + kind); }
  void LoadOffers(const Component& asker, const std::string& kind, std::function<void(bool isRead)> done = {});

  JsonNode KeptRanking(const std::string& key) const;  // Empty when the ranking is too old.
  // `done` gets the teams in the order of their ranks, or an empty node after a failure.
  void LoadRanking(const Component& asker, const std::string& key, std::function<void(const JsonNode& top)> done);

  // After a refusal these tell the player, and read the event anew.
  void Claim(const std::string& key, int idGift, Received received);
  void ClaimGrandReward(const std::string& key, int uid, std::function<void()> received);
  void Exchange(const std::string& key, int idGift, Received received);
  void ExchangeLegend(const std::string& key, int idGift, int uequipId, int number, Received received);

  // Besides the details by their keys, it holds the games under "minigames", rankings under "r" and their key, and
  // offers for points under "t" and their kind.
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
