#include "engine/JsonNode.h"

#include <atomic>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <new>

#include "engine/Recycled.h"

#define RAPIDJSON_HAS_STDSTRING 1
#include <rapidjson/error/en.h>
#include <rapidjson/reader.h>

// The text stands right behind its box: a table has a hundred thousand of them.
struct JsonNode::TextBox {
  std::atomic<int> users{1};
  uint32_t size = 0;

  static TextBox* Make(std::string_view text) {
    auto* box = new (TakeBlock(sizeof(TextBox) + text.size())) TextBox;
    box->size = static_cast<uint32_t>(text.size());
    std::ranges::copy(text, reinterpret_cast<char*>(box + 1));
    return box;
  }
  static void Delete(TextBox* box) {
    const size_t size = sizeof(TextBox) + box->size;
    box->~TextBox();
    ReturnBlock(box, size);
  }
  std::string_view Value() const { return {reinterpret_cast<const char*>(this + 1), size}; }
};
struct JsonNode::ListBox : RecycledObject {
  std::atomic<int> users{1};
  std::vector<JsonNode, Recycled<JsonNode>> items;
};
struct JsonNode::ObjectBox : RecycledObject {
  std::atomic<int> users{1};
  std::vector<Member, Recycled<Member>> members;

  // A server repeats the same few members in the same order, so a search that goes on behind the last hit is short.
  mutable std::atomic<uint32_t> hint{0};
  size_t Find(std::string_view key) const {
    const size_t count = members.size();
    size_t at = hint.load(std::memory_order_relaxed);
    for (size_t seen = 0; seen < count; ++seen, ++at) {
      if (at >= count) at = 0;
      if (members[at].key == key) {
        hint.store(static_cast<uint32_t>(at + 1), std::memory_order_relaxed);
        return at;
      }
    }
    return count;
  }
};

namespace {

const JsonNode none{};

// A whole text that is a number, with white space around it allowed.
template <class T>
std::optional<T> ReadNumber(std::string_view text) {
  while (!text.empty() && text.front() <= ' ') text.remove_prefix(1);
  while (!text.empty() && text.back() <= ' ') text.remove_suffix(1);
  if (text.starts_with('+')) text.remove_prefix(1);
  T value{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size() || text.empty()) return std::nullopt;
  return value;
}

std::string RealText(double value) {
  if (!std::isfinite(value) || value == 0) return "0";
  char buffer[32];
  const auto result = std::to_chars(buffer, buffer + sizeof buffer, value);
  return std::string(buffer, result.ptr);
}

void WriteText(std::string& out, std::string_view text) {
  static constexpr char digits[] = "0123456789abcdef";
  out += '"';
  size_t start = 0;
  for (size_t i = 0; i < text.size(); ++i) {
    const auto c = static_cast<unsigned char>(text[i]);
    if (c >= 0x20 && c != '"' && c != '\\') continue;
    out.append(text, start, i - start);
    start = i + 1;
    switch (c) {
      case '"':
        out += "\\\"";
        break;
      case '\\':
        out += "\\\\";
        break;
      case '\n':
        out += "\\n";
        break;
      case '\r':
        out += "\\r";
        break;
      case '\t':
        out += "\\t";
        break;
      default:
        out += "\\u00";
        out += digits[c >> 4];
        out += digits[c & 15];
    }
  }
  out.append(text, start, text.size() - start);
  out += '"';
}

}  // namespace

