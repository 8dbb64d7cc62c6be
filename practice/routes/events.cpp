// Events and mini-games.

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

const Routes routes = {
    {"area.pageEventHandler.getSimpleEvent", GetSimpleEvent},
    {"area.pageMiniGameHandler.getSimpleMiniGame", GetSimpleMiniGame},
};

}  // namespace
