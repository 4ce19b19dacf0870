// Reads a program's command line. Each option is declared in one line, with its help text:
//
//   std::string level;
//   bool isFast = false;
//   Options options("Plays a level by itself.");
//   options.Add("--level NAME", level, "the level");
//   options.Add("--fast", isFast, "without any pauses");
//   if (auto result = options.Read(count, words)) return *result;
//
// Unknown options and unreadable values are mistakes: the program then prints what is wrong, and the help.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class Options {
 public:
  using Take = std::function<bool(const std::string& value)>;  // false: the value can't be read

  explicit Options(std::string about) : about_(std::move(about)) {}

  void Add(const std::string& sign, std::string& value, const std::string& use);
  void Add(const std::string& sign, int& value, const std::string& use);
  void Add(const std::string& sign, double& value, const std::string& use);
  void AddCount(const std::string& sign, int& value, const std::string& use);  // 1 or more
  void Add(const std::string& sign, bool& isSaid, const std::string& use);
  void Add(const std::string& sign, Take take, const std::string& use);
  void AddOthers(const std::string& sign, Take take, const std::string& use);  // each word without an option

  // The exit code if the program should end at once, after --help or a mistake; nullopt if it can continue.
  std::optional<int> Read(int count, const char* const* words) const;

  std::string Help() const;

 private:
  struct Option {
    std::string name, value;  // the value's name is empty for an option without one
    std::string use;
    Take take;

    std::string sign() const { return name.empty() || value.empty() ? name + value : name + " " + value; }
  };

  std::string about_;
  std::vector<Option> options_;

  std::string FindMistake(int count, const char* const* words) const;
};

}  // namespace engine
