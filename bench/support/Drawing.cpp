#include "bench/support/Drawing.h"

#include <GLES3/gl3.h>
#include <dlfcn.h>

namespace {

// The driver's own function, which is hidden by the one of the same name below.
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

void glDrawArrays(GLenum mode, GLint first, GLsizei count) {
  static auto* draw = Driver<decltype(glDrawArrays)>("glDrawArrays");
  if (!Drawing::isLeftOut) draw(mode, first, count);
}

void glBlitFramebuffer(GLint fromX, GLint fromY, GLint fromEndX, GLint fromEndY, GLint toX, GLint toY,
                       GLint toEndX, GLint toEndY, GLbitfield mask, GLenum filter) {
  static auto* copy = Driver<decltype(glBlitFramebuffer)>("glBlitFramebuffer");
  if (!Drawing::isLeftOut) copy(fromX, fromY, fromEndX, fromEndY, toX, toY, toEndX, toEndY, mask, filter);
}

// A driver without graphics hardware fills the memory for pictures with zeros: 66 MB for a car's.
void glRenderbufferStorage(GLenum target, GLenum format, GLsizei width, GLsizei height) {
  static auto* make = Driver<decltype(glRenderbufferStorage)>("glRenderbufferStorage");
  if (!Drawing::isLeftOut) make(target, format, width, height);
}

void glRenderbufferStorageMultisample(GLenum target, GLsizei samples, GLenum format, GLsizei width,
                                      GLsizei height) {
  static auto* make = Driver<decltype(glRenderbufferStorageMultisample)>("glRenderbufferStorageMultisample");
  if (!Drawing::isLeftOut) make(target, samples, format, width, height);
}

void glClear(GLbitfield mask) {
  static auto* clear = Driver<decltype(glClear)>("glClear");
  if (!Drawing::isLeftOut) clear(mask);
}
}

void Drawing::Finish() {
  glFinish();
}
