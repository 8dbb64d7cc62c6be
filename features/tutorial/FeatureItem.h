#pragma once
// A feature that a level opens, as it is announced.

#include <string>
#include <vector>

struct FeatureItem {
  static FeatureItem OfKey(std::string key, int level = 0);  // `key` is a key of the server's table of levels.
  // The features with a tutorial that open above `level` and up to `nextLevel`, the earliest first.
  static std::vector<FeatureItem> OpenedBetween(int level, int nextLevel);

  std::string key;
  int level = 0;
  std::string name;
  std::string about;
  std::string image;
  std::string scene;  // The screen on which the feature is used.
  int tutoId = -1;
};
