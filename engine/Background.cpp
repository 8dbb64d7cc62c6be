#include "engine/Background.h"

#include <condition_variable>
#include <deque>
#include <exception>
#include <mutex>
#include <thread>

#include "engine/Log.h"

namespace {

class Worker {
 public:
  // Jobs that still wait when the game ends are done first.
  ~Worker() {
    {
      const std::lock_guard guard(lock);
      ending = true;
    }
    changed.notify_all();
    if (thread.joinable()) thread.join();
  }

  void Run(Action job) {
    const std::lock_guard guard(lock);
    jobs.push_back(std::move(job));
    if (!thread.joinable()) thread = std::thread([this] { Work(); });
    changed.notify_all();
  }

  void Finish() {
    std::unique_lock guard(lock);
    changed.wait(guard, [&] { return jobs.empty() && !busy; });
  }

 private:
  void Work() {
    std::unique_lock guard(lock);
    for (;;) {
      changed.wait(guard, [&] { return !jobs.empty() || ending; });
      if (jobs.empty()) return;
      Action job = std::move(jobs.front());
      jobs.pop_front();
      busy = true;
      guard.unlock();
      try {
        job();
      } catch (const std::exception& error) {
        LogError("background work failed: {}", error.what());
      }
      job = nullptr;  // what it holds may call back, so it goes without the lock
      guard.lock();
      busy = false;
      changed.notify_all();
    }
  }

  std::mutex lock;
  std::condition_variable changed;
  std::deque<Action> jobs;
  bool busy = false;
  bool ending = false;
  std::thread thread;
};

Worker& TheWorker() {
  static Worker worker;
  return worker;
}

}  // namespace

void Background::Run(Action job) { TheWorker().Run(std::move(job)); }
void Background::Finish() { TheWorker().Finish(); }
