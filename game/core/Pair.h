// Two values that belong together, for example the corners of a box.
#pragma once

template <class A, class B>
struct Pair {
  A first;
  B second;
};