// Builds the tree from RapidJSON's events, with a stack of its own: the depth of a text can't exhaust the thread's.
class JsonReader {
 public:
  bool Null() { return Put({}); }
  bool Bool(bool value) { return Put(value); }
  bool Int(int) { return false; }
  bool Uint(unsigned) { return false; }
  bool Int64(int64_t) { return false; }
  bool Uint64(uint64_t) { return false; }
  bool Double(double) { return false; }
  // RapidJSON's own reading of numbers with some hundred digits looks beyond the end of a table.
  bool RawNumber(const char* text, unsigned length, bool) {
    const char* end = text + length;
    int64_t whole = 0;
    if (const auto [stop, error] = std::from_chars(text, end, whole); stop == end && error == std::errc())
      return Put(whole);
    double real = 0;
    if (std::from_chars(text, end, real).ec == std::errc::result_out_of_range) {
      real = std::strtod(text, nullptr);  // tells the endless from the tiny
      if (std::isinf(real)) return false;
    }
    return Put(real);
  }
  bool String(const char* text, unsigned length, bool) { return Put(std::string_view(text, length)); }
  bool Key(const char* text, unsigned length, bool) {
    keys.emplace_back(text, length);
    return true;
  }
  bool StartObject() { return Open(); }
  bool StartArray() { return Open(); }
  bool EndObject(unsigned count) {
    JsonNode node = JsonNode::NewObject();
    auto& members = node.data.object->members;
    members.reserve(count);
    const size_t firstValue = values.size() - count, firstKey = keys.size() - count;
    for (size_t i = 0; i < count; ++i)
      members.push_back({std::move(keys[firstKey + i]), std::move(values[firstValue + i])});
    values.resize(firstValue);
    keys.resize(firstKey);
    return Close(std::move(node));
  }
  bool EndArray(unsigned count) {
    JsonNode node = JsonNode::NewList();
    auto& items = node.data.list->items;
    items.reserve(count);
    const size_t first = values.size() - count;
    for (size_t i = 0; i < count; ++i) items.push_back(std::move(values[first + i]));
    values.resize(first);
    return Close(std::move(node));
  }

  std::vector<JsonNode> values;

 private:
  // Deeper than any data of ours; also what keeps the release of a tree from exhausting the stack.
  static constexpr int kMaxDepth = 512;

  bool Put(JsonNode node) {
    values.push_back(std::move(node));
    return true;
  }
  bool Open() { return ++depth <= kMaxDepth; }
  bool Close(JsonNode node) {
    --depth;
    return Put(std::move(node));
  }

  std::vector<std::string> keys;
  int depth = 0;
};

JsonNode::JsonNode(std::initializer_list<std::pair<std::string_view, JsonNode>> members) {
  *this = NewObject();
  data.object->members.reserve(std::max<size_t>(members.size(), 4));  // a few more often follow
  for (const auto& [key, value] : members) data.object->members.emplace_back(std::string(key), value);
}

JsonNode::JsonNode(const JsonNode& other) : kind(other.kind), data(other.data) {
  switch (kind) {
    case Kind::Text:
      ++data.text->users;
      break;
    case Kind::List:
      ++data.list->users;
      break;
    case Kind::Object:
      ++data.object->users;
      break;
    default:
      break;
  }
}

JsonNode::JsonNode(JsonNode&& other) noexcept : kind(std::exchange(other.kind, Kind::None)), data(other.data) {}

JsonNode& JsonNode::operator=(JsonNode other) noexcept {
  std::swap(kind, other.kind);
  std::swap(data, other.data);
  return *this;
}

JsonNode::~JsonNode() {
  if (kind >= Kind::Text) Release();
}

// Nearly every box has one user, who need not take the processor's lock to leave.
static bool WasLast(std::atomic<int>& users) { return users.load(std::memory_order_acquire) == 1 || --users == 0; }

void JsonNode::Release() {
  switch (kind) {
    case Kind::Text:
      if (WasLast(data.text->users)) TextBox::Delete(data.text);
      break;
    case Kind::List:
      if (WasLast(data.list->users)) delete data.list;
      break;
    case Kind::Object:
      if (WasLast(data.object->users)) delete data.object;
      break;
    default:
      break;
  }
}

void JsonNode::SetText(std::string_view value) {
  data.text = TextBox::Make(value);
  kind = Kind::Text;
}

