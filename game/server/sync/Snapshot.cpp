#include "game/server/sync/Snapshot.h"

#include <map>

#include "game/Engine.h"
#include "game/models/AppRateDAO.h"
#include "game/models/Match3Stages.h"
#include "game/models/OwnedItemsDAO.h"
#include "game/models/PlayerModel.h"
#include "game/models/RoomDecoration.h"
#include "game/persistence/ProtoIO.h"

namespace {

const std::string player = "player.bytes";

template <class Document>
bool Reads(const std::string& bytes) {
  std::shared_ptr<Document> read;
  return ProtoIO::LoadFromByteStream(bytes, read);
}

const std::map<std::string, bool (*)(const std::string& bytes)> documents{
    {player, Reads<ProtoModels::PlayerModel>},
    {"st.bytes", Reads<ProtoModels::Match3Stages>},
    {"r.bytes", Reads<ProtoModels::RoomDecoration>},
    {"playerInventory.bytes", Reads<ProtoModels::OwnedItemsDAO>},
    {"internalRB.byte", Reads<ProtoModels::AppRateDAO>}};

// An empty file is a valid document with initial values only. The player's document is never saved like that.
bool IsDocument(const std::string& name, const ProtoModels::Text& data) {
  const auto bytes = FromBase64(data.value_or(""));
  if (!bytes || (name == player && bytes->empty())) return false;
  const auto known = documents.find(name);
  return known == documents.end() || known->second(*bytes);
}

}  // namespace

void Snapshot::AddFiles(const Files& files, Data& snapshot) {
  for (const std::string& name : files) {
    const auto bytes = QvFileIO::instance()->Read(name);
    snapshot.files.Add({.key = name, .guid = "", .data = ToBase64(bytes.value_or(""))});
  }
}

bool Snapshot::IsSound(const Data& snapshot, const Files& files) {
  return std::ranges::all_of(files, [&](const std::string& name) {
    const auto file = ProtoModelExtensions::GetFile(&snapshot, name);
    return !file || IsDocument(name, file->data);
  });
}

bool Snapshot::HasPlayer(const Data& snapshot) {
  return ProtoModelExtensions::GetFile(&snapshot, player) != nullptr;
}

void Snapshot::WriteFiles(const Data& snapshot, const Files& files) {
  for (const std::string& name : files) {
    if (const auto file = ProtoModelExtensions::GetFile(&snapshot, name))
      QvFileIO::instance()->Write(name, *FromBase64(file->data.value_or("")));
  }
}
