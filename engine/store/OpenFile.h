// An open file, which the destructor closes. Only its owner may read and write a file that this creates.
#pragma once

#include <fcntl.h>
#include <unistd.h>

#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace engine {

class OpenFile {
 public:
  OpenFile() = default;
  OpenFile(const std::string& path, int how) : number_(open(path.c_str(), how | O_CLOEXEC, 0600)) {}
  OpenFile(OpenFile&& other) noexcept : number_(std::exchange(other.number_, -1)) {}
  OpenFile& operator=(OpenFile other) noexcept {
    std::swap(number_, other.number_);
    return *this;
  }
  ~OpenFile() {
    if (number_ >= 0) close(number_);
  }

  explicit operator bool() const { return number_ >= 0; }
  int operator*() const { return number_; }

  // The whole contents; nullopt after a failure.
  std::optional<std::string> Read() const {
    off_t size = *this ? lseek(number_, 0, SEEK_END) : -1;
    if (size < 0 || lseek(number_, 0, SEEK_SET) != 0) return {};
    std::string bytes(static_cast<size_t>(size), '\0');
    for (size_t done = 0; done < bytes.size();) {
      ssize_t count = read(number_, bytes.data() + done, bytes.size() - done);
      if (count <= 0) return {};
      done += static_cast<size_t>(count);
    }
    return bytes;
  }

  bool Write(std::string_view bytes) const {  // false unless all were written
    while (*this && !bytes.empty()) {
      ssize_t written = write(number_, bytes.data(), bytes.size());
      if (written <= 0) return false;
      bytes.remove_prefix(static_cast<size_t>(written));
    }
    return number_ >= 0;
  }

 private:
  int number_ = -1;
};

}  // namespace engine
