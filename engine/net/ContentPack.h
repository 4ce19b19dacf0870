// Files of the game that are downloaded when they are needed: those of one folder, as a single file at an
// address. They can be read as long as the ContentPack exists.
//
//   ContentPack pack(address, "pictures/rooms/attic/");
//   for (; !pack.done(); co_await NextFrame{}) bar->SetValue(pack.progress());
//   if (pack.failed()) co_return Retry();
//
// The pack stays on the disk, and is never downloaded again: changed contents need a new address. An
// incomplete pack counts as missing. tools/pack writes packs:
//
//   domivo pack 1
//   2c26b46b68ffc68f...  the SHA-256 of all that follows
//   1234 room.json       for each file its size and name
//   5678 sofa_0.webp
//                        after an empty line, the files themselves
#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class ContentPack {
 public:
  ContentPack() = default;
  ContentPack(const std::string& address, const std::string& folder);  // no address: empty, and done

  float progress() const;
  bool done() const;
  bool failed() const;  // the next ContentPack downloads it again

  // For a pack that turns out to be useless: the next one is downloaded again.
  void Forget();
  static void ForgetAll();
  static bool IsKeptAs(std::string_view name);  // whether this is the file name of a pack on the disk

 private:
  struct Files;

  std::shared_ptr<Files> files_;
};

}  // namespace engine
