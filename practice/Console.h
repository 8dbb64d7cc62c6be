#pragma once
// What somebody at the practice server's console can do: pushes, gifts, purchases, mail, tricks, cut lines. "help"
// lists it all. Robots type here too.

#include <string>

class PracticeHost;
class PracticeServer;

std::string RunCommand(PracticeHost& host, const std::string& line);      // the answer, with line ends
std::string RunCommand(PracticeServer& server, const std::string& line);  // of a server without sockets
