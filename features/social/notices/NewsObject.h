#pragma once
// A notice of the operator. Title, summary and text are shown; the rest is kept as it came.

#include <string>
#include <vector>

#include "model/items/GiftItem.h"

struct NewsObject {
  std::string newsId, title, desc, content;
  int status = 0, type = 0;
  double createdAt = 0, updateAt = 0, expireDate = 0;
  std::string createBy, updateBy, uids, sids;
  std::vector<GiftItem> gifts;

  void ParseData(const JsonNode& node);
};
