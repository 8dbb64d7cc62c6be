/*
 * Keeps the prepared match and collects the battle's commands, round by round, for GetData to
 * write. GrabCmds goes the other way and turns one list of JSON commands into objects for a
 * replay. Setting a match clears everything from the battle before it.
 */
#include "combat/rules/records/RecModel.h"

#include "combat/rules/records/PKMatchItem.h"
#include "core/PerPlayer.h"
#include "engine/Log.h"

RecModel& RecModel::Instance() {
  static RecModel model;
  // The next player doesn't find a battle that a logout has cut short.
  static bool endsWithSession = false;
  // The exchange returns the old flag, so the callback is registered once in a session. The
  // callback lowers the flag again, and the first call of the next session registers anew.
  if (!std::exchange(endsWithSession, true)) {
    PlayerSession::AtEnd([] {
      endsWithSession = false;
      model.Reset();
    });
  }
  return model;
}

// Gives null when no match is set or when it is of the other kind.
std::shared_ptr<MatchItem> RecModel::Match() const { return std::dynamic_pointer_cast<MatchItem>(match); }
std::shared_ptr<PKMatchItem> RecModel::PKMatch() const { return std::dynamic_pointer_cast<PKMatchItem>(match); }

void RecModel::SetMatch(std::shared_ptr<BaseMatchItem> value) {
  // Reset also drops match and gateItem, so it has to run before the assignment, and a gate must
  // be set after this call.
  Reset();
  match = std::move(value);
}

void RecModel::BeginRound() { rounds.emplace_back().reserve(256); }

void RecModel::Rec(std::shared_ptr<BaseCmd> cmd) {
  if (rounds.empty()) BeginRound();
  rounds.back().push_back(std::move(cmd));
}

// Looks at the current round alone: right after BeginRound it is false, even if the last round
// ended with an "IN".
bool RecModel::LastActionIsInfo() const {
  return !rounds.empty() && !rounds.back().empty() && rounds.back().back()->GetName() == "IN";
}

JsonNode RecModel::GetData() const {
  return JsonNode::ListOf(rounds, [](const auto& round) {
    // Called without a first place, so fighters' places count from 0.
    return JsonNode::ListOf(round, [](const auto& cmd) { return cmd->GetData(); });
  });
}

std::shared_ptr<BaseCmd> RecModel::GrabCmd(const JsonNode& item) {
  const std::string name = item["name"].Text();
  std::shared_ptr<BaseCmd> cmd;
  if (name == "AT") cmd = std::make_shared<AttackCmd>();
  else if (name == "IN") cmd = std::make_shared<InfoCmd>();
  else if (name == "SK") cmd = std::make_shared<SkillCmd>();
  // cmd is null for an unknown name and set when ParseData refused it, which is how the log line
  // tells the two apart.
  if (cmd && cmd->ParseData(item)) return cmd;
  LogWarning("battle record: a command is left out, its {} isn't known", cmd ? "place" : "name");
  return nullptr;
}

std::vector<std::shared_ptr<BaseCmd>> RecModel::GrabCmds(const JsonNode& list) {
  std::vector<std::shared_ptr<BaseCmd>> commands;
  for (const JsonNode& item : list.Items()) {
    if (auto cmd = GrabCmd(item)) commands.push_back(std::move(cmd));
  }
  return commands;
}

void RecModel::Reset() {
  rounds.clear();
  gateItem.reset();
  match.reset();
}
