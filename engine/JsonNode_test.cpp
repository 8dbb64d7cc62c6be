/*
 * Checks the node together with its reader and writer, mostly by parsing a text and comparing what
 * the reads or the written text give. The cases cover lenient conversion, limits of numbers,
 * sharing between handles, escapes, life across threads and refusal of broken input.
 */
#include "engine/JsonNode.h"

#include <gtest/gtest.h>

#include <thread>

TEST(JsonNode, ReadsLeniently) {
  const JsonNode node = JsonNode::Parse(
      R"({"a": "12", "b": 3.5, "c": true, "d": [1, {"e": "x"}], "n": null, "big": 9999999999, "price": "12đ"})");
  EXPECT_EQ(node["a"].Int(), 12);
  EXPECT_FLOAT_EQ(node["b"].Float(), 3.5f);
  EXPECT_EQ(node["b"].Text(), "3.5");
  EXPECT_TRUE(node["c"].Bool());
  EXPECT_EQ(node["d"][1]["e"].Text(), "x");
  EXPECT_TRUE(node.Has("n"));
  EXPECT_TRUE(node["n"].IsNone());
  EXPECT_EQ(node["missing"]["deeper"][7].Int(), 0);
  EXPECT_EQ(node["big"].Int(), 0);
  // The letter behind the digits makes the whole text no number.
  EXPECT_EQ(node["price"].Int(), 0);
  EXPECT_EQ(node["big"].Long(), 9999999999);
}

TEST(JsonNode, CountsStopAtTheirCeiling) {
  const JsonNode node = JsonNode::Parse(R"([7, "12", 0, -1, -5, 2147483647, "99999999999", 1e300, "x", null])");
  // The default of 3 shows only for the null at the end; "x" is there, so it gives 0.
  const std::vector<int> counts = {7, 12, 0, -1, -1, 10'000, 10'000, 0, 0, 3};
  for (size_t i = 0; i < counts.size(); ++i) EXPECT_EQ(node[i].Count(3), counts[i]) << node[i].Write();
}

TEST(JsonNode, ReadsNumbersOfAnyLength) {
  const std::string zeros(800, '0');
  const JsonNode node =
      JsonNode::Parse("[0." + zeros + "17, 1" + std::string(25, '0') + ", -1.5e-3, 0.1, -9223372036854775808, -0]");
  // Too small for a double, which is read as 0, whereas 1e999 below is too large and refused.
  EXPECT_EQ(node[0].Double(), 0);
  EXPECT_EQ(node[1].Double(), 1e25);
  EXPECT_EQ(node[2].Double(), -0.0015);
  EXPECT_EQ(node[3].Double(), 0.1);
  EXPECT_EQ(node[4].Long(), INT64_MIN);
  // -0 is a whole 0 that is present, so the default of 7 isn't used.
  EXPECT_EQ(node[5].Int(7), 0);
  EXPECT_TRUE(JsonNode::Parse("1e999").IsNone());
}

TEST(JsonNode, KeepsOrderAndSharesValues) {
  JsonNode node = {{"z", 1}, {"a", "tên \"x\"\n"}, {"m", true}, {"r", 0.5}};
  // "z" keeps its first place although its value changes.
  node.Set("z", 2).Set("list", JsonNode::ListOf(std::vector<int>{1, 2}));
  EXPECT_EQ(node.Write(), R"({"z":2,"a":"tên \"x\"\n","m":true,"r":0.5,"list":[1,2]})");
  EXPECT_EQ(node.WriteForServer(), R"({"z":"2","a":"tên \"x\"\n","m":"true","r":"0.5","list":["1","2"]})");

  JsonNode same = node;
  same.Set("new", 1);
  EXPECT_TRUE(node.Has("new"));
  EXPECT_TRUE(node.IsSame(same));
  EXPECT_FALSE(node.IsSame(node.Clone()));
  EXPECT_EQ(node, node.Clone());
}

TEST(JsonNode, TextsOfAnyLengthAndLetterComeBackAsTheyWereWritten) {
  JsonNode object;
  std::string text;
  for (int letter = 0; letter < 128; ++letter) {
    // Each key is one byte longer than the last, from 0 to 127, so texts fall on both sides of the
    // 14 bytes that fit in a node.
    object.Set(text, {{"text", text}, {"least", INT64_MIN}, {"real", -1.2345678901234567e-300}, {"none", {}}});
    text += static_cast<char>(letter);
  }
  object.Set("empty", JsonNode::NewList().Add(JsonNode::NewObject()).Add(JsonNode::NewList()));
  const JsonNode read = JsonNode::Parse(object.Write());
  // 128 keys from the loop, and "empty".
  ASSERT_EQ(read.Size(), 129u);
  EXPECT_EQ(read, object);
  EXPECT_EQ(read["empty"].WriteForServer(), "[{},[]]");
}

TEST(JsonNode, ReadsEscapesAndMendsHalfALetter) {
  EXPECT_EQ(JsonNode::Parse(R"("\u00ea\/\t\ud83d\ude00")").Text(), "ê/\t😀");
  // Whoever cuts a name in the middle of such a letter sends one half of it.
  EXPECT_EQ(JsonNode::Parse(R"(["a\ud83d", "\ude00b", "\ud83d\u0041"])").Write(), R"(["a�","�b","�A"])");
}

TEST(JsonNode, APartOutlivesItsTreeAndGrowsOnAnotherThread) {
  const auto name = [](int number) { return fmt::format("a name too long for a node: {}", number); };
  JsonNode rows;
  for (int i = 0; i < 500; ++i) rows.Add({{"name", name(i)}, {"id", i}});
  // The parsed tree is gone after this line; the row lives on through its own handle.
  JsonNode row = JsonNode::Parse(rows.Write())[250];
  std::thread([&] {
    EXPECT_EQ(JsonNode::Parse(rows.Write()), rows);  // takes the room that was freed
    // Both keys are views into the row that is being changed.
    row.Set(row.Members()[0].key.View(), name(7)).Set(row["name"].View(), 1).Set("more", 2);
    row.Remove(row.Members()[1].key.View());
  }).join();
  EXPECT_EQ(row.Write(), fmt::format(R"({{"name":"{0}","{0}":1,"more":2}})", name(7)));
}

TEST(JsonNode, RefusesWhatIsNoJson) {
  // Far beyond the reader's limit of 512 levels.
  const std::string deep(200'000, '[');
  for (std::string_view text : std::initializer_list<std::string_view>{
           "",    "{",          "<html>",    "{\"a\":1} x", "\"\xff\xfe\"", deep,        "[1,]", "[1 2]",
           "[1}", "{\"a\":1,}", "{\"a\" 1}", "{1:2}",       "01",           "-",         "1.",   "1e+",
           "+1",  ".5",         "tru",       "\"a\nb\"",    "\"\\x\"",      "\"\\u12\"", "\"a"}) {
    std::string error;
    EXPECT_TRUE(JsonNode::Parse(text, &error).IsNone()) << text.substr(0, 20);
    EXPECT_FALSE(error.empty());
  }
}
