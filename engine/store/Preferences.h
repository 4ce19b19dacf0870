// Small values under fixed keys, and a copy of every saved document as text. Safe from any thread.
//
// All entries stand in one file. Save adds to it whatever has changed, as a whole: several documents that
// belong together are set first and saved once. It takes microseconds, since the disk gets it right
// afterwards. What nobody saved is written at the end of the frame, and when the program pauses or ends.
//
// The file has a copy, so that a damaged part costs nothing. Should both be damaged at the same place, the
// saves around it still count, and what also stands in a file of its own is taken from there.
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
  static std::string MoveAside(const std::string& key);  // as Files does; the next save writes it

  // Keeps room on the disk for the next saves, whatever else fills it. False when it is full.
  static bool KeepRoom();

  static bool Save();           // whether everything is written
  static void SaveIfChanged();  // for the application

  // From here on every save waits, whoever asks for it, until Release writes all that was set as one.
  static void Hold();
  static bool Release();  // whether everything is written
};

}  // namespace engine
