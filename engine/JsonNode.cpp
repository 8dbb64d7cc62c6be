/*
 * Keeps each value in a small cell: numbers and texts of up to 14 bytes lie in it, while longer
 * texts, lists and objects live in a counted box on the heap. Copies of a node raise the count of
 * that box, and the last one to go deletes it, so entries added through one handle show in the
 * others. Reads convert between kinds and fall back to a default or to a shared empty node instead
 * of failing. Writing walks the tree with one growing buffer and passes the write position from
 * step to step.
 */
#include "engine/JsonNode.h"

#include <atomic>
#include <charconv>
#include <cmath>
#include <cstdlib>

// The count starts at 1 for the node that makes the box. There is no virtual destructor, so
// Release has to pick the right type from the kind of the node.
struct JsonNode::Box {
  std::atomic<int> users{1};
};
// The text is const, so nodes can share it without one seeing a change by another.
struct JsonNode::TextBox : Box {
  explicit TextBox(std::string_view text) : text(text) {}
  const std::string text;
};

// The entries of a list or an object.
template <class T>
struct JsonNode::EntryBox : Box {
  explicit EntryBox(size_t room) { all.reserve(room); }

  // A server repeats the same few members in the same order, so a search that goes on behind the last hit is short.
  Member* Find(std::string_view key) requires std::same_as<T, Member> {
    size_t at = hint.load(std::memory_order_relaxed);
    for (size_t seen = 0; seen < all.size(); ++seen, ++at) {
      // The hint may lie at or behind the end, after a hit on the last entry or after a removal.
      // With 3 entries and a hit at 2 it is 3, and the next search begins at 0.
      if (at >= all.size()) at = 0;
      if (!std::ranges::equal(all[at].key.View(), key, std::equal_to()))
        continue;  // most keys are too short for a call of memcmp
      hint.store(at + 1, std::memory_order_relaxed);
      return &all[at];
    }
    return nullptr;
  }

  std::vector<T> all;

 private:
  // Atomic because reads store it too, and several threads may read one object. It is only a place
  // to start, so relaxed order is enough.
  std::atomic<size_t> hint{0};
};

