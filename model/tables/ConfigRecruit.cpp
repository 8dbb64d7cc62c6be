/*
 * Reads one way of recruiting from a server record and tracks the wait for its next free draw. The
 * wait lives in two forms: a deadline from which time() counts, and a named timer that sets `free`
 * and posts UPDATE_RECRUIT. The card's title, colour and picture are looked up by `type_recruit`,
 * so those getters need a parsed record with a type from 1 to 3.
 */
#include "model/tables/ConfigRecruit.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "core/TimeManager.h"
#include "engine/Clock.h"
#include "engine/DateTime.h"
#include "engine/text/TextTable.h"
#include "model/items/GiftItem.h"

namespace {

struct Card {
  std::string_view title, color, picture;
};
constexpr Card cards[] = {{"ui_pho_thong", "4068FBFF", "chieumo-lam"},
                          {"ui_cao_cap", "923BD3FF", "chieumo-tim"},
                          {"ui_10_lan", "A19825FF", "chieumo-tims"}};

std::string Day(const JsonNode& seconds) { return DateTime::Local(seconds.Long()).Format("dd/MM"); }

}  // namespace

void ConfigRecruit::ParseData(const JsonNode& node) {
  type_recruit = node["type_recruit"].Int();
  name_event = node["name_event"].Text();
  start_date_event = Day(node["start_date_event"]);
  end_date_event = Day(node["end_date_event"]);
  received = node["received"].Count();
  free = node["free"].Count();
  items_id = node["items_id"].Int();
  coin = node["coin"].Int();
  gift = ParseList<GiftItem>(node["gifts"]);

  // Has to come last: the timer's name needs `type_recruit`, and `free` decides whether a timer
  // starts at all.
  WaitForFree(node["time"].Int());
}

void ConfigRecruit::WaitForFree(int wait) {
  freeAt = Clock::Real() + wait;
  const std::string timer = fmt::format("recruit{}", type_recruit);
  // Stopped even when no new timer follows, or an earlier wait could still set `free` after a
  // newer record has come.
  TimeManager::Instance().StopMethod(timer);
  if (wait < 1 || free > 0) return;
  const auto becomeFree = [this] {
    free = 1;
    NotificationCenter::PostNotification(nullptr, NT::UPDATE_RECRUIT);
  };
  TimeManager::Instance().InvokeMethod(becomeFree, static_cast<float>(wait), timer, this);
}

int ConfigRecruit::time() const {
  const double rest = freeAt - Clock::Real();
  // Rounded up, so 0.2 seconds left still count as 1; from the deadline on it is -1.
  return rest > 0 ? static_cast<int>(std::ceil(rest)) : -1;
}

std::string ConfigRecruit::title() const { return Text(cards[type_recruit - 1].title); }
Color ConfigRecruit::bgColor() const { return Color::FromHex(cards[type_recruit - 1].color); }
std::string_view ConfigRecruit::bgString() const { return cards[type_recruit - 1].picture; }
