#include "game/persistence/QvFileIO.h"

#include <memory>

#include "engine/base/Base64.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/Engine.h"

namespace {

Static<std::unique_ptr<QvFileIO>> local;

// Both copies are tried, whatever becomes of the first.
bool WriteBoth(const std::string& path, const std::string& entry, const std::string& file) {
  Preferences::SetText(path, entry);
  bool saved = Preferences::Save();
  return Files::Write(path, file) && saved;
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
std::optional<std::string> QvFileIO::ReadCopy(const std::string&) {
  return {};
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
  return Files::Read(path);
}

std::optional<std::string> QvFileIOLocal::Read(const std::string& path) {
  if (!Preferences::Has(path)) return Files::Read(path);
  auto bytes = FromBase64(Preferences::GetText(path));
  if (!bytes) Log::Info("PROBLEM WITH LOADING ", path, " the entry is not Base64");
  return bytes;
}

bool QvFileIOLocal::FileExists(const std::string& path) {
  return Preferences::Has(path) || Files::Exists(path);
}

std::optional<std::string> QvFileIOLocal::ReadCopy(const std::string& path) {
  return Files::Read(path);
}
