#pragma once
// One JSON value. Members keep their order; what is missing reads as 0, false or no text; "12" reads as 12.
// Objects and lists are shared: a copy of a node is another handle on the same value, and a change shows in both.

#include <concepts>
#include <cstdint>
#include <cstring>
#include <functional>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class JsonNode {
 public:
  struct Member;  // key and value
  enum class Kind : uint8_t { None, Bool, Whole, Real, Text, List, Object };

  JsonNode() = default;  // none; also JSON's null
  template <std::same_as<bool> T>
  JsonNode(T value) {
    Put(Kind::Bool, int64_t{value});
  }
  template <std::integral T>
  requires(!std::same_as<T, bool>) JsonNode(T value) { Put(Kind::Whole, static_cast<int64_t>(value)); }
  template <std::floating_point T>
  JsonNode(T value) {
    Put(Kind::Real, static_cast<double>(value));
  }
  template <std::convertible_to<std::string_view> T>
  JsonNode(const T& text) {
    SetText(std::string_view(text));
  }
  // {{"uid", uid}, {"team_name", name}}
  JsonNode(std::initializer_list<std::pair<std::string_view, JsonNode>> members);

  JsonNode(const JsonNode& other) : cell(other.cell) {
    if (IsBoxed()) Share();
  }
  JsonNode(JsonNode&& other) noexcept : cell(std::exchange(other.cell, {})) {}
  JsonNode& operator=(JsonNode other) noexcept {
    std::swap(cell, other.cell);
    return *this;
  }
  ~JsonNode() {
    if (IsBoxed()) Release();
  }

  static JsonNode NewObject(size_t room = 4);  // both grow beyond their room as needed
  static JsonNode NewList(size_t room = 2);
  // Of the values themselves, or of what `write` makes of each.
  template <class Range, class Write = std::identity>
  static JsonNode ListOf(const Range& values, Write write = {}) {
    JsonNode list = NewList(std::size(values));
    for (const auto& value : values) list.Add(std::invoke(write, value));
    return list;
  }

  // None when the text isn't JSON; `error` then says where and why.
  static JsonNode Parse(std::string_view text, std::string* error = nullptr);

  Kind GetKind() const { return cell.kind; }
  bool IsNone() const { return cell.kind == Kind::None; }
  bool IsObject() const { return cell.kind == Kind::Object; }
  bool IsList() const { return cell.kind == Kind::List; }
  explicit operator bool() const { return !IsNone(); }

  int Int(int missing = 0) const;  // 0 for what is no whole number of 32 bits; its negative is one as well
  // A level, a star, a turn, a place: any number that the game counts up to, or calculates with as if it were small.
  // From -1, which often stands for none, to 10,000, far above what the rules allow. Damaged ones stop there.
  int Count(int missing = 0) const;
  int64_t Long(int64_t missing = 0) const;
  float Float(float missing = 0) const;
  double Double(double missing = 0) const;
  bool Bool(bool missing = false) const;                  // true, "true", or a number other than 0
  std::string Text(std::string_view missing = {}) const;  // numbers as decimal text
  std::string_view View() const;                          // of a text, while this node stays as it is; otherwise empty

  // Members and entries. A read of what isn't there gives none, at any depth.
  bool Has(std::string_view key) const;
  const JsonNode& operator[](std::string_view key) const;
  const JsonNode& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
  template <std::integral T>
  const JsonNode& operator[](T index) const {
    return At(static_cast<size_t>(index));
  }
  size_t Size() const;
  std::span<const JsonNode> Items() const;  // of a list; otherwise empty
  std::span<const Member> Members() const;  // of an object; otherwise empty

  // Changes. On none, Set makes an object and Add a list.
  JsonNode& Set(std::string_view key, JsonNode value);  // an existing member keeps its place; returns this node
  JsonNode& Add(JsonNode value);
  void Remove(std::string_view key);
  void Remove(size_t index);
  void Clear();
  JsonNode Clone() const;

  bool IsSame(const JsonNode& other) const;      // the same object or list, not an equal one
  bool operator==(const JsonNode& other) const;  // equal values, members in any order

  std::string Write() const;           // plain JSON
  std::string WriteForServer() const;  // every scalar as a string: numbers as decimal text, "true", "false"

 private:
  struct Box;
  struct TextBox;
  template <class T>
  struct EntryBox;
  using ListBox = EntryBox<JsonNode>;
  using ObjectBox = EntryBox<Member>;
  friend class JsonReader;

  // A number or a short text, as nearly all names and words are; otherwise the address of a box that nodes share.
  struct Cell {
    static constexpr uint8_t kBoxed = 255;
    alignas(8) char bytes[14] = {};
    uint8_t size = 0;  // of the text, or kBoxed
    Kind kind = Kind::None;
  };

  template <class T>
  void Put(Kind kind, T value) {
    std::memcpy(cell.bytes, &value, sizeof value);
    cell.kind = kind;
  }
  template <class T>
  T Get() const {
    T value;
    std::memcpy(&value, cell.bytes, sizeof value);
    return value;
  }
  bool IsBoxed() const { return cell.size == Cell::kBoxed; }
  void PutBox(Kind kind, Box* box);
  // A list of these entries, or an object of these keys and values by turns. The parts are moved into it.
  static JsonNode Gather(Kind kind, std::span<JsonNode> parts);
  ListBox& List() const;
  ObjectBox& Object() const;
  void SetText(std::string_view text);
  const JsonNode& At(size_t index) const;
  void Share() const;
  void Release();

  Cell cell;
};

struct JsonNode::Member {
  JsonNode key;  // a text
  JsonNode value;
};

// The entries of a list, each read by its ParseData.
template <class T>
std::vector<T> ParseList(const JsonNode& list) {
  std::vector<T> result;
  result.reserve(list.Size());
  for (const JsonNode& node : list.Items()) result.emplace_back().ParseData(node);
  return result;
}
