// A disk that can be full. What is tried on it runs in a child with a mount of its own, which needs no rights
// on most systems; where it does, the answer is "no disk".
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
  // Answers with what act() does. In it the folder is empty, and has room for so many kilobytes.
  template <class Act>
  static std::string Try(const std::string& folder, int kilobytes, Act act) {
    int answer[2];
    if (pipe(answer) != 0) throw std::runtime_error("no pipe");
    engine::Files::WaitForDisk();  // a thread that is at work would be missing in the child
    const pid_t child = fork();
    if (child == 0) {
      alarm(60);  // should it hang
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

  // To the last byte, again and again as others do.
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
