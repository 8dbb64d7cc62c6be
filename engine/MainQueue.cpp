/*
 * Carries actions from any thread to the one that drains them. Posting appends to one locked
 * deque; work for the next frame waits in a second, which Drain moves behind the first before it
 * runs anything. Actions run with the lock released, so they may post again, and the same drain
 * goes on to what they post.
 */
#include "engine/MainQueue.h"

#include <atomic>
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
std::deque<Waiting> queue;
std::deque<Waiting> nextQueue;
bool hasNews = false;  // of other threads
std::condition_variable newsCame;
std::atomic<std::thread::id> mainThread = std::this_thread::get_id();

void Add(Waiting waiting) {
  const std::lock_guard lock(queueLock);
  queue.push_back(std::move(waiting));
  // The main thread's own posts are no news, or work that posts itself each frame would cut each
  // wait short.
  if (MainQueue::IsMainThread()) return;
  hasNews = true;
  newsCame.notify_one();
}

bool TakeNext(Waiting& next) {
  const std::lock_guard lock(queueLock);
  // Cleared under the lock that guards the push, so a post that arrives after this take sets it
  // again and isn't lost.
  hasNews = false;
  if (queue.empty()) return false;
  next = std::move(queue.front());
  queue.pop_front();
  return true;
}

}  // namespace

void MainQueue::Post(Action action) { Add({std::move(action)}); }
void MainQueue::Post(const Referable* owner, Action action) { Add({std::move(action), Referable::Life(owner), true}); }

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
  // An action is let go of before the next one is taken, because what it holds may post when it is destroyed, and
  // taking holds the lock.
  for (Waiting next; TakeNext(next); next = {}) {
    if (next.owned && next.life.IsOver()) continue;
    if (!Guarded("an action on the main thread", next.action)) return;
  }
}

bool MainQueue::WaitForNews(double seconds) {
  std::unique_lock lock(queueLock);
  return newsCame.wait_for(lock, std::chrono::duration<double>(seconds), [] { return hasNews; });
}

void MainQueue::Clear() {
  // Declared before the lock, so destroyed after it is released: what a dropped action holds may
  // post as it goes, which takes the same lock.
  std::deque<Waiting> dropped, droppedNext;
  const std::lock_guard lock(queueLock);
  dropped.swap(queue);
  droppedNext.swap(nextQueue);
}

bool MainQueue::IsMainThread() { return std::this_thread::get_id() == mainThread; }
void MainQueue::BecomeMainThread() { mainThread = std::this_thread::get_id(); }
