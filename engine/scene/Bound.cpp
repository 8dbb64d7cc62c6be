/*
 * Keeps two lists: one finds, by the address that stands for a class, the function that fills a
 * Ref of that class; the other holds members whose constructors have run but whose widgets aren't
 * found yet.
 */
#include "engine/scene/Bound.h"

#include "engine/scene/ComponentKind.h"

namespace {

auto& Kinds() {
  // `Object` ignores `isNew`: the object itself is there in both cases.
  static std::unordered_map<const void*, ComponentKind::Join> kinds = {
      {&kKind<Object>, [](void* member, Object& object, bool) {
         *static_cast<Ref<Object>*>(member) = &object;
         return true;
       }}};
  return kinds;
}

// Of the component that is being made.
auto& Unbound() {
  static std::vector<UnboundMember> members;
  return members;
}

}  // namespace

void ComponentKind::Register(const void* kind, Join join) { Kinds().emplace(kind, join); }

void UnboundMember::Add(std::string id, void* member, const void* kind, bool isOptional) {
  Unbound().push_back({std::move(id), member, kind, isOptional});
}

// Leaves the list empty for the next component.
std::vector<UnboundMember> UnboundMember::TakeAll() { return std::exchange(Unbound(), {}); }

bool UnboundMember::Join(Object& object, bool isNew) const {
  const auto known = Kinds().find(kind);
  if (known == Kinds().end())
    throw std::logic_error(fmt::format("the class of the member \"{}\" isn't registered", id));
  return known->second(member, object, isNew);
}
