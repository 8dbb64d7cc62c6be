#pragma once
// Fetches the record of a match, which the server has fought, and loads what its replay needs.

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"

class JsonNode;
struct LeagueCombatObject;
struct PKMatchItem;

class SvSMakeCombatController : public Component {
 public:
  void LoadData(const std::string& keyEvent, const LeagueCombatObject& wanted);
  void LoadResourceForMatch();  // Loads what the replay of `match` needs.

  // Called after each LoadData. Without success, either the match has yet to begin and `secondsToWait` says when, or
  // `problem` says what is wrong.
  std::function<void(bool success, float secondsToWait)> Callback;
  std::function<void()> OnResourceLoaded;
  bool needLoadBackground = false;
  bool inBackground = false;  // Whether to fetch without the loading overlay.

  std::shared_ptr<PKMatchItem> match;  // The record that was fetched last.
  std::string problem;

 private:
  void ReadRecord(const JsonNode& reply, const std::string& right, const std::string& left);
  void Fail(std::string_view key);
  Routine LoadResources();
};
