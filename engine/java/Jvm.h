// A Java virtual machine within this process, if the computer has Java. Start looks for it in JAVA_HOME, and
// then where the command "java" leads to.
//
// A process can have only one, and never ends it.
#pragma once

#include <string>
#include <vector>

#include "engine/java/Java.h"

namespace engine {

class Jvm : public Java {
 public:
  // Callable from any thread; it takes a tenth of a second. The folders with Java classes are beside the
  // program. If the machine is running already, it is returned. Throws an exception with the reason if Java
  // can't start.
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
