// Conditions that people write.
#include "engine/base/Condition.h"

#include <gtest/gtest.h>

namespace {

using engine::Condition;

const std::map<std::string, Condition::Function> functions{
    {"o", [](const std::string& name) { return name == "sofa" || name == "Big lamp"; }},
    {"u", [](const std::string& name) { return name == "table"; }}};

TEST(Conditions, AskTheirFunctionsAndCombineTheAnswers) {
  for (auto& [condition, isTrue] : std::map<std::string, bool>{{"o('sofa')", true},
                                                               {"o(\"Big lamp\")", true},
                                                               {"o('Sofa')", false},
                                                               {"o('sofa') && u('table')", true},
                                                               {"o('sofa') && !u('table')", false},
                                                               {"!o('rug') && (u('rug') || o('sofa'))", true},
                                                               {"true", true},
                                                               {"!true", false}})
    EXPECT_EQ(Condition::IsTrue(condition, functions), isTrue) << condition;
}

TEST(Conditions, SayWhatTheyCantRead) {
  for (const char* condition : {"", "o('sofa'", "x('sofa')", "o(sofa)", "o('sofa') &&"})
    EXPECT_THROW(Condition::IsTrue(condition, functions), std::runtime_error) << condition;
}

}  // namespace
