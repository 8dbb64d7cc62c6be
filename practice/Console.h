#pragma once
// What somebody at the practice server's console can do: pushes, gifts, purchases, mail, tricks, cut connections.
// "help" lists it all. Robots type here too.

#include <string>

class PracticeHost;
class PracticeServer;

struct ConsoleAnswer {
  std::string text;    // what was done, or why it wasn't
  bool isDone = true;  // no: the command, its player or its thing doesn't exist
};

ConsoleAnswer RunCommand(PracticeHost& host, const std::string& line);
ConsoleAnswer RunCommand(PracticeServer& server, const std::string& line);  // for a server without sockets
