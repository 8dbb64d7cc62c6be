/*
 * Reads and writes uid and name as JSON; `type` stays out.
 */
#include "model/player/OtherChat.h"

void OtherChat::ParseData(const JsonNode& node) {
  uid = node["uid"].Int();
  name = node["name"].Text();
}

JsonNode OtherChat::GetData() const { return {{"uid", uid}, {"name", name}}; }
