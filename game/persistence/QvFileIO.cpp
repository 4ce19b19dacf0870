#include "game/persistence/QvFileIO.h"

#include <memory>

#include "engine/base/Base64.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/Engine.h"
#include "game/persistence/SavedTogether.h"

namespace {

Static<std::unique_ptr<QvFileIO>> local;

// File names also come from cloud saves. They must not lead out of the folder, or to the preferences
// themselves.
bool IsDocument(const std::string& path) {
  constexpr std::string_view leadAway("/\0", 2);
  return !path.empty() && path != "." && path != ".." && path.find_first_of(leadAway) == path.npos &&
         !path.starts_with("preferences");
}

std::optional<std::string> ReadFile(const std::string& path) {
  return IsDocument(path) ? Files::Read(path) : std::nullopt;
}

// Writing the file needn't wait for the disk, because the preferences have the same document. If they can't
// be saved, the file isn't written either: it would be newer than the notes that belong to it in the
// preferences, such as coins that are owed.
bool WriteBoth(const std::string& path, const std::string& entry, const std::string& file) {
  if (!IsDocument(path)) {
    Log::Warning("\"", path, "\" is not a valid name for a document, so nothing is written");
    return false;
  }
  Preferences::SetText(path, entry);
  if (SavedTogether::Takes(path, file)) return true;
  return Preferences::Save() && Files::Write(path, file, Files::Flush::Behind);
}

}  // namespace

QvFileIO* QvFileIO::instance() {
  if (!*local) *local = std::make_unique<QvFileIOLocal>();
  return local->get();
}

bool QvFileIO::WriteText(const std::string&, const std::string&) {
  return false;
}
bool QvFileIO::Write(const std::string&, const std::string&) {
  return false;
}
std::optional<std::string> QvFileIO::ReadText(const std::string&) {
  return {};
}
std::optional<std::string> QvFileIO::Read(const std::string&) {
  return {};
}
bool QvFileIO::FileExists(const std::string&) {
  return false;
}
bool QvFileIO::MoveAside(const std::string&) {
  return false;
}

std::string QvFileIOLocal::FullPath(const std::string& filename) {
  return Files::PathOf(filename);
}

bool QvFileIOLocal::WriteText(const std::string& path, const std::string& text) {
  return WriteBoth(path, text, text);
}

bool QvFileIOLocal::Write(const std::string& path, const std::string& bytes) {
  return WriteBoth(path, ToBase64(bytes), bytes);
}

std::optional<std::string> QvFileIOLocal::ReadText(const std::string& path) {
  if (Preferences::Has(path)) return Preferences::GetText(path);
  return ReadFile(path);
}

std::optional<std::string> QvFileIOLocal::Read(const std::string& path) {
  if (!Preferences::Has(path)) return ReadFile(path);
  auto bytes = FromBase64(Preferences::GetText(path));
  if (!bytes) Log::Info("PROBLEM WITH LOADING ", path, " the entry is not Base64");
  return bytes;
}

bool QvFileIOLocal::FileExists(const std::string& path) {
  return IsDocument(path) && (Preferences::Has(path) || Files::Exists(path));
}

bool QvFileIOLocal::MoveAside(const std::string& path) {
  if (!FileExists(path)) return false;
  std::string aside = Preferences::Has(path) ? Preferences::MoveAside(path) : Files::MoveAside(path);
  if (aside.empty()) return false;
  Log::Warning(path, " can't be read; it is kept as ", aside);
  return true;
}
