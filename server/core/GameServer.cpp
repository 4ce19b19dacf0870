#include "server/core/GameServer.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/base/Unicode.h"
#include "engine/net/Sha256.h"
#include "engine/store/Files.h"
#include "game/core/QvFormat.h"
#include "game/models/CloudSyncData.h"
#include "game/models/PlayerPositions.h"
#include "game/models/ServerAnswers.h"
#include "game/persistence/ChangeCounts.h"
#include "game/persistence/ProtoIO.h"

namespace {

constexpr double nonceLasts = 600;  // seconds
constexpr const char* byName = "fbIdForApp";

std::string Decoded(std::string_view text) {
  std::string plain;
  for (size_t i = 0; i < text.size(); ++i) {
    unsigned byte = 0;
    const char* digits = text.data() + i + 1;
    if (text[i] == '%' && i + 2 < text.size() &&
        std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
      plain += static_cast<char>(byte);
      i += 2;
    } else {
      plain += text[i];
    }
  }
  return plain;
}

// An account's id gives access to it, so it must be impossible to guess.
constexpr size_t idLength = 32;
const std::string fileEnding = ".bytes";  // an account's file is named after its id

bool IsAccount(std::string_view id) {
  return id.size() == idLength && id.find_first_not_of("0123456789abcdef") == id.npos;
}

// The form in which names are compared.
std::string Plain(std::string_view name) {
  return engine::InLowerCase(engine::Trimmed(name));
}

template <class Record>
GameServer::Answer Told(const Record& record) {
  return {200, *ProtoIO::SerializeToByteArray(record)};
}

}  // namespace

std::optional<std::string> GameServer::Accounts::Read(const std::string& name) {
  return engine::Files::Read(name);
}
bool GameServer::Accounts::Write(const std::string& name, const std::string& bytes) {
  return engine::Files::Write(name, bytes);
}

bool GameServer::IsAccountFile(std::string_view name) {
  return name.ends_with(fileEnding) && IsAccount(name.substr(0, name.size() - fileEnding.size()));
}

GameServer::Answer GameServer::Ask(const std::string& address, const std::string& body) {
  const size_t question = std::min(address.find('?'), address.size());
  const std::string path = address.substr(0, question);
  Parameters parameters;
  for (size_t at = question; at < address.size();) {
    const size_t end = std::min(address.find('&', at + 1), address.size());
    const std::string_view one = std::string_view(address).substr(at + 1, end - at - 1);
    const size_t equals = one.find('=');
    if (equals != one.npos)
      parameters.try_emplace(std::string(one.substr(0, equals)), Decoded(one.substr(equals + 1)));
    at = end;
  }

  if (path == "/client/nonce") return {200, NewNonce()};
  if (path == "/client/time") {
    const std::string now = QvFormat::FormatMoment(engine::Clock::UtcTicks());
    return {200, engine::Concat("{\"code\": 0, \"data\": {\"dateTime\": \"", now, "\"}}")};
  }
  if (!IsSigned(address, body, parameters)) return {403, "wrong signature"};
  if (path == "/users/getId") return GetId(parameters);
  if (path == "/cs/get" || path == "/cs/update") return Sync(path, parameters, body);
  if (path == "/comp/update") return Told(ProtoModels::StatusMessage{.success = true});
  if (path == "/comp/getPositions") return Told(ProtoModels::PlayerPositions{});
  return {404, "no such request"};
}

bool GameServer::IsSigned(const std::string& address, const std::string& body,
                          const Parameters& parameters) const {
  const auto key = parameters.find("ap"), signature = parameters.find("sig");
  if (key == parameters.end() || signature == parameters.end() || key->second != keys_.publicKey)
    return false;
  const std::string text = address.substr(0, address.rfind("&sig=")) + body + keys_.privateKey;
  return engine::FromBase64(signature->second) == engine::Sha256Digest(text);
}

std::string GameServer::NewNonce() {
  const double now = engine::Clock::RealTime();
  for (; !inOrder_.empty(); inOrder_.pop_front()) {
    const auto oldest = nonces_.find(inOrder_.front());
    if (oldest == nonces_.end()) continue;
    if (oldest->second >= now) break;
    nonces_.erase(oldest);
  }
  nonces_[inOrder_.emplace_back(engine::NewUuid())] = now + nonceLasts;
  return inOrder_.back();
}

