#pragma once
// Lookups that give none for what isn't there.

// The value under a key.
template <class Map, class Key>
auto* Find(Map& map, const Key& key) {
  const auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}

// The first of these records whose member has that value.
template <class Records, class Member, class Value>
auto* FindBy(Records& records, Member member, const Value& value) {
  const auto found = std::ranges::find(records, value, member);
  return found == records.end() ? nullptr : &*found;
}
