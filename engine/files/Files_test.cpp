/*
 * Runs the file classes against real files in a temporary folder, which the fixture makes the data
 * folder before each test and deletes afterwards. The data folder, the preferences and the
 * environment belong to the whole process, so a test that changes one must leave it usable for the
 * next. Reopening is imitated by switching the data folder: the preferences then load again from
 * the other folder's file.
 */
#include "engine/files/Files.h"

#include <gtest/gtest.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "engine/files/Archive.h"
#include "engine/files/Preferences.h"

namespace {

class FilesTest : public testing::Test {
 protected:
  FilesTest() { Files::SetDataFolder(folder); }
  // Saves still waiting must end first: a write makes missing folders, so a late one would bring
  // the deleted folder back.
  ~FilesTest() override {
    Preferences::Save();
    Files::Delete(folder);
  }
  // The process number keeps test programs that run at the same time apart. As a member it is
  // initialized before the constructor's body uses it.
  std::string folder = testing::TempDir() + "gullwake-files-" + std::to_string(getpid());
};

}  // namespace

TEST_F(FilesTest, WritesReadsListsDeletes) {
  const std::string path = Files::DataPath("b/i/12.png");
  EXPECT_EQ(Files::Read(path), std::nullopt);
  EXPECT_EQ(Files::Size(path), -1);
  EXPECT_TRUE(Files::Write(path, "one"));
  EXPECT_TRUE(Files::Write(path, "two"));
  EXPECT_TRUE(Files::Append(path, "+"));
  EXPECT_EQ(Files::Read(path), "two+");
  // "two+" has four bytes, one more than the limit, and the result is nothing rather than the
  // first three.
  EXPECT_EQ(Files::Read(path, 3), std::nullopt);
  EXPECT_TRUE(Files::Write(Files::DataPath("b/i/2.jpg"), ""));
  // The order is that of text, not of numbers: "1" sorts before "2", so 12 comes first. The empty
  // file is listed too.
  EXPECT_EQ(Files::List(Files::DataPath("b/i")), (std::vector<std::string>{"12.png", "2.jpg"}));
  EXPECT_EQ(Files::List(Files::DataPath("b/i"), "*.png"), std::vector<std::string>{"12.png"});

  // What can't be written leaves the old file, and nothing else behind.
  EXPECT_FALSE(Files::Write(path + "/below", "x"));
  EXPECT_FALSE(Files::Write(Files::DataPath("b/i"), "x"));
  // The folder "i" is no file and isn't listed, so any name here would be a leftover of the failed
  // write.
  EXPECT_EQ(Files::List(Files::DataPath("b")), std::vector<std::string>{});
  EXPECT_TRUE(Files::Delete(Files::DataPath("b")));
  EXPECT_FALSE(Files::Exists(path));
  // Deleting what is already gone succeeds, because the result only tells whether the path is
  // free.
  EXPECT_TRUE(Files::Delete(path));
}

TEST_F(FilesTest, NamesFromOutsideStayInside) {
  // Dots inside a longer name, or one in front, are ordinary characters. Below, "a/.." is refused
  // although it leads only back to the folder itself.
  EXPECT_EQ(Files::Inside("/d", "a/b..c/.d"), "/d/a/b..c/.d");
  for (const char* name : {"", "/etc/passwd", "..", "../x", "a/../../x", "a/.."}) {
    EXPECT_EQ(Files::Inside("/d", name), std::nullopt) << name;
  }
}

TEST_F(FilesTest, ARelativeDataFolderGivesFullPaths) {
  Files::SetDataFolder("player/");
  EXPECT_EQ(Files::DataPath("n"), std::filesystem::current_path() / "player/Data/n");
  Files::SetDataFolder(folder);
}

TEST_F(FilesTest, WithoutHomeTheUsersFilesLieWhereTheSystemKnowsIt) {
  const passwd* user = getpwuid(getuid());
  // XDG_DATA_HOME names another place for such files, and without a writable home there is nothing
  // to expect.
  if (!user || access(user->pw_dir, W_OK) != 0 || std::getenv("XDG_DATA_HOME")) GTEST_SKIP();
  const char* home = std::getenv("HOME");
  // Copies, because changing the environment may invalidate what getenv returned, and a later
  // look-up may overwrite the user's record.
  const std::string before = home ? home : "", known = user->pw_dir;
  // A relative home counts as none, as does a missing one below.
  setenv("HOME", "relative", 1);
  EXPECT_EQ(Files::OfUser("x"), known + "/.local/share/gullwake/x");
  unsetenv("HOME");
  EXPECT_EQ(Files::OfUser("x"), known + "/.local/share/gullwake/x");
  if (home) setenv("HOME", before.c_str(), 1);
}

