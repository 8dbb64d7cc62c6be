#pragma once
// What can go wrong on a line or at an operator, on demand.

#include <string>
#include <string_view>
#include <vector>

class Mischief {
 public:
  enum class Kind {
    None,
    DropLine,    // the request is heard, the line ends before its answer
    StaySilent,  // no answer, ever
    AnswerLate,  // by `seconds`
    AnswerTwice,
    Nonsense,       // an answer that is no JSON
    Refuse,         // code 500
    BreakDownload,  // the line ends in the middle of an archive
    DamageArchive,  // some of its bytes are wrong
  };
  struct Trick {
    Kind kind = Kind::None;
    std::string on;  // a route or a web path; empty: whatever comes next
    int times = 1;   // -1: until Stop
    double seconds = 2;
  };

  void Plan(Trick trick) { tricks.push_back(std::move(trick)); }
  void Stop() { tricks.clear(); }
  Trick Next(std::string_view on);  // what to do to this one

  static Kind KindOf(
      std::string_view name);  // "drop", "silent", "late", "twice", "nonsense", "refuse", "break", "damage"

 private:
  std::vector<Trick> tricks;
};
