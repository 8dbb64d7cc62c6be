#include "engine/network/ScriptedHttp.h"

void ScriptedHttp::On(std::string start, Answer answer) {
  answers.insert_or_assign(std::move(start), std::move(answer));
}

void ScriptedHttp::On(std::string start, int status, std::string text) {
  On(std::move(start), [=](const HttpRequest&) { return HttpReply{status, text}; });
}

Http::Call ScriptedHttp::Get(HttpRequest request, Callback done) {
  asked.push_back(request.url);
  const Call call = ++last;
  waiting.push_back({call, std::move(request), std::move(done)});
  if (immediate) Deliver();
  return call;
}

void ScriptedHttp::Abort(Call call) {
  std::erase_if(waiting, [&](const Waiting& entry) { return entry.call == call; });
  if (carried == call) carried = 0;
}

void ScriptedHttp::Deliver() {
  for (const Call newest = last; !waiting.empty() && waiting.front().call <= newest;) {
    const Waiting next = std::move(waiting.front());
    waiting.pop_front();
    Carry(next);
  }
}

HttpReply ScriptedHttp::Ask(const HttpRequest& request) const {
  const Answer* best = nullptr;
  for (const auto& [start, answer] : answers) {
    if (request.url.starts_with(start)) best = &answer;  // sorted, so a longer match comes later
  }
  return best ? (*best)(request) : HttpReply{.problem = "nothing answers there"};
}

void ScriptedHttp::Carry(const Waiting& next) {
  const Call before = std::exchange(carried, next.call);
  HttpReply reply = Ask(next.request);
  if (next.request.piece && (reply.IsOk() || !reply.HasResponse())) {
    const std::string file = std::exchange(reply.text, {});
    const auto total = reply.HasResponse() ? static_cast<int64_t>(file.size()) : -1;
    for (size_t at = goesOn ? static_cast<size_t>(next.request.from) : 0; at < file.size(); at += pieceSize) {
      if (!next.request.piece(std::string_view(file).substr(at, pieceSize), static_cast<int64_t>(at), total)) {
        reply = {.problem = "given up"};
        break;
      }
      if (carried != next.call) break;
    }
  }
  if (carried == next.call) next.done(std::move(reply));
  carried = before;
}