namespace {

// Lookups return references, so a miss needs a node that outlives the call. Being none, it answers
// further lookups with itself.
const JsonNode none{};

// A whole text that is a number, with white space around it allowed.
template <class T>
std::optional<T> ReadNumber(std::string_view text) {
  // Without the cast, bytes from 0x80 up would be negative where char is signed, and letters in
  // UTF-8 would pass as white space.
  const auto isSpace = [](char c) { return static_cast<unsigned char>(c) <= ' '; };
  while (!text.empty() && isSpace(text.front())) text.remove_prefix(1);
  while (!text.empty() && isSpace(text.back())) text.remove_suffix(1);
  // std::from_chars takes a minus but no plus.
  if (text.starts_with('+')) text.remove_prefix(1);
  T value{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The number must reach the end of the text: "12đ" gives nothing, and so does "3.5" when T is an
  // integer.
  if (error != std::errc() || end != text.data() + text.size() || text.empty()) return std::nullopt;
  return value;
}

std::string RealText(double value) {
  // JSON has no infinity or NaN. The test for 0 also drops the sign of -0.
  if (!std::isfinite(value) || value == 0) return "0";
  char buffer[32];
  const auto result = std::to_chars(buffer, buffer + sizeof buffer, value);
  return std::string(buffer, result.ptr);
}

}  // namespace

JsonNode::JsonNode(std::initializer_list<std::pair<std::string_view, JsonNode>> members)
    : JsonNode(NewObject(std::max<size_t>(members.size(), 4))) {  // a few more often follow
  ObjectBox& object = Object();
  for (const auto& [key, value] : members) object.all.push_back({key, value});
}

// Overwrites the cell without releasing what it held, so it is only for a node that has no box
// yet. The size kBoxed can't be mistaken for a short text, whose size is at most 14.
void JsonNode::PutBox(Kind kind, Box* box) {
  Put(kind, box);
  cell.size = Cell::kBoxed;
}

// The casts check nothing: callers must know the kind first. A const node gives a changeable box,
// because the entries belong to all its handles.
JsonNode::ListBox& JsonNode::List() const { return *static_cast<ListBox*>(Get<Box*>()); }
JsonNode::ObjectBox& JsonNode::Object() const { return *static_cast<ObjectBox*>(Get<Box*>()); }

void JsonNode::Share() const { ++Get<Box*>()->users; }

void JsonNode::Release() {
  Box* box = Get<Box*>();
  // Nearly every box has one user, who need not take the processor's lock to leave.
  if (box->users.load(std::memory_order_acquire) != 1 && --box->users != 0) return;
  if (IsObject()) delete &Object();
  else if (IsList()) delete &List();
  else delete static_cast<TextBox*>(box);
}

void JsonNode::SetText(std::string_view text) {
  if (text.size() > sizeof cell.bytes) return PutBox(Kind::Text, new TextBox(text));
  for (size_t i = 0; i < text.size(); ++i) cell.bytes[i] = text[i];
  cell.size = static_cast<uint8_t>(text.size());
  cell.kind = Kind::Text;
}

// A short text is viewed inside this very node, so the view ends when the node is moved, assigned
// or destroyed.
std::string_view JsonNode::View() const {
  if (cell.kind != Kind::Text) return {};
  return IsBoxed() ? static_cast<TextBox*>(Get<Box*>())->text : std::string_view(cell.bytes, cell.size);
}

JsonNode JsonNode::NewObject(size_t room) {
  JsonNode node;
  node.PutBox(Kind::Object, new ObjectBox(room));
  return node;
}

JsonNode JsonNode::NewList(size_t room) {
  JsonNode node;
  node.PutBox(Kind::List, new ListBox(room));
  return node;
}

// For an object the parts must be even in number: key, value, key, value gives two members. Keys
// aren't compared, so a repeated one is kept twice.
JsonNode JsonNode::Gather(Kind kind, std::span<JsonNode> parts) {
  if (kind == Kind::List) {
    JsonNode list = NewList(parts.size());
    std::ranges::move(parts, std::back_inserter(list.List().all));
    return list;
  }
  JsonNode object = NewObject(parts.size() / 2);
  for (size_t i = 0; i < parts.size(); i += 2)
    object.Object().all.push_back({std::move(parts[i]), std::move(parts[i + 1])});
  return object;
}

int64_t JsonNode::Long(int64_t missing) const {
  switch (cell.kind) {
    case Kind::None:
      return missing;
    case Kind::Bool:
    case Kind::Whole:
      return Get<int64_t>();
    case Kind::Real:
      // The bound lies just under 2^63, about 9.22e18, because casting a double beyond the range
      // is undefined. NaN fails the comparison and gives 0 too; 3.7 gives 3.
      return std::abs(Get<double>()) < 9e18 ? static_cast<int64_t>(Get<double>()) : 0;
    case Kind::Text:
      return ReadNumber<int64_t>(View()).value_or(0);
    default:
      return 0;
  }
}

int JsonNode::Int(int missing) const {
  const int64_t value = Long(missing);
  // A number that doesn't fit becomes 0 rather than a wrapped one: 9999999999 gives 0.
  return value > INT32_MIN && value <= INT32_MAX ? static_cast<int>(value) : 0;
}

int JsonNode::Count(int missing) const {
  constexpr int64_t kMost = 10'000;
  // Only a value that is there gets clamped; `missing` is returned as it is. So 2147483647 gives
  // 10,000 and -5 gives -1, but 1e300 gives 0, since Long already turned it into that.
  return IsNone() ? missing : static_cast<int>(std::clamp<int64_t>(Long(), -1, kMost));
}

double JsonNode::Double(double missing) const {
  switch (cell.kind) {
    case Kind::None:
      return missing;
    case Kind::Bool:
    case Kind::Whole:
      return static_cast<double>(Get<int64_t>());
    case Kind::Real:
      return Get<double>();
    case Kind::Text: {
      const double value = ReadNumber<double>(View()).value_or(0);
      // std::from_chars also reads "inf" and "nan", which must not get into calculations.
      return std::isfinite(value) ? value : 0;
    }
    default:
      return 0;
  }
}

float JsonNode::Float(float missing) const {
  const auto value = static_cast<float>(Double(missing));
  // A double such as 1e300 is finite but too large for a float.
  return std::isfinite(value) ? value : 0;
}

bool JsonNode::Bool(bool missing) const {
  if (IsNone()) return missing;
  if (View() == "true" || View() == "True") return true;
  // Other texts go through the number: "2" is true, while "0.0" and "no" are false, as are lists
  // and objects.
  return Double() != 0;
}

std::string JsonNode::Text(std::string_view missing) const {
  switch (cell.kind) {
    case Kind::None:
      return std::string(missing);
    case Kind::Bool:
      return Get<int64_t>() ? "true" : "false";
    case Kind::Whole:
      return std::to_string(Get<int64_t>());
    case Kind::Real:
      return RealText(Get<double>());
    case Kind::Text:
      return std::string(View());
    default:
      return {};
  }
}

bool JsonNode::Has(std::string_view key) const { return IsObject() && Object().Find(key); }

// The reference points into the box, so a Set that adds a member, or a Remove, can end it. A
// member that is null looks like a missing one here; Has tells them apart.
const JsonNode& JsonNode::operator[](std::string_view key) const {
  const Member* member = IsObject() ? Object().Find(key) : nullptr;
  return member ? member->value : none;
}

const JsonNode& JsonNode::At(size_t index) const {
  // A negative index arrives as a huge size_t and ends here as well.
  if (index >= Size()) return none;
  return IsList() ? Items()[index] : Members()[index].value;
}

size_t JsonNode::Size() const { return IsList() ? Items().size() : Members().size(); }
std::span<const JsonNode> JsonNode::Items() const { return IsList() ? List().all : std::span<const JsonNode>(); }
std::span<const JsonNode::Member> JsonNode::Members() const {
  return IsObject() ? Object().all : std::span<const Member>();
}

JsonNode& JsonNode::Set(std::string_view key, JsonNode value) {
  // Any other kind is replaced, in this handle alone; other handles keep the old value.
  if (!IsObject()) *this = NewObject();
  // A new member is built, with its own copy of the key, before the vector grows. So the key may
  // be a view into this same object.
  if (Member* member = Object().Find(key)) member->value = std::move(value);
  else Object().all.push_back({key, std::move(value)});
  return *this;
}

JsonNode& JsonNode::Add(JsonNode value) {
  if (!IsList()) *this = NewList();
  List().all.push_back(std::move(value));
  return *this;
}

void JsonNode::Remove(std::string_view key) {
  const JsonNode name = key;  // which may be the member's own
  // While erase_if compares, it also moves later members forward, which would change a key viewed
  // inside them.
  if (IsObject()) std::erase_if(Object().all, [&](const Member& member) { return member.key == name; });
}

void JsonNode::Remove(size_t index) {
  // Items is empty for anything but a list, so this check also guards the call of List.
  if (index < Items().size()) List().all.erase(List().all.begin() + static_cast<ptrdiff_t>(index));
}

void JsonNode::Clear() {
  if (IsList()) List().all.clear();
  if (IsObject()) Object().all.clear();
}

JsonNode JsonNode::Clone() const {
  if (IsList()) return ListOf(Items(), &JsonNode::Clone);
  // A boxed text may stay shared, as it never changes.
  if (!IsObject()) return *this;
  JsonNode copy = NewObject(Size());
  for (const auto& [key, value] : Members()) copy.Object().all.push_back({key, value.Clone()});
  return copy;
}

bool JsonNode::IsSame(const JsonNode& other) const {
  // Without IsBoxed, the bytes of a number or short text would be compared as if they were an
  // address.
  return (IsList() || IsObject()) && other.IsBoxed() && Get<Box*>() == other.Get<Box*>();
}

bool JsonNode::operator==(const JsonNode& other) const {
  if (cell.kind != other.cell.kind) {
    // Whole 1 equals real 1.0, but true doesn't equal 1, nor does "12" equal 12.
    const bool numbers = (cell.kind == Kind::Whole || cell.kind == Kind::Real) &&
                         (other.cell.kind == Kind::Whole || other.cell.kind == Kind::Real);
    return numbers && Double() == other.Double();
  }
  switch (cell.kind) {
    case Kind::None:
      return true;
    case Kind::Bool:
    case Kind::Whole:
      return Get<int64_t>() == other.Get<int64_t>();
    case Kind::Real:
      return Get<double>() == other.Get<double>();
    case Kind::Text:
      return View() == other.View();
    case Kind::List:
      return std::ranges::equal(Items(), other.Items());
    case Kind::Object:
      return Size() == other.Size() && std::ranges::all_of(Members(), [&](const Member& member) {
               // Has is needed because a null member would otherwise equal a missing one:
               // {"a":null} against {"b":1}.
               return other.Has(member.key.View()) && member.value == other[member.key.View()];
             });
  }
  return false;
}

namespace {

// Makes room once for each value. Each step takes the place to write at, and gives the place behind what it wrote.
class JsonWriter {
 public:
  explicit JsonWriter(bool quotesScalars) : quotesScalars(quotesScalars) {}

