#pragma once
// Members that point to a widget of their class's layout. They name its id, and find it before `Bind` runs:
//
//   Bound<Label> rankLb{"rankLb"};
//   Bound<Label> expLb{"expLb", kIfThere};         // none where a layout of this class has no such id
//   BoundRow<Button, 6> slots{"slot{}"};           // "slot0" to "slot5"
//   BoundRow<Label, 2> sums{"attackLb", "hpLb"};
//
// The header that holds the member only has to declare the widget's class.

#include <array>
#include <string>
#include <string_view>

#include "engine/Ref.h"

class Object;

inline constexpr struct IfThere {
} kIfThere;

// A member of the component that is being made. The layout that makes it takes them from here.
struct UnboundMember {
  static void Add(std::string id, void* member, const void* kind, bool isOptional);
  // Points the member to its kind of component on the object, or to a new one there. False: there is none.
  bool Join(Object& object, bool isNew) const;
  static std::vector<UnboundMember> TakeAll();

  std::string id;
  void* member;  // a Ref
  const void* kind;
  bool isOptional;
};

// Stands for a class, also where it is only declared.
template <class T>
inline constexpr char kKind = 0;

template <class T>
class Bound : public Ref<T> {
 public:
  Bound(std::string id) { UnboundMember::Add(std::move(id), Place(), &kKind<T>, false); }
  Bound(std::string id, IfThere) { UnboundMember::Add(std::move(id), Place(), &kKind<T>, true); }
  Bound(const Bound& other) : Ref<T>(other) {}  // points to what the member has found so far

 private:
  Ref<T>* Place() { return this; }
};

template <class T, size_t kCount>
class BoundRow : public std::array<Ref<T>, kCount> {
 public:
  explicit BoundRow(std::string_view pattern, int first = 0) { AddAll(pattern, first, false); }
  BoundRow(std::string_view pattern, IfThere) { AddAll(pattern, 0, true); }
  template <class... Ids>
  requires(sizeof...(Ids) == kCount && kCount > 1) explicit BoundRow(const Ids&... ids) {
    size_t i = 0;
    (UnboundMember::Add(ids, &(*this)[i++], &kKind<T>, false), ...);
  }

 private:
  void AddAll(std::string_view pattern, int first, bool isOptional) {
    for (Ref<T>& member : *this)
      UnboundMember::Add(fmt::format(fmt::runtime(pattern), first++), &member, &kKind<T>, isOptional);
  }
};
