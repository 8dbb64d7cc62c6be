/*
 * Reads the server's record of an event into plain members. One record serves several kinds of
 * event, so the same "lists" is read both as lines and as prizes of ranks, and a screen uses the
 * reading that fits its kind.
 */
#include "features/events/store/EventDetails.h"

namespace {

// Some operators write a fraction of a second, or the number as a text.
std::optional<int64_t> ReadDate(const JsonNode& node) {
  // A missing date stays empty instead of turning into 1970.
  if (!node) return std::nullopt;
  return JsonNode(node.Double()).Long();
}

}  // namespace

void EventLine::ParseData(const JsonNode& node) {
  id_gift = node["id_gift"].Int();
  need = node["value_1"].Int();
  exchangeable = node["exchangeable"].Bool();
  has_receive = node["has_receive"].Bool();
  // Without a "quota" the member stays empty, which differs from 0, a trade that is used up.
  if (node["quota"]) quota = node["quota"].Int();
  gifts = ParseList<GiftItem>(node["gifts"]);
  conditions = ParseList<GiftItem>(node["conditions"]);
  words = node;
}

void EventLeader::ParseData(const JsonNode& node) {
  team_name = node["team_name"].Text();
  score = node["score"].Text();
}

// Clears everything first. `achieve` is appended to and `top` is set just when present, so a
// second reading would otherwise keep old days and leaders.
void EventDetails::ParseData(const JsonNode& node) {
  *this = {};
  uid = node["uid"].Int();
  desc = node["desc"].Text();
  start_date = ReadDate(node["start_date"]);
  end_date = ReadDate(node["end_date"]);
  lists = ParseList<EventLine>(node["lists"]);
  line_title = node["line_title"].Text();
  line_desc = node["line_desc"].Text();
  number = node["user_condition"]["number"].Int();

  ranks = ParseList<GiftLeagueItem>(node["lists"]);
  if (node["top"]) top = ParseList<EventLeader>(node["top"]);

  num_day = node["num_day"].Count();
  for (const JsonNode& day : node["user_condition"].Items()) achieve.push_back(day["achieve"].Bool());
  event_drop = node["event_drop"].Bool();
  cumulate = ParseList<GiftItem>(node["cumulate"]);
  cumulate_achieve = node["cumulate_achieve"].Bool();
  cumulate_received = node["cumulate_received"].Bool();
}

const EventLine& EventDetails::Day(int day) const {
  // Static, so that the returned reference stays valid. Day(1) is lists[0], while Day(0) gives
  // this empty line.
  static const EventLine none;
  return HasDay(day) ? lists[static_cast<size_t>(day - 1)] : none;
}
