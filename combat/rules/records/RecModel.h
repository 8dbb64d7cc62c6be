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
  static RecModel& Instance();  // The player's. Tests and benchmarks make their own.

  // At most one of the two is set. Setting a match empties the record.
  std::shared_ptr<MatchItem> Match() const;      // to be fought here
  std::shared_ptr<PKMatchItem> PKMatch() const;  // decided by the server
  void SetMatch(std::shared_ptr<BaseMatchItem> value);

  // The record: a round for each wave.
  void BeginRound();
  void Rec(std::shared_ptr<BaseCmd> cmd);
  bool LastActionIsInfo() const;
  JsonNode GetData() const;
  std::vector<std::vector<std::shared_ptr<BaseCmd>>> rounds;

  // Reads one command. An unknown name or place gives null.
  static std::shared_ptr<BaseCmd> GrabCmd(const JsonNode& item);
  static std::vector<std::shared_ptr<BaseCmd>> GrabCmds(const JsonNode& list);

  void Reset();  // Drops match, gate and record. The player's choices below stay.

  std::shared_ptr<GateItem> gateItem;  // the gate that the battle belongs to
  bool automatch = false;
  int mSpeed = 1;            // step of automatic play: 1 normal, 2 faster
  bool speedmatch = false;   // tenfold speed
  bool gatesupport = false;  // Another player's captain may help at story gates.

 private:
  std::shared_ptr<BaseMatchItem> match;
};
