// The language belongs to the whole process, so each case runs in a process of its own.
#include "engine/base/Locale.h"

#include <gtest/gtest.h>
#include <langinfo.h>

#include <clocale>
#include <cstdlib>

#include "engine/base/Text.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// Prints 3/4, the encoding and the language of messages, as in a program that is started with these settings.
[[noreturn]] void Start(const char* language, const char* all, bool isKept) {
  setenv("LANG", language, 1);
  setenv("LC_ALL", all, 1);
  for (const char* part : {"LC_NUMERIC", "LC_CTYPE", "LC_MESSAGES"}) unsetenv(part);
  if (isKept) engine::KeepLocalePlain();
  std::setlocale(LC_ALL, "");  // as Java does, at any time
  std::fprintf(stderr, "%.2f in %s, %s", 0.75, nl_langinfo(CODESET), std::setlocale(LC_MESSAGES, nullptr));
  std::exit(0);
}

TEST(Locale, NumbersHaveAPointWhateverALibraryTakesOver) {
  const TemporaryFolder folder;
  setenv("LOCPATH", folder.path.c_str(), 1);
  const char* german = "de_DE.UTF-8";
  ASSERT_EQ(std::system(engine::Concat("localedef -i de_DE -f UTF-8 ", folder.path, "/", german).c_str()), 0);
  const testing::ExitedWithCode ends(0);
  EXPECT_EXIT(Start(german, "", false), ends, "0,75 in UTF-8, de") << "the system has this language";
  EXPECT_EXIT(Start(german, "", true), ends, "0\\.75 in UTF-8, de");
  EXPECT_EXIT(Start("", german, true), ends, "0\\.75 in UTF-8, de");
  EXPECT_EXIT(Start("", "", true), ends, "0\\.75 in UTF-8") << "a bare system names no language";
  EXPECT_EXIT(Start("xx_XX.UTF-8", "", true), ends, "0\\.75 in UTF-8") << "this language isn't installed";
  unsetenv("LOCPATH");
}

}  // namespace
