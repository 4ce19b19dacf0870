// Only in sanitised builds: a Java machine never gives back what it starts with. What is ours is still found.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libjvm\n";
}
