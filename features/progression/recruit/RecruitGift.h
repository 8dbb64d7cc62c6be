#pragma once
// A reward that recruiting can bring, with its chance in percent. No screen of the game reads one; the gallery does.

#include "engine/JsonNode.h"

struct RecruitGift {
  void ParseData(const JsonNode& node) {
    type = node["type"].Int();
    g_id = node["id"].Int();
    percent_drop = node["percent_drop"].Float();
    number = node["number"].Int();
  }

  int type = 0;  // a GiftItemType
  int g_id = 0;
  float percent_drop = 0;
  int number = 0;
};
