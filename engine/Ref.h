#pragma once
// A reference that reads as none once its object is destroyed.

#include <atomic>
#include <concepts>
#include <cstddef>
#include <utility>

// Base of what a Ref can point to.
class Referable {
 public:
  // Tells whether an object still lives. Shared by all references to it, on any thread.
  class Life {
   public:
    Life() = default;
    explicit Life(const Referable* object) : mark(object ? object->GetMark() : nullptr) {
      if (mark) ++mark->users;
    }
    Life(const Life& other) : mark(other.mark) {
      if (mark) ++mark->users;
    }
    Life(Life&& other) noexcept : mark(std::exchange(other.mark, nullptr)) {}
    Life& operator=(Life other) noexcept {
      std::swap(mark, other.mark);
      return *this;
    }
    ~Life() {
      if (mark && --mark->users == 0) delete mark;
    }
    bool IsOver() const { return !mark || !mark->alive; }

   private:
    friend class Referable;
    struct Mark {
      std::atomic<int> users{1};
      std::atomic<bool> alive{true};
    };
    Mark* mark = nullptr;
  };

  Referable() = default;
  Referable(const Referable&) {}
  Referable& operator=(const Referable&) { return *this; }

  // Reads as gone from now on. For what ends before its memory does.
  void EndLife() {
    isOver = true;
    Life::Mark* mark = life.exchange(nullptr);
    if (!mark) return;
    mark->alive = false;
    if (--mark->users == 0) delete mark;
  }

 protected:
  ~Referable() { EndLife(); }

 private:
  Life::Mark* GetMark() const {
    if (isOver) return nullptr;
    Life::Mark* mark = life.load();
    if (mark) return mark;
    auto* made = new Life::Mark;
    if (life.compare_exchange_strong(mark, made)) return made;
    delete made;
    return mark;
  }
  mutable std::atomic<Life::Mark*> life{nullptr};
  std::atomic<bool> isOver{false};
};

// Throws, and names the type: mostly a member that nothing has set.
[[noreturn]] void FailOnEmptyRef(const char* function);

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : pointer(object), life(object) {}
  template <class U>
  requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

  T* Get() const { return life.IsOver() ? nullptr : pointer; }
  T* operator->() const {
    if (life.IsOver()) FailOnEmptyRef(__PRETTY_FUNCTION__);
    return pointer;
  }
  T& operator*() const { return *operator->(); }
  operator T*() const { return Get(); }

 private:
  T* pointer = nullptr;
  Referable::Life life;
};
