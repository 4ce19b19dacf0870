// Small values under fixed keys, and a copy of every saved document as text. Safe from any thread.
//
// All entries are in one file. Save appends all changes as one group, so documents that belong together are
// set first and then saved once. It takes microseconds, since the disk is flushed afterwards. Unsaved changes
// are written at the end of the frame, and when the program pauses or ends.
//
// There is a copy of the file, so that damage to one of them loses nothing. If both are damaged at the same
// place, the saves around it still count, and documents that also have their own file are read from that.
#pragma once

#include <string>

namespace engine {

class Preferences {
 public:
  static bool Has(const std::string& key);
  static int GetInt(const std::string& key, int otherwise = 0);
  static float GetFloat(const std::string& key, float otherwise = 0);
  static std::string GetText(const std::string& key, const std::string& otherwise = "");

  static void SetInt(const std::string& key, int value);
  static void SetFloat(const std::string& key, float value);
  static void SetText(const std::string& key, std::string value);

  static void Delete(const std::string& key);
  static std::string MoveAside(const std::string& key);  // renames an unreadable entry; returns the new name

  // Reserves disk space for the next saves, in case something else fills the disk. False if it is full.
  static bool KeepRoom();

  static bool Save();           // whether everything is written; true without writing while held
  static void SaveIfChanged();  // for the application

  // Delays all saves until Release, which writes all changes as one group.
  static void Hold();
  static bool Release();  // whether everything is written
};

}  // namespace engine
