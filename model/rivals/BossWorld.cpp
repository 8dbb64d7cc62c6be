/*
 * Turns the server's replies about the world's boss into records and answers questions of time and
 * price from them. A reply enters at BossWolrdModel::ParseData, which hands its parts down to Info
 * and User, and Info passes them on to the boss, the cheering rules and the gifts. The answers are
 * worked out at each call from these records and, for times, the server's clock, so a reply must
 * be parsed first.
 */
#include "model/rivals/BossWorld.h"

#include "core/ServerTime.h"

namespace BossWorld {
namespace {

constexpr int64_t kSecond = 1000, kMinute = 60 * kSecond, kHour = 60 * kMinute;

std::vector<int> Numbers(const JsonNode& list) {
  std::vector<int> numbers;
  for (const JsonNode& number : list.Items()) numbers.push_back(number.Int());
  return numbers;
}

// The server's zone is whole hours from UTC, so its hours begin with those of UTC.
int64_t ThisHourMs() { return ServerTime::NowMs() / kHour * kHour; }

// Needs `hours` in ascending order for the binary search. With hours 12 and 20 and minute 30 it
// holds at 12:29, but not at 12:30 or 13:05.
bool IsBeforeMinute(const std::vector<int>& hours, int64_t minute) {
  const DateTime now = ServerTime::TimeServer();
  return std::ranges::binary_search(hours, now.hour) && now.minute < minute;
}

// Works in 64 bits and then cuts to the range of int, so a huge sum gives INT32_MAX instead of
// wrapping, and a falling one stops at 0.
int Grown(int first, int step, int times) {
  return static_cast<int>(std::clamp<int64_t>(first + int64_t{step} * times, 0, INT32_MAX));
}

}  // namespace

void Attribute::ParseData(const JsonNode& node) {
  hp = node["hp"].Int();
  attack = node["attack"].Int();
  defense = node["defense"].Int();
  hp_regeneration = node["hp_regeneration"].Int();
  attack_speed = node["attack_speed"].Int();
  crit = node["crit"].Int();
  crit_damage = node["crit_damage"].Int();
  enduring = node["enduring"].Int();
  accuracy = node["accuracy"].Int();
  dodges = node["dodges"].Int();
  armor_penetration = node["armor_penetration"].Int();
  armor = node["armor"].Int();
  haunting = node["haunting"].Int();
}

void Hit::ParseData(const JsonNode& node) {
  normal = Numbers(node["normal"]);
  using_skill = Numbers(node["using_skill"]);
}

void DataTurn::ParseData(const JsonNode& node) {
  turn = node["turn"].Count();
  use_skill = node["use_skill"].Int();
  skill_index = node["skill_index"].Count();
  continue_ = node["continue"].Int();
}

void DropItem::ParseData(const JsonNode& node) {
  id = node["id"].Int();
  type = node["type"].Int();
  value_min = node["value_min"].Int();
  value_max = node["value_max"].Int();
  percent_drop = node["percent_drop"].Int();
  is_display = node["is_display"].Int();
}

void Parameter::ParseData(const JsonNode& node) {
  calculation = node["calculation"].Int();
  type = node["type"].Text();
  value = node["value"].Int();
  operator_ = node["operator"].Text();
  icon = node["icon"].Int();
}

void Skill::ParseData(const JsonNode& node) {
  team = node["team"].Int();
  affect = node["affect"].Int();
  num_random = node["num_random"].Count();
  num_turn = node["num_turn"].Count();
  parameter.ParseData(node["parameter"]);
}

void BossSkill::ParseData(const JsonNode& node) {
  name = node["name"].Text();
  desc = node["desc"].Text();
  skills = ParseList<Skill>(node["skills"]);
}

void Boss::ParseData(const JsonNode& node) {
  id = node["id"].Int();
  name = node["name"].Text();
  min_damage = node["min_damage"].Int();
  star = node["star"].Count();
  class_type = node["class_type"].Int();
  color = node["color"].Int();
  begin_mana_normal = node["begin_mana_normal"].Int();
  begin_mana_pk = node["begin_mana_pk"].Int();
  full_mana = node["full_mana"].Int();
  desc = node["desc"].Text();
  curr_hp = node["curr_hp"].Int();
  died = node["died"].Bool();
  started = node["started"].Bool();
  uuid = node["uuid"].Int();
  hit.ParseData(node["hit"]);
  attribute.ParseData(node["attribute"]);
  drop_items = ParseList<DropItem>(node["drop_items"]);
  boss_skills = ParseList<BossSkill>(node["boss_skills"]);
  data_turn = ParseList<DataTurn>(node["data_turn"]);
}

// Both numbers become floats before the division, since whole numbers would give 0 for a wounded
// boss: 250 of 1000 is 0.25.
float Boss::currentHPPercent() const {
  return attribute.hp > 0 ? static_cast<float>(curr_hp) / static_cast<float>(attribute.hp) : 0;
}

void Promote::ParseData(const JsonNode& node) {
  maxPromote = node["max_promote"].Count();
  coinPerPromote = node["coin_one_promote"].Int();
  coinFirstPromote = node["coin_first_promote"].Int();
  type = node["type"].Text();
  value = node["value"].Int();
  operater = node["operator"].Text();
  step = node["step"].Int();
}

// With a first price of 10 and 5 more per cheer, the price is 10 after no cheers and 20 after two.
int Promote::PriceAfter(int cheers) const { return Grown(coinFirstPromote, coinPerPromote, cheers); }
int Promote::RaiseAfter(int cheers) const { return Grown(value, step, cheers); }

void Amount::ParseData(const JsonNode& node) {
  type = node["type"].Int();
  value = node["value"].Int();
}

void ArrPromote::ParseData(const JsonNode& node) {
  id = node["id"].Int();
  fee.ParseData(node["fee"]);
  result.ParseData(node["result"]);
}

void Info::ParseData(const JsonNode& node) {
  level = node["level"].Count();
  duration = node["duration"].Int();
  pending_time = node["pending_time"].Int();
  second_between_turn = node["second_between_turn"].Int();
  coin_continue_turn = node["coin_continue_turn"].Int();
  chat_room_id = node["chat_room_id"].Int();
  boss.ParseData(node["boss"]);
  arr_hour_start = Numbers(node["arr_hour_start"]);
  // IsBeforeMinute and NextStartMs search this list by halves, which needs sorted hours.
  std::ranges::sort(arr_hour_start);
  promote.ParseData(node["arr_promote"]);
  lists = ParseList<GiftLeagueItem>(node["lists"]);
  gift_finish_boss = ParseList<GiftItem>(node["gift_finish_boss"]);
  server_finish_boss = ParseList<GiftItem>(node["server_finish_boss"]);
}

// The minute named by `duration` still counts, hence the 1: with 29 the boss is up through
// 12:29:59. The sum is made in 64 bits, so the largest int can't overflow.
bool Info::IsItsTime() const { return IsBeforeMinute(arr_hour_start, int64_t{duration} + 1); }
bool Info::IsCheeringOpen() const { return IsBeforeMinute(arr_hour_start, pending_time); }
// Counts from the start of the current hour without checking that the boss comes in it, so ask
// IsItsTime first. A duration of 29 gives half past; one of 75 is cut to the next full hour.
int64_t Info::EndMs() const { return ThisHourMs() + std::min((int64_t{duration} + 1) * kMinute, kHour); }

int64_t Info::NextStartMs() const {
  if (arr_hour_start.empty()) return 0;
  const int hour = ServerTime::TimeServer().hour;
  // Strictly later than the current hour, so during an appearance this finds the one after it.
  // With hours 12 and 20, at 12:10 it is 20, 8 hours after 12:00; at 21:10 it wraps to 24 + 12 =
  // 36, 15 hours after 21:00.
  const auto today = std::ranges::upper_bound(arr_hour_start, hour);
  const int64_t next = today != arr_hour_start.end() ? *today : int64_t{24} + arr_hour_start.front();
  return ThisHourMs() + (next - hour) * kHour;
}

void User::ParseData(const JsonNode& node) {
  point = node["point"].Int();
  total_damage = node["total_damage"].Int();
  encourage = node["encourage"].Count();
  next_combat_time = node["next_combat_time"].Int();
}

void BossWolrdModel::ParseData(const JsonNode& node) {
  info.ParseData(node["info"]);
  user.ParseData(node["user"]);
  // `next_combat_time` doesn't count down by itself, so it is made into a moment at once, after
  // `user` has been read.
  SetTimeForNextMatch(user.next_combat_time);
}

int BossWolrdModel::timeForNextMatch() const {
  // Rounds up, so 0 comes only when the wait is over: 1 ms left still gives 1 second, and 2001 ms
  // give 3.
  return static_cast<int>(std::max<int64_t>(0, (freeAtMs - ServerTime::NowMs() + kSecond - 1) / kSecond));
}

void BossWolrdModel::SetTimeForNextMatch(int seconds) {
  freeAtMs = seconds > 0 ? ServerTime::NowMs() + seconds * kSecond : 0;
}

}  // namespace BossWorld

void TopUserDamageObject::ParseData(const JsonNode& node) {
  uid = node["uid"].Int();
  teamName = node["team_name"].Text();
  vip = node["vip"].Count();
  damage = node["damage"].Int();
  armorial = node["armorial"].Int();
  charId = node["captain_character"]["char_id"].Int();
}
