/*
 * Tests the telemetry against a real MQTT broker, started as a child process on a free local port,
 * and the choice of the broker by the config alone. Broker subscribes to one topic and queues what
 * arrives on the thread of the mosquitto library; the test takes the records out one by one with
 * Next, in the order of their arrival. The first test is skipped where the broker isn't installed.
 */
#include "net/DuperLogger.h"

#include <gtest/gtest.h>
#include <mosquitto.h>
#include <netinet/in.h>
#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <condition_variable>
#include <thread>

#include "net/Routes.h"

namespace {

using Seconds = std::chrono::duration<double>;
constexpr Seconds kLong{20};

// Binding to port 0 lets the system pick a free one, which getsockname then tells. The probe is
// closed so that the broker can take the port.
int FreePort() {
  const int probe = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t size = sizeof address;
  bind(probe, reinterpret_cast<sockaddr*>(&address), size);
  getsockname(probe, reinterpret_cast<sockaddr*>(&address), &size);
  close(probe);
  return ntohs(address.sin_port);
}

// Debian's mosquitto, and a reader of one topic.
class Broker {
 public:
  explicit Broker(const char* program) {
    // The port is chosen before the fork, as a member's initializer runs before this body, so both
    // processes know the same number.
    process = fork();
    if (process == 0) {
      freopen("/dev/null", "w", stderr);
      execl(program, program, "-p", std::to_string(port).c_str(), nullptr);
      // Reached only when the program couldn't be started. _exit ends the child without running
      // the exit handlers it has copied from the test.
      _exit(127);
    }
    mosquitto_lib_init();
    reader = mosquitto_new(nullptr, true, this);
    mosquitto_subscribe_callback_set(reader, [](mosquitto*, void* self, int, int, const int*) {
      static_cast<Broker*>(self)->Add(JsonNode("subscribed"));
    });
    mosquitto_message_callback_set(reader, [](mosquitto*, void* self, const mosquitto_message* message) {
      static_cast<Broker*>(self)->Add(
          JsonNode::Parse({static_cast<const char*>(message->payload), static_cast<size_t>(message->payloadlen)}));
    });
    // Up to 200 tries with 20 ms between them, so about 4 seconds for the broker to start
    // listening.
    for (int i = 0; i < 200 && mosquitto_connect(reader, "127.0.0.1", port, 60) != MOSQ_ERR_SUCCESS; ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(20));  // the broker is starting
    }
    mosquitto_subscribe(reader, nullptr, "records", 2);
    mosquitto_loop_start(reader);
    // Takes the "subscribed" entry out of the queue. A record published before the subscription
    // stands could be missed, and without this call the entry would pass for the first record.
    Next();
  }
  ~Broker() {
    // Disconnecting first lets the network thread end by itself; loop_stop without force waits for
    // that. Only then may the reader be destroyed.
    mosquitto_disconnect(reader);
    mosquitto_loop_stop(reader, false);
    mosquitto_destroy(reader);
    kill(process, SIGTERM);
    waitpid(process, nullptr, 0);
  }
  JsonNode Next() {
    std::unique_lock guard(lock);
    // After 20 seconds without a record the answer is an empty node, so a test fails at its
    // expectations instead of hanging.
    if (!arrived.wait_for(guard, kLong, [this] { return !records.empty(); })) return {};
    JsonNode first = records.front();
    records.erase(records.begin());
    return first;
  }
  const int port = FreePort();

 private:
  void Add(JsonNode record) {
    const std::lock_guard guard(lock);
    records.push_back(std::move(record));
    arrived.notify_all();
  }
  pid_t process;
  mosquitto* reader;
  std::mutex lock;
  std::condition_variable arrived;
  std::vector<JsonNode> records;
};

JsonNode Reply(int id, JsonNode body) { return {{"id", id}, {"body", std::move(body)}}; }

}  // namespace

TEST(DuperLogger, PublishesHowConnectionsAndRequestsFared) {
  const char* program = "/usr/sbin/mosquitto";
  if (access(program, X_OK) != 0) GTEST_SKIP() << "needs the MQTT broker of the package \"mosquitto\"";
  Broker broker(program);
  const auto duper = std::make_shared<DuperLogger>();
  RequestRecords records(duper);
  LogConnection handshake;
  handshake.websocketConnect = "gate:443";
  // Accepted because the gate hasn't answered yet; it has to be the first record to arrive once
  // the broker is known.
  duper->send(handshake);  // before anybody knows a broker

  const JsonNode qos = {{"host", "127.0.0.1"}, {"port", broker.port}, {"router", "records"}, {"log", "True"}};
  records.Open(1, kGateRoute, {{"token", "abc"}, {"v", 1}});
  records.Close(Reply(1, {{"code", 200}, {"qos", qos}, {"geo_info", {{"ip", "1.2.3.4"}, {"city", "Huế"}}}}));
  // Id 1 is free again, since Close has taken the gate's record out.
  records.Open(1, kEntryRoute, {});
  records.Close(Reply(1, {{"code", 200}, {"uid", 12345}}));
  records.Open(2, "a.b.c", {{"deep", {{"password", "abc"}, {"x", 5}}}});
  // A reply without a body still closes the request, and its record carries an error in place of a
  // response.
  records.Close({{"id", 2}});
  records.Open(0, "a.b.notify", {});

  EXPECT_EQ(broker.Next()["websocketConnect"].Text(), "gate:443");
  const JsonNode gate = broker.Next();
  // The token is gone, and the number 1 has become the text "1", as WriteForServer writes it.
  EXPECT_EQ(gate["request"].Text(), "{\"v\":\"1\"}");
  EXPECT_EQ(gate["city"].Text(), "Huế");
  EXPECT_EQ(broker.Next()["uid"].Int(), 12345);
  const JsonNode last = broker.Next();
  EXPECT_EQ(last["request"].Text(), "{\"deep\":{\"x\":\"5\"}}");
  EXPECT_EQ(last["error"].Text(), "Not found body response");
  EXPECT_EQ(last["uid"].Int(), 12345);
}

TEST(DuperLogger, TheFirstCompleteBrokerCounts) {
  DuperLogger duper;
  const auto tell = [&](const char* host, int port, const char* log) {
    duper.ReadGate({{"qos", {{"host", host}, {"port", port}, {"router", "r"}, {"log", log}}}});
    return duper.Config();
  };
  EXPECT_TRUE(duper.Config().IsWanted());
  // 65536 is one above the highest port, so nothing is stored, yet the gate counts as answered and
  // records are no longer wanted.
  EXPECT_FALSE(tell("a", 65536, "false").HasBroker());
  EXPECT_FALSE(duper.Config().IsWanted()) << "whole replies would pile up for nobody";
  // The port is valid but the host is empty, so this broker is incomplete and the next reply may
  // still replace it.
  EXPECT_FALSE(tell("", 1883, "false").HasBroker());
  EXPECT_EQ(tell("b", 65535, "false").portLog, 65535);
  // "b" was complete, so "c" changes neither the host nor isLog, which stays false.
  EXPECT_EQ(tell("c", 1883, "true").hostLog, "b");
  EXPECT_FALSE(duper.Config().isLog);
}
