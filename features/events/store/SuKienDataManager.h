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
#include "features/events/store/EventDetails.h"
#include "ui/offers/Offers.h"

class Component;

// An event or a game, as a list shows it. Its screen opens with this.
struct SuKienObject {
  void ParseData(const JsonNode& record);

  std::string eventName;
  std::string sceneName;
  int notify = 0;
  // A game has none of these.
  std::string key_event;
  int type_condition = 0;     // what the event counts
  bool disable_time = false;  // Its screen doesn't say when it ends.
};

// What can be had for the points of a feature.
struct PointExchange {
  void ParseData(const JsonNode& node);

  std::string title, key_event;
  std::vector<PointOffer> lists;
};

class SuKienDataManager : public PerPlayer<SuKienDataManager> {
 public:
  using Received = std::function<void(const std::vector<GiftItem>&)>;
  static constexpr const char* kReloadEvent = "ReloadEvent";  // Posted when the lists have been read.

  SuKienDataManager();

  void GetEvents();  // Asks the server only while the lists are stale.
  static std::string GetSceneType(const JsonNode& record);

  std::vector<SuKienObject> events, newUserEvents, topEvents, sevenDayEvents;  // `events` ends with the games.
  std::optional<SuKienObject> napLanDauEvent;                                  // The event of the first top-up.
  int notifyEvent = 0, notifyNewUser = 0, notifyTop = 0, notify7Days = 0;
  bool needReload = true;
  bool finished = false;   // The lists have been read at least once.
  bool hasFailed = false;  // The last reading has failed, and will be tried again.
  Signal<> callBack;       // Sent after each reading, even one that has failed.

  // The details of an event, by its "key_event"; none until they have come. They are kept until the lists are read
  // anew.
  const EventDetails* Details(const std::string& key) const;
  // With `failed` the loading overlay is shown. Without it the details come in the background.
  void LoadDetails(const Component& asker, const std::string& key, std::function<void()> failed = {});
  void Forget(const std::string& key);
  void ForgetExchange(const std::string& kind);
  Signal<> detailsChanged;  // Some details have come, changed or gone.

  // The same for an exchange for points, by its "type_condition".
  const PointExchange* Offers(const std::string& kind) const;
  void LoadOffers(const Component& asker, const std::string& kind, std::function<void(bool isRead)> done = {});
  void CountTaken(const std::string& kind, int idGift);  // One of these offers has been taken.

  JsonNode KeptRanking(const std::string& key) const;  // Empty when the ranking is too old.
  // `done` gets the teams in the order of their ranks, or an empty node after a failure.
  void LoadRanking(const Component& asker, const std::string& key, std::function<void(const JsonNode& top)> done);

  // After a refusal these tell the player, and read the event anew.
  void Claim(const std::string& key, int idGift, Received received);
  void ClaimGrandReward(const std::string& key, int uid, std::function<void()> received);
  void Exchange(const std::string& key, int idGift, Received received);
  void ExchangeLegend(const std::string& key, int idGift, int uequipId, int number, Received received);

  struct Ranking {
    JsonNode top;
    double lastTime = 0;  // when it was read
  };
  std::map<std::string, EventDetails> cachedEvents;      // by "key_event"
  std::map<std::string, PointExchange> cachedExchanges;  // by "type_condition"
  std::map<std::string, Ranking> cachedRankings;         // by "key_event"

 private:
  void ReadAgain();
  void LoadMiniGames(const JsonNode& lists);
  void GiveUp();
  void GetEventLists(const JsonNode& reply);
  void GetMiniGames(const JsonNode& reply);
  void TellHome() const;
  EventLine* Line(const std::string& key, int idGift);
  void CountExchange(const std::string& key, int idGift);
};
