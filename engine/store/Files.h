// Whole files in the application's own folder, where they stay from one run to the next.
//
// A write goes beside its place and is renamed over it, and an addition counts only as a whole: whoever is
// killed in the middle leaves what was there before. One program at a time has the folder.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Files {
 public:
  // When what is written gets to the disk itself. Until then a power cut can damage the file.
  enum class Flush {
    First,  // before it takes its place: that lasts some milliseconds
    Behind  // some milliseconds later, while the program goes on: for what is also kept elsewhere
  };

  // Whether it is written.
  static bool Write(const std::string& name, std::string_view bytes, Flush flush = Flush::First);

  // Puts this behind the first bytes of a file, in the place of what stood behind them; with none to keep,
  // the file need not be there. It is flushed behind.
  static bool Extend(const std::string& name, size_t bytesToKeep, std::string_view bytes);

  // Keeps room on the disk for so many bytes behind the end of a file that is there. False when it is full.
  static bool KeepRoom(const std::string& name, size_t bytes);

  static std::optional<std::string> Read(const std::string& name);
  static bool Exists(const std::string& name);
  static bool Delete(const std::string& name);
  static std::vector<std::string> List(std::string_view start);  // of this program's, which begin like this

  // Keeps what can't be read under another name, and answers with that; empty when it could not.
  static std::string MoveAside(const std::string& name);

  static std::string PathOf(const std::string& name);  // empty while all is kept in memory

  static void WaitForDisk();  // until a power cut takes nothing of all this any more

  // Takes the folder for this program, as its first write does. It has it until it ends. One that has it may
  // be about to end: so many seconds are left for that.
  // One with files that this user may not read can't be written either, until the program starts again: it
  // has gone on without what is in them.
  enum class Folder { Ours, OfAnother, CantBeWritten };
  static Folder TakeFolder(double patience = 0);

  // Others may keep files in the same folder. Whoever knows which names this program writes hands that in,
  // and their files are never looked at; what a write leaves beside a name, and what can't be read, goes with
  // it. Until then no file counts as this program's.
  using IsOwn = bool(std::string_view name);
  static void LetRecognise(IsOwn* isOwn);

  // Another folder than the platform's usual one; or none at all, for runs that shall leave no trace.
  static void UseFolder(std::string path);
  static void KeepInMemory();
};

}  // namespace engine
