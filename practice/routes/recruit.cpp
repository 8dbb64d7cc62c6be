// Recruiting: the kinds of draws, what they cost, and when the next one is free.

#include "engine/Clock.h"
#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

struct Draw {
  int type;
  const char* name;
  int ticket;
  int gold;
  int64_t freeEvery;  // seconds; 0: never free
};
constexpr Draw draws[] = {
    {1, "Chiêu mộ phổ thông", 1, 20, 600},
    {2, "Chiêu mộ cao cấp", 13, 280, 172'800},
    {3, "Chiêu mộ 10 lần", 13, 2520, 0},
};

// Seconds until the next free draw of a kind; 0: now.
int64_t Wait(Account& a, const Draw& draw) {
  const int64_t last = a.Part("recruit")[fmt::format("free_{}", draw.type)].Long();
  return std::max<int64_t>(0, last + draw.freeEvery - Clock::UtcMilliseconds() / 1000);
}

JsonNode GetRecruitInfo(Account& a, const JsonNode&) {
  JsonNode kinds = JsonNode::NewList();
  for (const Draw& draw : draws) {
    const int64_t wait = draw.freeEvery ? Wait(a, draw) : 0;
    kinds.Add({{"type_recruit", draw.type},
               {"name_event", draw.name},
               {"start_date_event", 0},
               {"end_date_event", 0},
               {"received", draw.type == 2 ? a.Part("recruit")["received"].Int() : -1},
               {"free", draw.freeEvery && wait == 0 ? 1 : 0},
               {"items_id", draw.ticket},
               {"coin", draw.gold},
               {"time", wait},
               {"gifts", JsonNode::NewList()}});
  }
  return {{"recruit_info", kinds}};
}

const Routes routes = {{"area.recruitCharacterHandler.getRecruitInfo", GetRecruitInfo}};

}  // namespace

void CountFreeDraws(Account& a) {
  for (const auto& [draw, name] : {std::pair(&draws[0], "normal"), std::pair(&draws[1], "advance")}) {
    const int64_t wait = Wait(a, *draw);
    a.user.Set(fmt::format("num_free_daily_recruit_{}", name), wait == 0 ? 1 : 0);
    a.user.Set(fmt::format("remain_time_num_free_daily_recruit_{}", name), wait);
  }
}
