/*
 * Copies a reply and damages it on the way down through its lists and objects. For each item or
 * member the dice decide whether it is kept, dropped, doubled or replaced by an absurd value. How
 * often that happens, and whether all damage is of one kind, is drawn once for the whole reply.
 */
#include "practice/Garbled.h"

#include <cstdint>

#include "engine/JsonNode.h"
#include "engine/Random.h"

namespace {

class Garbler {
 public:
  // Most replies are damaged in a place or two, some all over, and some in the same way all over.
  explicit Garbler(Random& chance)
      : chance(chance),
        oneIn(Of<int>({60, 60, 12, 4})),
        everywhere(chance.Range(0, 3) == 0 ? chance.Range(0, kWays) : kWays) {}

  // A plain value comes back unchanged; it is the list or object around it that replaces it.
  JsonNode Garble(const JsonNode& node) {
    if (node.IsList()) return GarbleList(node);
    return node.IsObject() ? GarbleObject(node) : node;
  }

 private:
  static constexpr int kWays = 10;

  template <class T>
  T Of(std::initializer_list<T> choices) {
    // Range leaves out its upper end, so the size itself is a valid limit.
    return choices.begin()[chance.Range(0, static_cast<int>(choices.size()))];
  }

  JsonNode GarbleList(const JsonNode& list) {
    JsonNode result = JsonNode::NewList(list.Size());
    for (const JsonNode& item : list.Items()) {
      // With oneIn at 4 there are 16 fates: one drops the item, one doubles it, one replaces it,
      // and the other 13 keep it.
      const int fate = chance.Range(0, oneIn * 4);
      if (fate == 0) continue;
      if (fate == 1) result.Add(Garble(item));
      result.Add(fate == 2 ? Absurd() : Garble(item));
    }
    return result;
  }

  JsonNode GarbleObject(const JsonNode& object) {
    JsonNode result = JsonNode::NewObject(object.Size());
    for (const auto& [key, value] : object.Members()) {
      const bool isHit = chance.Range(0, oneIn) == 0;
      // Of eight hits, one puts an absurd value before the members so far, one drops the member
      // and six replace its value.
      if (key.View() == "code" || !isHit) result.Set(key.View(), Garble(value));
      else if (const int fate = chance.Range(0, 8); fate == 0) result = WithFirst(key, Absurd(), result);
      else if (fate > 1) result.Set(key.View(), Absurd());
    }
    return result;
  }

  // An object that has this member before all others, whether or not it has another of the same name.
  static JsonNode WithFirst(const JsonNode& key, const JsonNode& value, const JsonNode& object) {
    std::string text = JsonNode{{key.View(), value}}.Write();
    // Joins the two texts: {"a":1} before {"b":2} loses its closing brace and becomes
    // {"a":1,"b":2}. An empty object is left out, as it would leave a comma at the end.
    if (object.Size() > 0) text.replace(text.size() - 1, 1, "," + object.Write().substr(1));
    return JsonNode::Parse(text);
  }

  JsonNode Absurd() {
    // A fixed way makes all damage alike; kWays means that each one draws its own.
    switch (everywhere < kWays ? everywhere : chance.Range(0, kWays)) {
      case 0:
        return 0;
      case 1:
        return -1;
      case 2:
        return INT32_MAX;
      case 3:
        return INT32_MIN;
      case 4:
        return Of<JsonNode>({INT64_MAX, 1e300, 0.5, true, JsonNode()});
      case 5:
        return Endless();
      case 6:
        return JsonNode::NewList().Add(INT32_MAX).Add("x").Add({{"id", 1}});
      case 7:
        return {{"id", INT32_MAX}, {"0", -1}};
      case 8:
        return Of({JsonNode::NewList(), JsonNode::NewObject()});
      default:
        return Of<JsonNode>({"", "-1", "2147483647", "{0}[b]<i>%s"});
    }
  }

  static JsonNode Endless() {
    std::string text;
    while (text.size() < 6000) text += "Gió lên rồi, ";
    return text;
  }

  Random& chance;
  const int oneIn;
  const int everywhere;  // the way that all damage takes, or kWays
};

}  // namespace

JsonNode Garbled(const JsonNode& reply, Random& chance) { return Garbler(chance).Garble(reply); }
