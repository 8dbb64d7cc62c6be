#include "engine/network/Mqtt.h"

#include <mosquitto.h>
#include <openssl/rand.h>

#include <chrono>
#include <condition_variable>
#include <csignal>
#include <deque>
#include <mutex>
#include <thread>

namespace {

constexpr int kExactlyOnce = 2;
constexpr int kKeepAlive = 60;
constexpr size_t kMostUnderWay = 20;               // texts that the broker hasn't confirmed yet
constexpr auto kPause = std::chrono::seconds(10);  // between two attempts to reach the broker
constexpr auto kGoodbye = std::chrono::seconds(1);

std::string NewGuid() {
  unsigned char b[16];
  if (RAND_bytes(b, sizeof b) != 1) return {};
  b[6] = (b[6] & 0x0f) | 0x40;
  b[8] = (b[8] & 0x3f) | 0x80;
  std::string text;
  for (size_t i = 0; i < sizeof b; ++i) {
    if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
    text += fmt::format("{:02x}", b[i]);
  }
  return text;
}

}  // namespace

struct Mqtt::State {
  explicit State(size_t most) : mostWaiting(most) {}

  void Add(std::string text) {
    const std::lock_guard guard(lock);
    if (waiting.size() >= mostWaiting) waiting.pop_front();
    waiting.push_back(std::move(text));
  }

  // One thread at a time, so that the order stays. The library is never called under the lock: it may call back.
  void Flush() {
    {
      const std::lock_guard guard(lock);
      if (std::exchange(isFlushing, true)) return;
    }
    for (std::string text; Take(text);) {
      mosquitto_publish(client, nullptr, topic.c_str(), static_cast<int>(text.size()), text.data(), kExactlyOnce,
                        false);
    }
  }

  bool Take(std::string& text) {
    const std::lock_guard guard(lock);
    isFlushing = connected && underWay < kMostUnderWay && !waiting.empty();
    if (!isFlushing) {
      changed.notify_all();
      return false;
    }
    text = std::move(waiting.front());
    waiting.pop_front();
    ++underWay;
    return true;
  }

  void SetConnected(bool value) {
    const std::lock_guard guard(lock);
    connected = value && !over;
  }
  void Confirm() {
    const std::lock_guard guard(lock);
    if (underWay > 0) --underWay;
  }

  // The "mqtt" thread. A broker that can't be reached can hold it for minutes, so the game's end doesn't wait for it.
  void Run(const std::string& host, int port) {
    mosquitto_threaded_set(client, true);
    mosquitto_connect_callback_set(client, [](mosquitto*, void* self, int code) {
      static_cast<State*>(self)->SetConnected(code == 0);
      static_cast<State*>(self)->Flush();
    });
    mosquitto_disconnect_callback_set(
        client, [](mosquitto*, void* self, int) { static_cast<State*>(self)->SetConnected(false); });
    mosquitto_publish_callback_set(client, [](mosquitto*, void* self, int) {
      static_cast<State*>(self)->Confirm();
      static_cast<State*>(self)->Flush();
    });
    while (mosquitto_connect(client, host.c_str(), port, kKeepAlive) != MOSQ_ERR_SUCCESS) {
      std::unique_lock guard(lock);
      if (changed.wait_for(guard, kPause, [this] { return over; })) break;
    }
    if (!IsOver()) mosquitto_loop_forever(client, -1, 1);
    // The library also gives up by itself, for example on a broker that breaks the protocol. Another thread may just be
    // handing it a text then.
    std::unique_lock guard(lock);
    connected = false;
    changed.wait(guard, [this] { return !isFlushing; });
    guard.unlock();
    mosquitto_destroy(client);
    guard.lock();
    ended = true;
    changed.notify_all();
  }

  bool IsOver() {
    const std::lock_guard guard(lock);
    return over;
  }

  std::mutex lock;
  std::condition_variable changed;
  std::deque<std::string> waiting;
  size_t mostWaiting;
  size_t underWay = 0;
  bool isFlushing = false;
  bool connected = false;
  bool over = false;
  bool ended = false;
  mosquitto* client = nullptr;  // set once, before the thread starts
  std::string topic;
};

Mqtt::Mqtt(size_t mostWaiting) : state(std::make_shared<State>(mostWaiting)) {}

Mqtt::~Mqtt() {
  if (!state->client) return;
  std::unique_lock guard(state->lock);
  state->over = true;
  const bool connected = std::exchange(state->connected, false);
  state->changed.notify_all();
  if (!connected) return;
  guard.unlock();
  mosquitto_disconnect(state->client);  // lives until its thread has seen this
  guard.lock();
  state->changed.wait_for(guard, kGoodbye, [this] { return state->ended; });
}

void Mqtt::Connect(const std::string& host, int port, const std::string& topic) {
  static const int ready = [] {
    std::signal(SIGPIPE, SIG_IGN);  // a write to a line that is gone raises it, and would end the game
    return mosquitto_lib_init();
  }();
  if (ready != MOSQ_ERR_SUCCESS || state->client) return;
  state->client = mosquitto_new(NewGuid().c_str(), true, state.get());
  if (!state->client) return;
  state->topic = topic;
  std::thread([state = state, host, port] {
    pthread_setname_np(pthread_self(), "mqtt");
    state->Run(host, port);
  }).detach();
}

void Mqtt::Publish(std::string text) {
  state->Add(std::move(text));
  state->Flush();
}
