#include "engine/Log.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

TEST(LogTest, WordsOfAServerDontCommandTheTerminal) {
  int ends[2];
  ASSERT_EQ(pipe(ends), 0);
  WriteLogTo(ends[1]);
  LogWarning("Lão Sóng\x1b[2J\r\x7f");
  WriteLogTo(STDERR_FILENO);
  char line[100] = "";
  EXPECT_GT(read(ends[0], line, sizeof line - 1), 0);
  EXPECT_STREQ(line, "warning: Lão Sóng?[2J??\n");
  for (const int end : ends) close(end);
}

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
