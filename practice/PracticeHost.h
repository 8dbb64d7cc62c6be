#pragma once
// The practice server behind real sockets of this machine: web API, downloads, gate and connector on free ports, all on
// one thread. The game starts one in its own process when no operator is configured.

#include <functional>
#include <memory>
#include <string>

#include "practice/PracticeServer.h"

class PracticeHost {
 public:
  // With port 0 the system chooses. `IsOpen` tells whether the port was free.
  explicit PracticeHost(PracticeOptions options = {}, int port = 0);
  ~PracticeHost();

  bool IsOpen() const { return port != 0; }
  int Port() const { return port; }  // web API and gate
  std::string Address() const;       // "http://127.0.0.1:7010"

  // Runs on the server's thread, and returns when it is done: the only way to touch the world while it is being played.
  void Do(const std::function<void(PracticeServer&)>& action);
  void DropLines();  // Drops every connection, as if a cable had been pulled.

 private:
  struct Loop;
  std::unique_ptr<Loop> loop;
  int port = 0;
};
