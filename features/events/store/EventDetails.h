#pragma once
// What the server tells of an event when its screen opens. Members are named as in the server's record. Each kind of
// event has only some of them.

#include <optional>
#include <string>
#include <vector>

#include "engine/JsonNode.h"
#include "model/items/GiftItem.h"
#include "model/rivals/GiftLeagueItem.h"

// A reward and its condition, or an offer to trade.
struct EventLine {
  void ParseData(const JsonNode& node);

  int id_gift = 0;
  int need = 0;               // "value_1", what its condition asks for: a level, a day, gold topped up.
  bool exchangeable = false;  // The condition is met.
  bool has_receive = false;
  std::optional<int> quota;  // How often it can still be traded.
  std::vector<GiftItem> gifts;
  std::vector<GiftItem> conditions;  // what a trade costs
  JsonNode words;                    // The whole record, any member of which an operator's text may name.
};

struct EventLeader {
  void ParseData(const JsonNode& node);

  std::string team_name, score;
};

struct EventDetails {
  void ParseData(const JsonNode& node);
  const EventLine& Day(int day) const;  // Counted from 1. The line is empty for a day outside of the event.
  bool HasDay(int day) const { return day >= 1 && day <= std::ssize(lists); }

  int uid = 0;
  std::string desc;
  std::optional<int64_t> start_date, end_date;  // in seconds since 1970
  std::vector<EventLine> lists;
  std::string line_title, line_desc;  // the operator's texts for each line, with words to fill in

  int number = 0;  // How much the event has counted for the player.

  // A race
  std::vector<GiftLeagueItem> ranks;            // `lists`, read as the prizes of ranks
  std::optional<std::vector<EventLeader>> top;  // from the first rank on

  // Top-ups over several days
  int num_day = 0;
  std::vector<bool> achieve;       // Whether the player topped up, for each day so far.
  bool event_drop = false;         // The player has missed too many days.
  std::vector<GiftItem> cumulate;  // the grand reward
  bool cumulate_achieve = false, cumulate_received = false;
};
