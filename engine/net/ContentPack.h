// Files of the game that are fetched when they are needed: those of one folder, as a single file at an
// address. They can be read as long as this lives.
//
//   ContentPack pack(address, "pictures/rooms/attic/");
//   for (; !pack.done(); co_await NextFrame{}) bar->SetValue(pack.progress());
//   if (pack.failed()) co_return Retry();
//
// It stays on the disk, and its address is never asked again: what has changed needs another one. One that is
// not whole counts as not there. tools/pack writes them:
//
//   domivo pack 1
//   2c26b46b68ffc68f...  the SHA-256 of all that follows
//   1234 room.json       for each file its size and name
//   5678 sofa_0.webp
//                        behind an empty line the files themselves
#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class ContentPack {
 public:
  ContentPack() = default;
  ContentPack(const std::string& address,
              const std::string& folder);  // without an address it is empty, and there

  float progress() const;
  bool done() const;
  bool failed() const;  // whoever asks again fetches it again

  // For who finds that it is of no use: the next one comes from its address.
  void Forget();
  static void ForgetAll();
  static bool IsKeptAs(std::string_view name);  // whether one on the disk is called like this

 private:
  struct Files;

  std::shared_ptr<Files> files_;
};

}  // namespace engine
