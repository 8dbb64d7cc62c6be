/*
 * Finds the file behind a resource name, where a downloaded file wins over a shipped one. ByStar
 * asks Path for each candidate, so a look that was downloaded later counts as well.
 */
#include "resources/ResourceFiles.h"

#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "resources/AssetBundleManager.h"

namespace {
constexpr int kMostStars = 100;  // more than any hero has; bounds the search when the server sends a wrong number
}

std::string ResourceFiles::Path(std::string_view name) {
  const std::string downloaded = Files::Inside(Files::DataPath(), name).value_or("");
  if (downloaded.empty() || Files::Exists(downloaded)) return downloaded;
  const std::string shipped = Files::Asset(fmt::format("data/{}", name));
  // With neither file there, the caller gets the path at which a download would lie.
  return Files::Exists(shipped) ? shipped : downloaded;
}

std::string ResourceFiles::ByStar(std::string name, int star) {
  // Ends at 2, as the plain name stands for a single star; a star count of 1, 0 or less gives that
  // name at once.
  for (int s = std::min(star, kMostStars); s >= 2; --s) {
    std::string own = fmt::format("{}_{}", name, s);
    if (Files::Exists(Path(own))) return own;
  }
  return name;
}

void ResourceFiles::ClearCache() {
  AssetBundleManager::Instance().Clear();
  Texture::DropUnused();
}
