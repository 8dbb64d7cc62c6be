/*
 * Plays the game through server routes alone and keeps score as it goes. Ask sends a request and
 * Try adds the meaning of the answer, so deeds tells how often a tried route worked. Visit drives
 * the rest: SailOn spends the hearts on battles through Fight, and between them fills the team,
 * opens boxes and takes advice as far as the habit allows. Two numbers steer it: won, which is
 * both the count of gates beaten and the index of the next one in gates, and detour, the battles
 * still to be fought further back.
 */
#include "tests/sailor/Sailor.h"

#include <gtest/gtest.h>

#include "combat/rules/Battle.h"
#include "combat/rules/EmptyStage.h"
#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "engine/Clock.h"
#include "model/tables/BaseConfig.h"
#include "practice/Gates.h"

using enum GiftItemType;

Sailor::Sailor(PracticeServer& server, Habit habit) : a(server.NewPlayer()), habit(habit) {
  Ask("area.userHandler.editTeamName", {{"team_name", "Ann"}});
  Ask("area.userHandler.selectionUserCharacter");
  FillTeam();
  // The order of the tables is the order of play: won indexes this flat list, and ClaimBoxes takes
  // it three gates at a time.
  for (const JsonNode& map : a.tables.OfServer("story")["collection_map"].Items()) {
    for (const JsonNode& point : map["collection_point"].Items())
      std::ranges::copy(point["collection_gate"].Items(), std::back_inserter(gates));
  }
}

void Sailor::Visit() {
  Ask("area.userHandler.getUserAsset");
  if (habit != Habit::DoesEverything) return SailOn();
  TakeChallenges(*this);
  SailOn();
  MakeRounds(*this);
  GrowEveryWay(*this);
  // What has grown is tried in the story at once. Without enough hearts this second turn ends
  // before its first battle.
  SailOn();
}

JsonNode Sailor::Ask(std::string_view route, const JsonNode& body) {
  const JsonNode reply = a.server.Handle(a, route, body);
  EXPECT_EQ(reply["code"].Int(), 200) << route << " " << body.Write();
  return reply;
}

// A refusal also comes with code 200, so it has to be read from the member, which may be true or
// 1.
JsonNode Sailor::Try(std::string_view route, std::string_view result, const JsonNode& body) {
  const JsonNode reply = Ask(route, body);
  const bool isDone = reply[result] == JsonNode(true) || reply[result].Int() == 1;
  // Adds 0 after a refusal, which still leaves an entry, so a route that was refused can be told
  // from one that was not tried.
  deeds[std::string(route)] += isDone;
  return isDone ? reply : JsonNode();
}

void Sailor::Wait(int seconds) {
  // The clock goes first, so that the server's step sees the new time.
  Clock::Step(seconds);
  a.server.Step();
}

bool Sailor::IsOpen(std::string_view feature) const { return a.Level() >= a.tables.Rules().LevelFeatureByKey(feature); }

int Sailor::FreeSlots() const {
  const auto takesSlot = [](const JsonNode& one) { return one.Has("items_id") || one.Has("equip_id"); };
  return a.user["max_bag_object"].Int() -
         static_cast<int>(std::ranges::count_if(a.user["user_bag"].Items(), takesSlot));
}

int Sailor::FreeBerths() const { return a.user["max_bag_characters"].Int() - static_cast<int>(a.HeroIds().size()); }

// Recruits a hero for the next place of the team once the level has opened it. The two free draws and the ticket that a
// new player owns are enough for the three places that are empty at first.
void Sailor::FillTeam() {
  constexpr int kForFree = 1, kByTicket = 2;
  // One place at a time: with two in the team this looks at place 3, whose rule has index 2.
  // Beyond the last rule nothing happens.
  const int place = static_cast<int>(a.user["collection_team"].Size()) + 1;
  const ConfigTeamSlot* rule = a.tables.Rules().TSlotConfigAtIndex(place - 1);
  if (!rule || a.Level() < rule->level) return;
  const std::string draw = fmt::format("area.recruitCharacterHandler.recruit{}", place == 3 ? "Normal" : "Advance");
  const JsonNode drawn = Ask(draw, {{"type", place == 5 ? kByTicket : kForFree}});
  const JsonNode move = {{"uchar_id", drawn["collection_usercharacter"][0]["uchar_id"]}, {"team_pos", place}};
  EXPECT_TRUE(Try("area.pageTeamHandler.moveCharToTeam", "added", move));
}

