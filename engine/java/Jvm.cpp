#include "engine/java/Jvm.h"

#include <dlfcn.h>
#include <jni.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <future>
#include <map>
#include <mutex>
#include <sstream>
#include <thread>

#include "engine/app/Application.h"
#include "engine/base/Unicode.h"
#include "engine/scene/Guard.h"

namespace engine {
namespace {

constexpr jint version = JNI_VERSION_10;

JavaVM* machine = nullptr;

// The Java classes and methods that this file uses. The class references are global ones.
struct {
  jclass bridge, object, text, yesOrNo, number, fraction, list;
  jmethodID create, call, field, implement;
  jmethodID toYesOrNo, toNumber, toFraction;
  jmethodID yesOrNoOf, numberOf, fractionOf, toText;
} java;

// This thread's access to Java. A thread that is attached here is detached when it ends.
JNIEnv& Env() {
  JNIEnv* env = nullptr;
  if (machine->GetEnv(reinterpret_cast<void**>(&env), version) == JNI_OK) return *env;
  if (machine->AttachCurrentThreadAsDaemon(reinterpret_cast<void**>(&env), nullptr) != JNI_OK)
    throw std::runtime_error("Java accepts no more threads");
  struct Guest {
    ~Guest() { machine->DetachCurrentThread(); }
  };
  thread_local Guest guest;
  (void)guest;
  return *env;
}

// Releases all local references of a call when the call ends, so that none pile up over the frames.
class LocalFrame {
 public:
  LocalFrame(JNIEnv& env, size_t references) : env_(env) {
    if (env.PushLocalFrame(static_cast<jint>(references)) != 0) {
      env.ExceptionClear();
      throw std::runtime_error("Java has no memory left");
    }
  }
  LocalFrame(const LocalFrame&) = delete;
  ~LocalFrame() { env_.PopLocalFrame(nullptr); }

 private:
  JNIEnv& env_;
};

struct Thing : JavaThing {
  jobject object;

