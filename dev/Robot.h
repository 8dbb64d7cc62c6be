#pragma once
// Runs a script against the game:
//
//   wait Home 20            until that screen or popup is on top, at most 20 s of game time
//   tap StoryBtn            an object by name: top screen first, then the menu
//   tap wrapper/7/btnBuy    in the row 7 of a list; "tap =Đồng ý" goes by a text (Hand.h)
//   until Home tap CloseBtn the rest of the line, again and again, until that screen or popup is on top
//   follow                  does what the guide asks for, or swipes in a battle: "until Home follow"
//   see =Hộp thư            until something is shown
//   miss starGrid/2/star    until something is not shown
//   open MailScene          as a way to it would
//   type accountInput thuyen.truong@example.com
//   expect nameLb Hải Âu Đỏ what a label shows, without markup
//   back                    the back key
//   sleep 1.5
//   allow is damaged        an error in the log ends the script, unless it holds words that were allowed
//   patience 60             from here on a line may wait so many seconds, not 5: for scripts that wait for another game
//   skip 86400              seconds pass at once, for the game and for its practice server
//   drag wrapper 0 300
//   shot home.png           or .jpg; also warns of texts and buttons that overlap or are cut
//   server give Ann 7 0 500 what the practice server's console takes; "server help" lists it
//   server level Ann 30     also loads the player anew, so it goes after "server hero"
//
// "#" begins a comment; tests/robot/run reads "#as", "#set" and "#options" from them.
// The game ends with 0, or with 1, the line that failed and a picture of that moment.

#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Robot : public Component {
 public:
  explicit Robot(const std::string& scriptPath);
  std::function<std::string(const std::string&)> server;  // its console, if the game runs one

 protected:
  void OnStart() override;

 private:
  struct Line {
    int number;
    std::string text;
  };
  Routine Play();
  std::string Do(const Line& line, double since, bool& isDone);  // why it failed

  std::string path;
  std::vector<Line> lines;
  double patience = 5;    // seconds of game time that a tap or a text may take to become possible
  double lastRepeat = 0;  // when "until" last did its line, in seconds after it began
};