TEST_F(FilesTest, PreferencesOutliveTheProgramAndDamage) {
  Preferences::SetInt("ShipWinId", 3);
  Preferences::SetFloat("SoundOn", 0.1f);
  Preferences::SetText("GUIName", "Biển \"xanh\"");
  Preferences::SetInt("gone", 1);
  Preferences::Remove("gone");
  Preferences::Save();

  // Another folder and back: everything comes from the file.
  Files::SetDataFolder(folder + "/other");
  // The first access after the switch loads the other folder's file, and there is none yet.
  EXPECT_FALSE(Preferences::Has("ShipWinId"));
  EXPECT_EQ(Preferences::GetInt("ShipWinId", 7), 7);
  Files::SetDataFolder(folder);
  EXPECT_EQ(Preferences::GetInt("ShipWinId"), 3);
  // 0.1 has no exact binary form, so equality shows that the trip through text loses no bit.
  EXPECT_EQ(Preferences::GetFloat("SoundOn"), 0.1f);
  EXPECT_EQ(Preferences::GetText("GUIName"), "Biển \"xanh\"");
  EXPECT_FALSE(Preferences::Has("gone"));

  Files::SetDataFolder(folder + "/damaged");
  // This has to come before the first access in that folder, because the file is read only once
  // per change of folder.
  Files::Write(Files::Own("preferences.json"), "{\"SoundOn\": ");
  EXPECT_EQ(Preferences::GetFloat("SoundOn", 1), 1);
  Preferences::SetFloat("SoundOn", 0.5f);
  Preferences::Save();
  EXPECT_EQ(Files::Read(Files::Own("preferences.json")), "{\"SoundOn\":0.5}");
}

TEST_F(FilesTest, TheTokenIsForThisUserOnly) {
  EXPECT_EQ(ProtectedStorage::Get("token"), "");
  ProtectedStorage::Set("token", "abc");
  EXPECT_EQ(ProtectedStorage::Get("token"), "abc");
  struct stat info;
  ASSERT_EQ(stat(Files::Own("protected.json").c_str(), &info), 0);
  // The mask removes the file type and leaves the permissions: 0600 lets the owner read and write,
  // and nobody else.
  EXPECT_EQ(info.st_mode & 0777, 0600u);
  ProtectedStorage::Delete("token");
  EXPECT_EQ(ProtectedStorage::Get("token"), "");
}

TEST_F(FilesTest, ArchiveGivesItsFilesAndNothingOutside) {
  const std::vector<std::pair<std::string, std::string>> files = {
      {"s/1", std::string(50'000, 'x')}, {"../outside", "bad"}, {"/absolute", "bad"}, {"b\\ảnh.png", "picture"}};
  const std::string bytes = Archive::Pack(files);
  std::string error;
  const std::optional<Archive> archive = Archive::FromMemory(bytes, &error);
  ASSERT_TRUE(archive) << error;
  // Two of the four names lead out of the folder. They are left out, and the archive still opens.
  ASSERT_EQ(archive->Entries().size(), 2u);
  EXPECT_EQ(archive->Entries()[1].name, "b/ảnh.png");
  EXPECT_EQ(archive->Read("s/1"), files[0].second);
  EXPECT_EQ(archive->Read("s/2"), std::nullopt);
  EXPECT_EQ(archive->Unpack(1, Files::DataPath("out")), Archive::Result::Done);
  EXPECT_EQ(Files::Read(Files::DataPath("out/b/ảnh.png")), "picture");

  Files::Write(Files::DataPath("a.zip"), bytes);
  EXPECT_TRUE(Archive::Open(Files::DataPath("a.zip")));
  EXPECT_FALSE(Archive::Open(Files::DataPath("none.zip"), &error));
  EXPECT_FALSE(Archive::FromMemory("PK no archive", &error));
  // The archive was packed with four files, so a limit of three refuses it although only two can
  // be used.
  EXPECT_FALSE(Archive::FromMemory(bytes, {.entries = 3}, &error));
  EXPECT_FALSE(Archive::FromMemory(bytes, {.entrySize = 49'999}, &error));
  // The two usable files hold 50,000 + 7 bytes: each is within this limit, their sum isn't.
  EXPECT_FALSE(Archive::FromMemory(bytes, {.totalSize = 50'001}, &error));
  EXPECT_FALSE(error.empty());

  std::string damaged = bytes;
  // A zip entry begins with 30 bytes of header and the name, here 3 bytes, so byte 45 lies behind
  // both.
  damaged[45] ^= 0x55;  // in the packed bytes of the first file
  const std::optional<Archive> broken = Archive::FromMemory(damaged);
  // Opening doesn't unpack anything, so the damage shows only when that entry is read.
  ASSERT_TRUE(broken);
  EXPECT_EQ(broken->Read(0), std::nullopt);
  EXPECT_EQ(broken->Unpack(0, Files::DataPath("out")), Archive::Result::Damaged);
  EXPECT_FALSE(Files::Exists(Files::DataPath("out/s/1")));
  // "a.zip" is a file, so no folder can be made under that name.
  EXPECT_EQ(broken->Unpack(1, Files::DataPath("a.zip")), Archive::Result::CantWrite);
  EXPECT_EQ(broken->Read(1), "picture");
}
