#include "engine/net/ContentPack.h"

#include <charconv>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/net/Sha256.h"
#include "engine/net/WebRequest.h"
#include "engine/store/Files.h"

namespace engine {
namespace {

constexpr size_t mostFiles = 1000;               // since empty files take memory, too
constexpr std::string_view keptAs = "content-", ending = ".pack";  // around the address's checksum

std::string_view TakeLine(std::string_view& text) {
  const std::string_view line = text.substr(0, text.find('\n'));
  text.remove_prefix(std::min(line.size() + 1, text.size()));
  return line;
}

// Absent unless the pack is complete. Its files can only get names in the given folder: they are not files on
// the disk, and their names in the pack can't contain folders.
std::optional<Content::Pack> Unpack(std::string_view pack, const std::string& folder) {
  if (TakeLine(pack) != "domivo pack 1") return {};
  const std::string_view sum = TakeLine(pack);
  if (sum != Sha256(pack)) return {};

  std::vector<std::string_view> list;
  for (auto line = TakeLine(pack); !line.empty(); line = TakeLine(pack)) {
    if (list.size() == mostFiles) return {};
    list.push_back(line);
  }
  Content::Pack files;
  for (std::string_view line : list) {
    size_t size = 0;
    const auto number = std::from_chars(line.data(), line.data() + line.size(), size);
    line.remove_prefix(static_cast<size_t>(number.ptr - line.data()));
    if (number.ec != std::errc{} || size > pack.size() || !line.starts_with(' ') ||
        line.find('/') != line.npos)
      return {};
    files[Concat(folder, line.substr(1))] = pack.substr(0, size);
    pack.remove_prefix(size);
  }
  return pack.empty() ? std::optional(std::move(files)) : std::nullopt;
}

}  // namespace

struct ContentPack::Files {
  std::string address, folder;
  std::string kept = Concat(keptAs, Sha256(address).substr(0, 32), ending);
  std::shared_ptr<const Content::Pack> read;
  std::optional<WebRequest> request;
  bool failed = false;

  // Packs with the same address and folder share their files.
  static std::shared_ptr<Files> Of(const std::string& address, const std::string& folder) {
    static Static<std::map<std::pair<std::string, std::string>, std::weak_ptr<Files>>> all;
    std::weak_ptr<Files>& known = (*all)[{address, folder}];
    auto files = known.lock();
    if (files && !files->failed) return files;
    known = files = std::make_shared<Files>(address, folder);
    const auto stored = engine::Files::Read(files->kept);
    if (stored && files->Open(*stored)) return files;
    engine::Files::Delete(files->kept);
    files->request.emplace(
        WebRequest::Order{.address = address},
        Callback<WebReply>(known, [files = files.get()](WebReply reply) { files->Receive(reply); }));
    return files;
  }

  bool Open(std::string_view pack) {
    auto files = Unpack(pack, folder);
    if (files) read = Content::Add(std::move(*files));
    return files.has_value();
  }

  void Receive(const WebReply& reply) {
    failed = !reply.worked() || !Open(reply.body);
    if (!failed) engine::Files::Write(kept, reply.body, engine::Files::Flush::Behind);
    if (failed && reply.worked()) Log::Warning(address, ": this is not a pack of files, or it is damaged");
  }
};

ContentPack::ContentPack(const std::string& address, const std::string& folder)
    : files_(address.empty() ? nullptr : Files::Of(address, folder)) {}

float ContentPack::progress() const {
  return done() ? 1 : files_->request->progress();
}

bool ContentPack::done() const {
  return !files_ || files_->read || files_->failed;
}

bool ContentPack::failed() const {
  return files_ && files_->failed;
}

void ContentPack::Forget() {
  if (!files_) return;
  engine::Files::Delete(files_->kept);
  files_->failed = true;
}

void ContentPack::ForgetAll() {
  for (const std::string& name : engine::Files::List(keptAs)) engine::Files::Delete(name);
}

bool ContentPack::IsKeptAs(std::string_view name) {
  return name.starts_with(keptAs) && name.ends_with(ending);
}

}  // namespace engine
