#pragma once
// What somebody at the practice server's console can do: pushes, gifts, purchases, mail, tricks, cut connections.
// "help" lists it all. Robots type here too.

#include <string>

class PracticeHost;
class PracticeServer;

std::string RunCommand(PracticeHost& host, const std::string& line);      // Returns the console's answer.
std::string RunCommand(PracticeServer& server, const std::string& line);  // The same for a server without sockets.
