#pragma once
// The enciphered data files: downloaded ones in the player's folder, and the copies that the game brings along.

#include <string>
#include <string_view>

#include "engine/JsonNode.h"

class DataFiles {
 public:
  static std::string Encipher(std::string_view text);  // as a download

  // JSON objects; none without the file, or with a damaged one.
  static JsonNode ReadDownloadedTable(const std::string& name);
  static JsonNode ReadBuiltInTable(const std::string& name);

  static bool ReadLocalizationData();                 // the texts; those that are loaded stay when it fails
  static std::string ReadCardListData(int cardType);  // 1 heroes, others treasures; JSON, empty without a file
};
