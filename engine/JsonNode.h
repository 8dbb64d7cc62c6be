#pragma once
// One JSON value. Members keep their order; what is missing reads as 0, false or no text; "12" reads as 12.
// Objects and lists are shared: a copy of a node is another handle on the same value, and a change shows in both.

#include <concepts>
#include <cstdint>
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
  JsonNode(T value) : kind(Kind::Bool) {
    data.whole = value;
  }
  template <std::integral T>
  requires(!std::same_as<T, bool>) JsonNode(T value) : kind(Kind::Whole) { data.whole = static_cast<int64_t>(value); }
  template <std::floating_point T>
  JsonNode(T value) : kind(Kind::Real) {
    data.real = value;
  }
  template <std::convertible_to<std::string_view> T>
  JsonNode(const T& text) {
    SetText(std::string_view(text));
  }
  // {{"uid", uid}, {"team_name", name}}
  JsonNode(std::initializer_list<std::pair<std::string_view, JsonNode>> members);

  JsonNode(const JsonNode& other);
  JsonNode(JsonNode&& other) noexcept;
  JsonNode& operator=(JsonNode other) noexcept;
  ~JsonNode();

  static JsonNode NewObject();
  static JsonNode NewList();
  template <class Range>
  static JsonNode ListOf(const Range& values) {
    JsonNode list = NewList();
    for (const auto& value : values) list.Add(value);
    return list;
  }

  // None when the text isn't JSON; `error` then says where and why.
  static JsonNode Parse(std::string_view text, std::string* error = nullptr);

  Kind GetKind() const { return kind; }
  bool IsNone() const { return kind == Kind::None; }
  bool IsObject() const { return kind == Kind::Object; }
  bool IsList() const { return kind == Kind::List; }
  explicit operator bool() const { return !IsNone(); }

  int Int(int missing = 0) const;  // 0 for what is no whole number of 32 bits
  int64_t Long(int64_t missing = 0) const;
  float Float(float missing = 0) const;
  double Double(double missing = 0) const;
  bool Bool(bool missing = false) const;                  // true, "true", or a number other than 0
  std::string Text(std::string_view missing = {}) const;  // numbers as decimal text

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
  struct TextBox;
  struct ListBox;
  struct ObjectBox;
  friend class JsonReader;

  void SetText(std::string_view text);
  const JsonNode& At(size_t index) const;
  void Release();

  Kind kind = Kind::None;
  union {
    int64_t whole = 0;
    double real;
    TextBox* text;
    ListBox* list;
    ObjectBox* object;
  } data;
};

struct JsonNode::Member {
  std::string key;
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
