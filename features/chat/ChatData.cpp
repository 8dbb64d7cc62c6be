/*
 * Masks forbidden words in chat messages. The list is read once, at the first use, and sorted with
 * the longest words first; without the file it is empty and messages pass unchanged.
 */
#include "features/chat/ChatData.h"

#include "engine/files/Files.h"
#include "engine/text/Split.h"
#include "engine/text/Utf8.h"

namespace {

constexpr std::string_view kMask = "****";

// A line with quotes, as a spreadsheet writes one, stands for a word that ends in a quote.
std::string WordOf(std::string_view line) {
  std::string word(line);
  const bool isQuoted = std::erase(word, '"') > 0;
  return std::string(Trim(word)) + (isQuoted ? "\"" : "");
}

// A closing quote counts twice: ab" has length 4 and goes before abc with 3.
size_t SortLength(const std::string& word) { return Utf16Length(word) + word.ends_with('"'); }

}  // namespace

const ChatData& ChatData::Instance() {
  const auto read = [](const std::string& path) { return Files::Exists(path) ? Files::Read(path) : std::nullopt; };
  static const ChatData table(read(Files::DataPath("BLACKLIST.txt")).value_or(""));
  return table;
}

ChatData::ChatData(std::string_view source) {
  for (const std::string_view line : Split(WithoutByteOrderMark(source), '\n')) {
    // Blank lines must be left out: an empty word would be found everywhere, and the masking would
    // never end.
    if (std::string word = WordOf(line); !word.empty()) blacklist.push_back(std::move(word));
  }
  // If abc went before abcd, masking would leave "****d".
  std::ranges::stable_sort(blacklist, std::greater(), SortLength);
}

std::string ChatData::CheckBlackList(std::string message) const {
  for (const std::string& word : blacklist) {
    // The search goes on behind the mask, so a word made of asterisks can't match the mask just
    // written.
    for (size_t at = 0; (at = message.find(word, at)) != message.npos; at += kMask.size()) {
      message.replace(at, word.size(), kMask);
    }
  }
  return message;
}
