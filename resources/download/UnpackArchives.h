#pragma once
// Unpacks fetched archives into the data folder. Slow: for the background.

#include <atomic>
#include <span>

struct ResDownloadItem;

enum class UnpackResult {
  Done,
  Damaged,    // an archive isn't what the list promised; it has been deleted
  CantWrite,  // a full disk, or no right to write
  GivenUp,
};

// In the order of the list, so that a later archive's files win. What an earlier run has unpacked is left out.
UnpackResult UnpackArchives(std::span<const ResDownloadItem> items, const std::atomic<bool>& giveUp);
