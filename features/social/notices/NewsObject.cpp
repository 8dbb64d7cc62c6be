/*
 * Copies a notice from the server's JSON into the fields of a NewsObject. Texts and numbers are
 * replaced but gifts are appended, so each object should parse a single node.
 */
#include "features/social/notices/NewsObject.h"

void NewsObject::ParseData(const JsonNode& node) {
  newsId = node["id"].Text();
  title = node["title"].Text();
  desc = node["desc"].Text();
  content = node["content"].Text();
  status = node["status"].Int();
  type = node["type"].Int();
  createdAt = node["created_at"].Double();
  updateAt = node["updated_at"].Double();
  expireDate = node["expire_date"].Double();
  createBy = node["created_by"].Text();
  updateBy = node["updated_by"].Text();
  uids = node["uids"].Text();
  sids = node["sids"].Text();
  for (const JsonNode& gift : node["gifts"].Items()) {
    gifts.push_back({static_cast<GiftItemType>(gift["type"].Int()), gift["id"].Int(), gift["number"].Int()});
  }
}
