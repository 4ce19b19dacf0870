#include "engine/draw/PicturesAhead.h"

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/PictureSet.h"

namespace engine {
namespace {

Static<PictureSet> loaded;

std::vector<std::string> PicturesIn(const std::string& folder) {
  constexpr std::string_view root = "pictures/";
  std::vector<std::string> names;
  for (const char* ending : {".jpg", ".png", ".webp"}) {
    for (const std::string& file : Content::List(Concat(root, folder.substr(0, folder.size() - 1)), ending)) {
      names.push_back(file.substr(root.size(), file.rfind('.') - root.size()));
    }
  }
  return names;
}

}  // namespace

bool PicturesAhead::done() {
  return loaded->done();
}

void PicturesAhead::OnStarted() {
  for (Object* from : templates) {
    if (from) loaded->Add(*from);
  }
  Run(AskForPictures());
}

// Finding the files takes time, too. So it is done one by one, and only after the first frame was shown.
Steps PicturesAhead::AskForPictures() {
  for (const std::string& name : pictures) {
    co_await EndOfFrame{};
    std::vector<std::string> names = name.ends_with('/') ? PicturesIn(name) : std::vector{name};
    if (names.empty() || !LoadAsset<Texture>(names[0]))
      Log::Error("pictures/", name, ": there is no such picture");
    loaded->Add(names);
  }
}

}  // namespace engine