JsonNode JsonNode::NewObject() {
  JsonNode node;
  node.data.object = new ObjectBox;
  node.kind = Kind::Object;
  return node;
}

JsonNode JsonNode::NewList() {
  JsonNode node;
  node.data.list = new ListBox;
  node.kind = Kind::List;
  return node;
}

JsonNode JsonNode::Parse(std::string_view text, std::string* error) {
  constexpr unsigned flags =
      rapidjson::kParseIterativeFlag | rapidjson::kParseValidateEncodingFlag | rapidjson::kParseNumbersAsStringsFlag;
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  rapidjson::MemoryStream bytes(text.data(), text.size());
  rapidjson::EncodedInputStream<rapidjson::UTF8<>, rapidjson::MemoryStream> stream(bytes);
  rapidjson::Reader reader;
  JsonReader tree;
  const rapidjson::ParseResult result = reader.Parse<flags>(stream, tree);
  if (result.IsError() || tree.values.size() != 1) {
    if (error) *error = fmt::format("{} (at byte {})", rapidjson::GetParseError_En(result.Code()), result.Offset());
    return {};
  }
  return std::move(tree.values.front());
}

int64_t JsonNode::Long(int64_t missing) const {
  switch (kind) {
    case Kind::None:
      return missing;
    case Kind::Bool:
    case Kind::Whole:
      return data.whole;
    case Kind::Real:
      return std::abs(data.real) < 9e18 ? static_cast<int64_t>(data.real) : 0;
    case Kind::Text:
      return ReadNumber<int64_t>(data.text->Value()).value_or(0);
    default:
      return 0;
  }
}

int JsonNode::Int(int missing) const {
  const int64_t value = Long(missing);
  return value == static_cast<int>(value) ? static_cast<int>(value) : 0;
}

double JsonNode::Double(double missing) const {
  switch (kind) {
    case Kind::None:
      return missing;
    case Kind::Bool:
    case Kind::Whole:
      return static_cast<double>(data.whole);
    case Kind::Real:
      return data.real;
    case Kind::Text: {
      const double value = ReadNumber<double>(data.text->Value()).value_or(0);
      return std::isfinite(value) ? value : 0;
    }
    default:
      return 0;
  }
}

float JsonNode::Float(float missing) const {
  const auto value = static_cast<float>(Double(missing));
  return std::isfinite(value) ? value : 0;
}

bool JsonNode::Bool(bool missing) const {
  if (kind == Kind::None) return missing;
  if (kind == Kind::Text && (data.text->Value() == "true" || data.text->Value() == "True")) return true;
  return Double() != 0;
}

std::string JsonNode::Text(std::string_view missing) const {
  switch (kind) {
    case Kind::None:
      return std::string(missing);
    case Kind::Bool:
      return data.whole ? "true" : "false";
    case Kind::Whole:
      return std::to_string(data.whole);
    case Kind::Real:
      return RealText(data.real);
    case Kind::Text:
      return std::string(data.text->Value());
    default:
      return {};
  }
}

bool JsonNode::Has(std::string_view key) const {
  return kind == Kind::Object && data.object->Find(key) < data.object->members.size();
}

const JsonNode& JsonNode::operator[](std::string_view key) const {
  if (kind != Kind::Object) return none;
  const auto& members = data.object->members;
  const size_t at = data.object->Find(key);
  return at < members.size() ? members[at].value : none;
}

const JsonNode& JsonNode::At(size_t index) const {
  if (kind == Kind::List && index < data.list->items.size()) return data.list->items[index];
  if (kind == Kind::Object && index < data.object->members.size()) return data.object->members[index].value;
  return none;
}

size_t JsonNode::Size() const {
  return kind == Kind::List ? data.list->items.size() : kind == Kind::Object ? data.object->members.size() : 0;
}