  std::string Write(const JsonNode& node) && {
    const char* end = Value(out.data(), node);
    // The buffer is longer than what was written, so the rest is cut off.
    out.resize(static_cast<size_t>(end - out.data()));
    return std::move(out);
  }

 private:
  // For a number with its quotes, and for the bracket, comma or colon that follows each value.
  static constexpr size_t kLeastRoom = 40;

  char* Value(char* to, const JsonNode& node) {
    if (node.GetKind() == JsonNode::Kind::Text) return Quoted(to, node.View());
    to = MakeRoom(to, 0);
    if (node.IsObject() || node.IsList()) return Entries(to, node);
    if (quotesScalars) *to++ = '"';
    if (node.GetKind() == JsonNode::Kind::Whole) to = std::to_chars(to, to + kLeastRoom, node.Long()).ptr;
    else to = std::ranges::copy(node.Text(quotesScalars ? "" : "null"), to).out;
    if (quotesScalars) *to++ = '"';
    return to;
  }

  char* Entries(char* to, const JsonNode& node) {
    *to++ = node.IsList() ? '[' : '{';
    for (const JsonNode& item : node.Items()) {
      to = Value(to, item);
      *to++ = ',';
    }
    for (const auto& [key, value] : node.Members()) {
      to = Quoted(to, key.View());
      *to++ = ':';
      to = Value(to, value);
      *to++ = ',';
    }
    // After "[1,2," the bracket replaces the comma. An empty list has no comma to step back over.
    to = MakeRoom(node.Size() > 0 ? to - 1 : to, 0);  // over the last comma
    *to++ = node.IsList() ? ']' : '}';
    return to;
  }