GameServer::Answer GameServer::GetId(const Parameters& parameters) {
  for (const std::string kind : {byName, "installId"}) {
    const auto found = parameters.find(kind);
    if (found == parameters.end()) continue;
    const std::string who = kind == byName ? Plain(found->second) : found->second;
    if (!who.empty()) return Told(ProtoModels::Pid{.pid = IdOf(kind, who)});
  }
  return {400, "the request names no player"};
}

std::string GameServer::IdOf(std::string_view kind, const std::string& who) const {
  return engine::Sha256(engine::Concat(kind, " ", who, " ", keys_.privateKey)).substr(0, idLength);
}

GameServer::Answer GameServer::Sync(const std::string& path, Parameters& parameters,
                                    const std::string& body) {
  const auto nonce = nonces_.find(parameters["nonce"]);
  const bool isGood = nonce != nonces_.end() && nonce->second >= engine::Clock::RealTime();
  if (nonce != nonces_.end()) nonces_.erase(nonce);
  if (!isGood) return {403, "wrong nonce"};
  if (!IsAccount(parameters["pid"])) return {400, "no such account"};
  const std::string account = parameters["pid"] + fileEnding;
  if (path == "/cs/get") return {200, accounts_.Read(account).value_or("")};
  return parameters.contains("snapshotId") ? Update(account, parameters, body) : UpdateFiles(account, body);
}

// A snapshot is stored only if it follows the stored one: it has the next number, and all changes of the
// stored one. After the accounts were restored from a backup, the number alone doesn't show it. Otherwise the
// sender receives the stored one, and has to decide between the two.
GameServer::Answer GameServer::Update(const std::string& account, Parameters& parameters,
                                      const std::string& body) {
  std::shared_ptr<ProtoModels::CloudSyncData> sent, stored;
  const std::string &id = parameters["snapshotId"], &guid = parameters["snapshotGUID"];
  int32_t number = -1;
  std::from_chars(id.data(), id.data() + id.size(), number);
  if (number < 0 || guid.empty() || !ProtoIO::LoadFromBase64String(body, sent)) return {400, "no snapshot"};

  const auto before = accounts_.Read(account);
  if (before && !ProtoIO::LoadFromByteStream(before, stored)) return {500, "this account can't be read"};
  const bool isKnown = stored && stored->snapshotGUID == guid;  // sent again, since the answer was lost
  const auto follows = [&] {
    const bool areCounted = ChangeCounts::AreIn(*sent) && ChangeCounts::AreIn(*stored);
    return number == stored->snapshotId + 1 &&
           (!areCounted || ChangeCounts::Of(*sent) >= ChangeCounts::Of(*stored));
  };
  if (stored && !isKnown && !follows()) return {200, *before};
  if (!isKnown) {
    sent->snapshotId = number;
    sent->snapshotGUID = guid;
    if (!accounts_.Write(account, *ProtoIO::SerializeToByteArray(*sent))) return {500, "it can't be stored"};
  }
  return Told(
      ProtoModels::CloudSyncData{.snapshotId = isKnown ? stored->snapshotId : number, .snapshotGUID = guid});
}

// A file is stored only if it has the next revision. The answer contains all stored files, so the sender sees
// which of its files were refused.
GameServer::Answer GameServer::UpdateFiles(const std::string& account, const std::string& body) {
  std::shared_ptr<ProtoModels::CloudSyncData> sent, stored;
  if (!ProtoIO::LoadFromBase64String(body, sent)) return {400, "no files"};
  const auto before = accounts_.Read(account);
  if (before && !ProtoIO::LoadFromByteStream(before, stored)) return {500, "this account can't be read"};
  if (!stored) stored = std::make_shared<ProtoModels::CloudSyncData>();
  bool isNew = false;
  for (const auto& file : sent->files) {
    const auto known = ProtoModelExtensions::GetFile(stored.get(), file->key.value_or(""));
    if (file->revision != (known ? int64_t{known->revision} + 1 : 0)) continue;
    known ? void(*known = *file) : void(stored->files.Add(*file));
    isNew = true;
  }
  if (isNew && !accounts_.Write(account, *ProtoIO::SerializeToByteArray(*stored)))
    return {500, "it can't be stored"};
  return Told(*stored);
}
