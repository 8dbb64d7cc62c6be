// Events, mini-games and the missions of the day.

#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

// The lists are part of the world, so that an event can be opened and closed while it runs.
JsonNode GetSimpleEvent(Account& a, const JsonNode&) {
  JsonNode reply;
  const JsonNode events = a.server.Part("events");
  for (const char* list : {"event", "event_new_gamer", "event_top", "event_seven_day"}) {
    reply.Set(list, events[list] ? events[list] : JsonNode::NewList());
  }
  return reply;
}

JsonNode GetSimpleMiniGame(Account& a, const JsonNode&) { return {{"games", a.server.Part("minigames")}}; }

using enum MissionType;

struct Mission {
  MissionType type;
  const char* title;
  int times;
  int score;
  const char* scene;  // where the game takes the player: a JSON text of its own
};
constexpr Mission missions[] = {
    {RAKHOI, "Ra khơi 5 lần", 5, 20, R"({"name":"StoryScene","t":1})"},
    {CHIEUMOPHOTHONG, "Chiêu mộ phổ thông 1 lần", 1, 10, R"({"name":"RecruitScene","t":1})"},
    {THANGCAPTHUYENVIEN, "Nâng cấp thuyền viên 2 lần", 2, 15, R"({"name":"UpLevelCharacter","t":3})"},
    {CHATTHEGIOI, "Chào cả thế giới 1 lần", 1, 10, R"({"name":"ChatScene","t":1})"},
    {CUONGHOATRANGBI, "Cường hoá trang bị 3 lần", 3, 15, R"({"name":"Equipment","t":1})"},
    {TAMBAO, "Vượt hoặc quét 1 tầng tháp", 1, 10, R"({"name":"ActivityScene","t":1,"lv":12})"},
    {DAIHAICHIEN, "Thắng 1 trận Đại Hải Chiến", 1, 10, R"({"name":"ActivityScene","t":1,"lv":14})"},
    {DUNGLUYENTHUYENVIEN, "Luyện hoá thuyền viên 1 lần", 1, 10, R"({"name":"LuyenHoaScene","t":1})"},
};

std::string KeyOf(MissionType type) { return std::to_string(static_cast<int>(type)); }

int TimesDone(Account& a, const Mission& mission) {
  return std::min(mission.times, a.Today("missions")[KeyOf(mission.type)].Int());
}

int Score(Account& a) {
  int score = 0;
  for (const Mission& mission : missions) {
    if (TimesDone(a, mission) == mission.times) score += mission.score;
  }
  return score;
}

JsonNode GetUserMission(Account& a, const JsonNode&) {
  JsonNode list = JsonNode::NewList(), received = JsonNode::NewList();
  const JsonNode opened = a.Today("mission_chests");
  for (const Mission& mission : missions) {
    list.Add({{"mission_id", static_cast<int>(mission.type)},
              {"type", static_cast<int>(mission.type)},
              {"title", mission.title},
              {"num_turn", mission.times},
              {"score", mission.score},
              {"turn_achive", TimesDone(a, mission)},
              {"scene", mission.scene}});
  }
  const JsonNode& chests = a.tables.OfServer("missions")["chests"];
  for (const JsonNode& chest : chests.Items()) {
    if (opened.Has(chest["id_gift"].Text())) received.Add(chest["id_gift"]);
  }
  return {{"usermission",
           {{"uid", a.user["uid"]},
            {"score", Score(a)},
            {"colletion_id_gift_receive", received},
            {"collection_mission", list},
            {"gifts_mission", chests}}}};
}

constexpr int kChestOpened = 1, kChestUnknown = 2, kChestEmpty = 3, kScoreTooLow = 4;

JsonNode ReceiveGiftsMission(Account& a, const JsonNode& body) {
  const JsonNode chest = RowWith(a.tables.OfServer("missions")["chests"], "id_gift", body["id_gift"].Int());
  if (!chest) return {{"received", kChestUnknown}};
  JsonNode opened = a.Today("mission_chests");
  if (opened.Has(chest["id_gift"].Text())) return {{"received", kChestEmpty}};
  if (Score(a) < chest["value_1"].Int()) return {{"received", kScoreTooLow}};
  opened.Set(chest["id_gift"].Text(), true);
  a.Give(chest["gifts"]);
  return {{"received", kChestOpened}, {"gifts", chest["gifts"]}};
}

const Routes routes = {
    {"area.pageEventHandler.getSimpleEvent", GetSimpleEvent},
    {"area.pageMiniGameHandler.getSimpleMiniGame", GetSimpleMiniGame},
    {"area.pageUserMissionHandler.getUserMission", GetUserMission},
    {"area.pageUserMissionHandler.receiveGiftsMission", ReceiveGiftsMission},
};

}  // namespace

void CountMission(Account& a, MissionType type, int times) { Increase(a.Today("missions"), KeyOf(type), times); }
