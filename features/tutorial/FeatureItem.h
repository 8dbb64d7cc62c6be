#pragma once
// A feature that a level opens, as it is announced.

#include <string>
#include <vector>

struct FeatureItem {
  static FeatureItem OfKey(std::string key, int level = 0);  // of the server's table of levels
  // Those that have a tutorial and open above `level`, up to `nextLevel`; the earliest first.
  static std::vector<FeatureItem> OpenedBetween(int level, int nextLevel);

  std::string key;
  int level = 0;
  std::string name;
  std::string about;
  std::string image;
  std::string scene;  // where it is found
  int tutoId = -1;
};
