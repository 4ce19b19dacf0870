// Only in sanitised builds: the leak check can't follow what a graphics driver holds once it is unloaded, so
// no library is.
extern "C" int dlclose(void*) noexcept {
  return 0;
}
