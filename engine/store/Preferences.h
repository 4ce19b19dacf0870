// Small values under fixed keys, and a copy of every saved document as text. Safe from any thread.
//
// All entries stand in one file. Save adds to it whatever has changed, as a whole: several documents that
// belong together are set first and saved once. It takes microseconds, since the disk gets it right
// afterwards. What nobody saved is written at the end of the frame, and when the program pauses or ends.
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

  static bool Save();           // whether everything is written
  static void SaveIfChanged();  // for the application

  // From here on every save waits, whoever asks for it, until Release writes all that was set as one.
  static void Hold();
  static bool Release();  // whether everything is written
};

}  // namespace engine
