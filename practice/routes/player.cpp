// The player's record: what the client loads when it enters, and the first steps of somebody new.

#include "engine/text/Utf8.h"
#include "model/heroes/HeroWorth.h"
#include "practice/Calendar.h"
#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

// The crew of the Seagull. They know each other, so they fight better together.
constexpr int kFirstCrew[] = {24, 29, 35, 56, 59};
constexpr int kTutorialDone = 93;

JsonNode GetUserInfo(Account& a, const JsonNode&) {
  a.Recount();
  CountFreeDraws(a);
  JsonNode info = a.user.Clone();
  info.Set("current_time_server", UtcMilliseconds());
  return {{"user_info", info}};
}

JsonNode GetUserAsset(Account& a, const JsonNode&) {
  JsonNode reply;
  for (const char* key : {"coin", "silver", "rice", "num_heart", "elite_point", "martial_point"})
    reply.Set(key, a.user[key]);
  return reply;
}

JsonNode GetTeamForce(Account& a, const JsonNode&) {
  a.Recount();
  return {{"team_force", a.user["team_force"]}};
}

JsonNode SetStepGuide(Account& a, const JsonNode& body) {
  a.user.Set("step_guide", body["step_guide"].Int());
  return {};
}

constexpr int kNameAccepted = 1, kNameTaken = 2, kNoRenameCard = 3, kNameRefused = 4;

// The client checks the letters before it asks; what it can't know is who else has the name.
int CheckName(Account& a, const std::string& name) {
  const size_t letters = IsUtf8(name) ? Letters(name).size() : 0;
  if (letters < 1 || letters > 20 || name.find_first_of(" \t\r\n<>[]\"'") != name.npos) return kNameRefused;
  const Account* owner = a.server.FindByName(name);
  return owner && owner != &a ? kNameTaken : kNameAccepted;
}

JsonNode EditTeamName(Account& a, const JsonNode& body) {
  const std::string name = body["team_name"].Text();
  const bool isNewcomer = a.user["captain_pos"].Int() == 0;  // all others need a card
  const int result = isNewcomer ? CheckName(a, name) : kNameRefused;
  if (result == kNameAccepted) a.user.Set("team_name", name);
  return {{"result", result}};
}

JsonNode ChangeTeamNameByItem(Account& a, const JsonNode& body) {
  constexpr int kRenameCard = 66;
  const std::string name = body["team_name"].Text();
  int result = CheckName(a, name);
  if (result == kNameAccepted && !a.Take(GiftItemType::Item, 1, kRenameCard)) result = kNoRenameCard;
  if (result == kNameAccepted) a.user.Set("team_name", name);
  return {{"result", result}};
}

JsonNode GetFirstUserCharacter(Account& a, const JsonNode&) {
  JsonNode offered = JsonNode::NewList();
  for (const int id : kFirstCrew) {
    if (a.tables.Find(GiftItemType::Hero, id)) offered.Add({{"char_id", id}, {"star", 1}, {"level", 1}});
  }
  return {{"collection_character", offered}};
}

// The guide begins with the two who fought the first battle. The others come back by recruiting, and the lessons need
// something to raise the captain with.
std::vector<int> BeginGuide(Account& a) {
  const JsonNode& newcomer = a.tables.OfServer("start")["newcomer"];
  a.Give(newcomer["gifts"]);
  a.Part("recruit").Set("awaited", newcomer["awaited"].Clone());
  a.Part("friends").Set("newcomer", true);
  std::vector<int> crew;
  for (const JsonNode& id : newcomer["crew"].Items()) crew.push_back(id.Int());
  return crew;
}

