// Whole files in the application's own folder, where they stay from one run to the next.
// A write goes beside its place and is renamed over it: whoever is killed in the middle leaves the old file.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

class Files {
 public:
  static bool Write(const std::string& name, std::string_view bytes);  // whether it is written
  static std::optional<std::string> Read(const std::string& name);
  static bool Exists(const std::string& name);
  static bool Delete(const std::string& name);

  static std::string PathOf(const std::string& name);

  // Another folder than the platform's usual one; or none at all, for runs that shall leave no trace.
  static void UseFolder(std::string path);
  static void KeepInMemory();
};

}  // namespace engine
