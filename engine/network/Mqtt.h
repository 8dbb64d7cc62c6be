#pragma once
// Publishes texts on one topic of an MQTT broker, each exactly once. Nothing waits and nothing fails: what can't leave
// yet is kept, and the oldest is dropped when too much is waiting. From any thread.

#include <memory>
#include <string>

class Mqtt {
 public:
  explicit Mqtt(size_t mostWaiting = 200);
  ~Mqtt();

  void Connect(const std::string& host, int port, const std::string& topic);  // once; texts may come before
  void Publish(std::string text);

 private:
  struct State;
  std::shared_ptr<State> state;
};
