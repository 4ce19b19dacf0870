// A Java virtual machine within this process, where the computer has one. It is looked for when it is wanted:
// in JAVA_HOME, then where the command "java" leads to.
//
// A process has one at most, and never ends it.
#pragma once

#include <string>
#include <vector>

#include "engine/java/Java.h"

namespace engine {

class Jvm : public Java {
 public:
  // From any thread; it takes a tenth of a second. The folders of classes lie beside the program. Whoever
  // starts it again gets the one that runs. Throws why there is none.
  static Jvm& Start(const std::vector<std::string>& folders = {"java"});

  JavaObject New(const std::string& className, const JavaValues& arguments = {}) override;
  JavaValue Call(const JavaObject& target, const std::string& method,
                 const JavaValues& arguments = {}) override;
  JavaValue CallStatic(const std::string& className, const std::string& method,
                       const JavaValues& arguments = {}) override;
  JavaValue StaticField(const std::string& className, const std::string& field) override;
  JavaObject Implement(const std::string& interfaceName, Listener listener) override;

 private:
  Jvm() = default;
};

}  // namespace engine