std::optional<int> Sailor::Fight(const JsonNode& gate) {
  if (habit == Habit::DoesEverything) MakeRoom(*this);  // the game lets no battle begin without
  const bool isStory = gate.Has("map_id");
  const JsonNode created = isStory ? Try("area.mapHandler.createCombatByMap", "create_map", gate)
                                   : Try("area.activitiesHandler.createCombatByActivity", "create_activity", gate);
  if (!created) return {};
  auto match = std::make_shared<MatchItem>();
  if (isStory) match->combat_type = 1;
  match->ParseData(created["usercombat"]);
  RecModel record;
  record.SetMatch(match);
  EmptyStage stage;
  Battle battle(record, stage, static_cast<uint64_t>(++battles));
  stage.Play(battle, 40);
  // Read after the battle was created and before its end is reported, so the difference is what
  // the result alone paid. A defeat has to pay nothing.
  const int silver = a.Count(Silver);
  const int stars = Ask(battle.FinishRoute(), JsonNode::Parse(battle.FinishBody().WriteForServer()))["star"].Int();
  EXPECT_EQ(a.Count(Silver) - silver, stars ? match->silverBonus + battle.silverCollect : 0) << "shown, and not paid";
  return stars;
}

// Fights at the next gate of the story until the hearts are gone. After a defeat come some battles at earlier gates.
void Sailor::SailOn() {
  constexpr int kHeartsOfGate = 5, kDetour = 5, kGatesOfMap = 18;
  // The bound on tries ends the loop even when refusals leave the hearts untouched.
  for (int tries = 0; a.Count(Heart) >= kHeartsOfGate && tries < 200; ++tries) {
    // Empty during a detour, after the last gate and when the gate refuses. All three lead to a
    // battle further back in the same round.
    const auto stars = detour == 0 && won < std::ssize(gates) ? Fight(gates[won]) : std::nullopt;
    if (!stars) {
      FightBehind(tries);
      detour = std::max(0, detour - 1);
    } else if (*stars == 0) {
      ++defeats[won / kGatesOfMap];
      // The next five rounds count this down to 0 at earlier gates, and the sixth returns to the
      // lost one, as won has not moved.
      detour = kDetour;
    } else {
      ++won;
    }
    FillTeam();
    if (habit == Habit::OnlyFights) continue;
    ClaimBoxes();
    FollowAdvice(*this);
  }
}

void Sailor::FightBehind(int tries) {
  constexpr int kGatesBehind = 12;
  // Walks back over up to twelve gates and starts again: with won = 20, tries 0 to 11 take gates
  // 19 down to 8. Early on the index stops at 0.
  const JsonNode& gate = gates[std::max(0, won - 1 - tries % kGatesBehind)];
  if (habit == Habit::DoesEverything) {
    MakeRoom(*this);
    // A scan replaces the battle; when it is refused, the gate is fought for after all.
    if (Try("area.mapHandler.scanMap", "scan_map", gate.Clone().Set("number", 1))) return;
  }
  Fight(gate);
}

void Sailor::ClaimBoxes() {
  constexpr int kGatesOfPoint = 3;
  const JsonNode stars = a.Part(kStory.stars), opened = a.Part("story_boxes");
  // Takes only points whose three gates are won: with won = 7 those that start at 0 and 3, as 6 +
  // 3 is more than 7.
  for (int first = 0; first + kGatesOfPoint <= won; first += kGatesOfPoint) {
    const JsonNode& gate = gates[first];
    const auto claim = [&](int box, const char* name) {
      // Without this, each round would ask again for the boxes opened before.
      if (opened.Has(fmt::format("{}.{}.{}", gate["map_id"].Int(), gate["point_id"].Int(), name))) return;
      Try("area.mapHandler.receiveGiftsPoint", "recieve_gifts", gate.Clone().Set("type_recieve_gifts", box));
    };
    claim(1, "win");
    const auto isPerfect = [&](const JsonNode& one) { return stars[GateKey(one)].Int() == 3; };
    if (std::ranges::all_of(std::span(gates).subspan(first, kGatesOfPoint), isPerfect)) claim(2, "perfect");
  }
}