// The chosen hero leads, the rest of the crew follows. Asked again, the answer is the same team.
JsonNode SelectionUserCharacter(Account& a, const JsonNode& body) {
  JsonNode team = a.user["collection_team"];
  if (team.Size() == 0) {
    std::vector<int> crew(std::begin(kFirstCrew), std::end(kFirstCrew));
    if (a.user["step_guide"].Int() == 0) crew = BeginGuide(a);
    const auto chosen = std::ranges::find(crew, body["char_id"].Int());
    if (chosen != crew.end()) std::rotate(crew.begin(), chosen, chosen + 1);
    for (const int id : crew) {
      if (!a.tables.Find(GiftItemType::Hero, id)) continue;
      JsonNode hero = a.Make(GiftItemType::Hero, id);
      team.Add(hero.Set("team_pos", team.Size() + 1));
    }
    a.user.Set("captain_pos", 1);
    a.Recount();
  }
  return {{"collection_team", team}, {"collection_character_pieces", JsonNode::NewList()}};
}

// Older worlds gave cards without end. The largest stay and share the rest, since each is eaten whole and costs food by
// its worth.
void GatherCards(const JsonNode& crew) {
  std::vector<JsonNode> cards;
  std::ranges::copy_if(crew.Items(), std::back_inserter(cards),
                       [](const JsonNode& one) { return one["char_id"].Int() == kExpCardId; });
  std::ranges::stable_sort(cards, {}, [](const JsonNode& card) { return card["add_exp"].Int(); });
  const ptrdiff_t tooMany = std::ssize(cards) - kMostCards;
  for (ptrdiff_t i = 0; i < tooMany; ++i) {
    Increase(cards[tooMany + i % kMostCards], "add_exp", cards[i]["add_exp"].Int());
    DropRow(crew, cards[i]);
  }
}

const Routes routes = {
    {"area.userHandler.getUserInfo", GetUserInfo},
    {"area.userHandler.getUserAsset", GetUserAsset},
    {"area.userHandler.getTeamForce", GetTeamForce},
    {"area.userHandler.setStepGuide", SetStepGuide},
    {"area.userHandler.editTeamName", EditTeamName},
    {"area.userHandler.changeTeamNameByItem", ChangeTeamNameByItem},
    {"area.userHandler.getFirstUserCharacter", GetFirstUserCharacter},
    {"area.userHandler.selectionUserCharacter", SelectionUserCharacter},
};

}  // namespace

void CompleteState(JsonNode state) {
  const JsonNode least = {
      {"team_name", ""},
      {"level", 1},
      {"current_exp", 0},
      {"type_user", 0},
      {"gmt", kZone / kHour},
      {"team_force", 0},
      {"coin", 0},
      {"silver", 0},
      {"rice", 0},
      {"elite_point", 0},
      {"martial_point", 0},
      {"captain_pos", 0},
      {"armorial", 0},
      {"num_heart", 150},
      {"remain_time_num_heart", 0},
      {"step_guide", kTutorialDone},
      {"max_bag_characters", 50},
      {"max_bag_object", 100},
      {"coin_require_next_bag_character", 40},
      {"coin_require_next_bag_object", 40},
      {"support_slot_open", 0},
      {"collection_team", JsonNode::NewList()},
      {"collection_support", JsonNode::NewList()},
      {"collection_character", JsonNode::NewList()},
      {"collection_character_pieces", JsonNode::NewList()},
      {"collection_accessories", JsonNode::NewList()},
      {"collection_accessories_pieces", JsonNode::NewList()},
      {"user_bag", JsonNode::NewList()},
      {"user_bag_used", JsonNode::NewList()},
      {"vip", VipRights(0)},
  };
  JsonNode user = state["user"];
  for (const auto& [key, value] : least.Members()) {
    if (!user.Has(key.View())) user.Set(key.View(), value);
  }
  GatherCards(user["collection_character"]);
}

void FillPurse(Account& a) {
  const JsonNode& start = a.tables.OfServer("start");
  for (const char* key : {"coin", "silver", "rice", "num_heart"}) {
    if (start.Has(key)) a.user.Set(key, start[key]);
  }
  a.Give(start["gifts"]);
  SendMail(a, "Chào mừng thuyền trưởng!",
           "Con tàu đã sẵn sàng, thuỷ thủ đoàn cũng vậy. Xin nhận chút lộ phí cho chuyến đi đầu tiên.", start["mail"]);
}