  char* Quoted(char* to, std::string_view text) {
    constexpr size_t kLongestEscape = 6;
    to = MakeRoom(to, text.size() * kLongestEscape);
    *to++ = '"';
    for (const char letter : text) {
      if (static_cast<unsigned char>(letter) >= ' ' && letter != '"' && letter != '\\') *to++ = letter;
      else to = Escape(to, letter);
    }
    *to++ = '"';
    return to;
  }

  static char* Escape(char* to, char letter) {
    constexpr std::string_view kNamed = "\"\\\n\r\t", kNames = "\"\\nrt";
    // The two strings run in parallel: a tab is found at 4, where kNames has its t.
    const size_t named = kNamed.find(letter);
    return named == kNamed.npos ? fmt::format_to(to, "\\u{:04x}", int{letter})
                                : fmt::format_to(to, "\\{}", kNames[named]);
  }

  char* MakeRoom(char* to, size_t size) {
    // Growing can move the buffer, so the offset is taken first, and callers must go on with the
    // returned pointer.
    const auto used = static_cast<size_t>(to - out.data()), needed = used + size + kLeastRoom;
    if (needed <= out.size()) return to;
    out.resize(needed + needed / 8);
    return out.data() + used;
  }

  const bool quotesScalars;
  std::string out;
};

}  // namespace

std::string JsonNode::Write() const { return JsonWriter(false).Write(*this); }
std::string JsonNode::WriteForServer() const { return JsonWriter(true).Write(*this); }