  Thing(JNIEnv& env, jobject local) : object(env.NewGlobalRef(local)) {}
  ~Thing() override { Env().DeleteGlobalRef(object); }
};

// Texts. Java's are UTF-16. Its own functions for UTF-8 damage characters beyond U+FFFF.

jstring FromText(JNIEnv& env, std::string_view text) {
  std::u16string units;
  for (char32_t letter : FromUtf8(text)) {
    if (letter < 0x10000) {
      units += static_cast<char16_t>(letter);
    } else {
      units += static_cast<char16_t>(0xD800 + ((letter - 0x10000) >> 10));
      units += static_cast<char16_t>(0xDC00 + ((letter - 0x10000) & 0x3FF));
    }
  }
  return env.NewString(reinterpret_cast<const jchar*>(units.data()), static_cast<jsize>(units.size()));
}

std::string ToText(JNIEnv& env, jstring text) {
  std::u16string units(static_cast<size_t>(env.GetStringLength(text)), u'\0');
  env.GetStringRegion(text, 0, static_cast<jsize>(units.size()), reinterpret_cast<jchar*>(units.data()));
  auto isHalf = [&](size_t at, char16_t from) { return at < units.size() && units[at] >> 10 == from >> 10; };
  std::u32string letters;
  for (size_t i = 0; i < units.size(); ++i) {
    if (isHalf(i, 0xD800) && isHalf(i + 1, 0xDC00)) {
      letters += 0x10000 + ((char32_t{units[i]} & 0x3FF) << 10) + (units[i + 1] & 0x3FF);
      ++i;
    } else {
      letters += isHalf(i, 0xD800) || isHalf(i, 0xDC00) ? U'\xFFFD' : units[i];
    }
  }
  return ToUtf8(letters);
}

// Throws a pending Java exception as a C++ exception.
void Check(JNIEnv& env) {
  jthrowable thrown = env.ExceptionOccurred();
  if (!thrown) return;
  env.ExceptionClear();
  auto what = static_cast<jstring>(env.CallObjectMethod(thrown, java.toText));
  if (env.ExceptionCheck()) {
    env.ExceptionClear();
    what = nullptr;
  }
  throw std::runtime_error(what ? ToText(env, what) : "Java threw an error that can't be described");
}

template <class T>
T Checked(JNIEnv& env, T result) {
  Check(env);
  return result;
}

// Values.

jobjectArray FromValues(JNIEnv& env, const JavaValues& values);

jobject FromValue(JNIEnv& env, const JavaValue& value) {
  struct {
    JNIEnv& env;

    jobject operator()(std::monostate) { return nullptr; }
    jobject operator()(bool value) {
      return env.CallStaticObjectMethod(java.yesOrNo, java.toYesOrNo, jboolean{value});
    }
    jobject operator()(int value) {
      return env.CallStaticObjectMethod(java.number, java.toNumber, jint{value});
    }
    jobject operator()(float value) {
      return env.CallStaticObjectMethod(java.fraction, java.toFraction, jfloat{value});
    }
    jobject operator()(const std::string& value) { return FromText(env, value); }
    jobject operator()(const JavaObject& value) {
      return value ? static_cast<const Thing&>(*value).object : nullptr;
    }
    jobject operator()(const JavaValues& value) { return FromValues(env, value); }
  } convert{env};
  return Checked(env, std::visit(convert, value));
}

jobjectArray FromValues(JNIEnv& env, const JavaValues& values) {
  auto list = Checked(env, env.NewObjectArray(static_cast<jsize>(values.size()), java.object, nullptr));
  for (jsize i = 0; const JavaValue& value : values) {
    env.SetObjectArrayElement(list, i++, FromValue(env, value));
    Check(env);
  }
  return list;
}

JavaValue ToValue(JNIEnv& env, jobject object);

JavaValues ToValues(JNIEnv& env, jobjectArray list) {
  JavaValues values;
  for (jsize i = 0, size = env.GetArrayLength(list); i < size; ++i) {
    LocalFrame frame(env, 8);  // a long list would need too many local references
    values.push_back(ToValue(env, Checked(env, env.GetObjectArrayElement(list, i))));
  }
  return values;
}

JavaValue ToValue(JNIEnv& env, jobject object) {
  if (!object) return {};
  auto is = [&](jclass type) { return env.IsInstanceOf(object, type); };
  if (is(java.text)) return ToText(env, static_cast<jstring>(object));
  if (is(java.yesOrNo)) return Checked(env, env.CallBooleanMethod(object, java.yesOrNoOf)) == JNI_TRUE;
  if (is(java.number)) return Checked(env, env.CallIntMethod(object, java.numberOf));
  if (is(java.fraction)) return Checked(env, env.CallFloatMethod(object, java.fractionOf));
  if (is(java.list)) return ToValues(env, static_cast<jobjectArray>(object));
  return std::make_shared<Thing>(env, object);
}

// The listeners, by the numbers that Java knows them by.

struct Heard {
  using Shared = std::shared_ptr<const Java::Listener>;

  std::mutex door;
  std::map<jlong, Shared> all;
  jlong last = 0;

