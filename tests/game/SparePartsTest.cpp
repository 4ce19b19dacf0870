// What nothing uses neither rots unseen, nor passes for a part of the game.
#include <filesystem>
#include <fstream>
#include <regex>
#include <sstream>

#include "engine/base/Assets.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "game/core/Spare.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

namespace {

class SpareParts : public WholeGame {
 protected:
  // A new one's own values, each written down.
  static Json FieldsOf(const ClassType& type) {
    const auto made = type.Make();
    Json fields = Json::object();
    for (auto& field : type.fields.fields) {
      Json value;
      field.type->Write(field.In(type.Record(made.get())), value);
      if (!value.is_null()) fields[std::string(field.name)] = value;
    }
    return fields;
  }

  // The components of an object in content, and of all below it; or of a scene.
  static void Collect(const Json& object, std::set<std::string>& into) {
    for (auto& [name, value] : object.items()) {
      if (name == "objects" || name == "children" || name == "changes") {
        for (const Json& below : value) Collect(below, into);
      } else {
        into.insert(Plain(name.substr(0, name.find('#'))));
      }
    }
  }

  static std::string Plain(const std::string& name) { return name.substr(name.rfind('.') + 1); }
};

TEST_F(SpareParts, LiveOnceContentPlacesThem) {
  Content::AddFile("scenes/Empty.json", R"({"objects": []})");
  Person person("Empty", 270, 480);
  person.Frame();
  for (auto& name : spareParts) {
    SCOPED_TRACE(name);
    Json fields = FieldsOf(*FindClass(name));
    if (!dynamic_cast<Component*>(FindClass(name)->Make().get())) {
      fields["type"] = name;
      Content::AddFile(Concat("assets/", name, ".json"), fields.dump());
      EXPECT_TRUE(Assets::Load<Asset>(name));
      continue;
    }
    Content::AddFile("scenes/One.json", Concat(R"({"objects": [{"name": "One", "rect": "fill", ")", name,
                                               "\": ", fields.dump(), "}]}"));
    ASSERT_TRUE(World::LoadNow("One"));
    Ref<Object> one = World::Find("One");
    person.Frame();
    ASSERT_TRUE(one);
    Ref<Object> copy = one->Copy();
    person.Frame();
    for (Object* each : {one.get(), copy.get()}) {
      if (!each) continue;  // of some there is never a second one
      each->SetActive(false);
      each->Destroy();
    }
    person.Frame();
    for (auto& line : Log::Lines()) {
      const bool isUnanswered = line.text.starts_with("TimeInfo get data error");  // nobody is there to ask
      EXPECT_TRUE(line.level != Log::Level::Error || isUnanswered) << line.text;
    }
    Log::Forget();
  }
}

TEST_F(SpareParts, AreAllThatNothingUses) {
  std::set<std::string> used;
  for (const char* folder : {"scenes", "objects"}) {
    for (auto& file : Content::List(folder, ".json")) Collect(ParseJson(*Content::Read(file)), used);
  }
  for (auto& file : Content::List("assets", ".json"))
    used.insert(Plain(ParseJson(*Content::Read(file))["type"]));

  std::map<std::string, bool> isSpare;  // of all that is registered
  const std::regex call(R"(\b(Register|RegisterSpare|Add|Load)<(?:\w+::)*(\w+)>\()");
  for (auto& entry : std::filesystem::recursive_directory_iterator("game")) {
    if (entry.path().extension() != ".cpp") continue;
    std::stringstream code;
    code << std::ifstream(entry.path()).rdbuf();
    const std::string text = code.str();
    for (std::sregex_iterator found(text.begin(), text.end(), call), end; found != end; ++found) {
      const std::string what = (*found)[1], name = (*found)[2];
      if (what.starts_with("Register")) {
        isSpare[name] = what == "RegisterSpare";
      } else {
        used.insert(name);
      }
    }
  }
  ASSERT_GT(isSpare.size(), spareParts.size());
  for (auto& [name, spare] : isSpare) {
    EXPECT_NE(spare, used.contains(name))
        << name << (spare ? " is in use: Register it" : " has no use: RegisterSpare it");
  }
}

}  // namespace
