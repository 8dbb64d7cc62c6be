#pragma once
// What the chat doesn't show, wherever it occurs. The operator supplies it: "BLACKLIST.txt" in the data folder, one
// entry a line.

#include <string>
#include <string_view>
#include <vector>

class ChatData {
 public:
  static const ChatData& Instance();  // read once, at the first use; empty without the file
  explicit ChatData(std::string_view source);

  // Every banned word becomes "****". Words match byte for byte: each spelling needs a line of its own.
  std::string CheckBlackList(std::string message) const;

 private:
  std::vector<std::string> blacklist;  // the longest first, so that a phrase goes before the words in it
};
