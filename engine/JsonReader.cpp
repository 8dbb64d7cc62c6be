#include <charconv>
#include <cstdlib>

#include "engine/JsonNode.h"
#include "engine/text/Utf8.h"

// Builds the tree from the text in one pass. It keeps a stack of its own, because a deep text would exhaust the
// thread's.
class JsonReader {
 public:
  explicit JsonReader(std::string_view text) : start(text.data()), at(start), end(start + text.size()) {
    constexpr size_t kLeast = 32, kLettersAValue = 64;
    values.reserve(kLeast + text.size() / kLettersAValue);  // the room that isn't used costs nothing
  }

  // False when the text isn't JSON; `problem` then says why, and `at` where.
  bool Read() {
    do {
      if (!open.empty() && open.back().kind == Kind::Object && !ReadKey()) return false;
      const char first = Next();
      if (first == '{' || first == '[') {
        if (!Open(first == '{' ? Kind::Object : Kind::List)) return false;
        if (Next() != open.back().end) continue;
      } else if (!ReadScalar(first)) {
        return false;
      }
      while (!open.empty() && !Accept(',')) {
        if (!Close()) return false;
      }
    } while (!open.empty());
    return Next() == 0 || Fail("something follows the end");
  }

  JsonNode Result() { return std::move(values.front()); }
  size_t Place() const { return static_cast<size_t>(at - start); }

  const char* problem = "";

 private:
  using Kind = JsonNode::Kind;
  // Deeper than any data of ours; also what keeps the release of a tree from exhausting the stack.
  static constexpr size_t kMaxDepth = 512;

  // A list or an object that hasn't ended yet.
  struct Opened {
    Kind kind;
    char end;
    size_t firstValue;
  };

  bool Fail(const char* why) {
    problem = why;
    return false;
  }

  char Peek() const { return at == end ? '\0' : *at; }
  // The next sign that isn't white space, and 0 at the end.
  char Next() {
    while (at != end && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) ++at;
    return Peek();
  }
  bool Accept(char sign) {
    if (Next() != sign) return false;
    ++at;
    return true;
  }

  template <class Value>
  bool Put(Value&& value) {
    values.emplace_back(std::forward<Value>(value));
    return true;
  }

  bool Open(Kind kind) {
    if (open.size() == kMaxDepth) return Fail("it is too deep");
    ++at;
    open.push_back({kind, kind == Kind::Object ? '}' : ']', values.size()});
    return true;
  }

  bool Close() {
    const Opened closed = open.back();
    if (!Accept(closed.end)) return Fail("a comma or a closing bracket is missing");
    open.pop_back();
    JsonNode node = JsonNode::Gather(closed.kind, std::span(values).subspan(closed.firstValue));
    values.resize(closed.firstValue);
    return Put(std::move(node));
  }

  bool ReadKey() {
    if (Next() != '"') return Fail("a key is missing");
    return ReadText() && (Accept(':') || Fail("a colon is missing"));
  }

  bool ReadScalar(char first) {
    switch (first) {
      case '"':
        return ReadText();
      case 't':
        return ReadWord("true") && Put(true);
      case 'f':
        return ReadWord("false") && Put(false);
      case 'n':
        return ReadWord("null") && Put(JsonNode());
      default:
        return ReadNumber();
    }
  }

  bool ReadWord(std::string_view word) {
    if (!std::string_view(at, end).starts_with(word)) return Fail("a value is missing");
    at += word.size();
    return true;
  }

  bool ReadNumber() {
    const char* const first = at;
    const char* const firstDigit = Peek() == '-' ? at + 1 : at;
    int64_t whole = 0;
    const auto [behind, error] = std::from_chars(at, end, whole);
    if (behind == at) return Fail("a value is missing");
    if (*firstDigit == '0' && behind > firstDigit + 1) return Fail("a number begins with 0");
    at = behind;
    const bool hasFraction = Peek() == '.';
    if (hasFraction && !SkipDigits()) return false;
    const bool hasExponent = Peek() == 'e' || Peek() == 'E';
    if (hasExponent) {
      if (at + 1 != end && (at[1] == '+' || at[1] == '-')) ++at;
      if (!SkipDigits()) return false;
    }
    if (!hasFraction && !hasExponent && error == std::errc()) return Put(whole);

    double real = 0;
    if (std::from_chars(first, at, real).ec == std::errc::result_out_of_range) {
      real = std::strtod(std::string(first, at).c_str(), nullptr);  // tells the endless from the tiny
      if (std::isinf(real)) return Fail("a number is too large");
    }
    return Put(real);
  }

  // At least one, behind the present sign.
  bool SkipDigits() {
    const char* const first = ++at;
    while (at != end && *at >= '0' && *at <= '9') ++at;
    return at != first || Fail("a digit is missing");
  }

  // A text without escapes is taken from where it stands.
  bool ReadText() {
    ++at;
    unescaped.clear();
    for (;;) {
      const char* const first = at;
      char all = 0;
      while (at != end && *at != '"' && *at != '\\' && static_cast<unsigned char>(*at) >= ' ') all |= *at++;
      const std::string_view part(first, at);
      if (static_cast<unsigned char>(all) >= 0x80 && !IsUtf8(part)) return Fail("a text is not in UTF-8");
      if (Peek() == '"') {
        ++at;
        return Put(unescaped.empty() ? part : std::string_view(unescaped.append(part)));
      }
      if (Peek() != '\\') return Fail("a text has no end");
      unescaped.append(part);
      ++at;
      if (!ReadEscape()) return false;
    }
  }

  bool ReadEscape() {
    constexpr std::string_view kLetters = "\"\\/bfnrt", kMeanings = "\"\\/\b\f\n\r\t";
    const char letter = Peek();
    const size_t known = kLetters.find(letter);
    if (letter != 'u' && known == kLetters.npos) return Fail("an escape is unknown");
    ++at;
    if (letter == 'u') return ReadCodePoint();
    unescaped += kMeanings[known];
    return true;
  }

  // Large code points come as a pair of halves. A server that cuts a text can leave one half alone.
  bool ReadCodePoint() {
    const auto isIn = [](char32_t code, char32_t from, char32_t to) { return code >= from && code < to; };
    char32_t code = 0;
    if (!ReadFourDigits(code)) return Fail("an escape is unknown");
    if (isIn(code, 0xD800, 0xDC00) && std::string_view(at, end).starts_with("\\u")) {
      const char* const second = at;
      char32_t low = 0;
      at += 2;
      if (ReadFourDigits(low) && isIn(low, 0xDC00, 0xE000)) code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
      else at = second;
    }
    constexpr char32_t kReplacement = 0xFFFD;
    AppendCodePoint(unescaped, isIn(code, 0xD800, 0xE000) ? kReplacement : code);
    return true;
  }

  bool ReadFourDigits(char32_t& code) {
    constexpr int kDigits = 4;
    uint32_t value = 0;
    if (end - at < kDigits || std::from_chars(at, at + kDigits, value, 16).ptr != at + kDigits) return false;
    code = value;
    at += kDigits;
    return true;
  }

  const char* const start;
  const char* at;
  const char* const end;
  std::vector<JsonNode> values;  // of what is still open; of an object, keys and values by turns
  std::vector<Opened> open;
  std::string unescaped;
};

JsonNode JsonNode::Parse(std::string_view text, std::string* error) {
  JsonReader reader(WithoutByteOrderMark(text));
  if (reader.Read()) return reader.Result();
  if (error) *error = fmt::format("{} (at byte {})", reader.problem, reader.Place());
  return {};
}