std::span<const JsonNode> JsonNode::Items() const {
  return kind == Kind::List ? std::span<const JsonNode>(data.list->items) : std::span<const JsonNode>();
}

std::span<const JsonNode::Member> JsonNode::Members() const {
  return kind == Kind::Object ? std::span<const Member>(data.object->members) : std::span<const Member>();
}

JsonNode& JsonNode::Set(std::string_view key, JsonNode value) {
  if (kind != Kind::Object) *this = NewObject();
  auto& members = data.object->members;
  const size_t at = data.object->Find(key);
  if (at < members.size()) members[at].value = std::move(value);
  else members.emplace_back(std::string(key), std::move(value));
  return *this;
}

JsonNode& JsonNode::Add(JsonNode value) {
  if (kind != Kind::List) *this = NewList();
  data.list->items.push_back(std::move(value));
  return *this;
}

void JsonNode::Remove(std::string_view key) {
  if (kind == Kind::Object)
    std::erase_if(data.object->members, [&](const Member& member) { return member.key == key; });
}

void JsonNode::Remove(size_t index) {
  if (kind == Kind::List && index < Size()) data.list->items.erase(data.list->items.begin() + static_cast<long>(index));
}

void JsonNode::Clear() {
  if (kind == Kind::List) data.list->items.clear();
  if (kind == Kind::Object) data.object->members.clear();
}

JsonNode JsonNode::Clone() const {
  if (kind == Kind::List) {
    JsonNode copy = NewList();
    for (const JsonNode& item : Items()) copy.Add(item.Clone());
    return copy;
  }
  if (kind == Kind::Object) {
    JsonNode copy = NewObject();
    copy.data.object->members.reserve(Size());
    for (const Member& member : Members()) copy.data.object->members.push_back({member.key, member.value.Clone()});
    return copy;
  }
  return *this;
}

bool JsonNode::IsSame(const JsonNode& other) const {
  return kind == other.kind && ((kind == Kind::List && data.list == other.data.list) ||
                                (kind == Kind::Object && data.object == other.data.object));
}

bool JsonNode::operator==(const JsonNode& other) const {
  if (kind != other.kind) {
    const bool numbers =
        (kind == Kind::Whole || kind == Kind::Real) && (other.kind == Kind::Whole || other.kind == Kind::Real);
    return numbers && Double() == other.Double();
  }
  switch (kind) {
    case Kind::None:
      return true;
    case Kind::Bool:
    case Kind::Whole:
      return data.whole == other.data.whole;
    case Kind::Real:
      return data.real == other.data.real;
    case Kind::Text:
      return data.text->Value() == other.data.text->Value();
    case Kind::List:
      return data.list->items == other.data.list->items;
    case Kind::Object:
      return Size() == other.Size() && std::ranges::all_of(Members(), [&](const Member& member) {
               return other.Has(member.key) && member.value == other[member.key];
             });
  }
  return false;
}

namespace {

void WriteNode(std::string& out, const JsonNode& node, bool quoteScalars) {
  if (node.IsObject()) {
    char before = '{';
    for (const auto& [key, value] : node.Members()) {
      out += before;
      WriteText(out, key);
      out += ':';
      WriteNode(out, value, quoteScalars);
      before = ',';
    }
    if (before == '{') out += before;
    out += '}';
  } else if (node.IsList()) {
    char before = '[';
    for (const JsonNode& item : node.Items()) {
      out += before;
      WriteNode(out, item, quoteScalars);
      before = ',';
    }
    if (before == '[') out += before;
    out += ']';
  } else if (quoteScalars || node.GetKind() == JsonNode::Kind::Text) {
    WriteText(out, node.Text());
  } else {
    out += node.Text("null");
  }
}

}  // namespace

std::string JsonNode::Write() const {
  std::string out;
  WriteNode(out, *this, false);
  return out;
}

std::string JsonNode::WriteForServer() const {
  std::string out;
  WriteNode(out, *this, true);
  return out;
}
