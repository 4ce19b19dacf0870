// Classes that nothing uses must still work, and are kept apart from the game, in game/spare.
#include <filesystem>
#include <fstream>
#include <regex>
#include <sstream>

#include "engine/base/Assets.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

namespace {

class SpareParts : public WholeGame {
 protected:
  // The fields of a new object of the class, with their default values.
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

  // Each class that the game's code registers, adds to an object or loads.
  struct Mention {
    bool isSpare;  // in the folder of spare parts
    std::string what, name;
  };
  static std::vector<Mention> Mentions() {
    std::vector<Mention> mentions;
    const std::regex call(R"(\b(Register|Add|Load)<([\w:]+)>\()"), colons("::");
    for (auto& entry : std::filesystem::recursive_directory_iterator("game")) {
      if (entry.path().extension() != ".cpp") continue;
      std::stringstream code;
      code << std::ifstream(entry.path()).rdbuf();
      const std::string text = code.str();
      const bool isSpare = entry.path().parent_path() == "game/spare";
      for (std::sregex_iterator found(text.begin(), text.end(), call), end; found != end; ++found)
        mentions.push_back({isSpare, (*found)[1], std::regex_replace((*found)[2].str(), colons, ".")});
    }
    return mentions;
  }
};

TEST_F(SpareParts, LiveOnceContentPlacesThem) {
  Content::AddFile("scenes/Empty.json", R"({"objects": []})");
  Person person("Empty", 270, 480);
  person.Frame();
  for (auto& [isSpare, what, name] : Mentions()) {
    if (!isSpare || what != "Register") continue;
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
      if (!each) continue;  // some classes allow no second one
      each->SetActive(false);
      each->Destroy();
    }
    person.Frame();
    for (auto& line : Log::Lines()) {
      const bool isUnanswered = line.text.starts_with("TimeInfo get data error");  // there is no server
      EXPECT_TRUE(line.level != Log::Level::Error || isUnanswered) << line.text;
    }
    Log::Forget();
  }
}

TEST_F(SpareParts, AreAllThatNothingUses) {
  std::set<std::string> used{"StagesAnalyticsDB"};  // the level editor can use one
  for (const char* folder : {"scenes", "objects"}) {
    for (auto& file : Content::List(folder, ".json")) Collect(ParseJson(*Content::Read(file)), used);
  }
  for (auto& file : Content::List("assets", ".json"))
    used.insert(Plain(ParseJson(*Content::Read(file))["type"]));
  used.erase("QvMessageHandlerConfig");  // content has one, but only a spare part loads it

  std::map<std::string, bool> registered;  // and whether it is a spare part
  for (auto& [isSpare, what, name] : Mentions()) {
    if (what == "Register") {
      registered[Plain(name)] = isSpare;
    } else if (!isSpare) {
      used.insert(Plain(name));
    }
  }
  ASSERT_GT(registered.size(), 100u);
  for (auto& [name, isSpare] : registered) {
    EXPECT_NE(isSpare, used.contains(name))
        << name << (isSpare ? " is in use: it belongs elsewhere" : " has no use: it belongs to game/spare");
  }
}

}  // namespace
