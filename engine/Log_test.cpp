#include "engine/Log.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

// A desktop keeps what its programs say in a file, on the same disk that the game is about to complain of.
TEST(LogTest, AFullDiskLosesTheLineAndNothingElse) {
  const int usual = dup(STDERR_FILENO), full = open("/dev/full", O_WRONLY);
  ASSERT_GE(full, 0);
  dup2(full, STDERR_FILENO);
  EXPECT_NO_THROW(LogWarning("no room"));
  dup2(usual, STDERR_FILENO);
  close(full);
  close(usual);
}
