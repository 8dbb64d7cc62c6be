#pragma once

#include <string_view>
#include <vector>

// The pieces of a text between separators: at least one, and at most `most`, the last with the separators that are
// left.
inline std::vector<std::string_view> Split(std::string_view text, char separator, size_t most = SIZE_MAX) {
  std::vector<std::string_view> pieces;
  for (size_t end; pieces.size() + 1 < most && (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) {
    pieces.push_back(text.substr(0, end));
  }
  pieces.push_back(text);
  return pieces;
}
