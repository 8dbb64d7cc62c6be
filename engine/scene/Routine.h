#pragma once
// Work that takes several frames, written straight down:
//
//   Routine MailScene::Load() {
//     co_await Until([this] { return isReady; });
//     co_await Seconds(0.5f);
//     Fill();
//   }
//   ...
//   Run(Load());
//
// A routine is a member function or a free one that takes its parameters by value. Never a lambda that captures:
// its captures die before the routine does.

#include <coroutine>
#include <exception>
#include <functional>
#include <utility>

class Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  struct Wait {  // until all that is set holds
    enum class Kind { Frame, EndOfFrame, Game, Real, Test } kind = Kind::Frame;
    double seconds = 0;
    std::function<bool()> test;

    bool await_ready() const noexcept { return false; }
    void await_suspend(Handle handle) noexcept;
    void await_resume() const noexcept {}
  };

  struct promise_type {
    Wait* wait = nullptr;    // lives in the routine's own frame
    Handle caller;           // that awaits this one
    Handle* leaf = nullptr;  // the runner's place for the innermost routine
    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
      struct Back {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle done) noexcept {
          const Handle caller = done.promise().caller;
          if (!caller) return std::noop_coroutine();
          *done.promise().leaf = caller;
          return caller;
        }
        void await_resume() noexcept {}
      };
      return Back{};
    }
    void return_void() {}
    void unhandled_exception() { throw; }
  };

  explicit Routine(Handle h) : handle(h) {}
  Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle, other.handle);
    return *this;
  }
  ~Routine() {
    if (handle) handle.destroy();
  }

  // co_await Other(): goes on when the other one has ended.
  bool await_ready() const noexcept { return !handle || handle.done(); }
  Handle await_suspend(Handle caller) noexcept {
    handle.promise().caller = caller;
    handle.promise().leaf = caller.promise().leaf;
    *caller.promise().leaf = handle;
    return handle;
  }
  void await_resume() const noexcept {}

 private:
  friend class World;
  Handle handle;
};

inline void Routine::Wait::await_suspend(Handle handle) noexcept { handle.promise().wait = this; }

inline Routine::Wait NextFrame() { return {}; }
inline Routine::Wait EndOfFrame() { return {Routine::Wait::Kind::EndOfFrame}; }
inline Routine::Wait Seconds(double seconds) { return {Routine::Wait::Kind::Game, seconds}; }  // game time
inline Routine::Wait RealSeconds(double seconds) { return {Routine::Wait::Kind::Real, seconds}; }
inline Routine::Wait Until(std::function<bool()> test) { return {Routine::Wait::Kind::Test, 0, std::move(test)}; }
