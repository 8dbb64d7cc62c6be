#include "engine/Fuzz.h"
#include "engine/JsonNode.h"
#include "engine/text/Utf8.h"

FUZZ_TARGET(input) {
  const JsonNode node = JsonNode::Parse(input);
  if (node.IsNone()) return;
  const std::string text = node.Write();
  Require(IsUtf8(text), "what is written is UTF-8");
  Require(JsonNode::Parse(text).Write() == text, "what is written reads the same");
  for (const JsonNode& item : node.Items()) item.Int(), item.Float(), item.Text();
  JsonNode::Parse(node.WriteForServer());
}
