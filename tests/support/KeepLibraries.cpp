// Only in sanitised builds: libraries are never unloaded, because the leak check can't follow the memory that
// an unloaded graphics driver still holds.
extern "C" int dlclose(void*) noexcept {
  return 0;
}
