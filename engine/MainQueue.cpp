#include "engine/MainQueue.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/Guarded.h"

namespace {

struct Waiting {
  Action action;
  Referable::Life life;
  bool owned = false;
};

std::mutex queueLock;
std::condition_variable posted;
std::deque<Waiting> queue;
std::deque<Waiting> nextQueue;
std::thread::id mainThread = std::this_thread::get_id();

bool TakeNext(Waiting& next) {
  const std::lock_guard lock(queueLock);
  if (queue.empty()) return false;
  next = std::move(queue.front());
  queue.pop_front();
  return true;
}

void RunAll() {
  Waiting next;
  while (TakeNext(next)) {
    if (next.owned && next.life.IsOver()) continue;
    if (!Guarded("an action on the main thread", next.action)) return;
  }
}

}  // namespace

void MainQueue::Post(Action action) {
  const std::lock_guard lock(queueLock);
  queue.push_back({std::move(action)});
  posted.notify_one();
}

void MainQueue::Post(const Referable* owner, Action action) {
  Referable::Life life(owner);
  const std::lock_guard lock(queueLock);
  queue.push_back({std::move(action), std::move(life), true});
  posted.notify_one();
}

void MainQueue::PostNextFrame(const Referable* owner, Action action) {
  const std::lock_guard lock(queueLock);
  nextQueue.push_back({std::move(action), Referable::Life(owner), true});
}

void MainQueue::Drain() {
  {
    const std::lock_guard lock(queueLock);
    for (Waiting& waiting : nextQueue) queue.push_back(std::move(waiting));
    nextQueue.clear();
  }
  RunAll();
}

void MainQueue::Serve(double seconds) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
  const auto comesInTime = [end] {
    std::unique_lock lock(queueLock);
    return std::chrono::steady_clock::now() < end && posted.wait_until(lock, end, [] { return !queue.empty(); });
  };
  while (comesInTime()) RunAll();
}

void MainQueue::Clear() {
  std::deque<Waiting> dropped, droppedNext;
  const std::lock_guard lock(queueLock);
  dropped.swap(queue);
  droppedNext.swap(nextQueue);
}

bool MainQueue::IsMainThread() { return std::this_thread::get_id() == mainThread; }
void MainQueue::BecomeMainThread() { mainThread = std::this_thread::get_id(); }
