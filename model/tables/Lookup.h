#pragma once
// Returns the value under a key, or none when the map doesn't have the key.

template <class Map, class Key>
const typename Map::mapped_type* Find(const Map& map, const Key& key) {
  auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}
