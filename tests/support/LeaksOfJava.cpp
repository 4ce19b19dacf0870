// Only in sanitised builds: the Java machine never frees what it allocates at its start. Leaks in our own
// code are still reported.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libjvm\n";
}
