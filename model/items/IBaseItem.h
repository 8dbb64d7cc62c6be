#pragma once
// Everything that a player can own, stack or see in a list of owned things. Entries of collections are shared: the
// same object is in the bag, in the ordered lists and in the screens, so a change shows everywhere.

#include <memory>
#include <string>
#include <vector>

#include "engine/JsonNode.h"

struct ASItem;

class IBaseItem {
 public:
  virtual ~IBaseItem() = default;

  virtual void ParseData(const JsonNode& node) = 0;          // a record of the server
  virtual void ParseDataResource(const JsonNode& node) = 0;  // an entry of a data file
  virtual void ParseDataAS(const ASItem& item) = 0;          // a change that a reply brought

  virtual int ItemIDInt() const = 0;                                          // of the template
  virtual int UItemID() const = 0;                                            // of the player's own thing
  virtual std::string ItemID() const { return std::to_string(ItemIDInt()); }  // no text for what is no item
  // True when this is a stack of that template, to which more units can be added. Heroes and treasures never stack.
  virtual bool IsSameItem(int /*itemId*/) const { return false; }

  std::string name;
  int quantity = 0;
  bool isSelected = false;  // marked in a list; every cell that shows the thing draws it
};

using ItemPtr = std::shared_ptr<IBaseItem>;

// The list of unique ids by which a request names owned things.
template <class T>
JsonNode UidsOf(const std::vector<std::shared_ptr<T>>& things) {
  JsonNode uids = JsonNode::NewList();
  for (const auto& thing : things) uids.Add(thing->UItemID());
  return uids;
}

// An empty place of a team, or a cell that fills up a row.
class NullItem : public IBaseItem {
 public:
  void ParseData(const JsonNode&) override {}
  void ParseDataResource(const JsonNode&) override {}
  void ParseDataAS(const ASItem&) override {}
  int ItemIDInt() const override { return -1; }
  int UItemID() const override { return -1; }
  std::string ItemID() const override { return {}; }
};
