/*
 * Feeds arbitrary input to the parser and compares its verdict with that of RapidJSON. What was
 * accepted must then survive being written and read again with the same result, and its entries
 * must bear being converted.
 */
#include <rapidjson/reader.h>

#include "engine/Fuzz.h"
#include "engine/JsonNode.h"
#include "engine/text/Utf8.h"

namespace {

// Whether RapidJSON agrees that this is JSON, or is not. Depth, large numbers and halved letters are our own matter.
bool DoOthersAgree(std::string_view input, const std::string& error) {
  if (error.starts_with("it is too deep") || error.starts_with("a number is too large")) return true;
  if (input.find("\\ud") != input.npos || input.find("\\uD") != input.npos) return true;

  if (input.starts_with("\xEF\xBB\xBF")) input.remove_prefix(3);
  // RapidJSON's StringStream ends at a zero byte, so the UTF-8 check has to cover the same part.
  const std::string text(input.substr(0, input.find('\0')));
  constexpr unsigned flags = rapidjson::kParseIterativeFlag | rapidjson::kParseNumbersAsStringsFlag;
  rapidjson::StringStream stream(text.c_str());
  rapidjson::BaseReaderHandler<> nobody;
  const rapidjson::ParseResult theirs = rapidjson::Reader().Parse<flags>(stream, nobody);
  // RapidJSON isn't asked to check the encoding here, hence the separate IsUtf8.
  return theirs.Code() == rapidjson::kParseErrorNumberTooBig || error.empty() == (!theirs.IsError() && IsUtf8(text));
}

}  // namespace

FUZZ_TARGET(input) {
  std::string error;
  const JsonNode node = JsonNode::Parse(input, &error);
  Require(DoOthersAgree(input, error), "RapidJSON agrees on what is JSON");
  // Either the text was refused or it was a plain null.
  if (node.IsNone()) return;
  const std::string text = node.Write();
  Require(IsUtf8(text), "what is written is UTF-8");
  Require(JsonNode::Parse(text).Write() == text, "what is written reads the same");
  for (const JsonNode& item : node.Items()) item.Int(), item.Float(), item.Text();
  JsonNode::Parse(node.WriteForServer());
}
