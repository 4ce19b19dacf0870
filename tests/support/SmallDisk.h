// A small disk that can be full. The code under test runs in a child process that mounts the disk for itself.
// Most systems allow this without special rights; where it isn't allowed, the answer is "no disk".
#pragma once

#include <sched.h>
#include <sys/mount.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <stdexcept>
#include <string>

#include "engine/store/Files.h"

class SmallDisk {
 public:
  // Returns what act() returns. While act() runs, the folder is an empty disk of this size.
  template <class Act>
  static std::string Try(const std::string& folder, int kilobytes, Act act) {
    int answer[2];
    if (pipe(answer) != 0) throw std::runtime_error("no pipe");
    engine::Files::WaitForDisk();  // the child would lack a thread that is still working
    const pid_t child = fork();
    if (child == 0) {
      alarm(60);  // in case it hangs
      const std::string said = Mount(folder, kilobytes) ? act() : "no disk";
      _exit(write(answer[1], said.data(), said.size()) < 0 ? 1 : 0);
    }
    close(answer[1]);
    std::string said;
    char part[500];
    for (ssize_t size; (size = read(answer[0], part, sizeof part)) > 0;)
      said.append(part, static_cast<size_t>(size));
    close(answer[0]);
    waitpid(child, nullptr, 0);
    return said;
  }

  // Fills the disk to the last byte. Call it again when files have been removed.
  static void Fill(const std::string& folder) {
    std::ofstream filler(folder + "/filler", std::ios::app);
    const std::string page(4096, 'x');
    while (filler.write(page.data(), static_cast<std::streamsize>(page.size())).flush()) continue;
  }

 private:
  static bool Mount(const std::string& folder, int kilobytes) {
    const std::string user = std::to_string(getuid()), group = std::to_string(getgid());
    if (unshare(CLONE_NEWUSER | CLONE_NEWNS) != 0) return false;
    std::ofstream("/proc/self/setgroups") << "deny";
    std::ofstream("/proc/self/uid_map") << "0 " + user + " 1";
    std::ofstream("/proc/self/gid_map") << "0 " + group + " 1";
    const std::string size = "size=" + std::to_string(kilobytes) + "k";
    return mount("none", folder.c_str(), "tmpfs", 0, size.c_str()) == 0;
  }
};
