#pragma once
// Where pictures and models lie: among what was downloaded, or else among what the game brings along.

#include <string>
#include <string_view>

class ResourceFiles {
 public:
  // "g/shop.png" -> its full path. No text for a name that would lead out of the folder: it may come from the server.
  static std::string Path(std::string_view name);

  // Heroes look different with more stars. The name for the highest star up to this one that has a look of its own:
  // "h/7", 5 -> "h/7_3".
  static std::string ByStar(std::string name, int star);

  static void ClearCache();  // of pictures and models, after their files have changed
};
