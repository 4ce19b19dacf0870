// Whole files in the application's own folder, which persist from one run to the next.
//
// A write creates a new file and renames it over the old one, and an addition counts only as a whole. So if
// the program is killed in the middle, the earlier contents remain. Only one program at a time can use the
// folder.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Files {
 public:
  // When written data is flushed to the disk. Until then a power cut can damage the file.
  enum class Flush {
    First,  // before the new file replaces the old one: this takes some milliseconds
    Behind  // some milliseconds later, in the background: for data that is stored elsewhere, too
  };

  // Returns whether the file was written.
  static bool Write(const std::string& name, std::string_view bytes, Flush flush = Flush::First);

  // Keeps the first bytes of a file, and replaces everything after them. If no bytes are to be kept, the file
  // need not exist. The disk is flushed as with Flush::Behind.
  static bool Extend(const std::string& name, size_t bytesToKeep, std::string_view bytes);

  // Reserves disk space for more bytes at the end of an existing file. False if the disk is full.
  static bool KeepRoom(const std::string& name, size_t bytes);

  static std::optional<std::string> Read(const std::string& name);
  static bool Exists(const std::string& name);
  static bool Delete(const std::string& name);
  static std::vector<std::string> List(std::string_view start);  // this program's files with that beginning

  // Renames a file that can't be read, and returns the new name; empty if that failed.
  static std::string MoveAside(const std::string& name);

  static std::string PathOf(const std::string& name);  // empty if all files are kept in memory

  static void WaitForDisk();  // until a power cut can't damage anything written so far

  // Takes the folder for this program until the program ends, as the first write does. If another program
  // still has the folder, this waits up to the given number of seconds for it.
  // If the folder has files that this user may not read, it can't be written until the program starts again:
  // the program has continued without the contents of those files.
  enum class Folder { Ours, OfAnother, CantBeWritten };
  static Folder TakeFolder(double patience = 0);

  // Sets the function that recognises the names of this program's files: other programs may keep files in the
  // same folder, which are never touched. Temporary and unreadable files are recognised by the name of the
  // original. Until this is called, no file counts as this program's.
  using IsOwn = bool(std::string_view name);
  static void LetRecognise(IsOwn* isOwn);

  // Uses another folder than the platform's usual one; or none at all, for runs that must leave no trace.
  static void UseFolder(std::string path);
  static void KeepInMemory();
};

}  // namespace engine
