#pragma once
// A line of a guild's news.

#include <string>

#include "engine/JsonNode.h"

struct NewsGuild {
  static constexpr int kInternal = 0, kDonationBox = 1, kDonation = 2;

  int uguildId = 0;
  int typeNews = kInternal;
  std::string message;
  double timeCreate = 0;  // seconds since 1970, UTC

  static NewsGuild Now(int uguildId, int typeNews, std::string message);  // a line that the game writes itself
  void ParseData(const JsonNode& node);
  std::string header() const;  // empty for an unknown kind
};
