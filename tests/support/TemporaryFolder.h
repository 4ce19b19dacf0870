// A folder for a test that writes real files, removed with this object. Where the system has a file system in
// memory, the folder is created there, so that tests don't wait for the disk.
#pragma once

#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <string>

class TemporaryFolder {
 public:
  TemporaryFolder() : TemporaryFolder(access("/dev/shm", W_OK) == 0 ? "/dev/shm" : OnDisk()) {}

  explicit TemporaryFolder(const std::filesystem::path& parent) {
    std::string name = (parent / "domivo-test-XXXXXX").string();
    path = mkdtemp(name.data());
  }
  ~TemporaryFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }

  static std::filesystem::path OnDisk() { return std::filesystem::temp_directory_path(); }

  std::string path;
};
