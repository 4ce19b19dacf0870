#include "bench/support/Drawing.h"

#include <GLES3/gl3.h>
#include <dlfcn.h>

namespace {

// The driver's own one, behind the one of the same name below.
template <class Function>
Function* Driver(const char* name) {
  return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

}  // namespace

// The program calls these in place of the driver's.
extern "C" {

void glDrawElements(GLenum mode, GLsizei count, GLenum type, const void* indices) {
  static auto* draw = Driver<decltype(glDrawElements)>("glDrawElements");
  if (!Drawing::isLeftOut) draw(mode, count, type, indices);
}

void glClear(GLbitfield mask) {
  static auto* clear = Driver<decltype(glClear)>("glClear");
  if (!Drawing::isLeftOut) clear(mask);
}
}

void Drawing::Finish() {
  glFinish();
}
