#pragma once
// A look into a map that gives none for what isn't there.

template <class Map, class Key>
const typename Map::mapped_type* Find(const Map& map, const Key& key) {
  auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}
