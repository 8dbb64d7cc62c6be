#pragma once
// Makes connections, answers and downloads go wrong on demand. A "line" here is a connection.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Random.h"

class JsonNode;

class Mischief {
 public:
  enum class Kind {
    None,
    DropLine,    // the request is heard, the line ends before its answer
    CutLine,     // the line ends before the request is heard
    StaySilent,  // no answer, ever
    AnswerLate,  // by `seconds`
    AnswerTwice,
    Nonsense,        // an answer that is no JSON
    Garble,          // an answer with absurd, missing and doubled members
    Refuse,          // code 500, or what `refusal` says
    DropThenRefuse,  // as DropLine, and the next request of that route is refused
    BreakDownload,   // the line ends in the middle of an archive
    DamageArchive,   // some of its bytes are wrong
  };
  struct Trick {
    Kind kind = Kind::None;
    std::string on;  // a route, a web path, or an archive ("/archive/heroes"); empty: whatever comes next
    int times = 1;   // -1: until Stop
    double seconds = 2;
    std::string refusal = R"({"code":500})";
  };

  void Plan(Trick trick);
  // Tricks in words, with commas between them: "break /archive/heroes, damage, silent chat.chatHandler.chat 3". After
  // the times may come how late ("late ROUTE 1 21") or by which result it is refused ("refuse ROUTE 1 info.sell=2").
  // False when one isn't understood.
  bool Plan(std::string_view words);
  void Stop() { tricks.clear(); }
  Trick Next(std::string_view on);  // Uses up and returns the trick for this request or archive.
  int Played() const { return played; }

  Random chance;  // of the damage that Garble does

  // For tests: by how many seconds the answers of a route are late when no trick is played on them.
  std::function<double(std::string_view route)> delay;

  // For tests: hears of each request that is carried out.
  std::function<void(const std::string& route, const JsonNode& body)> carriedOut;

 private:
  std::vector<Trick> tricks;
  int played = 0;
};
