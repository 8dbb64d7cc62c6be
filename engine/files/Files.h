#pragma once
// Files, by full path. Nothing here throws: a result says whether it worked, and the log says why not.

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Files {
 public:
  // The folder that the game may write to.
  static void SetDataFolder(std::string folder);
  // The full path of a downloaded file, such as "b/i/12.png", in that folder. Without a name, the folder of downloads.
  static std::string DataPath(std::string_view name = {});
  // The full path of a file that downloaded archives can't overwrite, such as the player's choices and login.
  static std::string Own(std::string_view name);
  // The full path of a file that all games of this user share, whatever their data folder.
  static std::string OfUser(std::string_view name);
  // The full path of a read-only file that comes with the game.
  static std::string Asset(std::string_view name = {});
  static void SetAssetFolder(std::string folder);

  static bool Exists(const std::string& path);  // a file or a folder
  static bool IsFolder(const std::string& path);
  static bool MayHoldData(const std::string& path);  // a file, or what nobody may look at
  static int64_t Size(const std::string& path);      // -1 when there is none
  static std::optional<std::string> Read(const std::string& path, size_t limit = 1 << 30);

  // Both make missing folders. After a power cut the file holds the old bytes or the new ones, never a part.
  static bool Write(const std::string& path, std::string_view bytes);
  static bool WritePrivate(const std::string& path, std::string_view bytes);  // only this user can read it
  // The same for a file that is never written again. When several programs make it at once, one of them wins. True when
  // the file is there.
  static bool WriteOnce(const std::string& path, std::string_view bytes);
  static bool Settle(const std::string& folder);  // see FileWriter

  static bool Append(const std::string& path, std::string_view bytes);
  static bool Move(const std::string& from, const std::string& to);  // replaces what is there
  static bool Delete(const std::string& path);  // a file, or a folder with all in it; true when it is gone
  static bool MakeFolder(const std::string& path);
  // Takes the data folder for this program, until it ends. False when another one has it.
  static bool HoldDataFolder();

  // Names of the files in a folder that match a pattern with "*" and "?", sorted.
  static std::vector<std::string> List(const std::string& folder, std::string_view pattern = "*");

  // The path of a name that came from outside; none when it would lead out of the folder.
  static std::optional<std::string> Inside(const std::string& folder, std::string_view name);
};

// A file written piece by piece, under another name until it is whole. For many files at once: they are safe from a
// power cut only after Files::Settle.
class FileWriter {
 public:
  explicit FileWriter(std::string path, bool isPrivate = false);
  FileWriter(const FileWriter&) = delete;
  ~FileWriter();  // what isn't finished leaves the old file as it was

  bool Add(std::string_view bytes);
  bool Finish(bool settle = false);  // takes the place of the old file

 private:
  bool Fail();

  const std::string path, fresh;
  int handle = -1;
};
