// Stands in for Java. Records each call with the type of each value, and returns what the test says:
//
//   SdkProxy.pay(activity, "12", "", "Coins", 600, OnPayListener)
//
// Texts are in quotes, and fractions end with an f.
#pragma once

#include <map>

#include "engine/java/Java.h"

class RecordingJava : public engine::Java {
 public:
  using Value = engine::JavaValue;
  using Values = engine::JavaValues;

  std::vector<std::string> asked;
  std::map<std::string, Value> answers;  // by the method's name; other methods return null
  std::string missing;                   // this method throws

  static Value Thing(std::string name) { return std::make_shared<Named>(std::move(name)); }

  // Calls the newest listener, as Java does. A test can keep Newest() to call that listener later.
  void Tell(const std::string& what, const Values& told = {}) { listeners_.back()(what, told); }
  Listener Newest() const { return listeners_.back(); }

  std::string Last() const { return asked.empty() ? "" : asked.back(); }

  engine::JavaObject New(const std::string& className, const Values& arguments) override {
    Note(Concat("new ", Short(className)), arguments);
    return std::make_shared<Named>("a " + Short(className));
  }
  Value Call(const engine::JavaObject& target, const std::string& method, const Values& arguments) override {
    return Ask(Describe(target), method, arguments);
  }
  Value CallStatic(const std::string& className, const std::string& method,
                   const Values& arguments) override {
    return Ask(Short(className), method, arguments);
  }
  Value StaticField(const std::string& className, const std::string& field) override {
    if (className == "engine.Player" && field == "currentActivity") return Thing("activity");
    return Thing(Concat(Short(className), ".", field));
  }
  engine::JavaObject Implement(const std::string& interfaceName, Listener listener) override {
    listeners_.push_back(std::move(listener));
    return std::make_shared<Named>(Short(interfaceName));
  }

 private:
  struct Named : engine::JavaThing {
    std::string name;

    explicit Named(std::string name) : name(std::move(name)) {}
  };

  std::vector<Listener> listeners_;

  // All classes that the game uses are in one package.
  static std::string Short(const std::string& name) {
    const std::string package = "com.orvane.sdkproxy.";
    return name.starts_with(package) ? name.substr(package.size()) : "another " + name;
  }

  static std::string Describe(const Value& value) {
    struct {
      std::string operator()(std::monostate) { return "null"; }
      std::string operator()(bool yes) { return yes ? "true" : "false"; }
      std::string operator()(int number) { return engine::Concat(number); }
      std::string operator()(float fraction) { return engine::Concat(fraction, "f"); }
      std::string operator()(const std::string& text) { return engine::Concat('"', text, '"'); }
      std::string operator()(const engine::JavaObject& thing) {
        return thing ? static_cast<const Named&>(*thing).name : "null";
      }
      std::string operator()(const Values&) { return "a list"; }
    } describe;
    return std::visit(describe, value);
  }

  void Note(const std::string& what, const Values& arguments) {
    std::string list;
    for (const Value& argument : arguments) list += (list.empty() ? "" : ", ") + Describe(argument);
    asked.push_back(engine::Concat(what, "(", list, ")"));
  }

  Value Ask(const std::string& whom, const std::string& method, const Values& arguments) {
    Note(engine::Concat(whom, ".", method), arguments);
    if (method == missing) throw std::runtime_error("there is no " + method);
    return answers[method];
  }
};
