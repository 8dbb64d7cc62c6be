#pragma once
// What outlives a battle screen: the match that the entry screens have prepared, the record of the battle, and the
// player's choices of speed and automatic play.

#include <memory>
#include <vector>

#include "combat/rules/records/BaseCmd.h"

class GateItem;
struct BaseMatchItem;
struct MatchItem;
struct PKMatchItem;

class RecModel {
 public:
  static RecModel& Instance();  // the player's; a battle fought elsewhere has its own

  // One of the two is there, or none. Setting either begins an empty record.
  std::shared_ptr<MatchItem> Match() const;      // to be fought here
  std::shared_ptr<PKMatchItem> PKMatch() const;  // decided by the server
  void SetMatch(std::shared_ptr<BaseMatchItem> value);

  // The record: a round for each wave.
  void BeginRound();
  void Rec(std::shared_ptr<BaseCmd> cmd);
  bool LastActionIsInfo() const;
  JsonNode GetData() const;
  std::vector<std::vector<std::shared_ptr<BaseCmd>>> rounds;

  // One command of a record; none for a name or place that there isn't.
  static std::shared_ptr<BaseCmd> GrabCmd(const JsonNode& item);
  static std::vector<std::shared_ptr<BaseCmd>> GrabCmds(const JsonNode& list);

  void Reset();  // the choices below stay

  std::shared_ptr<GateItem> gateItem;  // that the battle belongs to
  bool automatch = false;
  int mSpeed = 1;  // step of automatic play: 1 normal, 2 faster
  bool speedmatch = false;
  bool gatesupport = false;

 private:
  std::shared_ptr<BaseMatchItem> match;
};