  jlong Add(Java::Listener listener) {
    std::lock_guard lock(door);
    all[++last] = std::make_shared<const Java::Listener>(std::move(listener));
    return last;
  }
  Shared Find(jlong number) {
    std::lock_guard lock(door);
    auto found = all.find(number);
    return found == all.end() ? nullptr : found->second;
  }
  Shared Take(jlong number) {
    std::lock_guard lock(door);
    auto taken = all.extract(number);
    return taken.empty() ? nullptr : taken.mapped();
  }
};
Heard& listeners = *new Heard;  // never destroyed: Java's threads continue while the program ends

// The two functions that Java calls. They must not throw exceptions into Java.

void Hear(JNIEnv* env, jclass, jlong number, jstring method, jobjectArray arguments) noexcept {
  try {
    auto listener = listeners.Find(number);
    if (!listener) return;
    auto call = [listener, name = ToText(*env, method), values = ToValues(*env, arguments)] {
      try {
        (*listener)(name, values);
      } catch (...) {
        LogCaught(Concat("a call from Java: ", name));
      }
    };
    if (Application::OnMainThread()) return call();
    Application::CallLater(std::move(call));
  } catch (...) {
    LogCaught("a call from Java");
  }
}

// The listener may hold objects of the main thread, so it is destroyed there.
void Forget(JNIEnv*, jclass, jlong number) noexcept {
  try {
    Application::CallLater([listener = listeners.Take(number)] {});
  } catch (...) {
    LogCaught("removing a listener for Java");
  }
}

// Starting Java.

std::vector<std::filesystem::path> Homes() {
  std::vector<std::filesystem::path> homes;
  if (const char* home = std::getenv("JAVA_HOME")) homes.emplace_back(home);
  std::istringstream folders(std::getenv("PATH") ? std::getenv("PATH") : "");
  for (std::string folder; std::getline(folders, folder, ':');) {
    std::error_code missing;
    auto command = std::filesystem::canonical(std::filesystem::path(folder) / "java", missing);
    if (!missing) homes.push_back(command.parent_path().parent_path());
  }
  return homes;
}

auto FindCreate() {
  std::string why = "this computer has no Java";
  for (auto& home : Homes()) {
    auto library = home / "lib/server/libjvm.so";
    if (!std::filesystem::exists(library)) continue;
    void* loaded = dlopen(library.c_str(), RTLD_NOW);
    if (void* create = loaded ? dlsym(loaded, "JNI_CreateJavaVM") : nullptr)
      return reinterpret_cast<decltype(&JNI_CreateJavaVM)>(create);
    why = dlerror();
  }
  throw std::runtime_error(why);
}

using Creation = std::promise<JavaVM*>;  // nullptr: Java can't start
thread_local Creation* creation = nullptr;

// Java calls this before it ends the program. If Java only can't start, it has written the reason to the
// error stream, and nothing depends on it yet. Then its thread waits here for ever, and the program
// continues. Otherwise this returns.
void GiveUp() {
  if (!creation) return;
  creation->set_value(nullptr);
  for (;;) pause();
}

JavaVM* Create(std::vector<JavaVMOption> options) {
  char abortHook[] = "abort";
  options.push_back({abortHook, reinterpret_cast<void*>(&GiveUp)});
  auto create = FindCreate();
  auto created = std::make_shared<Creation>();
  std::thread([=]() mutable {
    creation = created.get();
    JavaVMInitArgs wishes{version, static_cast<jint>(options.size()), options.data(), JNI_TRUE};
    JavaVM* java = nullptr;
    JNIEnv* env = nullptr;
    const bool isThere = create(&java, reinterpret_cast<void**>(&env), &wishes) == JNI_OK;
    creation = nullptr;
    if (isThere) java->DetachCurrentThread();
    created->set_value(isThere ? java : nullptr);
  }).detach();
  return created->get_future().get();
}

JNIEnv& Create(const std::vector<std::string>& folders) {
  auto place = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  std::string classes = "-Djava.class.path=";
  for (auto& folder : folders) classes += (place / folder).string() + ":";
  std::string words[] = {
      classes,
      "-Xrs",  // the program handles signals itself
      "-XX:+UseSerialGC",
      "-Xms8m",
      "-Xmx64m",
      "-Xmn2m",  // collects garbage early, instead of filling 100 MB first
      "-XX:TieredStopAtLevel=1",
      "-XX:-UsePerfData",  // this and the next option: leave no files behind
      "-XX:+DisableAttachMechanism",
      "-XX:+ErrorFileToStderr",
  };
  std::vector<JavaVMOption> options;
  for (std::string& word : words) options.push_back({word.data(), nullptr});
  machine = Create(std::move(options));
  if (!machine) throw std::runtime_error("Java can't start");
  return Env();
}

jclass FindClass(JNIEnv& env, const char* name) {
  return static_cast<jclass>(env.NewGlobalRef(Checked(env, env.FindClass(name))));
}

void Learn(JNIEnv& env) {
  jclass object = env.FindClass("java/lang/Object");
  java.toText = env.GetMethodID(object, "toString", "()Ljava/lang/String;");
  java.object = FindClass(env, "java/lang/Object");
  java.text = FindClass(env, "java/lang/String");
  java.yesOrNo = FindClass(env, "java/lang/Boolean");
  java.number = FindClass(env, "java/lang/Integer");
  java.fraction = FindClass(env, "java/lang/Float");
  java.list = FindClass(env, "[Ljava/lang/Object;");
  java.bridge = FindClass(env, "engine/Bridge");

  auto own = [&](jclass type, const char* name, const char* takesAndGives) {
    return Checked(env, env.GetMethodID(type, name, takesAndGives));
  };
  auto shared = [&](jclass type, const char* name, const char* takesAndGives) {
    return Checked(env, env.GetStaticMethodID(type, name, takesAndGives));
  };
  java.toYesOrNo = shared(java.yesOrNo, "valueOf", "(Z)Ljava/lang/Boolean;");
  java.toNumber = shared(java.number, "valueOf", "(I)Ljava/lang/Integer;");
  java.toFraction = shared(java.fraction, "valueOf", "(F)Ljava/lang/Float;");
  java.yesOrNoOf = own(java.yesOrNo, "booleanValue", "()Z");
  java.numberOf = own(java.number, "intValue", "()I");
  java.fractionOf = own(java.fraction, "floatValue", "()F");

  java.create = shared(java.bridge, "create", "(Ljava/lang/String;[Ljava/lang/Object;)Ljava/lang/Object;");
  java.call = shared(java.bridge, "call",
                     "(Ljava/lang/Object;Ljava/lang/String;Ljava/lang/String;[Ljava/lang/Object;)"
                     "Ljava/lang/Object;");
  java.field = shared(java.bridge, "field", "(Ljava/lang/String;Ljava/lang/String;)Ljava/lang/Object;");
  java.implement = shared(java.bridge, "implement", "(Ljava/lang/String;J)Ljava/lang/Object;");

  char hear[] = "hear", forget[] = "forget", heard[] = "(JLjava/lang/String;[Ljava/lang/Object;)V",
       forgotten[] = "(J)V";
  JNINativeMethod natives[] = {{hear, heard, reinterpret_cast<void*>(&Hear)},
                               {forget, forgotten, reinterpret_cast<void*>(&Forget)}};
  env.RegisterNatives(java.bridge, natives, std::size(natives));
  Check(env);
}

// Calls a method of the bridge.
template <class... Arguments>
JavaValue Ask(JNIEnv& env, jmethodID what, Arguments... arguments) {
  return ToValue(env, Checked(env, env.CallStaticObjectMethod(java.bridge, what, arguments...)));
}

constexpr size_t room = 16;

}  // namespace

Jvm& Jvm::Start(const std::vector<std::string>& folders) {
  static std::mutex door;
  static Jvm* running = nullptr;
  std::lock_guard lock(door);
  if (running) return *running;
  if (machine) throw std::runtime_error("Java lacks what the program needs");
  JNIEnv& env = Create(folders);
  LocalFrame frame(env, room);
  Learn(env);
  return *(running = new Jvm);
}

JavaObject Jvm::New(const std::string& className, const JavaValues& arguments) {
  JNIEnv& env = Env();
  LocalFrame frame(env, room + arguments.size());
  return Ask(env, java.create, FromText(env, className), FromValues(env, arguments)).As<JavaObject>();
}

JavaValue Jvm::Call(const JavaObject& target, const std::string& method, const JavaValues& arguments) {
  if (!target) throw std::runtime_error(Concat("there is no object to call ", method, " on"));
  JNIEnv& env = Env();
  LocalFrame frame(env, room + arguments.size());
  return Ask(env, java.call, FromValue(env, target), jstring(), FromText(env, method),
             FromValues(env, arguments));
}

JavaValue Jvm::CallStatic(const std::string& className, const std::string& method,
                          const JavaValues& arguments) {
  JNIEnv& env = Env();
  LocalFrame frame(env, room + arguments.size());
  return Ask(env, java.call, jobject(), FromText(env, className), FromText(env, method),
             FromValues(env, arguments));
}

JavaValue Jvm::StaticField(const std::string& className, const std::string& field) {
  JNIEnv& env = Env();
  LocalFrame frame(env, room);
  return Ask(env, java.field, FromText(env, className), FromText(env, field));
}

JavaObject Jvm::Implement(const std::string& interfaceName, Listener listener) {
  JNIEnv& env = Env();
  LocalFrame frame(env, room);
  jlong number = listeners.Add(std::move(listener));
  try {
    return Ask(env, java.implement, FromText(env, interfaceName), number).As<JavaObject>();
  } catch (...) {
    listeners.Take(number);  // Java will never call Forget for it
    throw;
  }
}

}  // namespace engine
