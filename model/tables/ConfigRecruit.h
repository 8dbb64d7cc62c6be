#pragma once
// One way to recruit heroes, with the time of its next free draw.

#include <string>
#include <vector>

#include "engine/JsonNode.h"
#include "engine/Ref.h"
#include "engine/drawing/Geometry.h"

struct GiftItem;

class ConfigRecruit : public Referable {
 public:
  static constexpr int kTickets[] = {1, 13};  // the items that pay for a draw

  void ParseData(const JsonNode& node);
  void WaitForFree(int wait);  // seconds; then a draw is free again, and NT::UPDATE_RECRUIT says so
  int time() const;            // seconds until the next free draw; -1 when there is no wait
  std::string title() const;
  Color bgColor() const;
  std::string_view bgString() const;  // picture of the card

  int type_recruit = 0;  // 1 normal, 2 advanced, 3 special
  std::string name_event;
  std::string start_date_event, end_date_event;  // "18/12"
  int received = 0;                              // draws towards the card's reward
  int maxReceived = 10;
  int free = 0;      // 1: a draw costs nothing now
  int items_id = 0;  // the ticket that pays a draw
  int coin = 0;
  std::vector<GiftItem> gift;

 private:
  double freeAt = 0;  // in real time
};
