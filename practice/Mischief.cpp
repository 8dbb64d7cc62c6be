/*
 * Keeps a list of planned tricks and hands them out request by request. Plan appends them,
 * ready-made or parsed from words with kNames and Saying; Next takes the first that fits the
 * request, counts it down and removes it once its times are spent. When none fits, `delay` may
 * still make the answer late.
 */
#include "practice/Mischief.h"

#include <algorithm>
#include <sstream>
#include <utility>

#include "engine/JsonNode.h"

namespace {

constexpr std::pair<std::string_view, Mischief::Kind> kNames[] = {
    {"drop", Mischief::Kind::DropLine},       {"silent", Mischief::Kind::StaySilent},
    {"late", Mischief::Kind::AnswerLate},     {"twice", Mischief::Kind::AnswerTwice},
    {"nonsense", Mischief::Kind::Nonsense},   {"refuse", Mischief::Kind::Refuse},
    {"break", Mischief::Kind::BreakDownload}, {"damage", Mischief::Kind::DamageArchive},
    {"cut", Mischief::Kind::CutLine},         {"spent", Mischief::Kind::DropThenRefuse},
    {"garble", Mischief::Kind::Garble},
};

// "info.sell=2" is {"info":{"sell":2}}.
JsonNode Saying(std::string_view words) {
  const size_t end = words.find_first_of(".=");
  // Words without a dot or '=' end in an empty object: "info.sell" gives {"info":{}}.
  if (end == words.npos) return JsonNode::NewObject();
  const std::string rest(words.substr(end + 1));
  JsonNode said = JsonNode::NewObject();
  return words[end] == '.' ? said.Set(words.substr(0, end), Saying(rest))
                           : said.Set(words.substr(0, end), std::atoi(rest.c_str()));
}

}  // namespace

void Mischief::Plan(Trick trick) { tricks.push_back(std::move(trick)); }

bool Mischief::Plan(std::string_view words) {
  std::istringstream list{std::string(words)};
  for (std::string one; std::getline(list, one, ',');) {
    std::istringstream parts(one);
    std::string name;
    Trick trick;
    parts >> name >> trick.on;
    if (!(parts >> trick.times)) trick.times = 1;
    // A missing number leaves the stream failed, which would also block `how`; cleared, "refuse
    // ROUTE info.sell=2" is read with one time.
    parts.clear();
    if (std::string how; parts >> how && name == "late") {
      trick.seconds = std::atof(how.c_str());
    } else if (!how.empty()) {
      JsonNode reply = Saying(how);
      trick.refusal = reply.Set("code", reply["code"].Int(200)).Write();
    }
    const auto row = std::ranges::find(kNames, name, [](const auto& entry) { return entry.first; });
    // Tricks named before this one stay planned.
    if (row == std::end(kNames)) return false;
    trick.kind = row->second;
    Plan(std::move(trick));
  }
  return true;
}

Mischief::Trick Mischief::Next(std::string_view on) {
  const auto trick = std::ranges::find_if(tricks, [&](const Trick& planned) {
    const bool ofArchives = planned.kind == Kind::BreakDownload || planned.kind == Kind::DamageArchive;
    // Without a route, "damage" waits for the next path under /archive/ and "drop" for the next
    // request elsewhere.
    return planned.on.empty() ? ofArchives == on.starts_with("/archive/") : on == planned.on;
  });
  if (trick == tricks.end()) {
    const double late = delay ? delay(on) : 0;
    return late > 0 ? Trick{.kind = Kind::AnswerLate, .seconds = late} : Trick{};
  }
  ++played;
  // A copy, because the erase and the Plan below invalidate `trick`.
  const Trick found = *trick;
  if (trick->times > 0 && --trick->times == 0) tricks.erase(trick);
  if (found.kind == Kind::DropThenRefuse) Plan({Kind::Refuse, std::string(on)});
  return found;
}
