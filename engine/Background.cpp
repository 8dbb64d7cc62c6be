/*
 * Runs jobs on two pools of one Worker class: a single thread that keeps the order of its jobs,
 * and up to four threads that don't. A mutex guards the queue, the busy count and the ending flag.
 * One condition variable wakes both idle threads and callers of Finish, which is why it is always
 * notified with notify_all.
 */
#include "engine/Background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/Guarded.h"

namespace {

class Worker {
 public:
  explicit Worker(size_t mostThreads) : mostThreads(mostThreads) {}
  // Jobs that still wait when the game ends are done first.
  ~Worker() {
    {
      const std::lock_guard guard(lock);
      ending = true;
    }
    changed.notify_all();
    for (std::thread& thread : threads) thread.join();
  }

  void Run(Action job) {
    const std::lock_guard guard(lock);
    jobs.push_back(std::move(job));
    // A thread is added only when running and waiting jobs outnumber the threads: with two busy,
    // one waiting and a limit of 4, a third starts.
    if (threads.size() < std::min(mostThreads, busy + jobs.size())) threads.emplace_back([this] { Work(); });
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
      ++busy;
      guard.unlock();
      // An exception that left the thread would end the program.
      Guarded("background work", job);
      job = nullptr;  // what it holds may call back, so it goes without the lock
      guard.lock();
      --busy;
      changed.notify_all();
    }
  }

  std::mutex lock;
  std::condition_variable changed;
  std::deque<Action> jobs;
  size_t busy = 0;
  bool ending = false;
  const size_t mostThreads;
  std::vector<std::thread> threads;
};

Worker& TheWorker() {
  static Worker worker(1);
  return worker;
}

}  // namespace

void Background::Run(Action job) { TheWorker().Run(std::move(job)); }
void Background::Finish() { TheWorker().Finish(); }

void Background::RunBeside(Action job) {
  // Half the processor's threads, from 1 to 4: 6 give 3, 16 give 4, and an unknown count, reported
  // as 0, gives 1.
  static Worker workers(std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u));
  workers.Run(std::move(job));
}
